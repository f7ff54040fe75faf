/*
 * Takes the food checkout from its form to the point where payment or order would begin, on a
 * simulated phone with a fixed clock. The setup gives every test the same cart, store, hours and
 * limits, and a test changes only what it is about. Operations that lie beyond the checkout are
 * swapped with `replaced`, so a test can count how often they are reached. The deliveries and the
 * pick-ups each have a helper that fills the form, `fillForm` and `confirm`.
 */
import { beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest';
import { type Phone, until } from '../../../test/phone';
import { BILLING, replaced, settled, stored, summary, type } from '../../../test/rooms/carts';
import { sentTo, shown, startCafe } from '../../../test/rooms/catalogue';
import { store, totalledFoodCart } from '../../../test/rooms/commerce';
import { typed } from '../../../test/rooms/customer';
import { CONNECTION_LOST } from '../../../test/screens';
import { text } from '../../catalogue/quorvel_language';
import type { ShownForm } from '../../commerce/addresses/shownForm';
import { FOOD_CART, setQuantity } from '../../commerce/cart/slots';
import { markPlaced } from '../../commerce/order/outcome';
import { tills } from '../../commerce/order/tills';
import { commerce } from '../../commerce/state';
import { call } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { leaveScreen } from '../../platform/visits';
import { checkPickUpTime } from './timeChecks';

const STORE = '14 Harbour Lane, Galway';
const NORA = 'nora@quorvel.example';

let phone: Phone;
beforeEach(() => {
  // Only `Date` is faked, so timeouts run for real and `until` can wait. The clock starts at 8:00
  // on 15 January 2024 (months count from 0) and moves on with real time.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2024, 0, 15, 8, 0), shouldAdvanceTime: true });
  onTestFinished(() => void vi.useRealTimers());
  phone = startCafe();
  totalledFoodCart();
  store({ preferred_deliverytime_required: 'yes', delivery_min_duration: '30', pickup_min_duration: '15' });
  // Openings and closings pair up by position: 8:00 to 14:00, and 17:00 to 22:00.
  store({ storeOpenTimmings: '800,1700', storeClosingTimmings: '1400,2200' });
  store({ max_delivery_distance: '15', max_delivery_unit: 'km' });
  // The three lists run side by side: one position holds a store's address, latitude and
  // longitude.
  Object.assign(commerce, {
    storeaddressList: [STORE],
    storeaddressLat: ['53.27'],
    storeaddressLong: ['-9.05'],
  });
});

// An answer lists a method as id and label, with `##` between methods. Tabs appear only when `pu`
// and another method both have a label. With one kind alone, its form stands without tabs, and a
// method with an empty label counts as not offered.
test.each([
  ['cod|Cash##pu|Pick up', 'tabs bfname'],
  ['cod|Cash', 'bfname'],
  ['paypal|PayPal##pu|Pick up', 'tabs bfname'],
  ['stripe|Stripe##pu|Pick up', 'tabs bfname'],
  ['pu|Pick up##cc|Card', 'tabs bfname'],
  ['pu|Pick up', 'pickUpTimeFood'],
  ['cod|##paypal|##cc|##pu|Pick up', 'pickUpTimeFood'],
  ['cod|Cash##pu|', 'bfname'],
])('the methods %j give %s', async (answer, parts) => {
  phone.plan({ method: 'foodPaymentMethodLabel', answer });
  await call('checkoutView', '1');
  const found = ['[role=tablist]', '#bfname', '#pickUpTimeFood'].flatMap(shown);
  // The tab list has no id, hence the word "tabs" for it. The order follows the selectors, not the
  // page.
  expect(found.map((part) => part.id || 'tabs').join(' ')).toBe(parts);
});

test("the checkout after an order still reads food ordering's address book, in the page's own wording", async () => {
  call('SetClearDataCartview');
  totalledFoodCart();
  store({ fooduserid: NORA, appLanguageCheck: 'sa' });
  // A wording set by the page itself. Going through the checkout in another language must not
  // overwrite it.
  text.cart_food = 'سلة المقهى';
  await call('checkoutView', '1');
  await until('the address book', () => sentTo(phone, 'foodAddressBookXml').length);
  expect(text.cart_food).toBe('سلة المقهى');
});

// A distance of 0 removes the stored value, while 9 and a failed request both leave the 5 that was
// there.
test.each([
  [{ answer: '{"free_delivery_distance":"0"}' }, null],
  [{ answer: '{"free_delivery_distance":"9"}' }, '5'],
  [{ status: 500 }, '5'],
])('the delivery configuration %j leaves the free-delivery distance %j', async (reply, distance) => {
  startCafe().plan({ method: 'foodConfiguration', ...reply });
  store({ foodDeliveryDist: '5' });
  await call('getDeliveryDistance');
  expect(stored('foodDeliveryDist')).toEqual([distance]);
});

test('a time goes by the hours of the chosen store', () => {
  // Hours belong to stores by position, so the first store has the morning hours and the second
  // the evening ones.
  const [evening, neither] = ['2 Mill Road, Oranmore', 'an unlisted store'];
  commerce.storeaddressList = [STORE, evening];
  // The form is reduced to the one method that the check needs. Every field except the address
  // answers 19:00.
  const isRefused = (pickUpAddress: string) =>
    checkPickUpTime({
      value: (field) => (field === 'pickUpAddress' ? pickUpAddress : '19:00'),
    } as ShownForm) !== undefined;
  // 19:00 lies outside 8:00 to 14:00 and inside 17:00 to 22:00. A store that is not in the list is
  // not refused at this time.
  expect([STORE, evening, neither].map(isRefused)).toEqual([true, false, false]);
  // One that opens twice a day is listed twice.
  commerce.storeaddressList = [STORE, STORE];
  // The evening hours now come first. A check that went only by the store's last entry would
  // compare 19:00 with 8:00 to 14:00 and refuse it.
  store({ storeOpenTimmings: '1700,800', storeClosingTimmings: '2200,1400' });
  expect(isRefused(STORE)).toBe(false);
});

test('a list of stores that is lost gives way to the stores that came with the charges', async () => {
  commerce.storeaddressList = [STORE, '2 Mill Road, Oranmore'];
  // With this request lost, only the addresses already held in `commerce` can fill the choice.
  phone.plan({ method: 'foodStoreAddress', status: 500 });
  call('checkoutView');
  await settled();
  expect(shown('#pickUpAddress option').map((option) => option.textContent)).toEqual([
    'Please select address',
    ...commerce.storeaddressList,
  ]);
});

// One degree of a great circle is 60 nautical miles, 69.09 miles or 111.19 kilometres, which tells
// what N, M and K stand for. A store without coordinates, or one not in the list, gives an empty
// string and not a number.
test.each([
  ['1 Equator Road,\nQuito', 'K', '111.19'],
  ['1 Equator Road,\nQuito', 'M', '69.09'],
  ['1 Equator Road,\nQuito', 'N', '60.00'],
  ['a store without a place', 'K', ''],
  ['an unlisted store', 'K', ''],
])('from %j one degree on the equator is %s %s', (store, unit, distance) => {
  // The list breaks the line with a carriage return and a line feed, the caller with a line feed
  // alone. Both must count as the same address.
  commerce.storeaddressList = ['1 Equator Road,\r\nQuito', 'a store without a place'];
  Object.assign(commerce, { storeaddressLat: ['0', ''], storeaddressLong: ['1', ''] });
  // The customer is at latitude 0 and longitude 2, the store at 0 and 1. The first position comes
  // as a number and the second as a string, and both must work.
  expect(call('distanceFromCurrent_food', 0, '2', store, unit)).toBe(distance);
});

describe('a delivery', () => {
  // Opens the checkout and types a valid delivery. Entries in `typed` come last and so override
  // the usual ones.
  async function fillForm(typed: Record<string, string> = {}) {
    await call('checkoutView', '1');
    // A country or store can be chosen only once its option exists, so the lists are awaited
    // before anything is typed.
    await until(
      'the lists',
      () => shown('#bCountry').length && shown('#pickUpAddress option').length && persistent.get('storeAdd'),
    );
    type({ ...BILLING, pickUpAddress: STORE, pickUpTime: '9:30', instructionsText: 'Ring twice', ...typed });
  }

  test('reaches the payment once, with the lines and the total of the cart', async () => {
    const payment = replaced('paymentTypeView');
    await fillForm({ pickUpTime: '7:45 PM' });
    expect(summary().slice(-3)).toEqual(['Tip=10% ( USD 2.00 )', 'Coupon=USD 1.50', 'Grand Total=USD 23.00']);
    // Two taps before the first check has ended must lead to a single payment.
    await Promise.all([call('PayNow'), call('PayNow')]);
    expect(payment).toHaveBeenCalledOnce();
    // The time is added to the customer's note in 24-hour form: 7:45 PM becomes 19:45.
    expect(stored('instructionsText')).toEqual(['Ring twice\n Delivery /Pickup Time:-19:45 Hours']);
    expect(stored('udetails', 'ubilling', 'paypalFormHtml').join()).toMatch(
      /"qty":"2".*Harbour Lane.*23\.00/s,
    );
  });

  // Several rows break two rules at once, which fixes the order of the checks: minimum order,
  // presence of a time, distance, store hours, then the name. At 8:00, 08:15 is too soon for 30
  // minutes' notice, and 17:10 is too close to the opening at 17:00. 15:00 falls between the two
  // openings. Kinvara is beyond 15 kilometres but within 15 miles. A limit stored as "undefined"
  // counts as no limit.
  test.each<[Record<string, string>, Record<string, string>, string]>([
    [{ pickUpTime: '' }, { minOrderValue: '25' }, 'Min. order amount is 25'],
    [{}, { minOrderValue: '25', min_order_apply: 'no' }, ''],
    [{ pickUpAddress: 'Please select address' }, {}, 'Please select pickup location address'],
    [{ pickUpTime: '', bCity: 'Dublin' }, {}, 'Please enter a preferred delivery'],
    [{ pickUpTime: '08:15' }, {}, 'We need at least 30 minutes to deliver.'],
    [{ pickUpTime: '08:15' }, { delivery_min_duration: 'undefined' }, ''],
    [{ pickUpTime: '9:30 PM' }, {}, ''],
    [{ pickUpTime: '12:75' }, {}, 'Please enter a preferred delivery'],
    [{ pickUpTime: '15:00', bfname: '' }, {}, 'did not match to store time'],
    [{ pickUpTime: '17:10' }, {}, 'cannot be scheduled before 30 minutes'],
    [{ pickUpTime: '15:00', bCity: 'Dublin' }, {}, 'Please check delivery location'],
    [{ bCity: 'Dublin' }, { max_delivery_distance: 'undefined' }, ''],
    [{ bCity: 'Dublin' }, { preferred_deliverytime_required: 'no' }, ''],
    [{ bCity: 'Kinvara' }, {}, 'Please check delivery location'],
    [{ bCity: 'Kinvara' }, { max_delivery_unit: 'miles' }, ''],
    [{ bCity: 'Mutton Island', bZip: '' }, {}, 'Please Enter Zip/Postal Code'],
    [{ bCity: 'Mutton Island' }, {}, 'Delivery is not available in your location'],
  ])('with %j under %j is told %j', async (typed, rules, alert) => {
    const pay = replaced('payAfterValidate');
    await fillForm(typed);
    // Stored only after the form is filled, so `PayNow` has to read the rules at the moment of
    // payment.
    store(rules);
    await call('PayNow');
    // Exactly one message: the first rule that is broken ends the checking.
    expect(phone.dialogs()).toEqual(alert ? [expect.stringContaining(alert)] : []);
    expect(pay).toHaveBeenCalledTimes(alert ? 0 : 1);
    await settled();
  });

  // The second case is a successful response whose body carries the refusal, so the status code
  // alone cannot decide. Both cases must be told as a lost connection, not as an address out of
  // reach.
  test.each([
    ['is silent', { status: 500 }],
    ["refuses the app's key", { body: '{"status":"REQUEST_DENIED","rows":[]}' }],
  ])('is no matter of the address when the maps service %s', async (_, reply) => {
    const pay = replaced('payAfterValidate');
    await fillForm();
    phone.plan({ method: 'maps/api/distancematrix/json', ...reply });
    await call('PayNow');
    expect(phone.dialogs()).toEqual([expect.stringContaining(CONNECTION_LOST)]);
    expect(pay).not.toHaveBeenCalled();
  });

  test('an address that is not found has no limit, whatever the one before was', async () => {
    const pay = replaced('payAfterValidate');
    await fillForm({ bCity: 'Dublin' });
    await call('PayNow');
    // The distance found for Dublin must not be used again when the new look-up fails.
    phone.plan({ method: 'maps/api/geocode/json', status: 500 });
    await call('PayNow');
    // One message from the first try and one payment from the second.
    expect([phone.dialogs().length, pay.mock.calls.length]).toEqual([1, 1]);
  });

  test('nothing goes on after the customer has left, or from a form of an earlier cart', async () => {
    const pay = replaced('payAfterValidate');
    await fillForm();
    // Not awaited, so that the customer leaves while the checks are still running.
    const checking = call('PayNow');
    leaveScreen();
    await checking;
    // The changed quantity makes the open form one of an earlier cart. `PayNow` then shows the
    // cart's two lines and does not pay.
    setQuantity(FOOD_CART, 1, 9);
    await call('PayNow');
    expect(pay).not.toHaveBeenCalled();
    expect(shown('.cart-line')).toHaveLength(2);
  });

  test('takes over what was typed before a look at the cart and at the pick-up, until an order is placed', async () => {
    commerce.storeaddressList = ['3 Long Walk', STORE];
    phone.plan({ method: 'foodStoreAddress', status: 500 });
    await fillForm({ bCountry: 'SE' });
    const form = () => typed('bfname', 'bCountry', 'pickUpAddress', 'instructionsText');
    const before = form();
    // The pick-up form takes over the note that was typed for the delivery.
    call('checkoutView');
    expect(typed('instructionsText')).toEqual(['Ring twice']);
    // Each round ends by marking an order as placed, which takes effect in the next. The shop's
    // order leaves the food entries alone, so the second round still finds them. After the food
    // order, the third finds an empty form.
    for (const [shownAgain, placed] of [
      [before, tills.ecom],
      [before, tills.food],
      [['', '', 'Please select address', ''], tills.food],
    ] as const) {
      await call('bindCart');
      await call('checkoutView', '1');
      await until('the lists', () => shown('#bCountry').length && shown('#pickUpAddress option').length);
      await until('the entries', () => form().join() === shownAgain.join());
      markPlaced(placed);
    }
  });

  test("the link shows the store's hours", async () => {
    await call('getAllData', 20);
    await fillForm();
    shown('.store-time')[0]?.click();
    // Undefined until a pop-up is visible, so `until` keeps waiting while the layer is missing or
    // hidden.
    const popup = () => document.querySelector('.popup-layer:not([hidden])')?.textContent;
    await until('the pop-up', popup);
    expect(popup()).toMatch(
      /Opening time7:00 AMWorking hours14:00.*Customer Servicing TimeStart time12:00 AM/s,
    );
  });
});

describe('a pick-up', () => {
  // Without an argument `checkoutView` opens the pick-up form, and with "2" it confirms it. The
  // usual time of 12:00 lies within the morning hours.
  async function confirm(typed: Record<string, string> = {}) {
    call('checkoutView');
    await settled();
    type({ pickUpAddress: STORE, pickUpTimeFood: '12:00', ...typed });
    await call('checkoutView', '2');
  }

  // The address is checked before the time. With 15 minutes' notice, 08:05 is too close to the
  // clock's 8:00 and 17:05 to the opening at 17:00, while 23:00 is past the last closing.
  test.each([
    [{ pickUpAddress: 'Please select address', pickUpTimeFood: '' }, 'Please select pickup location address'],
    [{ pickUpTimeFood: '' }, 'Please enter a preferred pick up time'],
    [{ pickUpTimeFood: '08:05' }, 'Please select pickup time 15 minutes later from current time'],
    [{ pickUpTimeFood: '17:05' }, 'Please select pickup time 15 minutes later from open time 17:00 PM'],
    [{ pickUpTimeFood: '23:00' }, 'Your preferred pick up time did not match'],
  ])('refuses %j', async (typed, alert) => {
    // The customer is signed in, so a missing profile request shows that the refusal came first,
    // not that a sign-in was needed.
    store({ fooduserid: NORA });
    await confirm(typed);
    expect(phone.dialogs()).toEqual([expect.stringContaining(alert)]);
    expect(sentTo(phone, 'getUserProfileDetailJson')).toEqual([]);
  });

  test("is ordered once, under the customer's profile", async () => {
    const submit = replaced('submitOrderPickUp');
    store({ fooduserid: NORA });
    await confirm();
    // `confirm` has already ordered under the profile. Asking for the profile again must not order
    // a second time.
    await call('getUserDetail');
    expect(submit).toHaveBeenCalledOnce();
    expect(stored('OrderEmailId', 'LastNamePayment', 'isLogin')).toEqual([NORA, 'Nora Lindqvist', NORA]);
  });

  test('a profile that is none orders nothing', async () => {
    const submit = replaced('submitOrderPickUp');
    store({ fooduserid: 'stranger@example.com' });
    await confirm();
    // No order, one message, and `isLogin` stays unset, so an unknown customer does not count as
    // signed in.
    expect([submit.mock.calls.length, phone.dialogs().length, ...stored('isLogin')]).toEqual([0, 1, null]);
  });

  // The numbers are the orders and the messages expected. Leaving the sign-in page gives up in
  // silence, while a changed cart is told. In each case `pickUpSignup` must be gone afterwards, or
  // a later sign-in could take up the old pick-up.
  test.each([
    ['goes on after the sign-in', () => {}, 1, 0],
    ['is given up with the sign-in page', () => persistent.remove('pickUpSignup'), 0, 0],
    ['is given up with a word for a cart that has changed', () => setQuantity(FOOD_CART, 1, 9), 0, 1],
  ])('of a guest %s', async (_, meanwhile, orders, told) => {
    const [submit, signIn] = [replaced('submitOrderPickUp'), replaced('loginFood')];
    await confirm();
    expect(signIn).toHaveBeenCalledOnce();
    // Runs between the opening of the sign-in page and the sign-in itself, while the pick-up is
    // waiting.
    meanwhile();
    store({ fooduserid: NORA });
    await call('getUserDetail');
    expect([submit.mock.calls.length, phone.dialogs().length, ...stored('pickUpSignup')]).toEqual([
      orders,
      told,
      null,
    ]);
  });

  test.each(['getUserProfileDetailJson', 'foodPaymentRegistrationInfo'])(
    'of a guest whose sign-in has led to the home is back at its form when %s is lost',
    async (method) => {
      replaced('loginFood');
      await confirm();
      // The home takes the form's place before the profile is asked for, so the form has to be
      // opened again with its entries.
      call('categoriesListView');
      store({ fooduserid: NORA });
      phone.plan({ method, status: 500 });
      await call('getUserDetail');
      expect([phone.dialogs().length, ...typed('pickUpTimeFood')]).toEqual([1, '12:00']);
    },
  );

  test('keeps a time that is chosen although none is required', async () => {
    store({ preferred_deliverytime_required: 'no' });
    call('checkoutView');
    const picker = shown('[type=time]')[0] as HTMLInputElement;
    picker.value = '12:30';
    // Setting a value from a script fires no event, so the change is sent by hand for the page to
    // take the time over.
    picker.dispatchEvent(new Event('change'));
    await until(
      'the time',
      () => document.querySelector<HTMLInputElement>('#pickUpTimeFood')?.value === '12:30',
    );
  });
});
