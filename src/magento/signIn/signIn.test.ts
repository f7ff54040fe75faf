import { expect, test } from 'vitest';
import { storeFault } from '../../../preview/rooms/magento/wire';
import { until } from '../../../test/phone';
import { openStore, part, sees, type } from '../../../test/rooms/magento';
import { noticed } from '../../../test/screens';
import { call } from '../../platform/operations';
import { persistent, session } from '../../platform/stores';

const NEW = { fname: 'Ida', emailId: 'ida@example.com', pNo: '+44', pass: 'secret7', cpass: 'secret7' };
const signedIn = () => [
  persistent.get('fooduserid'),
  persistent.get('customer_id'),
  persistent.get('Loginquote_id'),
];

test.each([
  ['1001', []],
  ['wrong password', ['changePassword']],
  ['NotExist', ['customerRegistration']],
])(
  "A customer of the store signs in and keeps the guest's cart when the service says %s",
  async (answer, synced) => {
    const store = await openStore();
    store.plan({ method: 'customerLogin', answer });
    store.plan({ method: 'customerRegistration', answer: '27_abc' });
    await store.signIn();
    const others = () =>
      store
        .received()
        .filter(({ service }) => service === 'app-user-soap')
        .slice(1);
    await until('the sync', () => others().length === synced.length);
    expect(others().map(({ method }) => method)).toEqual(synced);
    expect(store.sent('mobile_cart_customer.setcustomer')).toEqual([
      '{"quoteId":"501","entity_id":"70","mode":"customer","store":1}',
    ]);
    expect(signedIn()).toEqual(['nora@quorvel.example', '70', '501']);
    expect([store.calls('mobile_customer.create'), part('#txtSearch') !== null]).toEqual([[], true]);
  },
);

test.each(['nora@quorvel.example', 'tomas@quorvel.example', 'nobody@example.com'])(
  'A wrong password of %s signs nobody in',
  async (email) => {
    const store = await openStore();
    await store.signIn(email, 'not-this-one');
    await store.told('Invalid email id or password');
    expect(signedIn()).toEqual([null, null, null]);
  },
);

test('A sign-in that the store refuses signs nobody in, and says why', async () => {
  const store = await openStore();
  store.refuse('mobile_customer.login', 'The account is locked.');
  await store.signIn();
  await store.told('Sorry ! The account is locked.');
  expect(signedIn()).toEqual([null, null, null]);
});

test.each(['', 'Error', 'Database error 1045'])(
  'The answer "%s" of the service lets no password in',
  async (answer) => {
    const store = await openStore();
    store.plan({ method: 'customerLogin', answer });
    await store.signIn('tomas@quorvel.example', 'not-this-one');
    expect([signedIn(), store.calls('mobile_customer.create')]).toEqual([[null, null, null], []]);
    await noticed();
  },
);

test('The cart of a customer who has logged out meanwhile doesn’t become the guest’s', async () => {
  const store = await openStore();
  store.plan({ method: 'mobile_cart_customer.setcustomer', held: true });
  const signIn = store.signIn();
  await until('the link', () => store.calls('mobile_cart_customer.setcustomer')[0]);
  await call('logoutMagento');
  store.release();
  await signIn;
  expect([persistent.get('Loginquote_id'), session.get('quote_id')]).toEqual([null, '502']);
});

test('Whom only the service knows becomes a customer under his own name, once', async () => {
  const store = await openStore();
  session.set('nameForMagentoSignup', 'Nora');
  for (const _ of [1, 2]) store.answer('mobile_customer.login', 'Not confirmed');
  await store.signIn('tomas@quorvel.example');
  await store.told('Sorry ! Not confirmed');
  expect(store.sent('mobile_customer.create')).toEqual([
    '{"email":"tomas@quorvel.example","firstname":"Tomás Okafor","lastname":"Toskwith","password":"Sourdough-7","website_id":"1","store_id":"1","group_id":"1"}',
  ]);
});

test('A sign-up makes both accounts, also after a failed sign-in and with a double tap', async () => {
  const store = await openStore();
  session.set('magentoLoginCheckMsg', 'DoesNotExistInQuor');
  call('magentoSignUpView');
  type(NEW);
  await Promise.all([call('addMagentoUser'), call('addMagentoUser')]);
  expect([signedIn(), store.dialogs()]).toEqual([['ida@example.com', '71', '501'], []]);
  expect(store.sent('mobile_customer.create')[0]).toContain('"website_id":1,');
  expect(document.getElementById('pass')).toBeNull();
});

test.each([
  ['lost', 'mobile_customer.create', { status: 500 }],
  ['refused', 'mobile_customer.create', { answer: storeFault('Try later') }],
  ['made but not signed in', 'mobile_customer.login', { status: 500 }],
])(
  'A sign-up whose customer the store has %s goes on there with the second try',
  async (_end, method, reply) => {
    const store = await openStore();
    call('magentoSignUpView');
    type(NEW);
    store.plan({ method, ...reply });
    await call('addMagentoUser');
    for (const _ of store.dialogs()) store.press('OK');
    await call('addMagentoUser');
    expect([signedIn(), store.dialogs()]).toEqual([['ida@example.com', '71', '501'], []]);
    expect(store.calls('customerRegistration')).toHaveLength(1);
    expect(store.sent('mobile_customer.create').at(-1)).toContain(`"firstname":"${NEW.fname}"`);
  },
);

test('A session that has expired is renewed below the form, which is sent once', async () => {
  const store = await openStore();
  session.set('magentoSessionId', 'old');
  await store.signIn();
  await call('logoutMagento');
  session.set('magentoSessionId', 'old');
  call('magentoSignUpView');
  type(NEW);
  await call('addMagentoUser');
  expect([signedIn()[0], store.dialogs()]).toEqual([NEW.emailId, []]);
  expect(store.calls('customerRegistration')).toHaveLength(1);
});

test.each([
  ['mobile_customer.create', 'customer_id'],
  ['mobile_cart_customer.setcustomer', 'Loginquote_id'],
] as const)('A text from %s is no id', async (resource, key) => {
  const store = await openStore();
  store.answer(resource, 'Try later');
  await call('userMagentoAdd', NEW.fname, undefined, NEW.emailId, NEW.pass);
  await store.told('Sorry ! Try later');
  expect([persistent.get(key), session.get('quote_id')]).toEqual([null, '501']);
});

test.each([
  [{ fname: 'First Name' }, 'Please Enter First Name.'],
  [{ pNo: '12-34' }, 'Please Enter Valid Phone Number.'],
  [{ pass: 'short' }, 'Confirm Password do not match'],
  [{ pass: 'short', cpass: 'short' }, 'Please enter 6 or more characters.'],
  [{ emailId: 'nora@quorvel.example' }, 'Email Id Already Registered'],
])('A sign-up with %o is refused', async (typed, message) => {
  const store = await openStore();
  call('magentoSignUpView');
  type({ ...NEW, ...typed });
  await call('addMagentoUser');
  expect(document.body.textContent).toContain(message);
  expect([store.calls('mobile_customer.create'), persistent.get('fooduserid')]).toEqual([[], null]);
});

test('A reset asks the store only after the service, and returns to the sign-in', async () => {
  const store = await openStore();
  call('ecomForgotPassViewMagento');
  for (const [loginid, then] of [
    ['a b@example.com', 'Uh-oh, inValid email ID.'],
    ['nobody@example.com', 'Email id does nit exist.'],
    ['nora@quorvel.example', 'Forgot your password?'],
  ] as const) {
    type({ loginid });
    await call('sendEcomPasswordMagento');
    await sees(then);
  }
  expect(store.sent('mobile_customer.forgotpassword')).toEqual(['{"email":"nora@quorvel.example"}']);
});

test('A reset that the store refuses tells of no mail', async () => {
  const store = await openStore();
  call('ecomForgotPassViewMagento');
  type({ loginid: 'nora@quorvel.example' });
  store.refuse('mobile_customer.forgotpassword', 'Customer not exists.');
  await call('sendEcomPasswordMagento');
  await sees('Email id does nit exist.');
  expect([part('#cart-MSG1')?.hidden, part('#loginid')?.value]).toEqual([true, 'nora@quorvel.example']);
});

test('A reset that doesn’t reach the store is told as lost, not as an unknown address', async () => {
  const store = await openStore();
  call('ecomForgotPassViewMagento');
  type({ loginid: 'nora@quorvel.example' });
  store.plan({ method: 'mobile_customer.forgotpassword', status: 500 });
  await call('sendEcomPasswordMagento');
  expect([part('#cart-MSG')?.textContent, part('#loginid')?.value]).toEqual(['', 'nora@quorvel.example']);
  await noticed();
});
