import type { Markup } from '../../platform/markup';
import { keepWithPage } from '../../shell/navigation/keptValues';
import { state } from '../../shell/state';

/**
 * What the video page in view and its last source have set. The two settings that reach beyond these pages, `openInNative`
 * and `openAutoPlay`, stand in the shell's `state`.
 */
export const videoState = {
  /** The section of the open page. */
  section: null as Element | null,
  showShareIcon: 'block' as 'block' | 'none',

  /** The videos of the open YouTube source, each as its id, "__" and its text. */
  videoList: [] as string[],
  playlistid_new_api: '',

  /** The rows of the open list that comes in pages. */
  htmlnewvideo: [] as Markup[],
  dailymotionCheckMorePage: false,
  dailymotionCurrentPage: '1',
};

keepWithPage(videoState);
keepWithPage(state, ['openInNative', 'openAutoPlay'], 'video');
