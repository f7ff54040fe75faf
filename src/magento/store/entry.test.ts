import { expect, test } from 'vitest';
import { storeFault } from '../../../preview/rooms/magento/wire';
import { openStore, part, sees, startStore, texts } from '../../../test/rooms/magento';
import { isBusy } from '../../../test/screens';
import { call } from '../../platform/operations';
import { settings } from '../../platform/settings';
import { persistent, session } from '../../platform/stores';

test('The first entry logs in and makes a quote with placeholder addresses; the second does neither', async () => {
  const store = await openStore();
  await call('getMagentoView', 0);
  const [login, ...others] = store.calls('login');
  expect(others).toEqual([]);
  expect(login?.body).toContain(
    `<login xmlns="http://${settings.magentoHost}/services/ecomm-soap#login"><username>`,
  );
  expect(store.sent('mobile_cart.create')).toEqual(['1']);
  const unknown =
    '"firstname":"NULL","lastname":"NULL","street":"NULL","city":"NULL","postcode":"NULL","country_id":"NULL","telephone":"NULL","is_default_shipping":0,"is_default_billing":0';
  expect(store.sent('mobile_cart_customer.addresses')).toEqual([
    `{"0":{"mode":"shipping",${unknown}},"1":{"mode":"billing",${unknown}},"quoteId":"501"}`,
  ]);
});

test.each([
  ['lost', 'login', { status: 500 }, [], null],
  ['refused', 'login', { answer: storeFault('Access denied.') }, [], null],
  ['lost', 'mobile_cart.create', { status: 500 }, [['error']], null],
  ['lost', 'mobile_cart_customer.addresses', { status: 500 }, [], '501'],
])('A %s %s ends the entry', async (_end, method, reply, alerts, quote) => {
  const store = startStore();
  store.plan({ method, ...reply });
  await call('getMagentoView', 0);
  expect([part('#txtSearch'), store.alert.mock.calls, session.get('quote_id')]).toEqual([
    null,
    alerts,
    quote,
  ]);
});

test('Lost placeholder addresses are told, and the next entry sends them for the same quote', async () => {
  const store = startStore();
  store.plan({ method: 'mobile_cart_customer.addresses', status: 500 });
  await call('getMagentoView', 0);
  expect(document.querySelector('.ui-toast')).not.toBeNull();
  await store.open();
  await store.open();
  expect(store.sent('mobile_cart_customer.addresses').map((args) => JSON.parse(args ?? '').quoteId)).toEqual([
    '501',
    '501',
  ]);
});

test('A quote whose placeholder addresses the store has refused gets them with the next entry', async () => {
  const store = startStore();
  store.refuse('mobile_cart_customer.addresses', 'Try later');
  for (const _ of [1, 2, 3]) await store.open();
  expect(store.calls('mobile_cart_customer.addresses')).toHaveLength(2);
});

test('The tap on the home entry shows at once that the store loads', async () => {
  const store = startStore();
  store.plan({ method: 'login', held: true });
  const opened = call('getMagentoView', 0);
  expect(isBusy()).toBe(true);
  store.release();
  await opened;
  expect(isBusy()).toBe(false);
});

test('An expired session is renewed once for all calls that find it so, but not for ever', async () => {
  const store = await openStore();
  session.set('magentoSessionId', 'old');
  call('mainPageMagento');
  await sees('Harbour Blend');
  await sees('Gifts');
  expect([store.calls('login').length, store.dialogs()]).toEqual([2, []]);

  store.refuse('mobile_product.newproductlist', 'Session expired. Try to relogin.', true);
  call('mainPageMagento');
  await store.told('Sorry ! Session expired. Try to relogin.');
  expect(store.calls('login')).toHaveLength(3);
});

test.each([
  ['NORA@quorvel.example', true],
  ['tomas@quorvel.example', false],
])("With the app's user %s the store's customer and his cart stay: %s", async (user, stays) => {
  const store = await openStore({ asCustomer: true });
  persistent.set('fooduserid', user);
  await store.open();
  expect([persistent.get('customer_id'), session.get('quote_id')]).toEqual(
    stays ? ['70', '501'] : [null, '502'],
  );
  expect(texts('.ui-menu-entry').slice(1, 2)).toEqual([stays ? 'My Account' : 'Login / Registration']);
});

test("The shop's operations of the same names stay the shop's", () => {
  for (const name of ['openSearchProduct', 'sendEcomPassword', 'getCountry', 'getecomtax'])
    expect(Reflect.get(window, name)).not.toBe(Reflect.get(window, `${name}Magento`));
});
