/*
 * Runs the store's account pages, address forms and checkout against a store whose replies each
 * test can plan, delay, hold or refuse. A test opens the store, sets the replies before the call
 * that triggers the request, then waits for what the page shows. What was sent is compared as JSON
 * text, so the order of the members counts as well as their values. In the field ids the prefix
 * "s" stands for the billing address and "b" for the shipping address.
 */
import { expect, test } from 'vitest';
import { repliesIn } from '../../../test/leftovers';
import { until } from '../../../test/phone';
import { openStore, part, sees, texts, type } from '../../../test/rooms/magento';
import { call } from '../../platform/operations';
import { persistent, session } from '../../platform/stores';

/**
 * The country is the last thing to settle, as it needs both the country list and the saved
 * address. Once it reads IE, the other fields are filled too and a test can type without being
 * overwritten.
 */
async function openForm(screen: 'address_bookMagento' | 'checkout_viewMagento'): Promise<void> {
  call(screen);
  await until('the saved address', () => part('#sCountry')?.value === 'IE');
}

/**
 * Ticks or unticks the box that opens the second address, the one with the "b" fields.
 */
const tick = () => part('.showShippingAddress')?.click();

test('The dashboard shows the phone of an address list that comes late; a logout leaves nothing of it', async () => {
  const store = await openStore({ asCustomer: true });
  const list =
    '<callReturn><item><item><key>telephone</key><value>555</value></item><item><key>is_default_billing</key><value>true</value></item></item></callReturn>';
  // The delay lets the dashboard be drawn first, so the phone has to be put into a page that
  // already stands.
  store.plan({ method: 'mobile_customer_address.list', delay: 200, answer: list });
  call('MyaccountMagento');
  await sees('Default Billing Address');
  await sees('Nora Lindqvist');
  expect(texts('#user_tab1 bdi')).toEqual(['Nora Lindqvist', 'nora@quorvel.example', '555']);
  // Opening the form stores the address ids. Without this step the null expected after the logout
  // would prove nothing.
  await openForm('address_bookMagento');
  await call('logoutMagento');
  expect([
    persistent.get('fooduserid'),
    session.get('chkDefaultBillingAddressId'),
    session.get('quote_id'),
  ]).toEqual([null, null, '502']);
  // The form itself has to be gone too, not just the stored values.
  expect(document.getElementById('sfname')).toBeNull();
});

test('Back from the account leads through its pages to the checkout, as the customer has left it', async () => {
  await openStore({ asCustomer: true });
  await openForm('checkout_viewMagento');
  // Keeps the element, not its value: the comparison at the end holds only if the same form comes
  // back, not a redrawn copy.
  const name = part('#sfname');
  // The dashboard and the address book are visited twice in turn, yet two steps back have to reach
  // the checkout: one to the dashboard, one out of the account.
  for (const screen of ['MyaccountMagento', 'address_bookMagento', 'MyaccountMagento'] as const) call(screen);
  await openForm('address_bookMagento');
  call('onBackKeyDown');
  await until('the dashboard', () => part('#user_tab1 bdi'));
  call('onBackKeyDown');
  await until('the checkout', () => part('#sfname') === name);
});

test('Addresses that come after a change of user are not kept for the next one’s save', async () => {
  const store = await openStore({ asCustomer: true });
  store.plan({ method: 'mobile_customer_address.list', held: true });
  call('address_bookMagento');
  // The user may change only after the request has left, otherwise the list would be asked for the
  // new customer from the start.
  await until('the request', () => store.calls('mobile_customer_address.list')[0]);
  persistent.set('fooduserid', 'tomas@quorvel.example');
  store.release();
  await repliesIn();
  // Neither the form nor the session may hold anything of the first customer, or the next save
  // would carry the wrong address or id.
  expect([part('#sfname')?.value, session.get('chkDefaultBillingAddressId')]).toEqual(['', null]);
});

test('An address form whose countries are lost says so', async () => {
  const store = await openStore({ asCustomer: true });
  store.plan({ method: 'directory_country.list', status: 500 });
  call('address_bookMagento');
  await until('a notice', () => document.querySelector('.ui-toast'));
});

test('An address form whose countries the store refuses tells why', async () => {
  const store = await openStore({ asCustomer: true });
  store.refuse('directory_country.list', 'Try later');
  call('address_bookMagento');
  await store.told('Sorry ! Try later');
});

test('A logout after which the store is silent leaves a way back into it', async () => {
  const store = await openStore({ asCustomer: true });
  store.plan({ method: 'login', status: 500 });
  await call('logoutMagento');
  // The button on the empty page has to load the store again, which the product name then proves.
  part('.ui-empty .ui-btn')?.click();
  await sees('Harbour Blend');
});

test('The contact form tells a fault and stays; a save that is taken returns to the dashboard', async () => {
  const store = await openStore({ asCustomer: true });
  call('conatct_infoMagento');
  await until('the record', () => part('#fname')?.value);
  // The field's own caption counts as no last name, so the form refuses it before anything is
  // sent.
  type({ lname: 'Last Name' });
  await call('updateMagentoPesonalInformation');
  await sees('Please enter last name');
  type({ lname: 'Berg' });
  store.refuse('mobile_customer.update', 'No.');
  await call('updateMagentoPesonalInformation');
  await store.told('Sorry ! No.');
  // The success box stays hidden and the typed name stays in its field, so the customer can simply
  // try again.
  expect([part('#cart-MSG1')?.hidden, part('#lname')?.value]).toEqual([true, 'Berg']);
  // Not awaited on purpose: the name changes while the first save is under way. The dashboard must
  // end with Berger, the later of the two.
  const save = call('updateMagentoPesonalInformation');
  type({ lname: 'Berger' });
  await Promise.all([save, call('updateMagentoPesonalInformation')]);
  await sees('Nora Berger');
});

test('An address that is both defaults is never changed in place; one of its own is', async () => {
  const store = await openStore({ asCustomer: true });
  await openForm('address_bookMagento');
  tick();
  type({ bCity: 'Bath' });
  await call('updateMagentoDefaultShipping');
  const person = '"firstname":"Nora","lastname":"Lindqvist","street":"14 Ropewalk Lane Second floor"';
  // Billing and shipping start out as the same address, 700. Changing it in place would move the
  // billing address to Bath too, so a new one is created that is the shipping default only.
  expect(store.sent('mobile_customer_address.create')).toEqual([
    `{"customerId":"70","addressdata":{${person},"city":"Bath","postcode":"H91","region":"Connacht","country_id":"IE","telephone":"5550100199","is_default_shipping":"true","is_default_billing":"false"}}`,
  ]);
  // Opening the form again reads the defaults anew. Billing and shipping now have different ids,
  // so the next billing save may update 700.
  await openForm('address_bookMagento');
  type({ sCountry: 'Select' });
  await call('updateMagentoDefaultBilling');
  await store.told('Please Enter Country');
  type({ sCountry: 'SE' });
  await call('updateMagentoDefaultBilling');
  // The box is unticked on the fresh form, so the billing address is saved as the shipping default
  // as well.
  expect(store.sent('mobile_customer_address.update')).toEqual([
    `{"addressId":"700","addressdata":{${person},"city":"Galway","country_id":"SE","region":"Connacht","region_id":"","postcode":"H91","telephone":"5550100199","is_default_billing":"true","is_default_shipping":"true"}}`,
  ]);
});

test('A street of three lines is short in the summary, and goes back to the store whole', async () => {
  const store = await openStore({ asCustomer: true });
  const address = {
    customer_address_id: 'a',
    firstname: 'Nora',
    lastname: 'Lindqvist',
    street: 'Quay 1\nFloor 2\nRoom 3',
    country_name: 'Ireland',
    is_default_billing: 'true',
    is_default_shipping: 'false',
  };
  store.answer('mobile_customer_address.list', [address]);
  call('MyaccountMagento');
  await sees('Quay 1 Floor 2');
  // Only the first two lines belong in the summary; the third must be missing there but present in
  // the form below.
  expect(part('#user_tab2')?.textContent).not.toContain('Room 3');
  store.answer('mobile_customer_address.list', [address]);
  await openForm('address_bookMagento');
  expect(part('#ssAddress')?.value).toBe('Quay 1 Floor 2 Room 3');
});

test('A country without a name shifts no ids', async () => {
  const store = await openStore();
  store.answer('directory_country.list', [{ country_id: 'AN' }, { name: 'Chile', country_id: 'CL' }]);
  call('checkout_viewMagento');
  await sees('Chile');
  // The entry without a name is left out together with its id. Were only the name dropped, Chile
  // would be paired with AN.
  expect(Array.from(part<HTMLSelectElement>('#bCountry')!.options, ({ value }) => value)).toEqual([
    'Select',
    'CL',
  ]);
});

test('Pay Now saves both addresses with sound last names, and runs the order step unless the store refuses', async () => {
  const store = await openStore({ asCustomer: true });
  await openForm('checkout_viewMagento');
  tick();
  // The billing first name has three words and no last name; the shipping name is empty, which
  // stops the first attempt before any address is created.
  type({ sfname: 'Mary Ann Lee', slname: '', bfname: '', blname: '' });
  await call('PayNowMagento');
  await store.told('Please Enter First name');
  type({ bfname: 'Jo' });
  await call('PayNowMagento');
  const saved = store.sent('mobile_customer_address.create').map((args) => JSON.parse(args!).addressdata);
  // Billing gets Ann, the second word of its first name, as last name; Jo has no second word and
  // stays without one. Sorting makes the order of the two requests irrelevant.
  expect(
    saved.map((one) => `${one.lastname}:${one.is_default_billing}:${one.is_default_shipping}`).sort(),
  ).toEqual([':false:true', 'Ann:true:false']);
  expect(JSON.parse(session.get('shippingAddOrder')!)).toMatchObject({
    billShip: 'Shipping',
    name: 'Jo',
    country: 'IE',
  });
  store.refuse('mobile_customer_address.create', 'No.');
  await call('PayNowMagento');
  await store.told('Sorry ! No.');
  // Two attempts reached the store but only one alert came up: the refused one never got to the
  // order step.
  expect(store.alert.mock.calls).toEqual([['Development is in progress ,Please try after some time']]);
});
