import { text } from '../catalogue/quorvel_language';
import type { Markup } from '../platform/markup';
import { type FeedEntry, feedEntries } from '../platform/outside/feed';
import { fetchFeed } from '../platform/outside/feedDocument';
import { activePage } from '../platform/pages';
import { openScreen } from '../shell/appendHtml';
import { loadScreen } from '../shell/loadScreen';
import { fillByAndBy, screen, toast } from '../ui';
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

/** Draws entries as the user scrolls to them: each is a stranger's markup, whose cleaning takes a phone longer than its drawing. */
export function showFeedList<Entry>(
  entries: readonly Entry[],
  cardOf: (entry: Entry, position: number) => Markup,
): void {
  openScreen(screen({ classes: 'feed-list page-text' }, ''));
  fillByAndBy(activePage()?.querySelector('.ui-screen-body'), entries, cardOf);
}
