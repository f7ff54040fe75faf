import { stayingLatest } from '../../platform/latest';
import { loadScreen } from '../../shell/loadScreen';
import { tellLost } from '../../ui/tellLost';

/** The user has tapped a sound. The answer tells whether it is still the last one: what he tapped before won't play. */
export const chooseSound = (): (() => boolean) => stayingLatest('sound');

/**
 * Fetches a list for the player. The screen stays as it is meanwhile, and also when nothing comes of it. So on a slow
 * network the user taps again, the same list or another.
 */
export const loadTracks = <Reply>(
  load: () => Promise<Reply>,
  play: (reply: Reply) => void,
  isChosen = chooseSound(),
): Promise<boolean> =>
  loadScreen({
    quiet: true,
    load,
    draw: (reply) => isChosen() && play(reply),
    failed: (error) => isChosen() && tellLost(error),
  });
