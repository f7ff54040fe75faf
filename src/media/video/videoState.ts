import type { Markup } from '../../platform/markup';
import { session } from '../../platform/stores';

declare module '../../platform/stores' {
  interface SessionKeys {
    /** "true" when the video page has skipped its menu; the first also once a category has skipped its list. */
    singleYouTubePage: string;
    singlefacebookpage: string;
    /** "true" on a page of nothing but Vimeo. */
    singleVimeoPage: string;
    singleUStreamPage: string;
  }
}

/**
 * What the last video page and its last source left; nothing is reset when a page closes. The two settings that reach
 * beyond these pages, `openInNative` and `openAutoPlay`, stand in the shell's `state`.
 */
export const videoState = {
  /** The section of the open page. */
  section: null as Element | null,
  /** Whether the page has drawn a menu of sources, or a category's list in its place. */
  hasMenu: true,
  showShareIcon: 'block' as 'block' | 'none',
  /** "true" on a page with YouTube or Vimeo categories, whose lists lie a level deeper. */
  checkCatEnable: 'false',
  checkCatEnableForDailymotion: 'false',

  /** The videos of the open YouTube source, each as its id, "__" and its text. */
  videoList: [] as string[],
  playlistid_new_api: '',

  /** The rows of the open list that comes in pages. */
  htmlnewvideo: [] as Markup[],
  dailymotionCheckMorePage: false,
  dailymotionCurrentPage: '1',
};

/** The level of what a row of the menu opens. */
export const sourceLevel = (): number => (session.get('singleYouTubePage') === 'true' ? 1 : 2);

/** Without a menu below it a screen is the page's first, or the back key would lead to one that another page left. */
export const aboveMenu = (level: number): number => (videoState.hasMenu ? level : 1);
