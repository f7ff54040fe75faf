import { text } from '../catalogue/quorvel_language';
import { html, type Markup, prepared } from '../platform/markup';
import { attributesOf, icon, namedButton, type Tappable } from './element';

export interface Picture extends Tappable {
  /** 4:3 unless said otherwise: `banner` is 16:9, `tall` 3:4, `thumb` the small square of a row. */
  shape?: 'square' | 'banner' | 'tall' | 'thumb';
  /** All of the picture is seen; otherwise it is cut to fill its place. */
  whole?: boolean;
  /** The icon, or the address of the picture, that stands there until it has come, and when there is none. */
  fallback?: string;
  /** What screen readers call one that can be tapped; otherwise "Photo". */
  label?: string;
}

/** A picture that loads when it comes into view, into a place that is kept for it. */
export const picture = (address: string | null | undefined, own: Picture = {}): Markup =>
  html`<span ${attributesOf(own, 'ui-picture', own.shape, own.whole && 'whole', own.tap && 'ui-tappable')} ${own.tap && namedButton(own.label ?? text.photo_insta)}>${image(address)}${icon(own.fallback ?? 'icon-picture')}</span>`;

export interface Avatar extends Tappable {
  /** Whose picture it is. The first letter stands in for a missing one. */
  name?: string | null;
  /** 32 and 96 pixels; otherwise 44. */
  size?: 'small' | 'large';
}

export function avatar(address: string | null | undefined, own: Avatar = {}): Markup {
  const [initial] = (own.name ?? '').trim().toUpperCase();
  return html`<span ${attributesOf(own, 'ui-picture ui-avatar', own.size)}>${image(address)}${initial ? html`<b aria-hidden="true">${initial}</b>` : icon('icon-user')}</span>`;
}

const image = (address: string | null | undefined) =>
  address?.trim() &&
  html`<img loading="lazy" decoding="async" src="${prepared(address.trim())}" alt="" onload="this.classList.add('loaded')">`;

/** Puts another picture into the place that `picture` or `avatar` made. */
export function setPicture(place: Element | null, address: string | null | undefined): void {
  place?.querySelector(':scope > img:not(.ui-icon)')?.remove();
  place?.insertAdjacentHTML('afterbegin', html`${image(address)}`.toString());
}
