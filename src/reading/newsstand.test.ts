/*
 * Runs the newsstand on a simulated phone, from the first drawing of the catalogue to the opening
 * of a bought file. A test opens a page with `openStand`, taps what is drawn, plays the answers of
 * the store or PayPal through `call`, and then reads the marks of ownership, the orders sent and
 * the texts on screen. The stores carry state from one visit to the next, so calling `enter` again
 * stands for a later visit with all that was kept. Replies of the service are planned before the
 * step that asks for them. Sign-in, sign-up and the choice of a viewer are driven in the same way.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { smallDefinition } from '../../test/definition';
import { repliesIn } from '../../test/leftovers';
import { hurryTime, pass, stopTime } from '../../test/ownTime';
import { type Phone, startPhone, until } from '../../test/phone';
import { element, handed, tapOn, textsOf, untilShown } from '../../test/rooms/media';
import { expectAlert, isBusy, level, sent } from '../../test/screens';
import { fieldIn, shownBlock } from '../accounts/block/shownBlock';
import { all } from '../platform/elements';
import { html } from '../platform/markup';
import { call } from '../platform/operations';
import { pause } from '../platform/pause';
import { keptText, persistent, session } from '../platform/stores';
import { appendHtml } from '../shell/appendHtml';
import { isSignedIn } from '../shell/navigation/loginGate';
import { beginPage } from '../shell/navigation/way';
import { newsstandPage } from './newsstand';
import { isBought, markBought, markSubscribed } from './newsstand/marks';

const NORA = 'nora@quorvel.example';
const BUY = '#featured_purchase_btn_neswtand';
const SUBSCRIBE = '#subscribe_btn_neswtand';

/**
 * Edition 3 is the featured one, so `BUY` sells 3, while the buttons in the list below belong to 2
 * and then 1.
 */
const edition = (id: string, source: string) =>
  element('newsstandHeader', {
    newsstandEditionId: id,
    newsstandSubHeader: `No. ${id}`,
    newsstandFeatured: id === '3' ? '1' : '0',
    newsFullFileType: source,
    newsFullFile: `http://tides.example/${id}.pdf`,
    newsFullFileTypeGen: 'E-book',
  });

/**
 * `newsstandPage` draws the catalogue a second after it is called, so the clock is stopped and
 * moved on by hand. Real time returns at the end because the tests then wait for replies; a test
 * that needs a stopped clock has to stop it again after this.
 */
function enter(page = 0): void {
  stopTime();
  newsstandPage(page);
  pass(1000);
  vi.useRealTimers();
}

/** Opens the first of two newsstands. In the other one, an edition has the number 9 and the price 99. */
function openStand(changes: Record<string, string> = {}, user = NORA, source = 'upload'): Phone {
  // The changes are spread last, so they replace a default or add a term that the page otherwise
  // lacks, such as those of `ALBUM`.
  const terms: Record<string, string> = {
    ...{
      paymentType: 'inApp',
      EditionPrice: '4.50',
      EditionCurrency: 'USD',
      publicKey: 'key',
      editionBundleId: 'one',
    },
    ...{ subscriptionBundleId: 'month', subscriptionPriceMonthly: '2', subscriptionCurrencyMonthly: 'EUR' },
    ...{ subscriptionBundleIdYearly: 'year', ...changes },
  };
  const editions = ['1', '2', '3'].map((id) => edition(id, source)).join('');
  // Both newsstands share the changed terms, but the second sets its own price and bundle after
  // them. A purchase that slips to the wrong newsstand therefore shows as 99 or "other".
  const sections = [
    element('newsstand indexval="0"', terms, editions),
    element(
      'newsstand indexval="1"',
      { ...terms, EditionPrice: '99', editionBundleId: 'other' },
      edition('9', source),
    ),
  ];
  const phone = startPhone({
    definition: smallDefinition(
      { pageIdentifierBecon: 'news_1_1,newsstand_2_1,newsstand_3_2' },
      sections.join(''),
    ),
  });
  // The user has to be kept before the page opens, since a page without one asks the host for an
  // address. An empty `user` leaves nobody signed in, which the guest and sign-up tests build on.
  persistent.set('applicationID', '7');
  if (user) persistent.set('fooduserid', user);
  enter();
  return phone;
}

/**
 * In the popup of an album the same "monthly" place holds the album's button, so the album tests
 * choose it too. Nothing happens when the button isn't there.
 */
const choose = (place: 'monthly' | 'yearly') => all(`.popup #${place} button`)[0]?.click();
/**
 * Gives the owned ids in one string, "23" for editions 2 and 3. Edition 9 of the other newsstand
 * is not looked at, so a test that cares about it asks `isBought` directly.
 */
const owned = () => ['1', '2', '3'].filter(isBought).join('');
const asksOfStore = (phone: Phone) =>
  phone.calls.filter(({ name }) => name === 'hitInAppPurchase').map(({ args }) => args.join(' '));
const orders = (phone: Phone) => sent(phone, 'createOrderSubscription');
/**
 * The list reads "[]" again once each order in it has been answered. An earlier order leaves the
 * same text behind, so the wait may begin only after the new order has been put in the list.
 */
const allSent = () => until('the order', () => keptText('newsstandUnsentOrders') === '[]');
/**
 * Fields that aren't named keep what was typed before, which lets a test correct a single value. A
 * name without a field makes the helper throw.
 */
function fillIn(values: Record<string, string>): void {
  for (const [name, value] of Object.entries(values))
    fieldIn(shownBlock(), `${name}_newstand`)!.value = value;
}

/**
 * With these terms a tap on `BUY` opens a choice first, and paying for the album gives the buyer
 * editions 1, 2 and 3 together.
 */
const ALBUM = { recuringAlbumPrice: 'album', albumPrice: '9', albumCurrency: 'USD' };

test('An edition is bought once, shown in the collection, and restored on a fresh phone', async () => {
  const phone = openStand();
  expect(textsOf('.newstand-mobile-botTile, .newstand-mobile-botPrice')).toEqual([
    'Buy this for USD 4.5',
    'No. 2',
    'USD 4.5',
    'No. 1',
    'USD 4.5',
  ]);
  await tapOn(BUY);
  call('inappSuccess', 'ok');
  // The store may report the same purchase twice. The second answer must find nothing left to
  // book, which is why the whole list of orders is compared below.
  call('inappSuccess', 'ok');
  await untilShown('.tabmyCollection.active', 1);
  expect(asksOfStore(phone)).toEqual(['one key managed']);
  // The order keeps the price as the page spells it, "4.50", although the button shows 4.5.
  expect(orders(phone).map(({ pageId, newsstandJson }) => [pageId, newsstandJson])).toEqual([
    [
      'newsstand_2_1',
      '{"periodType":"edition","currency":"USD","paymentType":"inApp","totalPrice":"4.50","transictionId":"PAY-3"}',
    ],
  ]);
  // Without this mark the phone no longer knows of the purchase, so only the order history of the
  // service can bring edition 3 back.
  persistent.remove('newsStandPaidData3');
  await call('newsstandPagePaid', '0');
  expect(owned()).toBe('3');
});

test.each([
  ['monthly', 'month', 30],
  ['yearly', 'year', 365],
] as const)(
  'A %s plan lets its buyer collect the other editions until it ends',
  async (plan, product, days) => {
    const phone = openStand({ subscriptionPriceYearly: '20' });
    await tapOn(SUBSCRIBE);
    choose(plan);
    call('inappSuccess', 'ok');
    await allSent();
    const end = `subscriptionValuepageIdnewsstand_2_1user${NORA}` as const;
    // The end is kept in milliseconds. A little time has passed since it was written, so the
    // quotient is slightly below 30 or 365 and has to be rounded.
    expect(Math.round((Number(keptText(end)) - Date.now()) / 86_400_000)).toBe(days);
    enter();
    // Edition 3 came with the plan, and this tap adds edition 2 while the plan runs. It sends an
    // order of its own, but the store still has only the one request for the plan.
    await tapOn('.newstand-mobile-botPrice');
    await allSent();
    expect([owned(), asksOfStore(phone)]).toEqual(['23', [`${product} key subscription`]]);
    expect(orders(phone)[1]?.newsstandJson).toContain('"forever"');
    // One millisecond after 1970 is long past, so the next visit treats the plan as ended and
    // removes its key. Edition 2 stays viewable because it was collected in time, while edition 1
    // has its price again.
    persistent.set(end, '1');
    enter();
    expect([textsOf('.newstand-mobile-botPrice'), persistent.get(end)]).toEqual([['View', 'USD 4.5'], null]);
  },
);

test.each([
  ['the store', {}, () => call('inappSuccess', 'ok')],
  ['PayPal', { paymentType: 'paypal_express' }, () => call('newsStandpaypalExpressReturn', 'Success')],
])(
  'A plan from %s is not sold twice, but to others, for other magazines and after its end',
  async (_seller, terms, pay) => {
    const phone = openStand(terms);
    // A checkout leaves the app either as a call to the store or as a request to the host.
    // Counting both lets one test serve both sellers.
    const checkouts = () => [...asksOfStore(phone), ...phone.requests()].length;
    const choosePlan = async () => {
      await tapOn(SUBSCRIBE);
      choose('monthly');
    };
    // Counts only buttons that can be seen, because a subscribe button may be drawn but hidden.
    const offered = (page = 0) => {
      enter(page);
      return all(SUBSCRIBE).filter((button) => !button.hidden).length;
    };
    await choosePlan();
    pay();
    // Waits for the key of the plan, which both sellers' answers lead to. Reading the page earlier
    // could still find the plan on offer.
    await until('the plan', () => Object.keys(localStorage).some((key) => key.startsWith('subscription')));
    expect(offered()).toBe(0);
    expect(offered(1)).toBe(1);
    persistent.set('fooduserid', 'other@quorvel.example');
    expect(offered()).toBe(1);
    persistent.set('fooduserid', NORA);
    // The key holds page and user, so only Nora's plan for this magazine ends here. The second
    // checkout below proves that the offer also works again.
    persistent.set(`subscriptionValuepageIdnewsstand_2_1user${NORA}`, '1');
    expect(offered()).toBe(1);
    await choosePlan();
    expect(checkouts()).toBe(2);
  },
);

test.each([
  ['lost', true],
  ['answered', false],
])(
  'A purchase whose order is %s draws nothing over another magazine that was opened meanwhile',
  async (_end, isLost) => {
    const phone = openStand();
    await tapOn(BUY);
    // The purchase of edition 3 is still open when the other newsstand is drawn. Its answer must
    // mark 3 as owned and leave the tile of No. 9 alone, whichever way the order ends.
    enter(1);
    if (isLost) phone.plan({ method: 'createOrderSubscription', status: 500 });
    hurryTime();
    call('inappSuccess', 'ok');
    // A late drawing needs time to happen. Checked at once, the page would look right even if the
    // first newsstand were about to cover it.
    await pause(1500);
    await repliesIn();
    expect([owned(), textsOf('.newstand-mobile-botTile'), textsOf('.newstand-mobile-botPrice')]).toEqual([
      '3',
      ['No. 9'],
      ['USD 99'],
    ]);
  },
);

test('What has just been paid is in the collection before the service knows of it', async () => {
  const phone = openStand({ paymentType: 'paypal_express' });
  await tapOn(BUY);
  call('newsStandpaypalExpressReturn', 'Success');
  await until('the thanks', () => phone.dialogs().length > 0);
  phone.press('OK');
  // A history that is null, empty or holds an entry without an order must neither hide the edition
  // just paid nor raise an alert. A usable older order in the same reply still has to be listed
  // after it.
  for (const answer of [
    'null',
    '[]',
    '[{"orderList":null},{"orderList":{"newsstandEditionId":"1","newsstandSubHeader":"Older"}}]',
  ]) {
    phone.plan({ method: 'orderHistoryJson', answer });
    await call('newsstandPagePaid', '0');
    expect([textsOf('.newstand-mobile-botTile').join(), phone.dialogs()]).toEqual([
      answer.includes('Older') ? 'No. 3,Older' : 'No. 3',
      [],
    ]);
  }
});

test.each([
  ['an album', ALBUM, BUY],
  ['a plan', {}, SUBSCRIBE],
])(
  'What is left of %s that was declined unlocks nothing with the next edition',
  async (_what, terms, opener) => {
    openStand(terms);
    await tapOn(opener);
    choose('monthly');
    call('inappSuccess', 'failed');
    // A refusal gives nothing and must also end the busy sign, or the next tap could not be made.
    expect([owned(), isBusy()]).toEqual(['', false]);
    await tapOn('.newstand-mobile-botView .newstand-mobile-botPrice');
    call('inappSuccess', 'ok');
    await allSent();
    // Edition 2 is now bought alone. Had the album been left over, 1 and 3 would be owned as well;
    // had the plan been left over, a key beginning with "subscription" would exist.
    expect([owned(), Object.keys(localStorage).filter((key) => key.startsWith('subscription'))]).toEqual([
      '2',
      [],
    ]);
  },
);

test('An album belongs to who began to buy it, and its lost order goes out with the next visit', async () => {
  const phone = openStand(ALBUM);
  await tapOn(BUY);
  choose('monthly');
  // Buyer and session disappear before the store answers, so the purchase has to carry its buyer
  // in the persistent store from the moment it was begun.
  persistent.remove('fooduserid');
  session.clear();
  phone.plan({ method: 'createOrderSubscription', status: 500 });
  call('inappSuccess', 'ok');
  await until('the failure', () => !isBusy());
  // Nobody is signed in at this point, so the album belongs to nobody in view, though it is
  // already booked for Nora.
  expect(owned()).toBe('');
  persistent.set('fooduserid', NORA);
  enter();
  await allSent();
  expect(owned()).toBe('123');
  // Both attempts, the lost one and its repetition, name Nora and all three editions. The first
  // went out while no user was signed in.
  expect(orders(phone)).toMatchObject(
    Array(2).fill({ userEmail: NORA, heading: 'No. 1,No. 2,No. 3', orderId: 'null' }),
  );
});

test('A purchase that the store has not confirmed is not made good by the next visit', async () => {
  const phone = openStand();
  await tapOn(BUY);
  // Each visit looks for a purchase to record. One that was begun but never confirmed must be
  // passed over, or opening the page again would give the edition away.
  enter();
  await repliesIn();
  expect([owned(), orders(phone)]).toEqual(['', []]);
});

test('An order that arrives after a change of user opens nothing for the next one', async () => {
  const phone = openStand({}, NORA, 'url');
  await tapOn(BUY);
  call('inappSuccess', 'ok');
  // The user changes after the payment and before the reply to the order. The order keeps its
  // buyer, but the file must not open on the screen of the one who is there now.
  persistent.set('fooduserid', 'other@quorvel.example');
  await allSent();
  await repliesIn();
  expect([orders(phone)[0]?.userEmail, handed(phone, 'PdfUrlToaster')]).toEqual([NORA, []]);
});

test('An order that a network’s own sign-in page has answered goes out again before the collection opens', async () => {
  const phone = openStand();
  // Such a page comes without a failing status, so the order counts as received only if the body
  // itself is a proper answer. Taking any reply for success would drop the order from the list.
  const lose = () =>
    phone.plan({ method: 'createOrderSubscription', body: '<html><body>Sign in</body></html>' });
  lose();
  await tapOn(BUY);
  call('inappSuccess', 'ok');
  await until('the owned edition', () => all(BUY).length === 0);
  // The buyer can view what was paid although the service hasn't confirmed the order.
  expect([owned(), textsOf('.newstand-mobileWrapper button')]).toEqual(['3', ['View', 'Subscribe Now']]);
  const collection = async () => {
    await call('newsstandPagePaid', '0');
    return textsOf('.newstand-mobile-botTile');
  };
  // With the order lost again, the collection is filled from the marks on the phone. The next call
  // gets the order through and shows the list of the service instead, which makes three attempts
  // in all.
  lose();
  expect(await collection()).toEqual(['No. 3']);
  expect(await collection()).toEqual(['Keepers of the light']);
  expect([keptText('newsstandUnsentOrders'), orders(phone).length]).toEqual(['[]', 3]);
});

test('The store sells one thing at a time, and its answer counts for nothing that was declined', async () => {
  const phone = openStand({ subscriptionPriceYearly: '20' });
  const buyPrevious = () => tapOn('.newstand-mobile-botView .newstand-mobile-botPrice');
  await buyPrevious();
  // The store's answer doesn't say what it is for. A second purchase begun before the first is
  // answered would make that unclear, so this tap is refused and the answer goes to edition 2.
  await tapOn(BUY);
  await expectAlert(phone, 'still being processed');
  call('inappSuccess', 'ok');
  await allSent();
  enter();
  await tapOn(SUBSCRIBE);
  choose('yearly');
  call('inappSuccess', 'failed');
  // After the refusal no purchase is open, so a late "ok" must book neither the plan nor anything
  // else.
  call('inappSuccess', 'ok');
  await repliesIn();
  expect([owned(), orders(phone).length, asksOfStore(phone)]).toEqual([
    '2',
    1,
    ['one key managed', 'year key subscription'],
  ]);
  await tapOn(BUY);
  stopTime();
  // A store that stays silent must not block buying for good. After two minutes the same tap asks
  // again, which makes the fourth request after edition 2, the yearly plan and the first try for
  // edition 3.
  pass(120_000);
  await tapOn(BUY);
  expect(asksOfStore(phone)).toHaveLength(4);
});

test('Who signs in with another letter case owns what he has bought, and his plan runs', () => {
  openStand();
  markBought('3', NORA);
  markSubscribed('newsstand_2_1', NORA, 30);
  persistent.set('fooduserid', 'Nora@Quorvel.example');
  enter();
  // "Add To Collection" in place of a price shows that the plan is found under the other spelling
  // too, not only the single edition.
  expect([owned(), all(SUBSCRIBE).length, textsOf('.newstand-mobile-botPrice')[0]]).toEqual([
    '3',
    0,
    'Add To Collection',
  ]);
});

test('An edition that its buyer owns already is not sold again', async () => {
  const phone = openStand();
  // The mark is set after the page was drawn, so the buy button is still there. The check
  // therefore has to be made at the tap and not only while drawing.
  markBought('3', NORA);
  await tapOn(BUY);
  await expectAlert(phone, 'already purchased');
  expect(asksOfStore(phone)).toEqual([]);
});

test('Without a network the collection holds what the user owns, and nothing of another user', async () => {
  const phone = openStand();
  markBought('1', 'other@quorvel.example');
  markBought('2', NORA);
  const online = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  // Restored even when an expectation fails; otherwise later tests would run as if offline.
  onTestFinished(() => online.mockRestore());
  await call('newsstandPagePaid', '0');
  await tapOn('.newstand-mobile-botPrice');
  expect([textsOf('.newstand-mobile-botTile'), handed(phone, 'PdfUrlToaster')]).toEqual([
    ['No. 2'],
    ['http://tides.example/2.pdf'],
  ]);
});

test('After another newsstand was called off, an edition is bought at the one in view', async () => {
  const phone = openStand();
  beginPage({ type: 'newsstand', place: '2' });
  newsstandPage(1);
  // Going back comes before the second in which the other catalogue would be drawn. Its index was
  // already kept by then, so the purchase must take the index of the newsstand that is in view
  // again.
  call('onBackKeyDown');
  await tapOn(BUY);
  expect(asksOfStore(phone)).toEqual(['one key managed']);
  expect(JSON.parse(keptText('newsstandPurchase'))).toMatchObject({ index: '0', currency: 'USD' });
});

test('PayPal gets whole prices and escaped values, and what is paid there is not sold again', async () => {
  const user = 'a"><input name="business" value="thief';
  const phone = openStand(
    { paymentType: 'paypal_express', EditionPrice: '€1,200', subscriptionPriceYearly: '20' },
    user,
  );
  // Reads the latest page handed to the host as a browser would, by parsing it and collecting the
  // fields of its form. A quote that isn't escaped in the user's name would end the field early,
  // and `email` would no longer equal `user`.
  const form = () => {
    const page = decodeURI(phone.requests().at(-1)?.replace('foodpaypal:', '') ?? '');
    return Object.fromEntries(new FormData(new DOMParser().parseFromString(page, 'text/html').forms[0]));
  };
  await tapOn(SUBSCRIBE);
  choose('monthly');
  expect(form()).toMatchObject({
    business: 'month',
    email: user,
    amount: '',
    a3: '2.00',
    t3: 'M',
    currency_code: 'EUR',
  });
  // The host's screen isn't there yet, and one checkout is enough.
  await tapOn(SUBSCRIBE);
  choose('yearly');
  expect(form()).toMatchObject({ t3: 'M' });
  call('newsStandpaypalExpressReturn', 'decline');
  await until('the regrets', () => phone.dialogs().length > 0);
  phone.press('OK');
  await tapOn(SUBSCRIBE);
  choose('yearly');
  expect(form()).toMatchObject({ a3: '20.00', t3: 'Y' });
  call('newsStandpaypalExpressReturn', 'decline');
  await until('the regrets', () => phone.dialogs().length > 0);
  await tapOn(BUY);
  // The currency sign and the thousands comma are dropped and two decimals added, so "€1,200"
  // becomes 1200.00. The currency comes from its own term, USD, and not from the sign.
  expect(form()).toMatchObject({
    business: 'month',
    cmd: '_xclick',
    amount: '1200.00',
    currency_code: 'USD',
  });
  expect(form().notify_url).toMatch(/subscriptionPeriod\/O\/pageId\/newsstand_2_1$/);
  const forSale = all(BUY).length;
  expect(owned()).toBe('');
  call('newsStandpaypalExpressReturn', 'Success');
  // Ownership and page change within the call itself, without waiting for the service, so exactly
  // one buy button has gone at once.
  expect([owned(), all(BUY).length]).toEqual(['3', forSale - 1]);
});

test.each([
  ['no key for the store', { publicKey: '' }],
  ['no number for a price', { paymentType: 'paypal_express', EditionPrice: 'ask us' }],
])('A page with %s starts no purchase and says so', async (_case, terms) => {
  // One dialog and no busy sign are expected, because a purchase that can't start must not leave
  // the user waiting for an answer.
  const phone = openStand(terms);
  await tapOn(BUY);
  expect([asksOfStore(phone), phone.requests(), phone.dialogs().length, isBusy()]).toEqual([
    [],
    [],
    1,
    false,
  ]);
});

test('A guest exists once the service knows him, and goes on with his purchase', async () => {
  const phone = openStand({}, '');
  await tapOn(BUY);
  // An error status, a refusal and an unreadable body must each leave no guest behind, or the
  // phone would hold a user whom the service doesn't know.
  for (const failure of [{ status: 500 }, { answer: 'false' }, { body: '<broken/>' }]) {
    phone.plan({ method: 'appUserRegister', ...failure });
    await call('loginAsGuest');
    expect([persistent.get('guestUserLogin'), persistent.get('fooduserid')]).toEqual([null, null]);
  }
  await call('loginAsGuest');
  expect(keptText('fooduserid')).toMatch(/^guestUser\d+@/);
  phone.kept.loginStatus = 'true';
  // The host's status alone doesn't make a guest a signed-in user.
  expect(isSignedIn()).toBe(false);
  // The tap on `BUY` came before there was a user. Becoming a guest takes that purchase up again
  // without a second tap.
  expect(asksOfStore(phone)).toEqual(['one key managed']);
});

test.each([
  [
    'was begun at another newsstand',
    () => {
      // Makes the visit look like a change of newsstand, since the index kept differs from the
      // page opened. `newsstandPage` then forgets what was to be continued after the sign-in.
      session.set('newsStandPageIndex', '1');
      enter();
    },
  ],
  ['he gave up', () => call('resgisterPage')],
])('A guest doesn’t go on with a purchase that %s', async (_case, leave) => {
  const phone = openStand({}, '');
  await tapOn(BUY);
  leave();
  persistent.set('guestUserLogin', '1');
  stopTime();
  await call('loginAsGuest');
  expect(asksOfStore(phone)).toEqual([]);
});

test('Where the newsstand is a tab, "Main Menu" doesn’t end the app', () => {
  const phone = openStand();
  persistent.set('layout', 'bottom');
  session.set('pageIndex', '1');
  call('showEcomMenu');
  all('.page.shown .menu-nav')[0]?.click();
  expect([all('.page.shown .newsstand').length, phone.calls.some(({ name }) => name === 'exitApp')]).toEqual([
    1,
    false,
  ]);
});

test('Without a header bar, the way back from the sign-in brings the menu button again', async () => {
  openStand({}, '');
  session.set('hideHeaderBar', 'true');
  enter();
  await tapOn(BUY);
  call('onBackKeyDown');
  await untilShown(BUY, 1);
  expect(all('header.bar .shopingMenu').map((button) => button.hidden)).toEqual([false]);
});

test('Only a real answer lets a user in, and his logout lasts', async () => {
  const phone = openStand({}, '');
  call('loginpageNewstand');
  const logIn = (password: string) => {
    fillIn({ EmailId: NORA, Password: password });
    return call('Login_newstand');
  };
  // A broken body, then a reply of stray text, and in the third round the phone's usual answer to
  // a wrong password. Each must end in one alert and no user.
  phone.plan({ method: 'appUserLoginNew', body: '<broken/>' });
  phone.plan({ method: 'appUserLoginNew', answer: '<b>Warning</b>: no database' });
  for (let tries = 0; tries < 3; tries++) {
    await logIn('guess');
    expect([persistent.get('fooduserid'), phone.dialogs().length]).toEqual([null, 1]);
    phone.press('OK');
  }
  await logIn('Sourdough-7');
  await untilShown('#user_tab1 .ui-row', 3);
  expect(phone.kept.loyaltyEmail).toBe(NORA);
  // The clock is stopped before the logout so that whatever it puts off runs within the next
  // second. None of that may bring the user back.
  stopTime();
  call('logoutNewstand');
  pass(1000);
  expect([persistent.get('fooduserid'), phone.kept.userStatus]).toEqual([null, '']);
});

test('A sign-up is checked, and signs in only an address that was free', async () => {
  const phone = openStand({}, '');
  call('signup_newstand');
  const signUp = async (values: Record<string, string>, words: string) => {
    fillIn(values);
    await call('Sign_newstand');
    await expectAlert(phone, words);
    return keptText('fooduserid');
  };
  const typed = { name: 'Ida', email: NORA, contact: '5551', password: 'a', cpassword: 'b' };
  expect(await signUp(typed, 'match')).toBe('');
  // Only the repeated password is corrected; the other fields still hold what was typed. The
  // mismatch before it was found on the phone, which is why just two requests are counted at the
  // end.
  expect(await signUp({ cpassword: 'a' }, 'Already Registered')).toBe('');
  expect(await signUp({ email: 'ida@x.example' }, 'Successfully')).toBe('ida@x.example');
  expect([sent(phone, 'appUserRegister').length, phone.kept.loyaltyEmail]).toEqual([2, 'ida@x.example']);
});

test('The success of a sign-up doesn’t show over the next form, which keeps what was typed', async () => {
  const phone = openStand({}, '');
  const signUp = (email: string) => {
    fillIn({ name: 'Ida', email, contact: '5551', password: 'a', cpassword: 'a' });
    return call('Sign_newstand');
  };
  call('signup_newstand');
  // The answer is held back so that the form can be opened anew while the first sign-up is on its
  // way. Released later, it must sign nobody in and leave the second address in its field.
  phone.plan({ method: 'appUserRegister', answer: 'true', held: true });
  const first = signUp('ida@x.example');
  call('signup_newstand');
  await signUp('tom@x.example');
  await expectAlert(phone, 'still on its way');
  phone.release();
  await first;
  expect([phone.dialogs(), keptText('fooduserid'), fieldIn(shownBlock(), 'email_newstand')?.value]).toEqual([
    [],
    '',
    'tom@x.example',
  ]);
});

test('A password reset needs an address, and leaves its form only when the mail has gone out', async () => {
  const phone = openStand({}, '');
  call('loginpageNewstand');
  call('forgotpassword_newstand');
  const reset = async (EmailIdreset: string, words: string) => {
    fillIn({ EmailIdreset });
    // Two taps at once must send one mail. The final list has one request for each valid address
    // and none for "nora", which is refused before anything is sent.
    await Promise.all([call('resetpass_newstand'), call('resetpass_newstand')]);
    await expectAlert(phone, words);
    return level();
  };
  expect(await reset('nora', 'valid Email')).toBe(3);
  expect(await reset('nobody@x.example', 'Unable to reset')).toBe(3);
  expect(await reset(NORA, 'has been sent')).toBe(2);
  expect(sent(phone, 'appUserForgotPassword').map(({ email }) => email)).toEqual(['nobody@x.example', NORA]);
});

test('The host’s address neither replaces nor signs out the app’s own user', () => {
  const phone = openStand();
  Object.assign(phone.kept, { userStatus: 'true' });
  enter();
  Object.assign(phone.kept, { loyaltyEmail: 'former@quorvel.example' });
  enter();
  expect([persistent.get('fooduserid'), phone.kept.userStatus]).toEqual([NORA, 'true']);
});

// `filePreview` and `checkLocalFile` differ for the same kind: a.png as "Image" goes to `Photo`
// from the first and to `PdfUrlToaster` from the second. A jpg goes to `Photo` even when it is
// called an e-book.
test.each([
  ['filePreview', 'a.pdf', 'E-book', 'PdfUrlToaster'],
  ['filePreview', 'a.png', 'Image', 'Photo'],
  ['filePreview', 'a.mp3', 'Audio', 'PlayerViewer'],
  ['filePreview', 'www.vimeo.example/77', 'Video', 'playvimeo:77'],
  ['filePreview', 'a.m3u8', 'Video', 'm3u8url:http://tides.example/a.m3u8'],
  ['filePreview', 'a.html', '', 'showhttp://tides.example/a.html'],
  ['checkLocalFile', 'a.jpg', 'E-book', 'Photo'],
  ['checkLocalFile', 'a.png', 'Image', 'PdfUrlToaster'],
] as const)('%s hands %s of the kind "%s" to %s', (opener, name, kind, taker) => {
  const phone = startPhone();
  call(opener, `http://tides.example/${name}`, kind);
  expect(phone.calls.at(-1)?.name).toBe(taker);
});

test.each([
  ['com.apps.quorvel', 'com.apps.quorvel'],
  ['', 'com.apps.tides'],
])('A restored e-book is downloaded before it opens, once, for the host’s package "%s"', (host, folder) => {
  const phone = startPhone();
  phone.methods.getAppPackageName = () => host;
  persistent.set('applicationPackage', 'com.apps.tides');
  stopTime();
  for (let times = 0; times < 2; times++) call('checkLocalFile', 'http://tides.example/a.epub', 'E-book');
  pass(4000);
  // Both calls open the book, but the second uses the copy that the first has fetched. The folder
  // follows the host's package and falls back to the kept one if the host gives an empty name.
  expect(handed(phone, 'CustomDownloading')).toHaveLength(1);
  expect(handed(phone, 'EbookViewer').map(({ url }) => url)).toEqual(
    Array(2).fill(`/data/data/${folder}/files/a.epub`),
  );
});

test('An edition’s address can’t spell another request to the host', () => {
  const phone = startPhone();
  // An address with a scheme of its own gets "show" and "http" put before it, so the host takes it
  // for a page to display and not for a phone call.
  call('filePreview', 'tel:5550100', '');
  expect(phone.requests()).toEqual([expect.stringMatching(/^showhttp/)]);
});

// The last value counts the openings. A book still opens after a move within the newsstand, but
// not once the user has left it or signed out.
test.each([
  ['gone on to another of its screens', () => call('restorePage'), 1],
  ['left the newsstand', () => appendHtml(html`<p>Our story</p>`, '', 1), 0],
  ['signed out', () => call('logoutNewstand'), 0],
])('An e-book that is on its way, for a user who has %s', (_case, goOn, opened) => {
  const phone = openStand();
  stopTime();
  call('filePreview', 'http://tides.example/a.epub', 'E-book');
  goOn();
  pass(3000);
  expect(handed(phone, 'EbookViewer')).toHaveLength(opened);
});

test('An album is that of the newsstand where it was paid, also for who was back before PayPal had come', async () => {
  openStand({ paymentType: 'paypal_express', ...ALBUM });
  // The story lies over the second newsstand, while the album is bought at the first. When the
  // answer comes the user is back at the story, so the album must follow the purchase and not the
  // screens around it.
  enter(1);
  appendHtml(html`<i id="story">Our first magazine</i>`, '', 1);
  document.getElementById('story')?.addEventListener('click', () => {
    beginPage({ type: 'newsstand', place: '1' });
    enter();
  });
  await tapOn('#story');
  await tapOn(BUY);
  choose('monthly');
  call('onBackKeyDown');
  await untilShown('#story', 1);
  call('newsStandpaypalExpressReturn', 'Success');
  expect([owned(), isBought('9')]).toEqual(['123', false]);
});

test.each([
  ['', () => {}],
  [', also after a restart', () => session.clear()],
])(
  'PayPal’s answer counts for what the host was handed, not for what was refused since%s',
  async (_, restart) => {
    const phone = openStand({ paymentType: 'paypal_express', subscriptionPriceYearly: '20' });
    // PayPal's screen doesn't come before the answer.
    stopTime();
    // Edition 2 is what the host was handed. The yearly plan chosen afterwards is refused, and it
    // must not overwrite the record of what is being paid.
    await tapOn('.newstand-mobile-botView .newstand-mobile-botPrice');
    enter();
    await tapOn(SUBSCRIBE);
    choose('yearly');
    await expectAlert(phone, 'still on its way');
    // Clearing the session stands for a restart, so the record has to be in the persistent store
    // to be found by the answer.
    restart();
    call('newsStandpaypalExpressReturn', 'Success');
    expect([owned(), Object.keys(localStorage).filter((key) => key.startsWith('subscription'))]).toEqual([
      '2',
      [],
    ]);
  },
);
