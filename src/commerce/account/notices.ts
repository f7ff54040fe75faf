import { all } from '../../platform/elements';
import { type Content, html, type Markup } from '../../platform/markup';
import { slide } from '../../platform/widgets/slide';
import { attributesOf, type Own } from '../../ui';

/** A message that a page holds ready. It lies over the top of the page, because the button that raises it may be far below. */
export const notice = (id: string, textClass: string, message: Content = '', text: Own = {}): Markup =>
  html`<div id="${id}" class="account-notice" role="alert" hidden><p ${attributesOf(text, textClass)}>${message}</p></div>`;

const closings = new WeakMap<HTMLElement, number>();

/** Slides a notice open for a time (ms), with another text where one is given. */
export function flash(box: HTMLElement | undefined, time: number, message?: string): void {
  if (!box) return;
  if (message !== undefined) box.firstElementChild?.replaceChildren(message);
  // A page's notices lie in the same place.
  for (const other of all('.account-notice:not([hidden])')) if (other !== box) slide(other, false, 0);
  slide(box, true, 200);
  clearTimeout(closings.get(box));
  closings.set(box, window.setTimeout(slide, time, box, false, 200));
}
