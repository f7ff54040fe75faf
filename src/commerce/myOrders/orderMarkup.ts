import { all } from '../../platform/elements';
import { type Content, html, type Markup, tap, thisElement } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { slide } from '../../platform/widgets/slide';
import {
  actions,
  amountLine,
  type Button,
  button,
  card,
  heading,
  icon,
  picture,
  screen,
  subheading,
} from '../../ui';
import type { Address, AddressMember } from '../addresses/address';
import { noProducts } from '../catalogue/productBox';
import type { OrderHistory, OrderSection } from './historyTable';
import { isCharged, type OrderedItem, type PastOrder } from './pastOrders';

declare module '../../platform/operations' {
  interface Operations {
    toggleFold: typeof toggleFold;
  }
}

/** The screen without its orders, which `showOrders` draws as the customer scrolls to them. */
export const orderList = (history: OrderHistory): Markup =>
  screen({ classes: 'order-history' }, heading(history.title()));

/** Every order and every section of it starts folded. */
export const orderEntry = (history: OrderHistory, order: PastOrder): Markup =>
  card([
    foldTitle('order-id', html`<b dir="ltr">${order.orderId}</b> <small>${history.note(order)}</small>`),
    html`<div class="order-row" hidden>${history.sections(order).map(section)}</div>`,
  ]);

const section = ({ heading: title, lines }: OrderSection): Markup =>
  html`<section>${foldTitle('order-section', title)}<div class="order-lines" hidden>${lines}</div></section>`;

const foldTitle = (kind: string, title: Content): Markup =>
  html`<button type="button" class="fold-title ${kind}" aria-expanded="false" ${tap('toggleFold', thisElement)}><span>${title}</span>${icon('icon-down-open')}</button>`;

/** Opens or closes an order, or a section of one, and closes the others of its kind. */
function toggleFold(title: HTMLElement): void {
  const opens = !title.classList.contains('on');
  for (const other of all(':scope > * > .fold-title', title.parentElement?.parentElement ?? title)) {
    const isOpen = opens && other === title;
    other.classList.toggle('on', isOpen);
    other.ariaExpanded = String(isOpen);
    slide(other.nextElementSibling as HTMLElement, isOpen, 200);
  }
}

/** Nothing for a value that is blank. */
export const givenLine = (label: string, value: string): Content =>
  value.trim() !== '' && amountLine(label, value);

/** Nothing for a charge that the order doesn't have. */
export const chargeLine = (label: string, currency: string, amount: string): Content =>
  isCharged(amount) && amountLine(label, currency + amount);

/** The parts of an address may be written in different scripts: each keeps its own direction. */
export function addressLines(of: Address): Markup {
  const part = (member: AddressMember) => html`<bdi>${of[member]}</bdi>`;
  const town = html`${part('city')} - ${part('zip')}, ${part('state')}(${part('country')})`;
  return html`<div>${part('name')}, ${part('address')}, ${town}<br><bdi>Telephone :${of.phone}</bdi></div>`;
}

export const itemSlides = (history: OrderHistory, items: readonly OrderedItem[]): Markup =>
  screen(
    { classes: 'order-history' },
    html`<div class="order-items">${items.map((item) => itemSlide(history, item))}</div>`,
  );

const itemSlide = (history: OrderHistory, item: OrderedItem): Markup =>
  html`<div class="order-item">${card([
    picture(item.productImage || 'images/ecom-image.png'),
    subheading(item.productName),
    history.itemLines(item),
    actions(history.itemButtons(item).map(button)),
  ])}</div>`;

/** What stands in place of an empty list: a heading with an emphasised end, a line, and the way on. */
export const nothingThere = (
  [start, end]: [string, string],
  hint: string,
  button?: Button,
  icon?: string,
): Markup => screen({}, noProducts(html`${start.trim()} <span>${end}</span>`, { hint, button, icon }));

expose({ toggleFold });
