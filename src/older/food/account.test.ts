/*
 * Drives the older food ordering through its named operations, as taps would, and judges it by the
 * requests sent, the dialogs raised, the stored values and the fields on screen. Most tests start
 * a café with a simulated phone, then sign in by the form, by the app's own login or through a
 * helper. Importing the module at the end of the list is what registers the operations that `call`
 * looks up. Replies are awaited before anything is checked.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { repliesIn } from '../../../test/leftovers';
import { pass, stopTime } from '../../../test/ownTime';
import { until } from '../../../test/phone';
import { settled, stored } from '../../../test/rooms/carts';
import { planDocument, sentTo, shown, startCafe } from '../../../test/rooms/catalogue';
import { store } from '../../../test/rooms/commerce';
import { FOOD, linesIn, NORA, openAsCustomer, signInToApp, type } from '../../../test/rooms/customer';
import { markSignedIn } from '../../accounts/signedIn';
import { call } from '../../platform/operations';
import { activePage } from '../../platform/pages';
import { secrets } from '../../platform/protectedStore';
import { persistent } from '../../platform/stores';
import { openPage } from '../../shell/navigation/openPage';
import '../foodordering';

// Two identities compete here: the app's user and the one typed into the form. The latter has to
// survive a second opening of the page.
test("Who signs in on the form is not replaced by the user of the app's login page, and leaves no password", async () => {
  const phone = startCafe();
  signInToApp('bob@quorvel.example', 'Bob-1234');
  persistent.remove('fooduserid');
  call('getFoodorderingData', 0);
  call('loginFood');
  type({ loginid: NORA, loginpass: 'Sourdough-7' });
  call('checkUserLogin');
  await until('the home', () => persistent.get('isLogin') && shown('.catalogue-home').length);
  call('forgetCustomer');
  stopTime();
  openPage(FOOD);
  await repliesIn();
  // Replies are awaited on both sides of the 300 ms, as a timer that fires in between may send a
  // request of its own.
  pass(300);
  await repliesIn();
  // The single request is the form's. A second would mean that reopening the page had signed
  // someone in again.
  expect(sentTo(phone, 'EcommUserLogin')).toHaveLength(1);
  expect([...stored('fooduserid'), secrets.get('loginpassword')]).toEqual([NORA, null]);
});

test('A pick-up waits through a wrong password and a lost request, and the form keeps no password', async () => {
  const phone = startCafe();
  const getUserDetail = vi.fn();
  vi.stubGlobal('getUserDetail', getUserDetail);
  // Registered before the first check, so the stub goes away even if the test fails.
  onTestFinished(() => void vi.unstubAllGlobals());
  call('getFoodorderingData', 0);
  store({ pickUpSignup: 'true' });
  call('loginFood');
  // The calls below pass their credentials directly; the field is filled only to see it emptied at
  // the end.
  type({ loginpass: 'Sourdough-7' });
  await call('checklogin', NORA, 'mistyped');
  phone.plan({ method: 'EcommUserLogin', status: 500 });
  await call('checklogin', NORA, 'Sourdough-7');
  // One dialog for the wrong password, one for the status 500. The pick-up must not have gone on
  // after either.
  expect(phone.dialogs()).toHaveLength(2);
  await call('checklogin', NORA, 'Sourdough-7');
  expect(getUserDetail).toHaveBeenCalledOnce();
  // An empty string also proves that the field is still there, since a missing one would give
  // undefined.
  expect([...stored('pickUpSignup'), document.querySelector<HTMLInputElement>('#loginpass')?.value]).toEqual([
    null,
    '',
  ]);
});

test('A logout keeps the credentials, and closes the account and the orders', async () => {
  const phone = await openAsCustomer(FOOD);
  call('logOutCallBackfood', 2);
  // The two ids are gone, `isLogin` is blank rather than removed, and the address for the next
  // login stays.
  expect(stored('fooduserid', 'foodEcomUserId', 'isLogin', 'loginemail')).toEqual([null, null, '', NORA]);
  for (const page of ['foodSetting', 'myOrders'] as const) {
    // Leaves the login form of the round before, so that the one found below comes from this
    // page's call.
    call('categoriesListView');
    await call(page);
    expect(shown('#loginid')).toHaveLength(1);
  }
  expect(sentTo(phone, 'foodOrderListDetailXml')).toEqual([]);
});

test('Whom the app has let in has his account and his orders', async () => {
  const phone = startCafe();
  markSignedIn({ user: NORA, throughFacebook: true });
  call('loginFood');
  expect([shown('#loginid').length, shown('#fname').length]).toEqual([0, 1]);
  await call('myOrders');
  // The app's login brings no shop id, so `userId` goes out empty and the orders are asked for by
  // mail address.
  expect(sentTo(phone, 'foodOrderListDetailXml')).toEqual([`userId=&emailId=${NORA}`]);
});

// A one-letter password, an address without "@", and the word "Password" in the password field,
// which counts as nothing entered. Each gives exactly one dialog and no request.
test.each([
  [{ loginid: NORA, loginpass: 'x' }, 'Please Enter valid Email and Password'],
  [{ loginid: 'nora', loginpass: 'secret' }, 'Invalid Email Address...'],
  [{ loginid: NORA, loginpass: 'Password' }, 'Please Enter Password'],
])('The sign-in %j is told %j', (typed, alert) => {
  const phone = startCafe();
  call('loginFood');
  type(typed);
  call('checkUserLogin');
  expect([phone.dialogs(), sentTo(phone, 'EcommUserLogin')]).toEqual([[expect.stringContaining(alert)], []]);
});

// Each row spoils one field of a sign-up that is otherwise filled in; "other", for instance,
// differs from the password "secret".
test.each([
  [{ fname: 'A' }, 'Please enter sign up details.'],
  [{ pNo: 'none' }, 'Please Enter Valid Phone Number.'],
  [{ cpass: 'other' }, 'Confirm Password do not match'],
])('The sign-up %j is told %j', async (typed, message) => {
  const phone = startCafe();
  call('foodSignUpView');
  type({ fname: 'Ada', emailId: 'ada@example.com', pass: 'secret', cpass: 'secret', ...typed });
  await call('addUser');
  // Some messages come as a dialog and others in the page, so both are joined before the search.
  expect(`${phone.dialogs()}${shown('.cart_error')[0]?.textContent}`).toContain(message);
  await settled();
});

// The total is 4.00 + 1.20 - 6.00 = -0.80, so the extra tax is added and nothing stops the sum at
// 0.
test('My Orders names the method as it comes, and counts extra taxes in a total that may lie below 0', async () => {
  const phone = await openAsCustomer(FOOD);
  const order = {
    ...{ paymentMethod: 'cod', transactionId: 'T1', currency: 'EUR', subtotal: '4.00', coupon: '6.00' },
    misctax: '[{"taxType":"Bag","tax":"1.20"}]',
  };
  const parts = Object.entries(order).map(([name, value]) => `<${name}>${value}</${name}>`);
  planDocument(phone, 'foodOrderListDetailXml', `<orderDetail>${parts.join('')}</orderDetail>`);
  await call('myOrders');
  const lines = linesIn(activePage());
  expect(lines).toEqual(
    expect.arrayContaining(['Payment Method cod', 'Bag EUR 1.20', 'Grand Total EUR -0.80']),
  );
  // The transaction's id stays off the page, and no label is requested for the method.
  expect([lines.join().includes('T1'), sentTo(phone, 'foodPaymentMethodLabel')]).toEqual([false, []]);
});

test('The alert of a posted review leads to My Orders', async () => {
  const phone = await openAsCustomer(FOOD);
  call('successFormSubmitDir_food');
  phone.press('OK');
  await until('the request', () => sentTo(phone, 'foodOrderListDetailXml').length);
});
