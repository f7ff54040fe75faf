import { type Content, html, type Markup } from '../platform/markup';
import { attributesOf, type Own } from './element';

/**
 * What somebody has written, for a list: it takes eight lines at most, and a tap shows the rest. `head` is his name before
 * it.
 */
export const foldedText = (text: string, { head, ...own }: Own & { head?: Content } = {}): Markup =>
  html`<p ${attributesOf(own, 'ui-folded ui-clamp', mayBeLong(text) && 'ui-tappable')} dir="auto" ${mayBeLong(text) && UNFOLDS}>${head}${text}</p>`;

/** Eight lines of a narrow phone hold more letters than that. */
const mayBeLong = (text: string): boolean => text.length > 160 || text.split('\n').length > 8;
const UNFOLDS = html`role="button" tabindex="0" aria-expanded="false"`;

document.addEventListener('click', ({ target }) => {
  const text = target instanceof Element && target.closest('.ui-folded[aria-expanded]');
  if (text) text.setAttribute('aria-expanded', String(!text.classList.toggle('ui-clamp')));
});
