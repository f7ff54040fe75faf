/*
 * Draws the page of one product and keeps its price in step with the chosen options. The page goes
 * up first with empty places and a disabled button; the store's reply then fills them. drawProduct
 * also writes the product's id, type, price and options to the session and to `client`, and
 * detailDropDownLabelChange works from these instead of asking the store again.
 */
import { type ShownForm, shownForm } from '../../commerce/addresses/shownForm';
import { fill } from '../../commerce/catalogue/loading';
import { amountIn, twoDecimals, wholeIn } from '../../commerce/money';
import { html, type Markup, on, tap, wordsOfMarkup } from '../../platform/markup';
import { session } from '../../platform/stores';
import { checkNetworkConnection } from '../../shell/alerts';
import { button, labelled, picture } from '../../ui';
import { showStoreScreen, storeScreen } from '../frame/screens';
import { fillFromStore } from '../store/faults';
import { client } from '../store/keys';
import { type Reply, recordOf, type StoreRecord } from '../store/replies';
import { storeCall } from '../store/requests';
import { NO_CHOICE, type OptionSet, optionLabel, optionsIn, priceWith } from './options';
import { currentPrice, headingWithCheckout, shortened } from './productRows';
import { quantityRow } from './quantity';

/**
 * The id travels through the session, so product_detailsMagento can draw the same product again
 * without being told which.
 */
export function openDetailPageMagento(id: string): void {
  session.set('magentoproductid', id);
  product_detailsMagento();
}

export function product_detailsMagento(): void {
  if (!checkNetworkConnection()) return;
  // Until the product has come, the button would add the one before it.
  const add = button({
    id: 'addtocart',
    label: 'Add To Cart',
    icon: 'icon-cart',
    tap: tap('cart_addMagento'),
    attributes: html`disabled`,
  });
  const body = [
    headingWithCheckout('', 'Checkout'),
    html`<div id="pro_details"></div><div id="config_selection"></div>`,
    quantityRow(),
  ];
  // The screen must be up before the load starts, because showProductdetailsmagento looks for its
  // places in the shown form.
  showStoreScreen({ place: 'product', menu: 'products' }, storeScreen(body, add));
  showProductdetailsmagento(session.get('magentoproductid') ?? '');
}

export function showProductdetailsmagento(productId: string): Promise<void> {
  const page = shownForm();
  // Removed before the request: the stock of the product before would otherwise limit this one
  // whenever the reply brings no quantity.
  session.remove('magentoquantity');
  return fillFromStore(page.element('pro_details'), {
    load: () => storeCall('mobile_product.productdetail', productId),
    draw: (reply) => drawProduct(page, reply),
  });
}

function drawProduct(page: ShownForm, reply: Reply): void {
  const product = recordOf(reply.pairs);
  // Without an id nothing is stored or drawn, and the button stays disabled.
  if (!product.product_id) return;
  session.set('selected_product_id', product.product_id);
  session.set('selected_type_id', product.type_id ?? '');
  // The starting point for the options: the special price where it is the lower one, otherwise the
  // usual price.
  session.set('details_orginal_price', currentPrice(product));
  // A missing quantity gives no number, fails the comparison and leaves the key unset.
  if (wholeIn(product.qty) >= 0) session.set('magentoquantity', String(wholeIn(product.qty)));

  // A simple product gets no drop-downs, whatever lists its reply contains.
  const { sets, attributeKeys } = optionsIn(product.type_id === 'simple' ? [] : reply.maps.flat());
  const options = sets.flatMap((set) => set.options);
  // The captions have one entry for each drop-down, and their number tells
  // detailDropDownLabelChange how many to read. The values and `checkDetails` run over the options
  // of all sets in the same order, so one index fits both.
  client.dropdown_index_array = sets.map(({ caption }) => caption);
  client.dropdown_label_array = attributeKeys;
  client.dropdown_value_array = options.map(([key]) => key);
  client.checkDetails = options.map(([, option]) => option);
  // These keys count from 1, while the ids of the drop-downs count from 0.
  for (const [at, set] of sets.entries()) session.set(`labelHtml${at + 1}`, entriesOf(set).toString());

  fill(page.element('product_pageHeader') ?? null, shortened(product.name));
  fill(page.element('pro_details') ?? null, facts(product));
  fill(page.element('config_selection') ?? null, sets.map(dropDown));
  // Comes last, when the session already describes this product and not the one before.
  page.element('addtocart')?.removeAttribute('disabled');
}

function facts(product: StoreRecord): Markup {
  const { thumbnail = '', description, price } = product;
  // Both prices are texts with two decimals, so 20 and "20.0000" don't pass for a reduction. A
  // usual price of 20 with a special one of 15 shows $20.00 crossed out and then $ 15.00.
  const [usual, current] = [twoDecimals(price), currentPrice(product)];
  const isReduced = current !== usual;
  return html`${picture(thumbnail.split(',')[0], { classes: 'food-pro_details-img' })}
<p dir="auto">${wordsOfMarkup(description)}</p>
<div class="ui-price magento-prices">${isReduced && html`<bdi class="former">$${usual}</bdi>`}<bdi id="product_new_price">$${isReduced && ' '}${current}</bdi></div>`;
}

/**
 * The value is the whole option text and not its key, because priceWith reads the percentage and
 * the amount out of it.
 */
const entriesOf = ({ options }: OptionSet): Markup =>
  html`<option value="${NO_CHOICE}">Select</option>${options.map(([, option]) => html`<option value="${option}">${optionLabel(option)}</option>`)}`;

const dropDown = (set: OptionSet, at: number): Markup =>
  labelled(
    { label: html`${set.caption}<span class="red-astrick">*</span>:` },
    html`<select id="dropdown_selection${at}" class="drop_dwn" ${on('change', 'detailDropDownLabelChange', at)}>${entriesOf(set)}</select>`,
  );

/** Every drop-down counts, whichever has changed. */
export function detailDropDownLabelChange(_i?: number): void {
  const page = shownForm();
  // Reads every drop-down again and starts from the kept price, not the shown one, so changes
  // don't pile up. From 15, an option of 10 percent shows 16.50; changing it to one of $5 shows
  // 20.00 and not 21.50.
  const chosen = client.dropdown_index_array.map((_, at) => page.value(`dropdown_selection${at}`));
  const price = priceWith(amountIn(session.get('details_orginal_price')), chosen);
  page.element('product_new_price')?.replaceChildren(`$${twoDecimals(price)}`);
}
