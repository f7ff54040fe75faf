/** The home of food ordering and of the shop: a search box beside a strip of categories, and a pane for each. */
import { type Content, html, type Markup } from '../../platform/markup';
import { laterFor } from '../../platform/visits';
import { attributesOf, type Own, type PaneSettings, startPanes, tabs } from '../../ui';
import { hasContent, type Target } from './loading';
import { placeholders } from './productBox';
import type { Category } from './products';

export const homeFrame = (classes: string, parts: Content): Markup =>
  html`<section class="ui-panes catalogue-home with-search ${classes}">${parts}</section>`;

/** Its tabs wait for `linkPanes`. */
export const categoryStrip = (categories: readonly Category[], own: Own): Markup =>
  tabs(
    categories.map(({ id, name }) => ({ label: name, attributes: html`data-id="${id}"` })),
    own,
  );

export const categoryPane = (own: Own): Markup =>
  html`<div ${attributesOf(own, 'ui-pane')}>${placeholders()}</div>`;

/**
 * Has the panes linked after `delay` (ms), or at the first touch of strip or panes if that comes sooner. The touch is
 * caught on its way down, so the tab or the carousel that it is meant for hears it too. A key press only clicks.
 */
export function linkWhenWanted(track: Element, link: () => void, delay: number): void {
  const waiting = new AbortController();
  const linkOnce = () => {
    if (waiting.signal.aborted) return;
    waiting.abort();
    link();
  };
  const touched = (event: Event) => {
    if (!(event.target instanceof Element) || !event.target.closest('.ui-tabs, .ui-pane-track')) return;
    // Linking moves the panes in the document. A finger's tap outlasts that; a mouse's click would be lost.
    const isMousePress = event.type === 'pointerdown' && (event as PointerEvent).pointerType === 'mouse';
    if (!(isMousePress && event.target.closest('[onclick]'))) linkOnce();
  };
  for (const type of ['pointerdown', 'click'])
    track.parentElement?.addEventListener(type, touched, { capture: true, signal: waiting.signal });
  laterFor(track, linkOnce, delay);
}

/** Lets the tabs and a swipe move the panes. The first pane keeps the place to which it was scrolled meanwhile. */
export function linkPanes(track: Element, stripSelector: string, shown: PaneSettings['shown']): void {
  const strip = homePart(stripSelector);
  const first = track.firstElementChild;
  const scrolled = first?.scrollTop ?? 0;
  startPanes(track, { strip, shown });
  first?.scrollTo(0, scrolled);
}

/** The overlay is only for a customer who waits before an empty list. One that is filled is renewed in silence. */
export const paneTarget = (pane: Element | null): Target => ({
  into: pane,
  quiet: !pane?.closest('.page.shown') || hasContent(pane),
});

export const homePart = (selector: string): HTMLElement | null =>
  document.querySelector<HTMLElement>(`#contentHolder .catalogue-home ${selector}`);
