/*
 * Follows a sign-up that has to be paid for: the form is sent, a plan is chosen, the host takes
 * the payment and reports it, and only then is the account registered. The tests call the host's
 * reports themselves, so they can let them fail, come twice or come right after a restart. Between
 * the steps the sign-up lives in the stores, and the mark signUpPaid remembers a payment that has
 * no account yet. A payment must neither be lost nor serve for two accounts.
 */
import { beforeEach, expect, test } from 'vitest';
import { demoUser } from '../../../preview/rooms/accounts/users';
import { hurryTime } from '../../../test/ownTime';
import { until } from '../../../test/phone';
import { ida, type SignUpPhone, signUpPhone } from '../../../test/rooms/signUp';
import { CONNECTION_LOST } from '../../../test/screens';
import { openProtectedStores, secrets } from '../../platform/protectedStore';
import { markStarted } from '../../shell/start/afterStart';
import { state } from '../../shell/state';
import { signup } from './signUpPage';
import '../../platform/hostEvents';
import { persistent } from '../../platform/stores';
import { onBackKeyDown } from '../../shell/navigation/backKey';
import { signUpPaymentError, signUpPaymentSuccess, startNewRegistrationPaYuSuccess } from './paidSignUp';

beforeEach(hurryTime);

/**
 * Untidy on purpose: " 5 " is shown as 5, the blank yearly currency still gives a plan in EUR, and
 * the empty edition price gives no plan at all.
 */
const prices = {
  subsPriceMonthly: ' 5 ',
  subsCurrencyMonthly: 'EUR',
  subsPriceYearly: '49.5',
  subsCurrencyYearly: ' ',
  editionPrice: '',
  businessId: 'shop@b.example',
};

/**
 * Reads just the pop-up in view, so an empty list also means that no plans are being offered.
 */
const plans = () =>
  Array.from(
    document.querySelectorAll<HTMLElement>('.popup-layer:not([hidden]) button'),
    (plan) => plan.innerText,
  );

/**
 * Does nothing when no such plan is in view, which the tests of a double tap and of a missing plan
 * rely on.
 */
function choose(plan: string): void {
  const buttons = Array.from(document.querySelectorAll<HTMLElement>('.popup-layer:not([hidden]) button'));
  buttons.find((button) => button.innerText === plan)?.click();
}

async function payingPhone(settings: Record<string, string>): Promise<SignUpPhone> {
  const phone = await signUpPhone({ ...prices, ...settings });
  phone.type(ida);
  phone.send();
  return phone;
}

/** The fields of the checkout page that the host got. */
function checkout(phone: SignUpPhone): [string, string][] {
  // When the host got no checkout, the empty text parses to a page without fields and the result
  // is an empty list.
  const request = phone.requests().find((text) => text.startsWith('foodpaypal:')) ?? '';
  const page = new DOMParser().parseFromString(decodeURI(request.slice('foodpaypal:'.length)), 'text/html');
  return Array.from(page.querySelectorAll('input[type=hidden]'), (input) => [
    (input as HTMLInputElement).name,
    (input as HTMLInputElement).value,
  ]);
}
const address = ['first_name', 'last_name', 'address1', 'city', 'state', 'zip', 'country', 'night_phone_a'];

// A failed payment comes first and must register nobody; the same form is then sent again and paid
// by another plan.
test('Nobody is registered before the payment, and the account follows it', async () => {
  const phone = await payingPhone({ paymentMethod: 'paypal_express' });
  expect(plans()).toEqual(['EUR 5/Month', 'EUR 49.5/Year']);
  choose('EUR 49.5/Year');
  const fields = checkout(phone);
  // The order of the fields is checked too, not just their names.
  expect(fields.map(([name]) => name)).toEqual([
    ...['business', 'cmd', ...address, 'night_phone_b', 'night_phone_c', 'email', 'item_name', 'amount'],
    ...['quantity', 'currency_code', 'a3', 'p3', 't3', 'src', 'sra', 'custom', 'cancel_return', 'notify_url'],
    'return',
  ]);
  // A subscription carries its price in a3 and leaves amount empty. The yearly 49.5 is written
  // with two decimals, as 49.50.
  expect(Object.fromEntries(fields)).toMatchObject({
    ...{ cmd: '_xclick-subscriptions', amount: '', a3: '49.50', t3: 'Y', currency_code: 'EUR' },
    notify_url: expect.stringMatching(/\/paypalmobile\/notify\/orderId\/null\/appId\/7$/),
  });
  signUpPaymentError();
  expect(await phone.told()).toContain('Payment was unsuccess');
  phone.press('OK');
  expect(phone.registrations()).toHaveLength(0);

  phone.send();
  choose('EUR 5/Month');
  // The host may have ended the app meanwhile.
  sessionStorage.clear();
  // With the session store emptied, the name, address, password and phone number have to come from
  // what outlives the session.
  signUpPaymentSuccess();
  await phone.home();
  expect(Object.fromEntries(await phone.registration())).toMatchObject({
    ...{ name: ida.customname, email: ida.email, password: ida.password, phone: ida.contact },
  });
  // A second report of the same payment must not register the user again.
  signUpPaymentSuccess();
  expect(phone.registrations()).toHaveLength(1);
});

// The monthly plan renews, so its price goes to a3 with the term M. The edition is paid once, so
// it uses the other command and puts its price in amount, where "1,099.00" loses its grouping
// comma and becomes 1099.00.
test.each([
  ['EUR 5/Month', { cmd: '_xclick-subscriptions', a3: '5.00', t3: 'M' }],
  ['EUR 1,099.00/Time', { cmd: '_xclick', amount: '1099.00' }],
])('The plan %s is paid by its own term', async (plan, fields) => {
  const phone = await payingPhone({ paymentMethod: 'paypal_express', editionPrice: '1,099.00' });
  choose(plan);
  expect(Object.fromEntries(checkout(phone))).toMatchObject(fields);
});

test('A payment counts until the account is there', async () => {
  const phone = await payingPhone({
    ...{ paymentMethod: 'payu', merchantId: 'key', secretKey: 'the salt' },
    subsPriceMonthly: '5,50',
  });
  // The button shows the price as the owner wrote it, while the host gets "5.50": here the comma
  // stands before the decimals, unlike in "1,099.00".
  choose('EUR 5,50/Month');
  expect(phone.calls.find(({ name }) => name === 'openSignUpPayU')?.args).toEqual([
    ...[
      '5.50',
      '123456',
      '7',
      'Ida',
      'gg',
      ida.email,
      ida.contact,
      persistent.get('reseller'),
      'key',
      'the salt',
    ],
    'payuForSignUpPage',
  ]);
  // The text of the definition is kept as it came.
  const plain = [{ ...localStorage }, { ...sessionStorage, xml: '' }, document.body.outerHTML];
  expect(JSON.stringify(plain)).not.toContain('the salt');
  // The payment succeeds but the registration after it fails, so the user has paid and has no
  // account yet.
  phone.plan({ method: 'userRegistrationSave', status: 500 });
  startNewRegistrationPaYuSuccess('Success');
  expect(await phone.told()).toContain(CONNECTION_LOST);
  phone.press('OK');
  await until('the pop-up to close', () => plans().length === 0);

  // An address that is already taken is refused as well, and the payment still counts for the next
  // attempt.
  phone.type({ email: demoUser.email });
  phone.send();
  expect(await phone.told()).toContain('already exist');
  phone.type({ email: ida.email });
  phone.send();
  await phone.home();
  // Three registrations were sent: the one that failed, the one with the taken address and the one
  // that worked. No plan was offered again, and the mark of the payment is gone once the account
  // exists.
  expect([plans(), phone.registrations().length, persistent.get('signUpPaid')]).toEqual([[], 3, null]);
});

// Each row spoils one setting. Some leave a plan to choose that can't be paid, others may offer
// none; either way the user gets a message, no checkout opens and nobody is registered.
test.each([
  [
    'the store without its key',
    { paymentMethod: 'inApp', inapMonthlySub: 'm1' },
    'Please provide public key',
  ],
  [
    'PayPal without an account',
    { paymentMethod: 'paypal_express', businessId: '' },
    'provide paypal email id',
  ],
  ['a price below 0', { paymentMethod: 'paypal_express', subsPriceMonthly: '-5' }, 'provide payment amount'],
  [
    'a price in words',
    { paymentMethod: 'paypal_express', subsPriceMonthly: 'five' },
    'provide payment amount',
  ],
  ['an unknown method', { paymentMethod: 'barter' }, 'Unable to Register'],
  ['no plan', { paymentMethod: 'inApp' }, 'Unable to Register'],
])('Nobody can pay with %s, which the user is told', async (_, settings, message) => {
  const phone = await payingPhone(settings);
  // With no plan on offer the empty name matches no button, and the message has to come from
  // sending the form alone.
  choose(plans()[0] ?? '');
  expect(await phone.told()).toContain(message);
  expect([phone.registrations(), checkout(phone)]).toEqual([[], []]);
});

test('The back key leaves the plans first, then the form for the sign-in', async () => {
  const phone = await payingPhone({ paymentMethod: 'paypal_express' });
  // The first press closes the plans and leaves the form on its page. The second leaves the form,
  // and neither may end the app.
  document.dispatchEvent(new Event('backbutton'));
  expect([plans(), phone.page()]).toEqual([[], 'register']);
  onBackKeyDown();
  expect([phone.page(), phone.calls.map(({ name }) => name)]).toEqual([
    'page1',
    expect.not.arrayContaining(['exitApp']),
  ]);
});

test('The store sells the products of the plans, each once for a double tap', async () => {
  const phone = await payingPhone({
    ...{ paymentMethod: 'inApp', publicKey: 'key', editionPrice: '99', editionCurrency: 'USD' },
    ...{ inapYearlySub: 'y1', anppAddProductId: 'e1' },
  });
  // A plan needs a product in the store: the monthly one has a price but no product, so it is
  // missing. The yearly plan, whose own currency is blank, now shows the USD of the edition.
  expect(plans()).toEqual(['USD 49.5/Year', 'USD 99/Time']);
  choose('USD 99/Time');
  // The second tap must not start another purchase, so the host is called once, with the product
  // of the edition.
  choose('USD 99/Time');
  const calls = phone.calls.filter(({ name }) => name === 'hitInAppPurchaseForSignup');
  expect(calls.map(({ args }) => args)).toEqual([['e1', 'key', 'edition']]);
});

test('A payment that is reported right at a restart registers the user, with the owner’s fields', async () => {
  const phone = await signUpPhone({ ...prices, paymentMethod: 'paypal_express' }, [
    { fieldType: 'text', fieldLebal: 'Table' },
  ]);
  // The key 0 is the number of the owner's field, under which its value and its label are sent
  // later.
  phone.type({ ...ida, 0: 'Window' });
  phone.send();
  choose('EUR 5/Month');
  // The protected values are written with a delay; copying the store before both are there would
  // lose the password or the fields.
  const isKept = (key: string) => localStorage.getItem(`protected:${key}`);
  await until('the kept sign-up', () => isKept('PAYUPASSWORD') && isKept('signUpFields'));

  // A new start knows only what is stored.
  const [stored, definition] = [{ ...localStorage }, state.masterData];
  // Clearing the secrets may also touch what is stored, so the copy taken above is written back
  // afterwards.
  secrets.clear();
  sessionStorage.clear();
  Object.assign(localStorage, stored);
  state.masterData = undefined;
  // The report comes before the protected stores are open and the definition is known. All it can
  // do now is leave the mark that the next line checks.
  signUpPaymentSuccess();
  expect(persistent.get('signUpPaid')).toBe('true');
  openProtectedStores();
  state.masterData = definition;
  // The registration can go on only from here, with the definition back in place and the start
  // marked as done.
  markStarted();

  await phone.home();
  expect(Object.fromEntries(await phone.registration())).toMatchObject({
    password: ida.password,
    formData: '{"0":"Window"}',
    formLabel: '{"0":"Table"}',
  });
});

test('One payment makes one account, also when the service asks for no code', async () => {
  const phone = await payingPhone({ paymentMethod: 'payu', emailVerification: '1', authorized: '1' });
  // The reply is a success without a code to confirm, so the account is complete at once and the
  // payment is used up.
  phone.plan({ method: 'userRegistrationSave', answer: '{"status":"success"}' });
  signUpPaymentSuccess();
  expect(await phone.told()).toContain('Registered Successfully');
  phone.press('OK');
  await signup();
  phone.type({ ...ida, email: 'next@b.example' });
  phone.send();
  // The next user is offered both plans again, and no second registration goes out on the first
  // payment.
  expect([plans().length, phone.registrations().length]).toEqual([2, 1]);
});
