/*
 * Tests the accounts of the older shop and food scripts, which the two side-effect imports put in
 * place. Each test starts the demo app, stores or types what a customer would have, runs
 * operations by name through `call`, and then looks at the page, the dialogs, the stored keys and
 * the requests sent. Replies arrive later, so the tests wait with `until` or await the operation
 * before they compare.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { demoUser } from '../../../preview/rooms/accounts/users';
import { hurryTime } from '../../../test/ownTime';
import { until } from '../../../test/phone';
import { replaced, stored } from '../../../test/rooms/carts';
import { planDocument, sentTo, shown, startCafe } from '../../../test/rooms/catalogue';
import { store } from '../../../test/rooms/commerce';
import { linesIn, NORA, signInToApp, type, typed } from '../../../test/rooms/customer';
import { call } from '../../platform/operations';
import { activePage } from '../../platform/pages';
import { takeOver, undoTakeOver } from '../../shell/navigation/takeOver';
import '../ecommerce';
import '../ecommFoodDir';

// Each row gives the email, the password and the expected alert. The first two leave a field
// empty, the third has a wrong password for a known user, and the fourth names an unknown user.
test.each([
  ['', '', 'Please enter email id'],
  [NORA, '', 'Please enter password'],
  [NORA, 'wrong', 'You have entered wrong password'],
  ['nobody@example.org', 'x', 'User not exist'],
])('The login form refuses %j with %j and stays', async (loginid, loginpass, message) => {
  const phone = startCafe();
  call('loginEcommerce');
  type({ loginid, loginpass });
  call('checkEcomUserLogin');
  await until('the alert', () => phone.dialogs().length);
  expect(phone.dialogs()[0]).toContain(message);
  // The typed email is still there, and no customer id was stored.
  expect([typed('loginid'), stored('fooduserid')]).toEqual([[loginid], [null]]);
});

test('A customer signs in on the form; a logout leaves nothing that opens his account or his orders', async () => {
  const phone = startCafe();
  call('getEcommerceData', 0);
  call('loginEcommerce');
  // The blanks around the email are deliberate: the id stored in the end is expected without them.
  type({ loginid: ` ${NORA} `, loginpass: demoUser.password });
  call('checkEcomUserLogin');
  await until('the home', () => shown('.catalogue-home').length);
  expect(document.querySelector<HTMLInputElement>('#loginpass')?.value).toBe('');
  store({ saveEcomOrders: 'http://orders', socialemail: NORA });
  // Button 1 must not sign out, so the id is checked before the real logout, which goes through
  // the question and its "Yes".
  call('logoutCallBackkk', 1);
  expect(stored('fooduserid')).toEqual([NORA]);
  call('ecomLogout');
  await until('the question', () => phone.dialogs().length);
  phone.press('Yes');
  await until('the logout', () => !stored('fooduserid')[0]);
  // A key that is missing gives null and an emptied one gives ''. The filter drops both, so either
  // counts as forgotten.
  expect(stored('saveEcomOrders', 'socialemail', 'foodEcomUserId').filter(Boolean)).toEqual([]);
});

test("After a change of user the orders don't go by the former customer's keys", async () => {
  const phone = startCafe();
  signInToApp();
  // Keys of another customer, put in after the sign-in. The request must carry neither: its userId
  // is empty and its emailId is that of the present user.
  store({ ecomuserid: 'former@example.org', foodEcomUserId: '9' });
  const order =
    '<orderId>A1</orderId><noOfProducts>3</noOfProducts><pickupComment>Ring twice</pickupComment>';
  planDocument(phone, 'ecommOrderListDetailNewXml', `<orderDetail>${order}</orderDetail>`);
  await call('myOrdersEcom');
  expect(sentTo(phone, 'ecommOrderListDetailNewXml')).toEqual([`userId=&emailId=${NORA}`]);
  expect(shown('.order-id')[0]?.textContent).toBe('A1 (Total: 3 items)');
  expect(linesIn(activePage())).toContain('Instructions Ring twice');
});

test("The notifications are empty while the stored document is that of an order's items", async () => {
  const phone = startCafe();
  planDocument(phone, 'ecommOrderProductDetail', '<product><productName>Cup</productName></product>');
  await call('ViewItemsdetailsecom', 'A1', '1');
  // The address of the document is whatever the item view stored, so the planned method is cut
  // from it: the part before "generated" goes, and 'a/b/generated/c' becomes 'generated/c'.
  phone.plan({
    method: stored('saveEcomOrders')[0]?.replace(/.*\/(?=generated)/, '') ?? '',
    body: '<data><product/></data>',
  });
  await call('mcomNotifications');
  expect(shown('.ui-empty')[0]?.textContent).toContain('There is no notification list.');
});

test.each([
  ['mcomSetting', 'ecommCustomerProfile', 'food'],
  ['foodSetting', 'foodCustomerProfile', 'ecom'],
] as const)(
  'On %s a contact is saved by %s, and the page comes back after 4 s under the overlay',
  async (page, method, formerModule) => {
    const phone = startCafe();
    signInToApp();
    // The former module is the opposite of the page's own, so the right method is called only if
    // opening the page changes it.
    store({ payTypeFoodOrEcom: formerModule, userName: 'Before' });
    call(page);
    await until('the contact', () => typed('fname')[0]);
    // Replaced only after the page has opened, so the count covers nothing but its coming back.
    const opened = replaced(page);
    const timers = vi.spyOn(window, 'setTimeout');
    onTestFinished(() => timers.mockRestore());
    // Finds the callback of the latest 4000 ms timer. It doubles as the sign that the reply has
    // come, and is run by hand below in place of a wait of 4 s.
    const waitAfterReply = () => timers.mock.calls.filter(([, time]) => time === 4000).at(-1)?.[0];
    type({ fname: 'After', telno: '5550100' });
    const saving = call('updatePesonalInformation');
    await until('the reply', waitAfterReply);
    // Before the timer runs, the contact has been sent once and the page has not been reopened.
    // Afterwards the count is 1, and the stored name is still the old one.
    expect([sentTo(phone, method).length, opened.mock.calls.length]).toEqual([1, 0]);
    expect(document.querySelector<HTMLElement>('.quorvel-loader')?.hidden).toBe(false);
    (waitAfterReply() as () => void)();
    await saving;
    expect([opened.mock.calls.length, ...stored('userName')]).toEqual([1, 'Before']);
  },
);

test('A saved contact brings no account page over another page of the app', async () => {
  const phone = startCafe();
  signInToApp();
  store({ payTypeFoodOrEcom: 'ecom' });
  takeOver('ecommerce');
  call('mcomSetting');
  await until('the contact', () => typed('fname')[0]);
  const opened = replaced('mcomSetting');
  hurryTime();
  type({ fname: 'After', telno: '5550100' });
  // Not awaited yet: the shop has to lose its hold on the app while the save is under way. The
  // contact is still sent, but the page stays away.
  const saving = call('updatePesonalInformation');
  undoTakeOver();
  await saving;
  expect([sentTo(phone, 'ecommCustomerProfile').length, opened.mock.calls.length]).toEqual([1, 0]);
});
