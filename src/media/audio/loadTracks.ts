import { stayingLatest } from '../../platform/latest';
import { loadScreen } from '../../shell/loadScreen';
import { tellLost } from '../../ui/tellLost';

/** The user has tapped a sound. The answer tells whether it is still the last one: what he tapped before won't play. */
export const chooseSound = (): (() => boolean) => stayingLatest('sound');

/** Fetches a list for the player. The screen stays as it is when nothing comes of it. */
export const loadTracks = <Reply>(
  load: () => Promise<Reply>,
  play: (reply: Reply) => void,
  isChosen = chooseSound(),
): Promise<boolean> =>
  loadScreen({
    load,
    draw: (reply) => isChosen() && play(reply),
    failed: (error) => isChosen() && tellLost(error),
  });
