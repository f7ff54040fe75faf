/*
 * Shows one order's billing or shipping address inside a page that is already there, or one
 * product of an order on a screen of its own. The address takes two steps, joined by the `arrived`
 * callback: `askOrderAddress` gets a document's address from the service, and `showOrderAddress`
 * loads it and fills the element. The product needs no request, since the caller passes all its
 * values.
 */
import { elementsIn } from '../../platform/definition';
import { byId } from '../../platform/elements';
import { html } from '../../platform/markup';
import { keptText } from '../../platform/stores';
import { checkNetworkConnection } from '../../shell/alerts';
import { amountLine, card, screen, subheading } from '../../ui';
import type { CustomerModule } from '../account/customerModule';
import { type AddressKind, addressIn } from '../addresses/address';
import { askThen, drawDocument } from '../catalogue/loading';

/** What both modules can show of a single order, outside the order history. No screen asks for it. */

/** `billShip` 1 asks for the billing address, anything else for the shipping address. */
export async function askOrderAddress(
  { service }: CustomerModule,
  method: string,
  [orderId, billShip]: [orderId: string, billShip: number | string],
  arrived: (address: string, kind: AddressKind, orderId: string) => unknown,
): Promise<void> {
  if (!checkNetworkConnection()) return;
  // `Number` lets the text "1" count like the number 1. The resulting word is sent to the service
  // and later forms the first half of the element's id.
  const kind = Number(billShip) === 1 ? 'Billing' : 'Shipping';
  const userId = keptText('foodEcomUserId');
  await askThen([service, method, ['orderId', orderId], ['userId', userId], ['billShip', kind]], (address) =>
    arrived(address, kind, orderId),
  );
}

/** Into the element whose id is the kind and the order's id. */
export async function showOrderAddress(address: string, kind: AddressKind, orderId: string): Promise<void> {
  if (!checkNetworkConnection()) return;
  await drawDocument(address, (addresses) => {
    // For kind "Billing" and order "42" the element is "Billing42". If the document has several
    // records, the last one is shown.
    const [place, record] = [byId(kind + orderId), elementsIn(addresses, 'billingShippingList').pop()];
    // The page may have changed while the document was loading, or the document may hold no
    // record; what is on screen then stays untouched.
    if (!place || !record) return;
    place.innerHTML =
      html`${Object.values(addressIn(record)).map((line, i) => html`${i > 0 && html`<br>`}${line}`)}`.toString();
  });
}

export type OrderedProduct = [
  name: string,
  quantity: string,
  price: string,
  currency: string,
  orderId: string,
  time: string,
];

/**
 * The price is printed as it was passed, behind its currency, and isn't multiplied by the
 * quantity.
 */
export function showOrderedProduct(
  module: CustomerModule,
  [name, quantity, price, currency, orderId, time]: OrderedProduct,
): void {
  const lines = [
    subheading(name),
    amountLine('Order Id:', orderId),
    amountLine('Quantity:', quantity),
    amountLine('Total Price:', currency + price),
    html`<time class="quiet">${time}</time>`,
  ];
  module.show(screen({ classes: 'order-history' }, card(lines)));
}
