import { addHeaderBar, removeHeaderBars } from '../platform/pages';
import { persistent } from '../platform/stores';
import { headerBar } from '../shell/headerBar';

/** Builds the app's header bar and gives it the look of the theme. */
export function setHeaderBarColorOrImage(): void {
  removeHeaderBars();
  addHeaderBar(headerBar({ suffix: '', title: persistent.get('AppName') ?? '' }));
}
