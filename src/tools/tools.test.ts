/*
 * Drives the tools page and its tools through a fake phone whose clock the tests move by hand.
 * Each test opens the page from a small app definition, lets the second before drawing pass, then
 * clicks rows or calls operations by name. Results are read from the requests that reached the
 * host, the dialogs and the page level in the session. Importing the index is what registers the
 * operations that the rows and calls name.
 */
import { expect, test, vi } from 'vitest';
import { pass, stopTime } from '../../test/ownTime';
import { startPhone } from '../../test/phone';
import { type } from '../../test/screens';
import { all, byId } from '../platform/elements';
import { call } from '../platform/operations';
import { session } from '../platform/stores';
import './index';
import { gettools } from './tools';

/**
 * The names belong to the ids by position: with torch,cricket,constructor the torch is called <b>,
 * and constructor is called C. The escaped <b> also shows that a name from the definition lands in
 * the row as text, not as an element.
 */
function open(ids: string, more = '') {
  const phone = startPhone({
    definition: `<pocketTools indexval="0"><toolsId>${ids}</toolsId><toolsNewId>&lt;b&gt;,B,C</toolsNewId>${more}</pocketTools>`,
  });
  // The clock has to stop before gettools sets its timer; the 1000 ms that pass afterwards then
  // draw the list. A tool that opens at once has its request made by then too.
  stopTime();
  gettools(0);
  pass(1000);
  const asked = () => phone.calls.map(({ name, args }) => [name, ...args].join(' '));
  return { phone, asked };
}

/**
 * Searches the whole document, so the list's rows are still found after a tool has opened a screen
 * over them.
 */
const rows = () => all('#contentHolder .audio_list');
const LINK = '<cricket><link>tides.example</link><cricketName>Tides</cricketName></cricket>';

// The id constructor is a property that every object inherits, so a plain lookup in the table of
// tools would find something. Its row must have a name but no tap. The cricket id gives no row
// itself; its row comes from the link element.
test('The list holds the tools in their order, then the links; an unknown id opens nothing', () => {
  open('torch,cricket,constructor', `<torchImageUrl> </torchImageUrl>${LINK}`);
  expect(rows().map((row) => [row.textContent?.trim(), row.hasAttribute('onclick')])).toEqual([
    ['<b>', true],
    ['C', false],
    ['Tides', true],
  ]);
  // The torch's picture is a single blank, which has to count as none.
  expect(all('.audio_list > :is(img, i):not(.ui-chevron)')).toEqual([]);
});

// The torch isn't among the tools that open at once, so even alone it gets a list of one row. No
// time passes after the second call, so the row found must still be that of the first page.
test('The page whose link opens a single tool keeps its screen until that comes', () => {
  open('torch');
  expect(rows()).toHaveLength(1);
  gettools(0);
  expect(rows()).toHaveLength(1);
});

// The list stands at level 1. A web page opens above it at level 2, while a request that the host
// answers with a screen of its own leaves the level at 1.
test.each([
  ['curConverter,torch', /^show.*\/cool-currency-converter\/@/, '2'],
  ['curConverter', /^show.*\/cool-currency-converter\/@/, '2'],
  ['coloringbook,torch', /^show.*\/coloring_book@/, '2'],
  ['scientificCalculator', /^show.*\/outside\/tools\/calculator.html@/, '2'],
  ['bible', /^showhttps:.*\/bible\/1\/jhn.1.kjv@/, '2'],
  ['pokevel,torch', /pokemap\?latitude=53.2&longitude=-9@/, '2'],
  ['camera', /^openSocialShare:$/, '1'],
  ['videoRecorder', /^Recorder$/, '1'],
  ['soundRecorder', /^soundRecorder:$/, '1'],
  ['barcodeScanner', /^callBarCodeReader$/, '1'],
])('The first row of %s asks the host for %s, at level %s', (ids, request, level) => {
  const { asked } = open(ids);
  // The position is told before the click, because the nearby map puts the last known one into its
  // address.
  call('setLatLong', '53.2', '-9');
  rows()[0]!.click();
  pass(1000);
  expect([asked().at(-1), session.get('pageLevel')]).toEqual([expect.stringMatching(request), level]);
});

// No list takes level 1 here, so a web page opens there. The pedometer and the editor draw no
// page, and the level stays unset. The cricket id is dropped from the ids, so its link alone
// counts as the single entry.
test.each([
  ['cricket', LINK, /^showhttp:\/\/tides.example/, '1'],
  ['coloringbook', '', /coloring_book/, '1'],
  ['pedometer', '', /^startPedoMeter$/, null],
  ['editor', '', /^openImageEditor 987$/, null],
])('As the only tool %s opens without a list', (id, more, request, level) => {
  const { asked } = open(id, more);
  expect([rows(), asked().at(-1), session.get('pageLevel')]).toEqual([
    [],
    expect.stringMatching(request),
    level,
  ]);
});

// A blank secret counts as unset. The one host call left is the question for the position, which
// gettools asks on each opening.
test('The image editor stays shut without its secret', () => {
  const alert = vi.spyOn(window, 'alert').mockImplementation(() => {});
  const { asked } = open('editor', '<editorClientSecret> </editorClientSecret>');
  expect([alert.mock.lastCall, asked()]).toEqual([['Client Secret can not be blank!'], ['getLatLongTools']]);
});

// The lamp has to go off before the request is made, so the order of the last three calls matters.
// The picture must follow, although nobody tapped the torch's own button.
test.each([
  ['camera', 'openSocialShare:'],
  ['videoRecorder', 'Recorder'],
])('The torch gives its lamp to the %s', (tool, request) => {
  const { asked } = open(`torch,${tool}`);
  rows()[0]!.click();
  pass(1000);
  byId('torchimageonoff')!.click();
  expect(byId('torchimageonoff')?.getAttribute('src')).toBe('images/torch-on.png');
  rows()[1]!.click();
  pass(10);
  expect(asked().slice(-3)).toEqual(['switchTorch on', 'switchTorch off', request]);
  expect(byId('torchimageonoff')?.getAttribute('src')).toBe('images/torch-off.png');
});

test('The map shows the position, and gives up on a device that tells none', async () => {
  const { phone } = open('geoLocation');
  const position = vi.spyOn(navigator.geolocation, 'getCurrentPosition').mockImplementation(() => {});
  // Not awaited yet: the promise settles only once the stopped clock has moved on, so waiting here
  // would hang the test.
  const silent = call('mapScreen');
  pass(15_000);
  await silent;
  expect([phone.requests(), all('.quorvel-loader')[0]?.hidden]).toEqual([[], true]);
  expect(all('.ui-toast')[0]?.textContent).toContain('Unable to retrieve');
  position.mockImplementation((found) =>
    found({ coords: { latitude: 53, longitude: -9 } } as GeolocationPosition),
  );
  await call('mapScreen');
  expect(phone.requests()).toEqual(['maplocation:53&&-9&&abc']);
});

/**
 * Values are set without events, so nothing is worked out until a test sends an event or calls an
 * operation.
 */
function mortgage(values: Record<string, string>) {
  const { phone } = open('mortgageCalculator');
  rows()[0]!.click();
  for (const [id, value] of Object.entries(values)) byId<HTMLInputElement>(id)!.value = value;
  return phone;
}

// At 6 percent over 10 years the monthly rate is 0.005 for 120 payments: 800 × 0.005 / (1 −
// 1.005^−120) = 8.88. Yearly taxes of 120 and insurance of 60 add 10 and 5 a month, hence 23.88.
// In the last row 1000100 − 999300 is again 800, so grouping commas, blanks and a trailing point
// must be ignored.
test.each([
  [{}, '8.88'],
  [{ proptexes: '120', insurance: ' 60 ' }, '23.88'],
  [{ interest_rate: '1.875', loan_term: '30' }, '2.91'],
  [{ price: '1,000,100', down_payment: '999 300.' }, '8.88'],
])('A loan of 800 with %j costs %s a month', (more, payment) => {
  mortgage({ price: '900', down_payment: '100', interest_rate: '6', loan_term: '10', ...more });
  byId('down_payment')!.dispatchEvent(new Event('blur'));
  call('get_monthly_payment');
  expect([byId('loan_amt')?.textContent, byId('monthly_payment')?.textContent]).toEqual(['800', payment]);
});

// The comma in 2,50 groups no thousands, so the amount is refused instead of being read as 250.
test('The price alone asks for nothing yet, and an amount that can’t be read is refused', () => {
  const phone = mortgage({ price: '2,50' });
  byId('price')!.dispatchEvent(new Event('change'));
  expect(phone.dialogs()).toEqual([]);
  type({ down_payment: '100' });
  call('get_monthly_payment');
  expect(phone.dialogs()).toEqual([expect.stringContaining('Please enter valid Number')]);
  expect(byId('monthly_payment')?.textContent).toBe('Amount');
});

// The loan doesn't depend on the term, so a new term clears only the monthly payment. A new down
// payment clears both, and at 400000 against a price of 250000 no loan can be worked out again.
test('Old results go when their figures change', () => {
  mortgage({ price: '250000', down_payment: '50000' });
  const results = () => ['loan_amt', 'monthly_payment'].map((id) => byId(id)?.textContent);
  const change = (id: string, value: string) => {
    type({ [id]: value });
    byId(id)!.dispatchEvent(new Event('input', { bubbles: true }));
  };
  call('get_loan_amt');
  call('get_monthly_payment');
  change('loan_term', '10');
  expect(results()).toEqual(['200000', 'Amount']);
  call('get_monthly_payment');
  change('down_payment', '400000');
  call('get_loan_amt');
  expect(results()).toEqual(['Loan Amount', 'Amount']);
});

// The two amounts are equal only once their fractions are cut off: both become 900, whereas
// rounding would give 901 and 900. The first call empties the field and asks, and the second must
// not ask again.
test('A down payment as high as the price is taken away, and asked for once', () => {
  const phone = mortgage({ price: '900.9', down_payment: '900.1' });
  call('get_loan_amt');
  call('get_monthly_payment');
  expect(phone.dialogs()).toEqual([expect.stringContaining('Please Enter the Down Payment Amount')]);
});
