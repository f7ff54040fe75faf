/*
 * Puts the product on show into the store's cart and then opens the cart. A tap first checks the
 * options, then makes a quote if there is none, and only then sends the product line. What the
 * page and the session say is read before the request, while the quote id is filled in by
 * quoteCall. A reply opens the cart even if it is a refusal; a lost request only raises an alert.
 */
import { type ShownForm, shownForm } from '../../commerce/addresses/shownForm';
import { pause } from '../../platform/pause';
import { persistent, session } from '../../platform/stores';
import { stayingHere } from '../../platform/visits';
import { setCustomerAddress } from '../account/addressRecords';
import { NO_CHOICE } from '../catalogue/options';
import { alertMessage, isRefused, sendToStore } from '../store/faults';
import { client } from '../store/keys';
import { createQuote, placeholderAddresses, quoteCall, quoteId } from '../store/quote';
import { cart_viewMagento } from './cartScreen';

/** "Add To Cart". It takes no second tap until the cart has opened. */
export function cart_addMagento(): Promise<void> {
  return sendToStore('add', async (isHere) => {
    if (!hasChosen(shownForm())) return;
    if (!quoteId()) {
      // Without an id nothing is added, and the next tap starts again with a new quote.
      const id = await createQuote();
      if (!id) return;
      setCustomerAddress(placeholderAddresses(id));
      await pause(900);
    }
    // Making a quote takes 900 ms at the least. Who has left by then keeps the quote but gets no
    // product added.
    if (isHere()) await addToCartMagento();
  });
}

export async function addToCartMagento(): Promise<void> {
  const isHere = stayingHere();
  const page = shownForm();
  const line = hasOptions() ? configurableLine(page) : simpleLine(page);
  if (!line) return;
  // The failure handler returns nothing, so after its alert the reply is undefined and the cart
  // stays closed.
  const reply = await quoteCall('mobile_cart.addcart', (quote) => [line(quote)], 'text/json').catch(
    failAddToCart,
  );
  if (!reply) return;
  isRefused(reply);
  // Also after a refusal: the cart shows what the store has taken.
  if (isHere()) await successAddToCart();
}

export const successAddToCart = (): Promise<void> => cart_viewMagento();

export const failAddToCart = (): void => window.alert('err');

/**
 * The position of a caption is also the number in its field's id: the second caption belongs to
 * dropdown_selection1. Without captions nothing is open and the answer is true.
 */
function hasChosen(page: ShownForm): boolean {
  const open = client.dropdown_index_array.find(
    (_, at) => page.value(`dropdown_selection${at}`) === NO_CHOICE,
  );
  if (open !== undefined) alertMessage(`please select a ${open}`);
  return open === undefined;
}

/** Other kinds without options, such as a virtual product, are added like a simple one. */
const hasOptions = (): boolean =>
  client.dropdown_index_array.length > 0 || session.get('selected_type_id') === 'configurable';

type Line = (quote: string | null) => object;

function simpleLine(page: ShownForm): Line {
  const [product_id, stock] = [session.get('selected_product_id'), session.get('magentoquantity')];
  // An unknown stock removes the figure kept for this product, so an earlier one can't pass for
  // the present one.
  if (stock === null) persistent.remove(`magentoAvailquantity${product_id}`);
  else persistent.set(`magentoAvailquantity${product_id}`, stock);
  const qty = page.value('quantity');
  return (quote) => ({ quoteId: quote, product_id, qty });
}

/** Here the store wants the ids as numbers, and it takes the choice of the first option set only. */
function configurableLine(page: ShownForm): Line | null {
  if (!hasChosen(page)) return null;
  const [caption] = client.dropdown_index_array;
  const first = page.element('dropdown_selection0');
  if (caption === undefined || !(first instanceof HTMLSelectElement)) {
    alertMessage('choose an option.');
    return null;
  }
  // The list begins with an entry for no choice, so selectedIndex 2 stands for label 1. An itemId
  // that isn't set becomes undefined, which JSON leaves out.
  const chosen = {
    itemId: session.get('set_itemId_for_cart') ?? undefined,
    product_id: Number(session.get('selected_product_id')),
    super_attribute: { [caption]: Number(client.dropdown_label_array[first.selectedIndex - 1]) },
    qty: page.value('quantity'),
  };
  return (quote) => ({ quoteId: Number(quote), ...chosen });
}
