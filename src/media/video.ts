/*
 * Prepares a video page and shows its sources as a menu of links, made from the comma-separated
 * types in `videoId`. The section and player settings are stored before the links are built,
 * because a row maker and the playback functions read them from the shared state.
 */
import { text } from '../catalogue/quorvel_language';
import { textIn } from '../platform/definition';
import { expose } from '../platform/operations';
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
  const section = pageSection('video', indexval);
  videoState.section = section;
  state.openInNative = textIn(section, 'openInNativeBrowser');
  state.openAutoPlay = textIn(section, 'openAutoPlay');
  const types = textIn(section, 'videoId');
  if (!types.trim()) return alertPopUp(text.error_video, text.datanotfound_video);

  // An empty setting hides the icon just as "0" does, since `Number('')` is 0; a word gives NaN
  // and shows it.
  videoState.showShareIcon = Number(textIn(section, 'enableShare')) === 0 ? 'none' : 'block';
  showLinks(sourceRows(types.split(','), section, indexval), { singleAfter: 10 });
}

expose({ getvideo });
