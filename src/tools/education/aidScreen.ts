import type { Content } from '../../platform/markup';
import { openScreen } from '../../shell/appendHtml';
import { screen } from '../../ui';

export const educationState = {
  /** The videos that are shown, in their order. */
  khanVideoIdList: [] as string[],
};

export function showAid(classes: string, content: Content): void {
  openScreen(screen({ classes }, content), { inPlaceOf: `.${classes}` });
}
