import type { Content } from '../../platform/markup';
import { appendHtml } from '../../shell/appendHtml';
import { screen } from '../../ui';

export const educationState = {
  /** 1 when the page that is open has one study aid, and so no list below it. */
  checkForLevel: 0,
  /** The videos that are shown, in their order. */
  khanVideoIdList: [] as string[],
};

/** All screens of a study aid share one level: the back key leaves the aid from each of them. */
export function showAid(classes: string, content: Content, holder: 2 | 3 = 2): void {
  appendHtml(screen({ classes }, content), holder, educationState.checkForLevel === 1 ? 1 : 2);
}
