import { loadScreen } from '../../shell/loadScreen';
import { tellLost } from '../../ui/tellLost';

/** The load that was begun last, for each list. */
const latest = new Map<string, object>();

/**
 * Fetches a list for the player. The screen stays as it is meanwhile, and also when nothing comes of it. So on a slow
 * network the user taps again: only his last tap on that list opens the player.
 */
export function loadTracks<Reply>(
  list: string,
  load: () => Promise<Reply>,
  play: (reply: Reply) => void,
): Promise<boolean> {
  const own = {};
  latest.set(list, own);
  const isLatest = () => latest.get(list) === own;
  return loadScreen({
    quiet: true,
    load,
    draw: (reply) => isLatest() && play(reply),
    failed: (error) => isLatest() && tellLost(error),
  });
}
