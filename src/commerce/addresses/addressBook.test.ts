/*
 * Exercises the address and contact forms of account pages and checkouts against a simulated
 * phone, from prefilling through checking to saving. Some tests draw bare forms into a holder,
 * others open the real settings page as a signed-in customer. They then call operations by name,
 * as the screens do, and compare the visible fields, the dialogs and the requests sent. Stores,
 * settings and document are shared state, so each test sets what it depends on first.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { until } from '../../../test/phone';
import { planDocument, sentTo, shown, startCafe } from '../../../test/rooms/catalogue';
import { FOOD, NORA, openAsCustomer, SHOP, type, typed } from '../../../test/rooms/customer';
import { html } from '../../platform/markup';
import { call } from '../../platform/operations';
import { settings } from '../../platform/settings';
import { keptText, persistent, session } from '../../platform/stores';
import { appendHtml } from '../../shell/appendHtml';
import { holderOf } from '../../shell/navigation/screens';
import { addressOf } from './address';
import { addressFields, shippingToggle } from './addressForm';

// The list of apps is module state and would otherwise decide the country in the tests that
// follow.
afterEach(() => {
  vi.restoreAllMocks();
  settings.australianApps = [];
});

/**
 * Each label is its member's own name, such as `city` for the city.
 */
const labels = addressOf((member) => member);
/**
 * Draws both addresses with the checkout's e-mail field. Called for two holders, it puts the same
 * ids into the document twice.
 */
const showForm = (holder: number) =>
  appendHtml(
    html`${addressFields('Billing', { labels })}<input id="bemail">${shippingToggle('Other')}
<div class="shipping-address" hidden>${addressFields('Shipping', { labels })}</div>`,
    holderOf(holder),
    holder,
  );
/**
 * The telephone is written in Arabic-Indic digits; the form is expected to show 5550100. An empty
 * `kind` counts as a shipping address.
 */
const entry = (kind: string, name: string, country = 'SE') =>
  `<customerAddress><BillingShipping>${kind}</BillingShipping><name>${name}</name><phone>٥٥٥٠١٠٠</phone><city>Lund</city><country>${country}</country></customerAddress>`;

async function openSettings() {
  const phone = await openAsCustomer(SHOP);
  // An earlier visit to food ordering must not lead the shop's page to the other book.
  persistent.set('payTypeFoodOrEcom', 'food');
  call('mcomSetting');
  // Contact and addresses come from separate requests, so one field of each is awaited. A test
  // that typed earlier would race with the prefilling.
  await until('the saved values', () => typed('fname', 'bCity').every(Boolean));
  return phone;
}

test.each([
  ['the country of the phone', 'DE', false, 'DE'],
  ['no choice without one', '', false, ''],
  ['Australia in an app that is listed for it', 'DE', true, 'AU'],
])('A guest is offered %s', async (_, country, isListed, chosen) => {
  const phone = startCafe();
  session.set('getcurrentcountry', country);
  if (isListed) settings.australianApps = [keptText('applicationID')];
  showForm(5);
  await call('getCountry', 'checkout');
  // Both country lists must agree on the choice, whichever row is run.
  expect([typed('bCountry', 'sCountry'), shown('#bCountry option').length]).toEqual([[chosen, chosen], 247]);
  // A guest has no saved addresses, so none may be asked for.
  expect(sentTo(phone, 'ecommDefaultAddressBookXml')).toEqual([]);
});

// Of the two billing records the last one wins, so "Nora" replaces "Old". The record without a
// kind fills the shipping fields, and its country "XX" leaves the choice empty. The e-mail field
// is filled too, because this is a checkout with a saved billing address and a user name that
// contains "@".
test('The saved addresses fill the form that asked, but not what the customer has typed meanwhile', async () => {
  const phone = startCafe();
  persistent.set('fooduserid', NORA);
  session.set('getcurrentcountry', 'DE');
  planDocument(
    phone,
    'ecommDefaultAddressBookXml',
    entry('Billing', 'Old') + entry('', 'Ben', 'XX') + entry('Billing', 'Nora'),
  );
  showForm(2);
  showForm(5);
  await call('getCountry', 'checkout');
  // The saved city is Lund, but prefilling must leave a typed field alone, so Malmö stays.
  type({ bCity: 'Malmö' });
  await until('the address', () => typed('bfname')[0]);
  expect(typed('bfname', 'bpNo', 'bCity', 'bCountry', 'bemail', 'sfname', 'sCountry')).toEqual([
    'Nora',
    '5550100',
    'Malmö',
    'SE',
    NORA,
    'Ben',
    '',
  ]);
  // The form in the other holder has the same ids and must stay empty: the reply belongs to the
  // form that was shown when the request began.
  expect(document.querySelector<HTMLInputElement>('#contentHolder2 #bfname')?.value).toBe('');
  expect(sentTo(phone, 'ecommDefaultAddressBookXml')).toEqual([
    `userName=${NORA}&billing=Billing&shipping=Shipping`,
  ]);
});

test.each(['label', 'input'])(
  "A tap on the toggle's %s ticks the box and opens the block, the next one undoes both",
  async (part) => {
    startCafe();
    showForm(5);
    const [box] = shown('#show_billing_address') as HTMLInputElement[];
    // The tick is set again in a timeout after the tap, and the block slides, so both states are
    // awaited before the next tap.
    for (const isOpen of [true, false]) {
      (part === 'input' ? box : box?.parentElement)?.click();
      await until(
        'the block',
        () => shown('.shipping-address').length === Number(isOpen) && box?.checked === isOpen,
      );
    }
  },
);

test('An address is checked, sent once as typed, and shown again from the service', async () => {
  const phone = await openSettings();
  // The name holds quotes, markup characters and a backslash to test escaping. "Enter Your City"
  // and "Select" are prompts, which the check must treat as missing values.
  const address = {
    sfname: 'Ben "B" <&> \\',
    spNo: '040 12',
    ssAddress: ' Kaj 1',
    sCity: 'Enter Your City',
    sState: 'Skåne',
    sZip: '211',
    sCountry: 'Select',
  };
  type(address);
  // Each round expects one message and then mends only that field, so the city has to be reported
  // before the country.
  for (const [message, mend] of [
    ['Please Enter Your City', { sCity: 'Malmö' }],
    ['Please Enter Country', { sCountry: 'SE' }],
  ] as const) {
    await call('updateDefaultShipping');
    expect(phone.dialogs().pop()).toContain(message);
    phone.press('OK');
    type(mend);
  }
  // Two saves started together must result in a single request.
  await Promise.all([call('updateDefaultShipping'), call('updateDefaultShipping')]);
  // `String.raw` keeps the backslashes, so this is the JSON text exactly as sent. The members
  // follow the order of `MEMBERS`, the leading space of " Kaj 1" is kept, and the undefined
  // `deliveryFrom` drops out.
  const saved = String.raw`{"billShip":"Shipping","name":"Ben \"B\" <&> \\","address":" Kaj 1","city":"Malmö","state":"Skåne","country":"SE","zip":"211","phone":"040 12"}`;
  expect(sentTo(phone, 'ecommMyAccount')).toEqual([`userName=${NORA}&billing=&shipping=${saved}`]);
  expect(shown('.account-notice').map(({ id }) => id)).toEqual(['shipping-saved']);
  await until('the saved address', () => typed('sfname')[0] === address.sfname);
});

test('What is typed into the other forms stays when an address or the contact is saved', async () => {
  const alert = vi.spyOn(window, 'alert').mockImplementation(() => {});
  const phone = await openSettings();
  // The shipping street stays unsaved throughout. Redrawing or leaving the page after either save
  // would lose it.
  type({ ssAddress: 'Kaj 1', bCity: 'Lund' });
  await call('updateDefaultBilling');
  expect(shown('.account-notice').map(({ id }) => id)).toEqual(['billing-saved']);
  type({ telno: '5550' });
  await call('updatePesonalInformation');
  expect([typed('ssAddress', 'bCity', 'telno'), alert.mock.calls.length]).toEqual([
    ['Kaj 1', 'Lund', '5550'],
    1,
  ]);
  expect([sentTo(phone, 'ecommMyAccount').length, sentTo(phone, 'ecommCustomerProfile').length]).toEqual([
    1, 1,
  ]);
});

// One of the two requests fails in each run. The customer gets a passing notice and no dialog,
// since the empty form can still be filled in by hand.
test.each(['foodContactInfoXml', 'ecommDefaultAddressBookXml'])(
  'A form that stays empty because %s has failed says so',
  async (method) => {
    const phone = await openAsCustomer(SHOP);
    phone.plan({ method, status: 500 });
    call('mcomSetting');
    await until('the notice', () => document.querySelector('.ui-toast'));
    expect(phone.dialogs()).toEqual([]);
  },
);

test('A save that did not arrive is told, and the form keeps what was typed', async () => {
  const phone = await openSettings();
  // With the save refused there is one dialog, no success notice, and the typed 999 is still in
  // its field.
  phone.plan({ method: 'ecommMyAccount', status: 500 });
  type({ bZip: '999' });
  await call('updateDefaultBilling');
  expect([phone.dialogs().length, typed('bZip'), shown('.account-notice')]).toEqual([1, ['999'], []]);
});

test("Food ordering's contact is checked, saved to its own service, and leads to its home", async () => {
  const alert = vi.spyOn(window, 'alert').mockImplementation(() => {});
  const phone = await openAsCustomer(FOOD);
  // Without this word the shop's book would be selected, so opening the page has to choose food
  // ordering by itself.
  persistent.remove('payTypeFoodOrEcom');
  call('foodSetting');
  await until('the contact', () => typed('fname')[0]);
  // "First Name" is the field's prompt and counts as empty; "55 50" fails because of the space.
  // The stored name must not change while a check fails.
  for (const [fname, telno, message] of [
    ['First Name', '1', 'Please enter first name'],
    ['Nora', '', 'Please enter telephone no.'],
    ['Nora', '55 50', 'Please enter valid telephone no.'],
  ] as const) {
    type({ fname, telno });
    await call('updatePesonalInformation');
    expect([shown('.cart_error')[0]?.textContent, persistent.get('userName')]).toEqual([
      message,
      'Nora Lindqvist',
    ]);
  }
  type({ fname: 'Nora L', telno: '5550' });
  // What was corrected must not be overtaken by what was sent before it.
  phone.plan({ method: 'foodCustomerProfile', answer: '', delay: 100 });
  // The first two calls carry the same values and make one request. The third carries the
  // corrected number and has to go out after the delayed first, so the service receives 5550 and
  // then 5551.
  const saves = [call('updatePesonalInformation'), call('updatePesonalInformation')];
  type({ telno: '5551' });
  await Promise.all([...saves, call('updatePesonalInformation')]);
  expect(sentTo(phone, 'foodCustomerProfile')).toEqual(
    ['5550', '5551'].map((telno) => `email=${NORA}&fname=Nora L&lname=&phone=${telno}`),
  );
  // Three calls still produce just one message.
  expect([alert.mock.calls, persistent.get('userName'), persistent.get('FOODMYACCOUNT')]).toEqual([
    [['Successfully Updated']],
    'Nora L',
    'false',
  ]);
  await until('the home', () => shown('.catalogue-home').length);
});

test('The view that only reads shows the contact and the billing address', async () => {
  startCafe();
  persistent.set('fooduserid', NORA);
  appendHtml(html`<div id="user_tab1"></div><div id="user_tab2"></div>`, 2, 2);
  await call('showContactInfo');
  // Each inner `div` is one line: three of contact, then five of the billing address, with city,
  // state and postcode sharing a line.
  expect(
    shown('[id^=user_tab] > div')
      .map((line) => line.textContent)
      .join('|'),
  ).toBe(
    `Nora Lindqvist|${NORA}|5550100199|Nora Lindqvist|14 Ropewalk Lane|5550100199|Galway, Connacht, H91|IE`,
  );
});
