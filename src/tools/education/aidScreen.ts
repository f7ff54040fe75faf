import type { Content } from '../../platform/markup';
import { appendHtml } from '../../shell/appendHtml';
import { nextLevel } from '../../shell/navigation/screens';
import { screen } from '../../ui';

export const educationState = {
  /** The videos that are shown, in their order. */
  khanVideoIdList: [] as string[],
};

export function showAid(classes: string, content: Content, holder: 2 | 3 = 2): void {
  appendHtml(screen({ classes }, content), holder, nextLevel(holder));
}
