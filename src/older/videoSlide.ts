import { webAddress } from '../platform/addresses';
import { html, type Markup } from '../platform/markup';

/** Both older scripts play a product's own video in its slide, and not in the host's player. */
export const videoSlide = (address: string): Markup =>
  html`<div><video class="own-video" src="${webAddress(address)}" controls playsinline preload="metadata"></video></div>`;
