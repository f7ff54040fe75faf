/*
 * Runs the customer's path through food ordering and the shop against a simulated phone and
 * service: sign-in, confirmation, logout, account pages, profile picture, sign-up and passwords.
 * The tests plan a reply where the usual one won't do, call operations by name, and then compare
 * stored keys, shown elements, dialogs and sent requests. Confirmations and uploads finish later
 * than the call that starts them, so the tests wait for a stored or visible sign before they look.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { hurryTime } from '../../../test/ownTime';
import { until } from '../../../test/phone';
import { planDocument, sentTo, shown, startCafe } from '../../../test/rooms/catalogue';
import { FOOD, NORA, openAsCustomer, SHOP, signInToApp, type } from '../../../test/rooms/customer';
import { choosePhoto } from '../../../test/screens';
import { clearSessionKeys } from '../../accounts/formerUser';
import { markSignedIn } from '../../accounts/signedIn';
import { call } from '../../platform/operations';
import { secrets } from '../../platform/protectedStore';
import { serviceAddress } from '../../platform/service';
import { keptText, persistent } from '../../platform/stores';
import { onBackKeyDown } from '../../shell/navigation/backKey';
import { openPage } from '../../shell/navigation/openPage';
import { currentUser } from '../../shell/start/userCheck';
import { awaitHost } from '../order/hostPayment';
import { readOrder } from '../order/order';
import { tills } from '../order/tills';

beforeEach(hurryTime);

afterEach(() => void vi.unstubAllGlobals());

const TOMAS = 'tomas@quorvel.example';
/**
 * Five of the values that `keepCustomer` writes, in the order in which the expectations list them.
 * After a logout each must read as an empty text.
 */
const customer = () =>
  (['fooduserid', 'ecomuserid', 'foodEcomUserId', 'userName', 'uProfilePic'] as const).map(keptText);
const homeShown = () => until('the home', () => shown('.catalogue-home').length);

test.each([
  ['food ordering', FOOD, () => call('logOutCallBackfood', 2)],
  ['the shop', SHOP, () => call('logoutCallBack', 2)],
  ['the whole app', FOOD, clearSessionKeys],
])(
  'After a logout from %s nothing of the customer is left, and the next one is confirmed',
  async (_, module, logout) => {
    const phone = await openAsCustomer(module);
    expect(customer()).toEqual([
      NORA,
      NORA,
      '1001',
      'Nora Lindqvist',
      serviceAddress('/images/demo/person-1.png'),
    ]);
    logout();
    expect(customer()).toEqual(['', '', '', '', '']);
    // The row that clears the session keys directly is left out: the password and the host's login
    // status are checked only for the two modules' own logouts.
    if (logout !== clearSessionKeys)
      expect([secrets.get('loginpassword'), phone.kept.loginStatus]).toEqual([null, '']);
    signInToApp(TOMAS);
    openPage(module);
    // The id was empty after the logout, so a value here comes from the new confirmation.
    // `keepCustomer` writes its keys in one go, so the picture, set after the id, is in place too.
    await until('the next customer', () => keptText('foodEcomUserId'));
    expect(customer()).toEqual([TOMAS, TOMAS, '1002', 'Tomás Okafor', '']);
  },
);

test('A logout takes the buyer of an order that was never confirmed, and leaves that of one that the host has', () => {
  const fill = () => {
    for (const key of ['ubilling', 'ecomushipping', 'OrderEmailId'] as const) persistent.set(key, NORA);
  };
  // Reads the storage itself and keeps the keys that still hold something, so an empty list means
  // that all three are gone.
  const kept = () => ['ubilling', 'ecomushipping', 'OrderEmailId'].filter((key) => localStorage[key]);
  startCafe();
  fill();
  clearSessionKeys();
  expect(kept()).toEqual([]);
  fill();
  // From here on the host has the order. The same clearing that has just emptied the three keys
  // must now leave them, since the order's result is still to come.
  awaitHost(readOrder(tills.food), 'stripe');
  clearSessionKeys();
  expect(kept()).toHaveLength(3);
});

test('"No" to the logout question changes nothing', async () => {
  const phone = await openAsCustomer(FOOD);
  call('logout');
  phone.press('No');
  await until('the answer', () => !document.querySelector('dialog'));
  expect(keptText('isLogin')).toBe(NORA);
});

// The first two answers are refusals that `askCustomer` returns as they are, and the user is told.
// '<html>' fails in `JSON.parse` and '{}' names no id, so both make it throw, and no dialog is
// expected.
test.each([
  ['NotExist', ['User not exist']],
  ['wrong password', ['wrong password']],
  ['<html>', []],
  ['{}', []],
])('The shop draws its home also when its sign-in is answered with %s', async (answer, told) => {
  const phone = startCafe();
  signInToApp();
  phone.plan({ method: 'EcommUserLogin', answer });
  openPage(SHOP);
  await homeShown();
  expect(phone.dialogs().map((dialog) => dialog.toLowerCase())).toEqual(
    told.map((part) => expect.stringContaining(part.toLowerCase())),
  );
  // `keepCustomer` would have set this key, so null shows that no answer was taken for a customer.
  expect(persistent.get('foodEcomUserId')).toBeNull();
});

test('A confirmation that comes after the logout signs nobody in', async () => {
  startCafe();
  signInToApp();
  // Not awaited yet: the logout has to fall between the request and its reply. `askCustomer` notes
  // the current user before it asks and throws when another, or none, is there afterwards.
  const signIn = call('checklogin', NORA, 'Sourdough-7');
  clearSessionKeys();
  await signIn;
  expect(customer()).toEqual(['', '', '', '', '']);
});

test.each([
  ['loginFood', 'myOrders', 'foodOrderListDetailXml'],
  ['mcomSetting', 'myOrdersEcom', 'ecommOrderListDetailNewXml'],
] as const)(
  'A user of Facebook has his account page by %s, and his orders',
  async (account, orders, method) => {
    const phone = startCafe();
    // Only the marks of a signed-in user are set, without a confirmed customer. That is why
    // `userId` is empty in the request below and the e-mail address alone names the user.
    markSignedIn({ user: NORA, throughFacebook: true });
    call(account);
    expect([shown('.login-page').length, shown('#fname').length]).toEqual([0, 1]);
    await call(orders);
    expect(sentTo(phone, method)).toEqual([`userId=&emailId=${NORA}`]);
  },
);

// The columns are the name, the way out of the login page, the status of the shop's sign-in
// service, and how often `getUserDetail` must have run at the end.
test.each<[string, () => void, number, number]>([
  ['is continued after the sign-in, once', signInToApp, 200, 1],
  [
    'is continued after a sign-in through Facebook',
    () => markSignedIn({ user: NORA, throughFacebook: true }),
    200,
    1,
  ],
  ["is continued without the shop's service", signInToApp, 500, 1],
  ['is given up when the login page is left', onBackKeyDown, 200, 0],
])('A pick-up order %s', async (_, signIn, status, continued) => {
  const phone = startCafe();
  if (status !== 200) phone.plan({ method: 'EcommUserLogin', status });
  const goOn = vi.fn();
  vi.stubGlobal('getUserDetail', goOn);
  openPage(FOOD);
  await homeShown();
  persistent.set('pickUpSignup', 'true');
  call('loginFood');
  signIn();
  // After the back key nobody is signed in, so the module is opened again only in the other rows.
  if (currentUser()) openPage(FOOD);
  await until('the mark to go', () => persistent.get('pickUpSignup') === null);
  // A second sign-in must not continue the order again. In the last row it shows that an order
  // once given up stays given up.
  signInToApp();
  await call('checklogin', NORA, 'Sourdough-7');
  expect([goOn.mock.calls.length, persistent.get('pickUpSignup')]).toEqual([continued, null]);
});

test.each([
  ['food ordering', FOOD, 'termsFood', 'loginFood'],
  ['the shop', SHOP, 'termsEcommerce', 'loginEcommerce'],
] as const)('The back key leads from the login page back into %s', async (_, module, terms, signIn) => {
  startCafe();
  openPage(module);
  await homeShown();
  await call(terms);
  call(signIn);
  expect(shown('.login-page')).toHaveLength(1);
  onBackKeyDown();
  await until('the screen below', () => shown('.policy-page').length === 1);
  onBackKeyDown();
  await homeShown();
});

const UPLOAD = 'ecommerce/upload-user-image';

test("A camera's photo is turned upright, uploaded for the customer and kept", async () => {
  const phone = await openAsCustomer(FOOD);
  phone.files.write('/upright.jpg', 'UPRIGHT');
  phone.methods.CheckIamgeOrientation = () => 'file:///upright.jpg';
  // Some orders leave this in place of the address.
  persistent.set('isLogin', '1');
  phone.plan({ method: UPLOAD, body: 'success', held: true });
  const change = call('onConfirm_ecommm', 1);
  await choosePhoto();
  // Waits until the request has arrived, so that the key changes while the reply is held back. The
  // picture kept in the end must be the uploaded one, not the one named by the key at that time.
  await until('the upload', () => phone.received().some(({ method }) => method === UPLOAD));
  // A photo for a post, on another page.
  persistent.set('local_imageURI', 'file:///post.jpg');
  phone.release();
  await change;
  const body = phone.received().find(({ method }) => method === UPLOAD)?.body;
  for (const part of [NORA, 'filename="profile_pic.jpg"', 'UPRIGHT']) expect(body).toContain(part);
  expect([keptText('uProfilePic'), phone.dialogs()[0]]).toEqual([
    'file:///upright.jpg',
    expect.stringContaining('successfully Uploaded!'),
  ]);
});

// The last row plans a success on purpose: without a user the picture must stay as it was even if
// the service would accept it.
test.each([
  ['fails', NORA, { status: 503 }, '503'],
  ['is refused', NORA, { body: 'failure' }, 'Upload error'],
  ["would be nobody's", '', { body: 'success' }, 'please re-login'],
])('An upload that %s leaves the former picture, stored and shown', async (_, user, reply, told) => {
  const phone = await openAsCustomer(SHOP);
  call('mcomSetting');
  const pictureShown = () => shown('#ecomSettingsProfile img')[0]?.getAttribute('src');
  const before = [keptText('uProfilePic'), pictureShown()];
  persistent.set('fooduserid', user);
  phone.plan({ method: UPLOAD, ...reply });
  const change = call('onConfirm_ecom', 2);
  await choosePhoto();
  await change;
  expect([keptText('uProfilePic'), pictureShown()]).toEqual(before);
  expect(phone.dialogs()).toEqual([expect.stringContaining(told)]);
});

test('A policy shows every part of its document, without anything that runs', async () => {
  const phone = startCafe();
  const part = (name: string, content: string) =>
    `<product><name>${name}</name><content><![CDATA[${content}]]></content></product>`;
  // Two parts show that names and contents are each joined in order. The click handler and the
  // script must be gone, while the plain markup and the text after the script stay.
  planDocument(
    phone,
    'ecommCmsXml',
    part('A', '<b onclick="steal()">one</b>') + part('B', '<script>steal()</script>two'),
  );
  await call('PolicyEcommerce');
  expect(shown('#pageHead, .food-ordering-product').map((place) => place.innerHTML)).toEqual([
    'AB',
    '<b>one</b>two',
  ]);
  expect(sentTo(phone, 'ecommCmsXml')).toEqual(['identifire=privacy_policy']);
});

test("The shop's sign-up checks its fields in order, tells of a taken address and registers a new one", async () => {
  const phone = startCafe();
  call('ecomSignUpView');
  expect(shown('#localEcomCart')).toEqual([]);
  // Each row types over what the earlier rows left, so the form gets one check further every time.
  // The phone number '1 2' is no number, while an empty one passes and the missing password is
  // told next. Only the last row gets as far as the service.
  for (const [values, message] of [
    [{ fname: 'First Name' }, 'Please Enter Name'],
    [{ fname: 'Ines' }, 'Please enter email id'],
    [{ emailId: 'ines@' }, 'Please Enter Valid Email Id.'],
    [{ emailId: NORA, pNo: '1 2' }, 'Please Enter Valid Phone Number.'],
    [{ pNo: '' }, 'Please Enter Password.'],
    [{ pass: 'a&b' }, 'Confirm Password do not match.'],
    [{ cpass: 'a&b' }, 'Email Id Already Registered'],
  ] as const) {
    type(values);
    await call('addEcomUser');
    expect(phone.dialogs().pop()).toContain(message);
    // The dialog is taken away so that the next row starts without one.
    document.querySelector('dialog')?.remove();
  }
  type({ emailId: 'ines@quorvel.example' });
  call('addEcomUser');
  await until('the notice', () => shown('.cart_success2').length);
  // Pressing again after the notice must send nothing more. `slice(1)` drops the request for the
  // taken address, and exactly one is expected after it.
  await call('addEcomUser');
  expect(sentTo(phone, 'ecommCustomerRegistration').slice(1)).toEqual([
    'email=ines@quorvel.example&password=a&b&fname=Ines&lname=&phone=',
  ]);
  onBackKeyDown();
});

test('The forgot-password page shows one notice at a time', async () => {
  startCafe();
  call('ecomForgotPassView');
  // The unknown address comes first, so its notice is already up when the known one succeeds. Were
  // both shown, the joined ids would hold two names and the wait would not end.
  for (const forpasid of ['nobody@example.org', NORA]) {
    type({ forpasid });
    await call('sendEcomPassword');
  }
  await until(
    'the notice of the mail alone',
    () =>
      shown('.account-notice')
        .map(({ id }) => id)
        .join() === 'cart-MSG1-forgot',
  );
});

test("A changed password leads back into its own module, also after the other's screen was left unused", async () => {
  await openAsCustomer(FOOD);
  persistent.set('userIdForAdvanceLogin', '1001');
  call('createEcomNewPasswordPage');
  // The shop's screen is opened first and left unused, so a way back remembered from it would end
  // in the shop. Both the food home and the absence of the shop's are checked.
  call('createFoodNewPasswordPage');
  type({ newpasswprd: 'Rye-and-salt-8', newconpasswprd: 'Rye-and-salt-8' });
  await call('changeNewPassword');
  await homeShown();
  expect([shown('.mcom-home'), secrets.get('loginpassword')]).toEqual([[], 'Rye-and-salt-8']);
});
