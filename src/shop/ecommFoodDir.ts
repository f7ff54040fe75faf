/**
 * The address book as a shop page sees it. Its forms and savers serve food ordering too and stand in
 * `commerce/addresses`; here is the view that only reads, for a page that holds `user_tab1` and `user_tab2`.
 */
import { text } from '../catalogue/quorvel_language';
import '../commerce/addresses';
import type { Address } from '../commerce/addresses/address';
import { askAddresses, askContact, bookOf, savedAddresses } from '../commerce/addresses/addressBook';
import { loadStep } from '../commerce/catalogue/loading';
import { documentAt } from '../commerce/service';
import { textIn } from '../platform/definition';
import { byId } from '../platform/elements';
import { html, type Markup } from '../platform/markup';
import { expose } from '../platform/operations';
import { checkNetworkConnection } from '../shell/alerts';
import { restoreLanguage } from '../shell/language';

declare module '../platform/operations' {
  interface Operations {
    showContactInfo: typeof showContactInfo;
    showContactDetails: typeof showContactDetails;
    showBillingShipping: typeof showBillingShipping;
    showBillingShippinginfo: typeof showBillingShippinginfo;
  }
}

/**
 * One call runs the whole view: the contact's reply is the address of a document,
 * `showContactDetails` loads that, and its draw step goes on to the saved addresses. `module` is
 * handed along so that each request asks for the same book.
 */
async function showContactInfo(module?: string): Promise<void> {
  if (checkNetworkConnection())
    await step(
      () => askContact(bookOf(module)),
      (address) => showContactDetails(address, module),
    );
}

async function showContactDetails(address: string, module?: string): Promise<void> {
  if (!checkNetworkConnection()) return;
  await step(
    () => documentAt(address),
    (contact) => {
      // The contact is written before the addresses are asked for, so it stays readable if the
      // later requests bring nothing.
      append('user_tab1', lines(['name', 'email', 'phone'].map((name) => textIn(contact, name))));
      return showBillingShipping(module);
    },
  );
}

const showBillingShipping = (module?: string): Promise<void> =>
  step(() => askAddresses(bookOf(module)), showBillingShippinginfo);

/**
 * Two requests are needed, as the first reply is only the address of the document that holds the
 * saved addresses. Either kind may be absent; its block is then empty, though the line break
 * between them stays.
 */
const showBillingShippinginfo = (address: string): Promise<void> =>
  step(
    async () => savedAddresses(await documentAt(address)),
    (saved) => {
      const billing = addressBlock(text.defaultbillingaddress_ecomFooddir, saved.get('Billing'));
      append(
        'user_tab2',
        html`${billing}<br>${addressBlock(text.defaultshippingaddress_ecomFooddir, saved.get('Shipping'))}`,
      );
    },
  );

/**
 * The language is restored before every load, so the headings taken from `text` when drawing
 * follow the language set here.
 */
async function step<Data>(load: () => Promise<Data>, draw: (data: Data) => unknown): Promise<void> {
  restoreLanguage();
  await loadStep(load, draw);
}

/**
 * Without a saved address the heading is dropped too. City, state and zip share one line, so an
 * empty state still leaves its comma, as in "Lyon, , 69001".
 */
function addressBlock(heading: string, saved: Address | undefined): Markup {
  if (!saved) return html``;
  const { name, address, phone, city, state, zip, country } = saved;
  return html`<b>${heading}</b>${lines([name, address, phone, `${city}, ${state}, ${zip}`, country])}`;
}

/**
 * With `dir="auto"` each line takes its direction from its own text, so a Latin email and an
 * Arabic name can stand together.
 */
const lines = (texts: string[]): Markup => html`${texts.map((line) => html`<div dir="auto">${line}</div>`)}`;

/**
 * Adds to what the tab holds and replaces nothing: a second call on the same page shows the data
 * twice. A page without that tab is passed over.
 */
const append = (id: string, content: Markup): void =>
  byId(id)?.insertAdjacentHTML('beforeend', content.toString());

expose({ showContactInfo, showContactDetails, showBillingShipping, showBillingShippinginfo });
