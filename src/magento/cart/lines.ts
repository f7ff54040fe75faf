/*
 * Draws one line of the cart and handles changes to its quantity. The buttons, the slider and the
 * typed number all end in setLineMagento, which limits the number to the stock and writes it to
 * every control of that product. The new quantity lives only in those controls: nothing here sends
 * it to the store or works out the line's total again.
 */
import { text } from '../../catalogue/quorvel_language';
import { shownForm } from '../../commerce/addresses/shownForm';
import { shownParts } from '../../commerce/cart/shownCart';
import { amountIn, formatCurrency, wholeIn } from '../../commerce/money';
import { html, type Markup, on, tap, thisText } from '../../platform/markup';
import { keptText } from '../../platform/stores';
import { card, iconButton, picture, row } from '../../ui';
import { quantitySlider, withinStoreStock } from '../catalogue/quantity';
import { flashAs } from '../frame/messages';
import type { StoreRecord } from '../store/replies';

export const CART_NOTICE_TIME = 2500;

/** A line with its controls shut. They are named by the product, so two lines of one product share their quantity. */
export function cartLine({
  product_id: id = '',
  item_id = '',
  name,
  qty,
  price,
  thumbnail,
}: StoreRecord): Markup {
  // Where no number can be read, `|| 0` keeps the quantity, and with it the line's total, at 0
  // instead of NaN.
  const quantity = wholeIn(qty) || 0;
  // The button is named by the product but removes by `item_id`, the id of the line itself.
  const remove = iconButton({
    id: `deleteButton${id}`,
    classes: 'for-editing',
    icon: 'icon-trash',
    label: text.delete_ereader,
    tap: tap('deleteFromCartMagento', item_id),
    attributes: html`hidden`,
  });
  // The slider calls setLineMagento directly and so may reach 0, while the typed field goes
  // through typedLineMagento, which refuses it.
  const slider = quantitySlider({
    id: `slider${id}`,
    value: quantity,
    less: tap('sliderMinusButton', id),
    moved: on('input', 'setLineMagento', id, thisText),
    more: tap('sliderPlusButton', id),
  });
  // The total is the price times the quantity as the store sent them: 4.50 and 3 give 13.50.
  return card(
    html`${row({ lead: picture(thumbnail, { shape: 'thumb', classes: 'productImageClass' }), title: name, end: remove })}
<div class="magento-figures"><span class="quiet">Qty</span><span class="quiet">Price</span><span class="quiet">Total</span>
<input id="qty${id}" class="qty" type="number" min="1" value="${quantity}" aria-label="Qty" readonly ${on('change', 'typedLineMagento', id, thisText)}>
<span>${dollars(amountIn(price))}</span><b>${dollars(amountIn(price) * quantity)}</b></div>
<div id="sliderdiv${id}" class="for-editing" hidden>${slider}</div>`,
    { classes: 'food_pro_list' },
  );
}

const dollars = (amount: number): Markup => html`<bdi>$${formatCurrency(amount, 1)}</bdi>`;

/** The slider may set 0, which the store takes as a removal. */
export function setLineMagento(productId: string, wanted: string | number): void {
  // The stock is kept under a key for each product, so the limit of one line never applies to
  // another product.
  const quantity = withinStoreStock(wholeIn(wanted), keptText(`magentoAvailquantity${productId}`));
  // Goes through all shown inputs because ids repeat when a product has two lines; a search by id
  // would change only the first.
  for (const control of shownParts('input') as HTMLInputElement[])
    if ([`qty${productId}`, `slider${productId}`].includes(control.id)) control.value = String(quantity);
}

const shownQuantity = (productId: string): number => wholeIn(shownForm().value(`qty${productId}`)) || 0;

export function sliderMinusButton(productId: string): void {
  // Stops at 1, so the minus button can't remove a line.
  if (shownQuantity(productId) > 1) setLineMagento(productId, shownQuantity(productId) - 1);
}

export function sliderPlusButton(productId: string): void {
  // Has no limit of its own; setLineMagento brings a number above the stock back down.
  setLineMagento(productId, shownQuantity(productId) + 1);
}

export function typedLineMagento(productId: string, typed: string): void {
  // An empty, unreadable, zero or negative entry fails this test; the line is then set to 1 and
  // the notice says why.
  const isValid = wholeIn(typed) > 0;
  setLineMagento(productId, isValid ? typed : 1);
  if (!isValid)
    flashAs(
      'error',
      shownForm().element('cart-MSG1'),
      CART_NOTICE_TIME,
      text.quantityshouldbegreaterthanzerog_mcom,
    );
}
