import { shownForm } from '../../commerce/addresses/shownForm';
import { fillField } from '../../commerce/cart/shownCart';
import { withinStock } from '../../commerce/cart/slots';
import { wholeIn } from '../../commerce/money';
import { IGNORE_DRAG } from '../../platform/drawer';
import { html, type Markup, on, tap, thisText } from '../../platform/markup';
import { session } from '../../platform/stores';
import { iconButton } from '../../ui';

interface Slider {
  id: string;
  value: number;
  less: Markup;
  moved: Markup;
  more: Markup;
}

/** A slider between a minus and a plus. A position that is set by code runs no handler. */
export const quantitySlider = ({ id, value, less, moved, more }: Slider): Markup =>
  html`<div class="ui-line magento-slider" ${IGNORE_DRAG}="true">${iconButton({ icon: 'icon-minus', label: '−', tap: less })}
<input id="${id}" type="range" min="0" max="100" step="1" value="${value}" aria-label="Quantity" ${moved}>
${iconButton({ icon: 'icon-plus', label: '+', tap: more })}</div>`;

export const quantityRow = (): Markup =>
  html`<label class="ui-line magento-quantity"><span class="ui-label ui-grow"><bdi>Quantity:</bdi></span>
<input id="quantity" type="number" min="1" value="1" ${on('change', 'typedQuantityMagento')}></label>
${quantitySlider({
  id: 'slider',
  value: 0,
  less: tap('minusButton'),
  moved: on('input', 'slidQuantityMagento', thisText),
  more: tap('plusButtonMagento'),
})}`;

const shownQuantity = (): number => wholeIn(shownForm().value('quantity')) || 0;

/** A stock of 0 sets no limit: a download has none, and the store itself refuses what is sold out. */
export const withinStoreStock = (quantity: number, stock: string): number =>
  wholeIn(stock) > 0 ? withinStock(quantity, stock) : quantity;

function setQuantity(wanted: number): void {
  const quantity = withinStoreStock(Math.max(wanted, 1), session.get('magentoquantity') ?? '');
  fillField('quantity', quantity);
  fillField('slider', quantity);
}

export const typedQuantityMagento = (): void => setQuantity(shownQuantity());

export const plusButtonMagento = (): void => setQuantity(shownQuantity() + 1);

export function minusButton(): void {
  const quantity = shownQuantity();
  setQuantity(quantity - 1);
  if (quantity <= 1) fillField('slider', 0);
}

/** The slider's end is the whole stock, also where that is more than a hundred. */
export function slidQuantityMagento(position: string): void {
  const stock = session.get('magentoquantity') ?? '';
  const isWhole = position === '100' && wholeIn(stock) > 0;
  fillField('quantity', isWhole ? stock : withinStoreStock(Number(position) + 1, stock));
}
