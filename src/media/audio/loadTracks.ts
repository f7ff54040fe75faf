import { stayingLatest } from '../../platform/latest';
import { loadScreen } from '../../shell/loadScreen';
import { tellLost } from '../../ui/tellLost';

/**
 * Fetches a list for the player. The screen stays as it is meanwhile, and also when nothing comes of it. So on a slow
 * network the user taps again: only his last tap on that list opens the player.
 */
export function loadTracks<Reply>(
  list: string,
  load: () => Promise<Reply>,
  play: (reply: Reply) => void,
): Promise<boolean> {
  const isLatest = stayingLatest(`tracks of ${list}`);
  return loadScreen({
    quiet: true,
    load,
    draw: (reply) => isLatest() && play(reply),
    failed: (error) => isLatest() && tellLost(error),
  });
}
