import { type Content, html, type Markup } from '../platform/markup';
import { attributesOf, icon, type Own, type Tappable } from './element';

export interface Button extends Tappable {
  label: Content;
  icon?: string;
  /** The second choice. */
  plain?: boolean;
  /** A choice of equal weight, in the theme's second colour. */
  secondary?: boolean;
  /** Only as wide as its label, for cards and rows. */
  compact?: boolean;
  /** The button sends the form that it stands in. */
  submits?: boolean;
}

export const button = (parts: Button): Markup =>
  html`<button type="${parts.submits ? 'submit' : 'button'}" ${attributesOf(parts, 'ui-btn', parts.plain && 'plain', parts.secondary && 'secondary', parts.compact && 'compact')}>${parts.icon && icon(parts.icon)}${parts.label}</button>`;

/** Buttons side by side, below each other where they don't fit. */
export const actions = (...buttons: Content[]): Markup => html`<div class="actions">${buttons}</div>`;

export interface IconButton extends Tappable {
  icon: string;
  /** What a screen reader says; empty where the words beside the icon say it. */
  label: string;
  /** Words or a number beside the icon. */
  text?: Content;
  /** The number on its badge; 0 shows none. `writeCount(badge, n)` changes it. */
  count?: Count;
  countId?: string;
}

type Count = number | string | null | undefined;

export function iconButton(parts: IconButton): Markup {
  const count = shownCount(parts.count);
  const badge = html`<span ${attributesOf({ id: parts.countId }, 'ui-count')} ${!count && html`hidden`}>${count}</span>`;
  const hasText = Boolean(parts.text) || parts.text === 0;
  return html`<button type="button" ${parts.label && html`aria-label="${parts.label}"`} ${attributesOf(parts, 'ui-icon-btn')}>${icon(parts.icon)}${hasText && html`<span class="ui-icon-text">${parts.text}</span>`}${(count || parts.countId) && badge}</button>`;
}

export function writeCount(badge: HTMLElement | null, count: Count): void {
  if (!badge) return;
  badge.textContent = shownCount(count);
  badge.hidden = badge.textContent === '';
}

export function shownCount(count: Count): string {
  const number = Math.floor(Number(count));
  return number > 99 ? '99+' : number > 0 ? String(number) : '';
}

export interface Stepper extends Own {
  value: number | string;
  /** What the number is: "Quantity". */
  label: string;
  less: Markup;
  more: Markup;
}

/** A quantity between a minus and a plus. The id and the attributes are those of its field. */
export const stepper = (parts: Stepper): Markup =>
  html`<div class="ui-stepper">${iconButton({ icon: 'icon-minus', label: '−', tap: parts.less })}
<input type="text" inputmode="numeric" aria-label="${parts.label}" value="${parts.value}" ${attributesOf(parts)}>
${iconButton({ icon: 'icon-plus', label: '+', tap: parts.more })}</div>`;
