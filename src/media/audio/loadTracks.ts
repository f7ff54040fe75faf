import { loadScreen } from '../../shell/loadScreen';
import { tellLost } from '../../ui/tellLost';

/** Fetches a list for the player. The screen stays as it is meanwhile, and also when nothing comes of it. */
export const loadTracks = <Reply>(
  load: () => Promise<Reply>,
  play: (reply: Reply) => void,
): Promise<boolean> => loadScreen({ load, draw: play, failed: tellLost, quiet: true });
