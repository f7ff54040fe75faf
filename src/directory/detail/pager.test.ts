/*
 * Checks the listing detail from the outside: what is on the screen, what the stores hold and what
 * the host and the service receive. Apart from the table of video addresses, each case starts a
 * phone with planned data and walks to its screen by the app's own operations. Slides, page
 * changes and replies take time, so `pass` and `until` stand between an action and its check.
 * Stored values are compared along with the visible listing, because other operations read the
 * current listing from there.
 */
import type Swiper from 'swiper';
import { expect, test, vi } from 'vitest';
import { loadStyles, until } from '../../../test/phone';
import {
  back,
  controls,
  detailName,
  draws,
  enter,
  hostCalls,
  openList,
  opens,
  pass,
  press,
  record,
  sent,
  shown,
  startDirectory,
  textsOf,
  xml,
} from '../../../test/rooms/directory';
import { level, noticed } from '../../../test/screens';
import { all, byId } from '../../platform/elements';
import { call } from '../../platform/operations';
import { persistent, session } from '../../platform/stores';
import { openPage } from '../../shell/navigation/openPage';
import { youtube_parser } from './youtube';

/**
 * Opens the detail of a single listing, number 5 named "Shop" unless `values` says otherwise, as
 * it is spread last. `more` adds nested XML to the record and `sections` adds parts to the app's
 * definition. The phone is returned so that a case can plan answers and read requests.
 */
async function openDetail(values: Record<string, string | number>, more = '', sections = '') {
  const phone = startDirectory({ sections });
  await enter();
  await openList(phone, record({ listId: 5, header: 'Shop', ...values }, more));
  await opens('createServiceDetail');
  return phone;
}

/**
 * The apostrophe matters: the host gets this address once as written and once as
 * "1%20Sailors%20Quay", and both forms are checked below.
 */
const PLACE = {
  serlatitude: '53.2700',
  serlongitude: '-9.0500',
  serAddressText: 'Quay',
  serAddressFull: "1 Sailor's Quay",
};
/**
 * Keeps tags as the text of a field; without it the XML parser would read them as elements of the
 * record.
 */
const cdata = (markup: string) => `<![CDATA[${markup}]]>`;

/**
 * Compares the left edges of the filled slide and the track, rounded so that fractions of a pixel
 * do not count. It throws if either is not shown.
 */
function isInView(): boolean {
  const left = (selector: string) => Math.round(shown(selector)[0]!.getBoundingClientRect().left);
  return left('.directory-detail:not(:empty)') === left('.ui-pane-track');
}

test('A swipe makes the next listing the current one, and only its slide holds content', async () => {
  const phone = startDirectory();
  await loadStyles('structure', 'newUiCSS', 'appPages');
  await enter();
  // Each id equals its heading, so the stored id can be compared with the name on the screen.
  await openList(phone, ...[...'ABCDE'].map((header) => record({ listId: header, header })));
  await opens('createServiceDetail', 2);
  const { swiper } = shown('.ui-pane-track')[0] as HTMLElement & { swiper: Swiper };
  // Index 2 opens the third listing. Swiping is locked at first and allowed only after the page
  // has had time to settle.
  expect([detailName(), swiper.allowTouchMove]).toEqual(['C', false]);
  await pass(1000);
  expect(isInView()).toBe(true);
  expect(swiper.allowTouchMove).toBe(true);
  for (const name of 'DE') {
    swiper.slideNext();
    // Waits for the name and the position together, since a slide may be filled while it is still
    // moving.
    await until(`the slide ${name} alone`, () => detailName() === name && isInView());
    expect([persistent.get('listIdForRR'), session.get('serviceHeaderreview')]).toEqual([name, name]);
  }
});

test('Back from a listing that a pin has opened, the one below is the current one and can be swiped on', async () => {
  const phone = startDirectory();
  await loadStyles('structure', 'newUiCSS', 'appPages');
  await enter();
  // The place gives each listing a map button, which the way through the pin needs.
  await openList(phone, ...[...'ABC'].map((header) => record({ listId: header, header, ...PLACE })));
  await opens('createServiceDetail');
  press('showServicePageMapNew');
  await draws(() => call('createServiceDetailFromMap', '1', 0, 0, '', '', 'C'));
  expect(detailName()).toBe('C');
  await back();
  // The pin made C the current listing. Going back has to restore both stored values, or later
  // operations would still work on C.
  expect([persistent.get('listIdForRR'), session.get('serviceHeaderreview')]).toEqual(['A', 'A']);
  await pass(1000);
  (shown('.ui-pane-track')[0] as HTMLElement & { swiper: Swiper }).swiper.slideNext();
  // B follows A, which shows that the pager below went on from its own place and not from C.
  await until('the next listing', () => detailName() === 'B' && isInView());
});

// Pins bring titles in altered forms: percent-encoded, or with a colon where the heading has "&".
// The third is found by its address, not its heading. "100% wool" is no valid encoding, so
// decoding must not break on it. A title that matches nothing ends at listing 1.
test.each([
  ['Joe%20Bar%20%26%20Grill', '2'],
  ['Joe Bar: Grill', '2'],
  ['1%20Sailors%20Quay', '3'],
  ['100% wool', '3'],
  ['Unknown', '1'],
])('The pin "%s" opens the listing %s', async (title, id) => {
  const phone = startDirectory();
  await enter();
  await openList(
    phone,
    record({ listId: 1, header: 'First' }),
    record({ listId: 2, header: 'Joe Bar &amp; Grill' }),
    record({ listId: 3, header: '100% wool', ...PLACE }),
  );
  press('openMapWithMultipleAnnotation');
  await draws(() => call('createServiceDetailFromMap', '1', 0, 0, '', '', title));
  expect([persistent.get('listIdForRR'), level()]).toEqual([id, 3]);
});

test('A listing keeps its formatting, and nothing of it runs or reaches the host as a command', async () => {
  // Begins with signs that would end a quoted argument in a tap, then brings a handler, a script
  // and an iframe. It goes into the heading, the text, the address and a link's label.
  const evil = `"');alert(1)//<img src=x onerror="alert(1)"><script>alert(1)</script><iframe></iframe>`;
  const phone = await openDetail(
    {
      header: cdata(`<b>Bold</b>${evil}`),
      detail: cdata(`<a href="javascript:alert(1)">a</a><a href="www.x.example">b</a>${evil}`),
      ...PLACE,
      serAddressFull: cdata(`a%%%b${evil}`),
    },
    `<url>${xml({ externalLink: 'tel:112?http', externalIcon: 'quorvel-loader', externalDataLabel: cdata(evil) })}</url>`,
  );
  expect(textsOf('h1 b')).toEqual(['Bold']);
  // The icon field names a foreign class; it must not arrive either, since only pictures and
  // classes of the icon font are let through.
  expect(all('.page :is(script, iframe, [onerror], [href^="javascript"], .quorvel-loader)')).toEqual([]);
  press('showServicePage');
  shown('.directory-text a')[1]?.click();
  expect(phone.requests().slice(-2)).toEqual([
    'showhttp://tel:112?http@@@@@false',
    'showhttp://www.x.example@@@@@false',
  ]);
  press('showServicePageMapNew');
  // The address itself contains "%%%", which also separates the host's fields. There must still be
  // nine of them.
  expect(String(hostCalls(phone, 'showDirectoryOnMap')).split('%%%')).toHaveLength(9);
  await back();
  expect([level(), shown('.directory-detail').length]).toEqual([3, 1]);
});

test('Calls, mail, documents, maps and sharing reach the host in its own forms', async () => {
  const phone = await openDetail(
    { header: "Joe's", summary: "It's good", detail: '100% é', image: 'a.png', ...PLACE },
    `<call>${xml({ callLink: 111, callText: 'Desk' })}</call><call>${xml({ callLink: 222, callText: 'Home' })}</call>
    <email>${xml({ serEmailFull: 'joe@x.example' })}</email><url>${xml({ externalLink: 'x.example/a b.pdf' })}</url>
    <directoryDocs>${xml({ doclabel: 'Menu', docPath: 'http://x.example/m.pdf' })}</directoryDocs>`,
  );
  for (const operation of ['MakeCall', 'showServicePageMapNew'])
    for (const control of controls(operation)) control.click();
  for (const operation of ['showServicePageEmail', 'showServicePage', 'OpenPdf', 'shareDirectory'])
    press(operation);
  // The first entry with a number in it is dialled: " ,333" gives 333, and "**21*444#,555" gives
  // 444 without the signs and digits before it.
  for (const numbers of [' ,333', '**21*444#,555']) call('MakeCall', numbers);
  await pass(1000);
  expect(hostCalls(phone, 'makeCall').flat()).toEqual(['111', '111', '222', '333', '444']);
  expect(phone.requests()).toContain('showmailto:joe@x.example');
  // A PDF goes to the phone's browser and not to the host's own view, with the space in its name
  // encoded.
  expect(hostCalls(phone, 'openWebUrl')).toEqual([['http://x.example/a%20b.pdf@@@@@false']]);
  expect(hostCalls(phone, 'goToPdfReader')).toEqual([['http://x.example/m.pdf', 'NO']]);
  expect(hostCalls(phone, 'shareDirectory')).toEqual([
    [
      'Directory Title : Joe@colons\n\nDirectory Description :  It@colons good\n',
      'Datasheet Url:x.example/a b.pdf\n',
      'Body: 100% é\n',
      'Call now :111,222\n',
      'a.png',
    ],
  ]);
  const maps = hostCalls(phone, 'showDirectoryOnMap').map(([pins]) => String(pins).split('%%%'));
  // Compares the fourth and the ninth field of each call: two maps get the address as written, the
  // third gets it encoded and without its apostrophe.
  expect(maps.map((fields) => `${fields[3]} ${fields[8]}`)).toEqual([
    "1 Sailor's Quay currentLocation",
    "1 Sailor's Quay aaa",
    '1%20Sailors%20Quay aaa',
  ]);
  // The web map takes the coordinates as numbers, so "53.2700" and "-9.0500" lose their last
  // zeros.
  await until('the web map', () => shown('[data-zoom="20"][data-centre="53.27,-9.05"]').length);
});

test('What a listing lacks has no button and no row', async () => {
  // Each value looks usable but is not: a label without a coupon, a review total that the row does
  // not repeat, and a form page that the app's definition lacks.
  await openDetail({
    dirCoupon: 'NO',
    dirCouponLabel: 'Offer',
    totalReview: 8,
    formType: 'formbuilder',
    formBuilderPageId: 'gone',
  });
  // Reads the operation's name out of the `onclick` text, in the order of the page.
  const operations = shown('.directory-detail [onclick]').map(
    (one) => /window\.(\w+)/.exec(one.getAttribute('onclick') ?? '')?.[1],
  );
  expect(operations).toEqual(['openPhotoDir', 'shareDirectory', 'showDataReview', 'showDataReview']);
  expect(textsOf('.ui-row .quiet')).toEqual(['Rating : 0/0-5Reviews: 0']);
});

test('The gallery shows its pictures large and plays film and sound', async () => {
  // Four sources are given but only three playing tiles are expected: the feed's file address is
  // refused, and so is the second entry of the radio.
  const phone = await openDetail({
    mediaImageUrl: 'a.png,,b.png',
    youtubeUrl: 'http://x.example/film',
    customTrackUrl: 'http://x.example/t.mp3',
    radioPlsUrl: 'rtsp://x.example/r,file:///data/keys',
    rssFeedUrl: 'file:///data/keys',
  });
  press('openPhotoDir', 1);
  expect(all('.directory-viewer img').map((image) => image.getAttribute('src'))).toEqual(['a.png', 'b.png']);
  all('.directory-viewer button')[0]?.click();
  await until('the viewer gone', () => all('.directory-viewer').length === 0);
  for (const tile of shown('.directory-playing')) tile.click();
  expect(phone.requests()).toContain('showhttp://x.example/film@@@@@false');
  // The track makes two calls, one with its address and one for its list. The radio stream makes a
  // single call.
  expect(hostCalls(phone, 'PlayerViewer').flat()).toMatchObject([
    { type: 'customRadio', url: 'http://x.example/t.mp3' },
    { type: 'custom' },
    { type: 'customRadio', url: 'rtsp://x.example/r' },
  ]);
});

test('A listing’s title takes a few lines, whatever it holds', async () => {
  const phone = startDirectory();
  await loadStyles('structure', 'newUiCSS', 'appPages');
  await enter();
  // Four ways in which a title could grow: line breaks, a tall picture, paragraphs and sheer
  // length.
  const titles = [
    '<br>'.repeat(60),
    '<img src="images/logo.png" height="900">',
    '<p>A</p>'.repeat(60),
    'Long '.repeat(99),
  ];
  await openList(phone, ...titles.map((header) => record({ header: cdata(header) })));
  const tallest = () => Math.max(...shown('.directory-title').map((title) => title.offsetHeight));
  expect([shown('.directory-title').length, tallest() < 80]).toEqual([4, true]);
  await opens('createServiceDetail');
  expect(tallest()).toBeLessThan(180);
});

// The id is found after "v=", in a short address and after the "#p" form. "v/short" inside a query
// must not be taken for one, and a trailing space leaves the last address without an id.
test.each([
  ['https://www.youtube.com/watch?x=1&v=abcdefghijk#t', 'abcdefghijk'],
  ['https://youtu.be/abcdefghijk?t=1', 'abcdefghijk'],
  ['https://www.youtube.com/user/Name#p/u/1/abcdefghijk', 'abcdefghijk'],
  ['https://www.youtube.com/embed/abcdefghijk?next=v/short', undefined],
  ['https://www.youtube.com/v/abcdefghijk ', undefined],
])('The video at %s is %s', (address, id) => expect(youtube_parser(address)).toBe(id));

/** They are there without being seen, because the directory has a bar of its own. */
const appBars = () => all('header.bar').map((bar) => bar.outerHTML);

test('A listing’s form opens above the detail, below a header bar that the back key takes away', async () => {
  const form = `<Formbuilder indexval="0">${xml({ formbuilderPageId: 'f1', formbuilderId: 'custom', custom: xml({ customFormName: 'Order' }) })}</Formbuilder>`;
  await openDetail({ formType: 'formbuilder', formBuilderPageId: 'f1' }, '', form);
  // The bars are kept as full markup, so a changed attribute or a leftover button would show in
  // the comparison after going back.
  const before = appBars();
  await opens('callFormBuilder');
  expect([level(), byId('mainback')?.hidden]).toEqual([4, false]);
  await back();
  await pass(300);
  expect([detailName(), appBars()]).toEqual(['Shop', before]);
});

test('A check-in page counts one visit, however often its button is pressed', async () => {
  const phone = await openDetail(PLACE);
  await opens('checkinPage');
  await pass(1000);
  await until('the count', () => textsOf('#checkinCount')[0] === '5');
  // Two presses in a row, the second before the first is answered; the list of requests below must
  // still hold a single "add" after the opening "get".
  press('checkincount');
  press('checkincount');
  await until('the visit', () => controls('checkincount')[0]?.textContent === 'Checked In');
  expect(textsOf('#checkinCount')).toEqual(['6']);
  expect(sent(phone, 'checkOnListing')).toEqual(
    ['get', 'add'].map((type) => ['listId=5', 'appId=7', 'catId=1', 'pageId=services_1_1', `type=${type}`]),
  );
});

test.each(['', 'Error'])('The answer "%s" is no check-in', async (answer) => {
  const phone = await openDetail(PLACE);
  await opens('checkinPage');
  await pass(1000);
  await until('the count', () => textsOf('#checkinCount')[0] === '5');
  // Planned only after the page has its count, so that the answer meets the check-in and not the
  // first question.
  phone.plan({ method: 'checkOnListing', answer });
  await call('checkincount', '5', '1', 'services_1_1', 'add', controls('checkincount')[0]);
  // The count and the button keep their state, and one dialog tells the user.
  expect([textsOf('#checkinCount, .ui-btn'), phone.dialogs().length]).toEqual([['5', 'Check In'], 1]);
});

test('A coupon without a code says that it has not come', async () => {
  // This case provokes an error, and the mock keeps its report out of the test's output.
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const phone = await openDetail({});
  // The code is an object where a text is expected, so nothing can be shown in the pop-up.
  phone.plan({ method: 'getDirectoryCouponDetail', answer: '{"code":{}}' });
  await call('showDataCoupon', 3, '5', 'Second');
  expect(all('.popup-layer:not([hidden])')).toEqual([]);
  expect(await noticed()).toContain('try again');
});

test.each([
  ['the large pictures', 'openPhotoDir'],
  ['the coupon', 'showDataCoupon'],
])('A page that a notification opens is not left below %s', async (_, operation) => {
  const phone = await openDetail({}, '', '<textpage indexval="0"/>');
  // Counts both kinds of cover, since the pictures open as a dialog and the coupon as a pop-up
  // layer.
  const above = () => all('dialog[open], .popup-layer:not([hidden])').length;
  phone.plan({ method: 'getDirectoryCouponDetail', answer: '{"code":"A"}' });
  press(operation);
  await until('what lies above the listing', above);
  // Opens another page as a notification does, without closing first what lies above the listing.
  openPage(1);
  await pass(1000);
  expect(above()).toBe(0);
});

test('A listing’s coupon has a header bar until the way back reaches the listing', async () => {
  const coupon = (code: string, at: number) =>
    `<couponRecord indexval="${at}">${xml({ couponCode: code, couponHeading: `Offer ${code}` })}</couponRecord>`;
  const page = `<coupon indexval="0">${['A', 'B'].map(coupon).join('')}</coupon>`;
  // The listing names coupon B, the second on the page, so opening the first by mistake would show
  // in the heading "Offer B".
  await openDetail({ dirCoupon: 'B', dirCouponLabel: 'Offer' }, '', page);
  const before = appBars();
  await opens('openCouponCode');
  await opens('coupon_info');
  await back();
  await pass(300);
  // One step back from the coupon's own page reaches level 4, where the header bar must still be
  // there. Only the next step restores the listing and its former bars.
  expect([textsOf('h1'), level(), byId('mainback')?.hidden]).toEqual([['Offer B'], 4, false]);
  await back();
  await pass(300);
  expect([detailName(), appBars()]).toEqual(['Shop', before]);
});

test('Who declines to sign in is back at the listing, and from there at its list', async () => {
  await openDetail({});
  await opens('saveBookMark');
  expect(shown('.login-page')).toHaveLength(1);
  await back();
  // The sign-in page counts as one step: back leads to the detail at level 3, then to the list,
  // then to the categories at level 1.
  expect([detailName(), level()]).toEqual(['Shop', 3]);
  await back();
  expect(textsOf('.directory-listings b')).toEqual(['Shop']);
  await back();
  expect([shown('.directory-category').length > 0, level()]).toEqual([true, 1]);
});
