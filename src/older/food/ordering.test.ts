/*
 * Drives the older food script through a simulated phone, from the menus and a dish to the cart,
 * the opening hours and both checkout forms. Importing the script registers its operations, which
 * the tests then call by name as the markup would. Answers of the service are planned before the
 * call that needs them. Results are read from the page, the store, the dialogs and the requests
 * sent.
 */
import { describe, expect, onTestFinished, test, vi } from 'vitest';
import { until } from '../../../test/phone';
import { BILLING, replaced, settled, stored, summary, type } from '../../../test/rooms/carts';
import { boxesShown, planDocument, sentTo, shown, startCafe } from '../../../test/rooms/catalogue';
import { fillCart, store, totalledFoodCart } from '../../../test/rooms/commerce';
import { FOOD } from '../../../test/rooms/customer';
import { FOOD_CART } from '../../commerce/cart/slots';
import { commerce } from '../../commerce/state';
import { drawer } from '../../platform/drawer';
import { all } from '../../platform/elements';
import { call } from '../../platform/operations';
import { settings } from '../../platform/settings';
import { persistent } from '../../platform/stores';
import { openPage } from '../../shell/navigation/openPage';
import '../foodordering';
import { plainHours } from './charges';
import { lengthOf } from './deliveryChecks';

const labels = (elements: Element[]) => elements.map((element) => element.textContent?.trim());

// Of the words in the answer, home_food appears as "Out" in the menu, while the button keeps "+
// Add" in spite of add_food.
test('The page takes fewer overrides, has a shorter menu, and forgets a result of the current module', async () => {
  const words = '<home_food>Out</home_food><add_food>More</add_food><empty_food>Void</empty_food>';
  startCafe({}, `<foodordering indexval="0"><LanguageSettings>${words}</LanguageSettings></foodordering>`);
  // A value left behind by the current module, which opening the page has to remove.
  store({ successonback: 'true' });
  openPage(FOOD);
  expect((await boxesShown())[0]).toContain('+ Add');
  call('showFoodMenu');
  expect(labels(all('.foods-navs .ui-menu-entry')).join()).toBe(
    'Out,My Shop Food,featured product,Login,Cart,Terms and Conditions,Privacy Policy',
  );
  expect([persistent.get('successonback'), commerce.localtimezone]).toEqual([
    null,
    expect.stringMatching(/^GMT/),
  ]);
});

test('The slide menu holds the entries of the module until its "Home"', async () => {
  startCafe({ layout: 'slidemenu' });
  openPage(FOOD);
  await until('the entries', () => all('#mainmenu .login-nav').length);
  // The eight entries that fillDrawer writes, with the sign-in entry in its signed-out form.
  expect(all('#mainmenu a')).toHaveLength(8);
  all('#mainmenu .slideMainMenuBack')[0]?.click();
  await until("the app's entries", () => labels(all('#mainmenu a')).join() === 'A,B,C,D');
  // Leaving through "Home" must also take the food class off the body, or its styles would stay on
  // the app's pages.
  expect(document.body.classList.contains('food')).toBe(false);
});

// The food module is the first of the two pages here, and going home from it has to leave the menu
// on the left open.
test('As the first page it leaves the slide menu open over the empty home', () => {
  startCafe({ layout: 'slidemenu', pageid: 'foodordering,textpage', pageNewid: 'A,B' });
  openPage(0);
  call('home');
  expect(drawer.state()).toBe('left');
});

test('A dish plays its own film in place, and one on back order joins the cart', async () => {
  const phone = startCafe();
  const medium = (kind: string, name: string) =>
    `<option>${kind}<productImage>http://x.example/${name}</productImage><productImageMlt>http://x.example/mlt-${name}</productImageMlt></option>`;
  // Each medium has two addresses. The picture on the page uses the first, while the film and the
  // cart line use the one with "mlt-".
  const media =
    medium('<mainImage>1</mainImage>', 'a.png') +
    medium('<type>video</type><videoType>custom</videoType>', 'b.mp4');
  const facts =
    '<productName>Soup</productName><price>4</price><foodType>Non-Veg</foodType><backorder>2</backorder>';
  planDocument(
    phone,
    'foodproductDetailXml',
    `<product>${facts}<productImages>${media}</productImages></product>`,
  );
  // One line is in the cart beforehand, so the dish becomes the second and its values are stored
  // under keys ending in 2.
  fillCart(FOOD_CART, {});
  call('openDetailPage', '9');
  await until('the dish', () => shown('#addtocartid').length);
  // The film's address sits on a video element in the page itself. No food mark is drawn, although
  // the dish has a food type.
  expect([
    shown('[data-image]')[0]?.dataset.image,
    shown('video')[0]?.getAttribute('src'),
    shown('.food-mark'),
  ]).toEqual(['http://x.example/a.png', 'http://x.example/mlt-b.mp4', []]);
  call('cart_add');
  await until('both lines', () => shown('.cart-line').length === 2);
  expect(stored('productImage2', 'foodType2')).toEqual(['http://x.example/mlt-a.png', 'nonVeg']);
});

describe('the cart', () => {
  // Opens a cart of two dishes at 4.00 and 6.00, a subtotal of 10.00, with the given charges. Both
  // answers are planned before bindCart asks for them.
  async function openCart(charges: object, coupon = '0') {
    const phone = startCafe();
    fillCart(FOOD_CART, { price: '4.00' }, { price: '6.00' });
    store({ discountType: 'flat', couponDiscount: coupon });
    phone.plan({ method: 'foodCombinedJson', answer: JSON.stringify(charges) });
    phone.plan({ method: 'foodDeliveryCharge', answer: 'Free Shipping' });
    await call('bindCart');
    return phone;
  }

  test('shows no rates, and a total below 0 goes on to the checkout', async () => {
    const checkout = replaced('checkoutView');
    await openCart(
      { discount: { discountRate: 'Percentage', discountPrice: 10 }, tax: { taxPrice: 1 } },
      '11',
    );
    // 10.00 plus 1.00 tax, less 1.00 for the discount of 10 percent and 11.00 for the coupon,
    // makes -1.00. The discount line shows the amount without its rate.
    expect(summary()).toEqual([
      'Subtotal=USD 10.00',
      'Tax=USD 1.00',
      'Discount=USD 1.00',
      'Coupon=USD 11.00',
      'Grand Total=USD -1.00',
    ]);
    expect(stored('gtotal', 'Zeronewgtotal', 'discountRate')).toEqual(['-1.00', null, null]);
    call('continueCheckout');
    // The negative total neither stops the checkout nor is raised to 0.
    expect(checkout).toHaveBeenCalledWith('1');
  });

  test('no longer counts in the header once it was ordered', async () => {
    await openCart({});
    const badges = () => labels(shown('.foodHeader .subValue'));
    expect(badges()).toEqual(['2']);
    // The badge has to go at once, without the page being opened again.
    call('SetClearDataCartview');
    expect(badges()).toEqual([]);
  });

  // The subtotal of 10.00 lies below the minimum of 11. The tip leaves the subtotal alone but
  // lifts the grand total far enough for the second attempt to pass.
  test('meets the minimum by its grand total', async () => {
    const checkout = replaced('checkoutView');
    const phone = await openCart({ minorder: { amount: '11' } });
    call('continueCheckout');
    expect(phone.dialogs().join()).toContain('Min. order value is 11');
    call('tipChange', '10');
    call('continueCheckout');
    expect(checkout).toHaveBeenCalledOnce();
  });

  // While "Done" is shown, continuing does nothing. A deletion keeps the edit mode on, and a
  // single further tap brings back "Edit" and a working button.
  test('waits in edit mode, which one tap ends also after a deletion', async () => {
    const checkout = replaced('checkoutView');
    await openCart({});
    // The delete buttons are missing until the edit mode is switched on.
    expect(shown('.cart-delete')).toEqual([]);
    call('showeditOnCart');
    shown('.cart-delete')[0]?.click();
    await settled();
    call('continueCheckout');
    expect([labels(shown('#editoncart')), checkout.mock.calls]).toEqual([['Done'], []]);
    call('showeditOnCart');
    await settled();
    shown('#footer-nav button')[0]?.click();
    expect([labels(shown('#editoncart')), checkout.mock.calls]).toEqual([['Edit'], [['1']]]);
  });

  // The line is added while the page of a dish covers the cart, so the back key has to draw the
  // cart anew instead of showing the old markup.
  test('shows what was added since on the way back', async () => {
    await openCart({});
    call('openDetailPage', '103');
    await until('the dish', () => shown('#productPrice').length);
    fillCart(FOOD_CART, {});
    call('onBackKeyDown');
    await until('the third line', () => shown('.cart-line').length === 3);
  });

  // The cart is left by way of the categories while still in edit mode. Opening it again must show
  // "Edit" and an enabled footer button, or the customer could not go on.
  test('is not in edit mode when it is opened after a deletion', async () => {
    await openCart({});
    call('showeditOnCart');
    shown('.cart-delete')[0]?.click();
    await settled();
    call('categoriesListView');
    await call('bindCart');
    expect([labels(shown('#editoncart')), shown('#footer-nav button:disabled')]).toEqual([['Edit'], []]);
  });

  test('keeps the hours of the pop-up, and takes a coupon without an alert', async () => {
    const phone = await openCart({ store_open_time: '930|||||5:00 PM', store_close_time: '08:45|||||200' });
    // The second answer names no hours, so the pop-up can only show those that came with the
    // first.
    phone.plan({ method: 'foodCombinedJson', answer: '{}' });
    type({ couponCodeee: 'WELCOME5' });
    await call('applyCoupon');
    expect([phone.dialogs(), ...stored('couponAmount', 'storeOpenTimmings')]).toEqual([[], '5.00', '']);
    call('openShedulePopup12');
    // Hours appear in one form however they were sent: "930" becomes 09:30 and "200" becomes
    // 02:00, while "5:00 PM" stays. The empty places between the bars give no entry.
    expect(labels(all('.store-hours bdi'))).toEqual(['09:30', '08:45', '5:00 PM', '02:00']);
  });
});

// The second value is a duration, not a closing time. Both are added as plain digits without
// carrying the minutes, so 0930 and 0845 give 1775. A blank opening counts as 0 and a blank
// duration as 2400, but an empty opening leaves both opening and closing empty.
test.each([
  ['09:30', '08:45', '0930 0845 1775'],
  ['9:30 PM', '02:00', '2130 0200 2330'],
  [' ', '08:00', '0 0800 800'],
  ['09:00', ' ', '0900 2400 3300'],
  ['', '08:00', ' 0800 '],
])('Opening at %j for %j is stored as %j', (opensAt, worksFor, hours) => {
  expect(Object.values(plainHours(opensAt, worksFor)).join(' ')).toBe(hours);
});

// Without a value the text is read, with m and ft converted and a text without digits giving 0. In
// the last case the value in metres is used, and the result is in miles.
test.each([
  [{ text: '7.6 km' }, 7.6],
  [{ text: '0,9 km' }, 0.9],
  [{ text: '1,234 km' }, 1234],
  [{ text: '850 m' }, 0.85],
  [{ text: '528 ft' }, 0.1],
  [{ text: '3 mi' }, 3],
  [{ text: 'far' }, 0],
  [{ text: '1,9 mi', value: 3057.7536 }, 1.9],
])('A route of %j is %d long', (distance, length) => expect(lengthOf(distance)).toBeCloseTo(length));

describe('the checkout', () => {
  const STORE = '14 Harbour Lane, Galway';

  // Sets up a filled cart at 8:00 in the morning, with the time rules and the store's place the
  // checkout needs. Only Date is faked and it goes on running, so the timers behind until() still
  // work.
  function atCart() {
    vi.useFakeTimers({ toFake: ['Date'], now: new Date(2024, 0, 15, 8, 0), shouldAdvanceTime: true });
    onTestFinished(() => void vi.useRealTimers());
    const phone = startCafe();
    totalledFoodCart();
    store({ preferred_deliverytime_required: 'yes', delivery_min_duration: '45', pickup_min_duration: '15' });
    // Three openings on one day: 8:00 to 10:00, 11:30 to 14:00 and 18:00 to 2:00. The 2600 is an
    // hour after midnight, counted on from the evening before.
    store({ storeOpenTimmings: '800,1130,1800', storeClosingTimmings: '1000,1400,2600' });
    store({ max_delivery_distance: '15', max_delivery_unit: 'km' });
    Object.assign(commerce, {
      storeaddressList: [STORE],
      storeaddressLat: ['53.27'],
      storeaddressLong: ['-9.05'],
    });
    return phone;
  }

  // Delivery and pick-up together give tabs, in whichever order they are sent. Stripe does not
  // count as a way to pay, so only the pick-up form is left, and an empty answer leaves only the
  // delivery form.
  test.each([
    ['cod|Cash##pu|Pickup', 'tabs bfname'],
    ['pu|Pickup##cod|Cash', 'tabs bfname'],
    ['payu_money|PayU##pu|Pickup', 'tabs bfname'],
    // This script's payment screen has no Stripe.
    ['stripe|Stripe##pu|Pickup', 'pickUpTimeFood'],
    ['', 'bfname'],
  ])('the methods %j give %s', async (answer, parts) => {
    atCart().plan({ method: 'foodPaymentMethodLabel', answer });
    await call('checkoutView', '1');
    const found = ['[role=tablist]', '#bfname', '#pickUpTimeFood'].flatMap(shown);
    // The tab list is the part without an id, hence the replacement name.
    expect(found.map((part) => part.id || 'tabs').join(' ')).toBe(parts);
    expect(stored('payTypeFoodOrEcom')).toEqual(['food']);
  });

  // A minimum equal to the total of 23 passes, and one cent more is refused. At 8:00 a delivery at
  // 8:30 misses the 45 minutes. 11:59 fails and 12:00 passes, which fits 1130 + 45 = 1175 in plain
  // digits. 01:30 belongs to the evening opening, and a closing of 1775 is shown as 5:59 PM.
  test.each<[Record<string, string>, Record<string, string>, string]>([
    [{ bpNo: '12' }, { minOrderValue: '23' }, ''],
    [{}, { minOrderValue: '23.01' }, 'Min. order amount is 23.01'],
    [{ pickUpTime: '08:30' }, {}, 'We need at least 45 minutes'],
    [{ pickUpTime: '12:00' }, {}, ''],
    [{ pickUpTime: '11:59' }, {}, 'cannot be scheduled before 45 minutes'],
    [{ pickUpTime: '01:30' }, {}, ''],
    [{ pickUpTime: '15:00' }, {}, 'delivery time between 6:00 PM to 2:00 AM'],
    [
      { pickUpTime: '19:00' },
      { storeOpenTimmings: '0930', storeClosingTimmings: '1775' },
      '9:30 AM to 5:59 PM',
    ],
    [{ bCity: 'Dublin' }, {}, 'Please check delivery location'],
    [{ bCity: 'Dublin' }, { max_delivery_distance: '0' }, ''],
    [{}, { foodDeliveryDist: '1' }, 'Delivery is not available in your location'],
    [{ bpNo: '' }, {}, 'Invalid Phone Number'],
    [{ bemail: '' }, {}, 'Blank Field'],
    [{ bemail: 'ada@example' }, {}, 'Invalid Email'],
    [{ bCountry: 'Select' }, {}, 'Please Enter Country'],
  ])('a delivery with %j under %j is told %j', async (typed, rules, alert) => {
    const phone = atCart();
    const pay = replaced('payAfterValidate');
    await call('checkoutView', '1');
    // The lists and the store's address arrive after the form is drawn. The fields are filled in
    // only once these are there and the country has settled on US.
    await until(
      'the lists',
      () => shown('#bCountry, #pickUpAddress option').length > 1 && persistent.get('storeAdd'),
    );
    await until(
      'the country',
      () => (shown('#bCountry')[0] as HTMLSelectElement | undefined)?.value === 'US',
    );
    type({ ...BILLING, pickUpTime: '09:30', ...typed });
    // The rules are stored after the form has opened, so PayNow must read them at the moment of
    // the tap.
    store(rules);
    await call('PayNow');
    expect(phone.dialogs()).toEqual(alert ? [expect.stringContaining(alert)] : []);
    expect(pay).toHaveBeenCalledTimes(alert ? 0 : 1);
  });

  // The call with "1" opens the checkout, and the one without an argument turns to the pick-up
  // form.
  async function atPickUpForm() {
    const phone = atCart();
    // Even with this setting at "no", a pick-up without a time is refused, because PICK_UP demands
    // one.
    store({ preferred_deliverytime_required: 'no' });
    await call('checkoutView', '1');
    call('checkoutView');
    await until('the stores', () => shown('#pickUpAddress option').length);
    return phone;
  }

  // At 8:00, 08:05 lies within the lead of 15 minutes and passes only for an exempt app. 15:00
  // falls between two openings, and the message names the next one.
  test.each([
    ['', false, 'Please enter a preferred pick up time'],
    ['15:00', false, 'between store open time 18:00 PM and store close time 02:00 AM'],
    ['08:05', false, '15 minutes later from current time'],
    ['08:05', true, ''],
  ])('a pick-up at %j (exempt: %s) is told %j', async (pickUpTimeFood, isExempt, alert) => {
    const phone = await atPickUpForm();
    // Written in every case, so that no case inherits the exemption of the one before.
    settings.pickUpLeadExemptApps = isExempt ? [persistent.get('applicationID') ?? ''] : [];
    type({ pickUpTimeFood });
    await call('checkoutView', '2');
    expect(phone.dialogs()).toEqual(alert ? [expect.stringContaining(alert)] : []);
    // The sign-in form is the next step, so its presence shows that the pick-up passed its checks.
    expect(shown('#loginid')).toHaveLength(alert ? 0 : 1);
  });

  test('a pick-up goes on after the sign-in, once, and what was ordered leaves the cart', async () => {
    const phone = await atPickUpForm();
    call('getFoodorderingData', 0);
    await call('checkoutView', '1');
    call('checkoutView');
    await until('the stores', () => shown('#pickUpAddress option').length);
    type({ pickUpTimeFood: '09:00' });
    // Two taps at the same moment, of which only one may lead to an order after the sign-in.
    await Promise.all([call('checkoutView', '2'), call('checkoutView', '2')]);
    type({ loginid: 'nora@quorvel.example', loginpass: 'Sourdough-7' });
    call('checkUserLogin');
    await until('the result', () => shown('.order-result.placed').length);
    expect(sentTo(phone, 'foodOrder')).toEqual([expect.stringMatching(/"total":"20.00".*Harbour Lane/s)]);
    expect(stored('pickUpSignup', 'pickUpdublicate', 'isFromPickUp')).toEqual([null, null, '1']);
    // The call is not awaited, so the cart must already be gone when it returns.
    void call('bindCart');
    expect(stored('cart')).toEqual([null]);
  });
});
