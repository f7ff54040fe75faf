/*
 * Builds the markup that the cart screens share: the frame with coupon, total and pay button, the
 * single line, the messages and the empty cart. Texts and tap handlers come in from the caller, so
 * nothing here knows which cart it draws. The frame leaves places for lines and amounts that are
 * filled later, and other cart code finds those places, the quantity fields and the messages by
 * their ids and classes, which therefore have to stay as they are.
 */
import { text } from '../../catalogue/quorvel_language';
import { html, type Markup } from '../../platform/markup';
import {
  amountLine,
  bottomBar,
  button,
  card,
  emptyState,
  icon,
  iconButton,
  picture,
  screen,
  subheading,
} from '../../ui';
import type { CartSlot } from './slots';

export interface Action {
  label: string;
  /**
   * Goes into the opening tag of the button or link as it is, so it has to be attributes and not
   * content.
   */
  tap: Markup;
}

/** What differs between the cart screens. */
export interface CartScreen {
  /** Marks the screen as this cart's. */
  className: string;
  /**
   * The text of `cart-MSG2`, which `mendZeroQuantity` shows when it sets a quantity back to 1.
   */
  zeroQuantity: string;
  edit: Action;
  /**
   * The amount is drawn empty; `id` names the element that takes it.
   */
  total: { label: string; id: string };
  coupon: Action & { id: string; hint: string };
  details: string;
  goOn: Action;
  pay: Action;
  /** Hidden parts of one cart only. */
  more?: Markup;
}

/** A cart without its lines and amounts, which go into `user_tab1` and `.pay-mobile-cart`. */
export function cartScreen({ total, coupon, edit, ...parts }: CartScreen): Markup {
  const body = html`${parts.more}${cartMessage('cart-MSG2', parts.zeroQuantity)}
<a id="editoncart" href="#" tabindex="-1" ${edit.tap}>${edit.label}</a>
<div id="user_tab1"></div>
<div class="cart-details">
  ${amountLine(total.label, '', { amountId: total.id, classes: 'cart-payable' })}
  ${couponRow(coupon)}
  <section id="user_tab3" hidden>${paymentDetails(parts.details, html``)}</section>
  ${button({ ...parts.goOn, plain: true })}
</div>`;
  // The pay bar follows the screen as a sibling and isn't part of its body.
  return html`${screen({ classes: `cart ${parts.className}` }, body)}${payFooter(parts.pay)}`;
}

/**
 * The hint serves as placeholder and as accessible name, as the field has no visible label.
 */
export const couponRow = ({ id, hint, label, tap }: CartScreen['coupon']): Markup =>
  html`<div class="cart-coupon">
<input id="${id}" type="text" placeholder="${hint}" aria-label="${hint}" autocomplete="off" autocapitalize="off" spellcheck="false">
${button({ label, tap, plain: true })}</div>`;

/**
 * `cartScreen` passes no rows: the `pay-mobile-cart` element is then an empty place for the
 * amounts.
 */
export const paymentDetails = (heading: string, rows: Markup): Markup =>
  card(html`${subheading(heading)}<div class="pay-mobile-cart">${rows}</div>`, {
    classes: 'payment-details',
  });

const payFooter = (pay: Action): Markup => bottomBar(button(pay), { id: 'footer-nav' });

/**
 * Starts hidden; `flashMessage` slides it in by its id and away again after 2.5 seconds.
 */
export const cartMessage = (id: string, message: string, onClose?: Markup): Markup =>
  html`<p id="${id}" class="cart-message" role="alert" hidden><span>${message}</span><span ${onClose}>x</span></p>`;

export interface CartLine {
  name: string;
  /** A second, smaller line. */
  note?: string;
  price: string;
  quantityLabel: string;
  onOpen: Markup;
  /** Of both the "-" and the "+" button, which are told apart by their caption. */
  onStep: Markup;
  onTyped: Markup;
  onDelete: Markup;
}

/** Its quantity is written by `showQuantity`. */
export function cartLine({ n, image }: CartSlot, line: CartLine): Markup {
  // The sign has to remain the button's only text: `stepLine` compares the trimmed text with "+"
  // and takes anything else as "-".
  const step = (sign: string) =>
    html`<button type="button" class="ui-icon-btn" ${line.onStep}>${icon(sign === '+' ? 'icon-plus' : 'icon-minus')}${sign}</button>`;
  // The ids carry the slot's number, not the position in the list. With slot 2 deleted, the second
  // line drawn is slot 3 and its field is `qty3`, which is where `stepLine` looks.
  return card(
    html`${picture(image, { shape: 'square', tap: line.onOpen, label: line.name })}
<div class="cart-product"><h3 dir="auto">${line.name}</h3>${line.note && html`<div dir="auto" class="quiet">${line.note}</div>`}
<bdi dir="ltr" class="ui-price">${line.price}</bdi></div>
${iconButton({ id: `deleteButton${n}`, classes: 'cart-delete', icon: 'icon-trash', label: text.delete_ereader, tap: line.onDelete })}
<div class="ui-stepper">${step('-')}
<label>${line.quantityLabel}<input id="qty${n}" type="number" readonly ${line.onTyped}></label>
${step('+')}</div>`,
    { classes: 'cart-line' },
  );
}

export const emptyCart = ({ heading, line, goOn }: { heading: string; line: string; goOn: Action }): Markup =>
  emptyState({
    classes: 'cart-empty',
    icon: 'icon-cart',
    title: heading,
    text: line,
    button: goOn,
  });
