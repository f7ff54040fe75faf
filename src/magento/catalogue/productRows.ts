import { numberIn, twoDecimals } from '../../commerce/money';
import { type Content, html, type Markup, on, tap, wordsOfMarkup } from '../../platform/markup';
import { button, card, emptyState, heading, picture, row, searchBar, tag } from '../../ui';
import { type Reply, recordsIn, type StoreRecord } from '../store/replies';

export const productsOf = (reply: Reply): StoreRecord[] => recordsIn(reply, 'product_id');

/** A list that says nothing of stock is shown whole. */
export const inStock = (products: StoreRecord[]): StoreRecord[] =>
  products.some((product) => product.is_in_stock)
    ? products.filter((product) => numberIn(product.is_in_stock) >= 1)
    : products;

/** The special price, unless the usual one is as low. */
export function currentPrice({ price, special_price: special }: StoreRecord): string {
  const isLower = numberIn(special) >= 0 && !(numberIn(price) <= numberIn(special));
  return twoDecimals(isLower ? special : price);
}

/** The client neither pages nor sorts. */
export const listArguments = (categoryId: string) => ({
  categoryId,
  sort: 'name',
  sorttype: 'desc',
  page: '1',
});

export const productList = (products: readonly StoreRecord[]): Markup =>
  products.length > 0
    ? card(products.map(productRow))
    : emptyState({ icon: 'icon-bag', text: 'There is no new product found.' });

const productRow = (product: StoreRecord): Markup =>
  row({
    lead: picture(product.thumbnail, { shape: 'thumb', classes: 'productImageClass' }),
    title: shortened(product.name),
    detail: shortened(wordsOfMarkup(product.description)),
    end: html`<div class="food-mobileProPrice"><bdi class="ui-price">${currentPrice(product)}</bdi><span class="food-addtocart">${tag('add', 'accent')}</span></div>`,
    tap: tap('openDetailPageMagento', product.product_id ?? ''),
  });

/** Lists and headings show the first 20 characters; the sheet marks a text that goes on. */
export function shortened(text = ''): Content {
  const shown = Array.from(text).slice(0, 20).join('');
  return shown === text ? text : html`<bdi class="magento-cut">${shown}</bdi>`;
}

export const storeSearch = (value = ''): Markup =>
  html`<div class="quorvel-search-section">${searchBar({
    id: 'txtSearch',
    value,
    placeholder: 'Search Product',
    buttonLabel: 'search',
    submit: on('submit', 'openSearchProductMagento'),
  })}</div>`;

/** The heading of a list or a product, with the way to a cart that has lines. */
export const headingWithCheckout = (title: string, label: string): Markup =>
  html`<div class="ui-line magento-title">${heading(title, { id: 'product_pageHeader', classes: 'ui-grow' })}${button(
    {
      id: 'checkOutBtn',
      classes: 'for-checkout',
      label,
      compact: true,
      plain: true,
      tap: tap('cart_viewMagento'),
    },
  )}</div>`;
