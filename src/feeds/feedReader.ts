import { text } from '../catalogue/quorvel_language';
import { type FeedEntry, feedEntries } from '../platform/outside/feed';
import { fetchFeed } from '../platform/outside/feedDocument';
import { loadScreen } from '../shell/loadScreen';
import { toast } from '../ui';
import { tellLost } from '../ui/tellLost';

declare module '../platform/host' {
  interface HostMethods {
    /** Shows a feed in the host's own reader. */
    openRssReader(address: string): void;
  }
}

/** Reads a feed without an alert: when it has no entries, the page stays and a notice says why. */
export const showFeed = (
  address: string,
  limit: number,
  draw: (entries: FeedEntry[]) => void,
): Promise<boolean> =>
  loadScreen({
    load: async () =>
      feedEntries(await fetchFeed(address))
        .filter(saysSomething)
        .slice(0, limit),
    draw: (entries) => (entries.length > 0 ? draw(entries) : toast(text.datanotfound_blog)),
    failed: tellLost,
  });

/** An entry without title and text would be an empty card. */
const saysSomething = ({ title, content }: FeedEntry): boolean => (title + content).trim() !== '';
