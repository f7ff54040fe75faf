import { all } from '../platform/elements';
import { type Content, html, type Markup } from '../platform/markup';
import { moveCarousel, startCarousel } from '../platform/widgets/carousel';
import { attributesOf, type Own } from './element';
import { markTab, tabs } from './tabs';

export interface Pane extends Own {
  /** The label of the pane's tab. Panes without labels are a pager. */
  label?: Content;
  content?: Content;
}

export interface Panes extends Own {
  /** Stays above the tabs: a search bar. */
  above?: Content;
  /** The strip of tabs, and the element that holds the panes. */
  strip?: Own;
  track?: Own;
}

/** Panes side by side below their tabs. They fill the screen, and each scrolls by itself; `startPanes` lets them move. */
export function panes(list: readonly Pane[], own: Panes = {}): Markup {
  const labels = list.map(({ label }) => ({ label }));
  return html`<div ${attributesOf(own, 'ui-panes')}>${own.above}${labels.some(({ label }) => label) && tabs(labels, own.strip)}
<div ${attributesOf(own.track ?? {}, 'ui-pane-track')}>${list.map((pane) => html`<div ${attributesOf(pane, 'ui-pane')}>${pane.content}</div>`)}</div></div>`;
}

export interface PaneSettings {
  start?: number;
  /** The tabs, where they don't stand right beside the panes. */
  strip?: Element | null;
  /** A pane has become the present one, by its tab or a swipe; also the first, at once. */
  shown?(position: number, pane: HTMLElement): void;
}

/**
 * Links tabs and panes, once they are drawn: those of that element, or within it. The answer moves to a position.
 */
export function startPanes(
  where: Element | null,
  { start = 0, strip, shown }: PaneSettings = {},
): (position: number) => void {
  const track = where?.matches('.ui-pane-track') ? where : where?.querySelector('.ui-pane-track');
  if (!(track instanceof HTMLElement) || !track.parentElement) return () => {};
  const list = all(':scope > .ui-pane', track);
  const buttons = strip
    ? all(':scope > *', strip)
    : all(':scope > [role="tablist"] > *', track.parentElement);
  const moved = (position: number) => {
    const pane = list[position];
    markTab(buttons[position]);
    if (pane) shown?.(position, pane);
  };
  const moveTo = (position: number) => moveCarousel(track, position);
  const first = list[start] ? start : 0;
  startCarousel(track, { speed: 250, start: first, moved });
  for (const [position, button] of buttons.entries()) button.onclick = () => moveTo(position);
  moved(first);
  return moveTo;
}
