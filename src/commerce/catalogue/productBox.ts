import { type Content, html, type Markup } from '../../platform/markup';
import { type Button, button, card, emptyState, grid, picture, tag } from '../../ui';
import type { Product } from './products';

/** What a list makes of a product. */
interface Box {
  open: Markup;
  /** What the customer pays. */
  price: string;
  /** What stands between the currency and an amount. */
  gap: '' | ' ';
  /** For a product on offer: the mark on its picture. The list price is then struck through. */
  offer: string | false;
  add: Button | false;
}

export function productBox(
  { name, picture: address, currency, price: listPrice }: Product,
  box: Box,
): Markup {
  // The service also marks products as offers that have nothing off.
  const offer = box.price !== listPrice && box.offer;
  const former = offer && html` <del>${currency}${box.gap}${listPrice}</del>`;
  return card(
    [
      picture(address, { shape: 'square' }),
      offer && html`<div class="offer-mark">${tag(html`<bdi>${offer}</bdi>`, 'accent')}</div>`,
      html`<div class="box-name ui-clamp" dir="auto">${name}</div>`,
      html`<div class="ui-price"><bdi>${currency}${box.gap}${box.price}</bdi>${former}</div>`,
      box.add && button({ ...box.add, label: html`<bdi>${box.add.label}</bdi>`, classes: 'box-add' }),
    ],
    { classes: 'product_box', tap: box.open },
  );
}

/** A part of a category, which leads to a list of its own. */
export const categoryTile = (name: string, address: string, open: Markup): Markup =>
  card(
    html`${picture(address, { shape: 'thumb' })}<span class="ui-grow" dir="auto">${name}</span><i class="icon-right-open ui-chevron"></i>`,
    { classes: 'category-tile', tap: open },
  );

/** Stands where a list has no products. */
export const noProducts = (
  title: Content,
  more: { hint?: string; icon?: string; button?: Button } = {},
): Markup =>
  emptyState({
    icon: more.icon ?? 'icon-basket',
    title,
    text: more.hint,
    button: more.button,
  });

/** Keeps the place of a list that is still to come. */
export const placeholders = (): Markup =>
  grid(Array<Markup>(4).fill(html`<div class="card"></div>`), { classes: 'placeholders' });
