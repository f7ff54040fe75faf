import { IGNORE_DRAG } from '../platform/drawer';
import { all } from '../platform/elements';
import { type Content, html, type Markup } from '../platform/markup';
import { attributesOf, icon, type Own, type Tappable } from './element';

export interface Tab extends Tappable {
  label: Content;
  icon?: string;
}

export interface Tabs extends Own {
  /** The position of the chosen one; the first unless said otherwise. */
  selected?: number;
  /** Two to four choices that share the width; otherwise a strip of any number, which scrolls. */
  segmented?: boolean;
}

/** A choice of one. A tapped tab marks itself; what it shows is the business of its `tap`. */
export function tabs(list: readonly Tab[], own: Tabs = {}): Markup {
  const buttons = list.map(
    (tab, position) =>
      html`<button type="button" role="tab" aria-selected="${String(position === (own.selected ?? 0))}" ${attributesOf(tab)}>${tab.icon && icon(tab.icon)}${tab.label}</button>`,
  );
  // A sideways drag scrolls the strip and leaves the slide menu shut.
  return html`<div role="tablist" ${IGNORE_DRAG}="true" ${attributesOf(own, own.segmented ? 'ui-segments' : 'ui-tabs')}>${buttons}</div>`;
}

/** Marks a tab as the chosen one of its strip, and brings it into view: its middle, or the beginning of a very long one. */
export function markTab(tab: Element | null | undefined): void {
  const strip = tab?.parentElement;
  if (!tab || !strip) return;
  for (const other of all('[role="tab"]', strip)) other.setAttribute('aria-selected', String(other === tab));
  const [inner, outer] = [tab.getBoundingClientRect(), strip.getBoundingClientRect()];
  const [toLeft, toRight] = [inner.left - outer.left, inner.right - outer.right];
  const toBeginning = strip.matches('[dir="rtl"] *') ? toRight : toLeft;
  const isLonger = inner.width > outer.width;
  strip.scrollBy({ left: isLonger ? toBeginning : (toLeft + toRight) / 2, behavior: 'smooth' });
}

document.addEventListener(
  'click',
  ({ target }) => target instanceof Element && markTab(target.closest('[role="tab"]')),
  true,
);
