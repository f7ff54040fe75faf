import { text } from '../catalogue/quorvel_language';
import { textIn } from '../platform/definition';
import { expose } from '../platform/operations';
import { session } from '../platform/stores';
import { alertPopUp } from '../shell/alerts';
import { restoreLanguage } from '../shell/language';
import { showLinks } from '../shell/links/linkList';
import { pageSection } from '../shell/pageTypes';
import { state } from '../shell/state';
import { sourceRows } from './video/sourceRows';
import { videoState } from './video/videoState';

/** The video page: a tile for each source; an only one opens at once. */
export function getvideo(indexval: number): void {
  restoreLanguage();
  for (const flag of [
    'singleYouTubePage',
    'singleVimeoPage',
    'singleUStreamPage',
    'singlefacebookpage',
  ] as const) {
    session.set(flag, 'false');
  }
  const section = pageSection('video', indexval);
  Object.assign(videoState, { section, checkCatEnable: 'false', checkCatEnableForDailymotion: 'false' });
  state.openInNative = textIn(section, 'openInNativeBrowser');
  state.openAutoPlay = textIn(section, 'openAutoPlay');
  const types = textIn(section, 'videoId');
  if (!types) return alertPopUp(text.error_video, text.datanotfound_video);

  videoState.showShareIcon = Number(textIn(section, 'enableShare')) === 0 ? 'none' : 'block';
  if (types === 'Vimeo' || types === 'VimeoCat') session.set('singleVimeoPage', 'true');
  const rows = types.split(',').flatMap((type) => sourceRows(type, section, indexval));
  videoState.hasMenu = rows.length !== 1;
  if (!videoState.hasMenu) {
    session.set('singlefacebookpage', 'true');
    session.set('singleYouTubePage', 'true');
  }
  showLinks(rows, { singleAfter: 10 });
}

expose({ getvideo });
