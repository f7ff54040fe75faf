/*
 * Draws the product page in two steps: an empty frame whose add button is hidden, then the product
 * itself once it has come. Filling also records the persistent product keys and the options under
 * the page's element, and PAGE_SHOWN writes them back when that page is in view again. The keys
 * must therefore be set before fillProductPage runs, as later values are not in the record.
 */
import { elementsIn } from '../../platform/definition';
import { EmptyAnswer } from '../../platform/emptyAnswer';
import { type Content, html, type Markup, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { activePage, PAGE_SHOWN } from '../../platform/pages';
import { persistent } from '../../platform/stores';
import { endCarousel, startCarousel } from '../../platform/widgets/carousel';
import { isRightToLeft } from '../../shell/language';
import { button, picture, screen, stepper } from '../../ui';
import { fill, partOfPage } from '../catalogue/loading';
import { wholeIn } from '../money';
import './keys';
import { optionField, type ProductOption, rememberOptions } from './options';

declare module '../../platform/operations' {
  interface Operations {
    stepQuantity: typeof stepQuantity;
  }
}

interface ProductPage {
  id: string;
  /** The buttons beside the one that adds. */
  footer: Content;
  addLabel: string;
  add: Markup;
}

/** The page before its product has come. Nothing can be added until then. */
export function emptyProductPage({ id, footer, addLabel, add }: ProductPage): Markup {
  const addButton = button({
    id: 'addtocartid',
    label: addLabel,
    icon: 'icon-cart',
    tap: add,
    attributes: html`hidden`,
  });
  return screen(
    {
      classes: 'product-detail',
      attributes: html`data-id="${id}"`,
      bottom: html`${footer}<div class="add-holder">${addButton}</div>`,
    },
    html`<div id="productImgSlider" class="product-image wide">${picture('')}</div>
<div class="product-facts"></div><div id="configurableProduct" class="product-attribute"></div>`,
  );
}

interface ShownProduct {
  /**
   * When empty, the picture of the empty page stays.
   */
  slides: readonly Markup[];
  /** Name, price and description. */
  facts: Markup;
  quantity: Markup;
  options: readonly ProductOption[];
  /**
   * Attributes for the select of each option, such as what runs on a change.
   */
  onChoice: Markup;
  canBeAdded: boolean;
}

export function fillProductPage({
  slides,
  facts,
  quantity,
  options,
  onChoice,
  canBeAdded,
}: ShownProduct): void {
  // chosenOptions pairs the remembered titles with the selects by position, so the options
  // remembered here and those drawn below must be one list in one order.
  rememberOptions(options);
  fill(productFacts(), facts);
  fill(partOfPage('#configurableProduct'), [
    quantity,
    options.map((option) => optionField(option, onChoice)),
  ]);
  // Works both ways: filling the page again can hide the button once more.
  partOfPage('#addtocartid')?.toggleAttribute('hidden', !canBeAdded);
  recordProduct(options);
  const slider = partOfPage('#productImgSlider');
  if (!slider || slides.length === 0) return;
  // The running carousel has to end before its slides are replaced under it.
  endCarousel(slider);
  slider.innerHTML = html`${slides}`.toString();
  startCarousel(slider, { speed: 300, dots: 300, arrows: true, rightToLeft: isRightToLeft() });
}

/** The keys above, the options and the currency are those of the page in view, also when the way back has led to it again. */
const PRODUCT_KEYS = [
  ...['productid', 'productName', 'productImage', 'price'],
  ...['productdescription', 'foodType', 'backorder', 'quantity'],
  ...['ecomproductId', 'ecomproductName', 'ecomproductImage', 'ecomprice', 'ecomproductdescription'],
  ...['ecomquantity', 'ecomproductweight_value', 'ecomconfigProduct', 'EcomProductId', 'currency'],
] as const;

/**
 * Keyed by the element, so two product pages on the way back keep separate records, and a record
 * doesn't keep a discarded page in memory.
 */
const records = new WeakMap<Element, () => void>();

function recordProduct(options: readonly ProductOption[]): void {
  const page = productFacts()?.closest('.product-detail');
  // Read now and not when the page is shown again, because another product may have overwritten
  // the keys by then. A key that is null here is removed on the way back, so nothing of the other
  // product remains.
  const values = PRODUCT_KEYS.map((key) => [key, persistent.get(key)] as const);
  if (!page) return;
  records.set(page, () => {
    rememberOptions(options);
    for (const [key, value] of values) value === null ? persistent.remove(key) : persistent.set(key, value);
  });
}

document.addEventListener(PAGE_SHOWN, () => {
  const page = activePage()?.querySelector('.product-detail');
  // A page that hasn't been filled yet has no record, and the keys stay as they are.
  if (page) records.get(page)?.();
});

/** The product of its document, which is empty when the shop no longer has it. */
export function productIn(detail: Document): Element {
  const product = elementsIn(detail, 'product').at(-1);
  if (!product) throw new EmptyAnswer('The document holds no product');
  return product;
}

export const productFacts = (): HTMLElement | null => partOfPage('.product-facts');

/**
 * The currency stands outside the span because showPriceWithOptions replaces the whole text of
 * #productPrice.
 */
export const priceLine = (currency: string, price: string): Markup =>
  html`<bdi class="price ui-price">${currency}<span id="productPrice">${price}</span></bdi>`;

export function quantityLine(label: string, more: { attributes?: Markup; note?: Content } = {}): Markup {
  const [less, plus] = [tap('stepQuantity', -1), tap('stepQuantity', 1)];
  return html`<div class="quantity-line"><span class="ui-label ui-grow">${label}</span>
${stepper({ id: 'quantity', label, value: 1, less, more: plus, attributes: more.attributes })}${more.note}</div>`;
}

/** The buttons beside the quantity. The field checks the result as if it had been typed. */
function stepQuantity(step: number): void {
  const field = partOfPage<HTMLInputElement>('#quantity');
  if (!field) return;
  // A field without a usable number counts as 0, so a step up gives 1. A step down from 1 gives 0,
  // which is raised to 1 again.
  field.value = String(Math.max((wholeIn(field.value) || 0) + step, 1));
  // Setting a value from code fires no event. This one doesn't bubble, so it is meant for a
  // listener on the field itself.
  field.dispatchEvent(new KeyboardEvent('keyup'));
}

expose({ stepQuantity });
