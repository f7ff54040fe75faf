import { type Content, html, type Markup } from '../platform/markup';
import { type Button, button } from './buttons';
import { attributesOf, block, icon, type Own, type Tappable } from './element';
import { foldedName } from './foldedText';
import { picture } from './pictures';

/** The frame of a screen: it fills the page, so that its bar of buttons stands at the bottom also below little content. */
export const screen = (own: Own & { bottom?: Content }, content: Content): Markup =>
  html`<div ${attributesOf(own, 'ui-screen')}><div class="ui-screen-body">${content}</div>${own.bottom && bottomBar(own.bottom)}</div>`;

/** Buttons, a total or a message field that stay at the bottom while the page scrolls. The last thing of a screen. */
export const bottomBar = (content: Content, own: Own = {}): Markup =>
  html`<div ${attributesOf(own, 'ui-bottom-bar')}>${content}</div>`;

/** The heading of a screen. */
export const heading = (title: Content, own: Own = {}): Markup =>
  html`<h1 ${attributesOf(own, 'ui-heading')}>${title}</h1>`;

/** The heading of a part of a screen, or of a card. */
export const subheading = (title: Content, own: Own = {}): Markup =>
  html`<h2 ${attributesOf(own, 'ui-subheading')}>${title}</h2>`;

/** Content on its own ground. A `picture` that comes first in it reaches its edges. */
export const card = (content: Content, own: Tappable = {}): Markup => block(own, 'card', html`${content}`);

/** Cards side by side: two on a phone, more on a tablet. */
export const grid = (cards: Content, own: Own = {}): Markup =>
  html`<div ${attributesOf(own, 'ui-grid')}>${cards}</div>`;

export interface Row extends Tappable {
  /** A plain text takes two lines at most; markup, as many as it needs. */
  title: Content;
  /** The second, smaller line. */
  detail?: Content;
  /** Before the text stands an icon, a picture (the empty text keeps its place), or anything else, such as an avatar. */
  icon?: string;
  picture?: string;
  lead?: Content;
  /** At the end of the line: a price, a date. */
  value?: Content;
  /** Buttons at the end. A row with a tap and neither these nor a value ends in a chevron. */
  end?: Content;
}

export function row(parts: Row): Markup {
  const { title, detail, value, end } = parts;
  const hasValue = Boolean(value) || value === 0;
  const name =
    typeof title === 'string'
      ? foldedName(title, { classes: 'ui-row-title' })
      : html`<div class="ui-row-title" dir="auto">${title}</div>`;
  return block(
    parts,
    'ui-row',
    html`${parts.icon && icon(parts.icon)}${parts.picture !== undefined && picture(parts.picture, { shape: 'thumb' })}${parts.lead}
<div class="ui-row-text">${name}${detail && html`<div class="quiet" dir="auto">${detail}</div>`}</div>
${hasValue && html`<bdi class="ui-row-value">${value}</bdi>`}${end}${parts.tap && !hasValue && !end && chevron}`,
  );
}

export const chevron = html`<i class="icon-right-open ui-chevron" aria-hidden="true"></i>`;

export interface EmptyState extends Own {
  /** Above a text that explains it. */
  title?: Content;
  text: Content;
  /** Empty for none. */
  icon?: string;
  /** The way on: "Continue shopping", "Try again". */
  button?: Button;
}

/** Stands where a list has nothing to show. */
export const emptyState = (parts: EmptyState): Markup =>
  html`<div ${attributesOf(parts, 'ui-empty')}>${parts.icon !== '' && icon(parts.icon ?? 'icon-inbox')}${parts.title && html`<h2>${parts.title}</h2>`}${parts.text && html`<p>${parts.text}</p>`}${parts.button && button(parts.button)}</div>`;

/** A line of a bill. `amountId` is the id of the amount alone; the total stands out below a line. */
export const amountLine = (
  label: Content,
  amount: Content,
  own: Own & { total?: boolean; amountId?: string } = {},
): Markup =>
  html`<div ${attributesOf(own, 'ui-amount', own.total && 'total')}><span>${label}</span><bdi ${attributesOf({ id: own.amountId })}>${amount}</bdi></div>`;

/** A word on a coloured ground: a state, an offer. */
export const tag = (label: Content, tone?: 'accent' | 'good' | 'bad'): Markup =>
  html`<span ${attributesOf({}, 'ui-tag', tone)}>${label}</span>`;

/** A leaf of a calendar. */
export const dateBadge = (date: { month: string; day: string; year: string; time?: string }): Markup =>
  html`<div class="ui-date"><span>${date.month}</span> <b>${date.day}</b> <small>${date.year}</small> ${date.time && html`<small>${date.time}</small>`}</div>`;
