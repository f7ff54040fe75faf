/*
 * Plays the customer and the merchant on a simulated phone, from the list of cards through the
 * grid and the code screen to the requests that reach the service. openCards sets up a page with
 * one visible card and opens the list; the other helpers tap, type and wait. The tests then
 * compare three things: what is shown, the kept count, and the order of "installed" and "add"
 * requests. Much of it is about replies that get lost, after which a stamp or freebie must be
 * counted neither twice nor not at all.
 */
import { expect, test, vi } from 'vitest';
import { repliesIn } from '../../../test/leftovers';
import { type Phone, startPhone, until } from '../../../test/phone';
import { expectAlert, level, sent, shown, tapShown, typeInto } from '../../../test/screens';
import { fieldValue } from '../../platform/elements';
import { persistent, session } from '../../platform/stores';
import { onBackKeyDown } from '../../shell/navigation/backKey';
import { getBarCodeText } from '../../tools/scanner/scanner';
import { startLoyaltyParsing } from '../loyalty';
import { validityWindow } from './dates';

/**
 * Made of the card number 7 and the page id "set" from the definition in openCards, as stampCards
 * builds it.
 */
const COUNT = 'loyaltyItemsConsumedAtIndex7#set';
const HOME = '<pageid>menu,loyalty</pageid><pageIdentifierBecon>menu_1_1,loyalty_1_1</pageIdentifierBecon>';

function openCards({
  stamps = '2',
  code = '4711',
  limit = 0,
  from = '01-12-2015',
  to = '31/12/2999',
  home = HOME,
} = {}): Phone {
  // The hidden card comes first, so the visible one has position 1 although it is the first one
  // shown. The blanks around the code and the description of 41 characters are there to be trimmed
  // and cut.
  const phone = startPhone({
    definition: `<home>${home}</home><loyalty indexval="0"><loyaltycardUniqueId>set</loyaltycardUniqueId>
<loyaltyvalidtill>Till</loyaltyvalidtill><loyaltyCards><card_visibility>0</card_visibility></loyaltyCards>
<loyaltyCards><card_visibility>1</card_visibility><cardno>7</cardno><card_no_of_stamps>${stamps}</card_no_of_stamps>
<unlockcode> ${code} </unlockcode><carduseslimit>${limit}</carduseslimit><fld_brief_desc>${'x'.repeat(41)}</fld_brief_desc>
<loyalty_valid_from>${from}</loyalty_valid_from><loyalty_valid_to>${to}</loyalty_valid_to></loyaltyCards></loyalty>`,
  });
  // Needed before any card is opened, since each request takes its appId from here.
  persistent.set('applicationID', 'app');
  startLoyaltyParsing(0);
  return phone;
}

async function enter(code: string): Promise<void> {
  // The first button chooses typing; the tests that scan tap the one at index 1.
  await tapShown('#validateOptions button');
  typeInto('#StampTxtFld', code);
  await tapShown('#stampCardBtn');
}

const openStamp = () => tapShown('.card').then(() => tapShown('.stamps .stamp'));
const untilUsed = (count: number) =>
  until(`${count} stamps`, () => shown('.stamps').length > 0 && shown('.stamps .used').length === count);
/**
 * "installed" asks for the service's count, and "add" reports a stamp or a freebie, so this list
 * tells the story of a test.
 */
const saves = (phone: Phone) => sent(phone, 'loyaltyCardDataSave').map(({ reqType }) => reqType);

test('a card is filled by code and by scan, redeemed once, and starts over', async () => {
  const phone = openCards();
  expect(shown('.card').map((card) => card.innerText.replace(/\s+/g, ' ').trim())).toEqual([
    `DECEMBER 01 2015 ${'x'.repeat(40)}... Till 31-Dec-2999`,
  ]);
  await openStamp();
  // The 3 is the total that saveCard sends: 2 stamps and the freebie.
  expect(Object.values(sent(phone, 'loyaltyCardDataSave')[0]!).join()).toBe(
    'app,loyalty_1_1,2614259103,7,installed,3,0',
  );
  // The letter is dropped while typing, so this counts as the right code.
  await enter('47a11');
  await untilUsed(1);
  // One stamp of two is not enough: the free slot does nothing and the grid stays on level 2.
  await tapShown('.stamp.free');
  expect(level()).toBe(2);

  await tapShown('.stamps .stamp');
  session.set('memberfromLoyalty', 'true');
  phone.methods.callBarCodeReader = () => getBarCodeText(' Code : 4711', 'QR_CODE');
  await tapShown('#validateOptions button', 1);
  await untilUsed(2);
  await tapShown('.stamps .stamp');
  await expectAlert(phone, 'Please use your freebie stamp');

  await tapShown('.stamp.free');
  await enter('1');
  await expectAlert(phone, 'This is not the code of the card.');
  await enter('4711');
  // One "installed" from opening the card, an "add" for each of the two stamps, and one for the
  // freebie.
  await until('the report', () => saves(phone).length === 4);
  await repliesIn();
  expect(shown('.freebie-redeemed')[0]?.hidden).toBe(false);
  await tapShown('#securityCode button', 1);
  await untilUsed(0);
  // The wrong code went out as well, because the service judges the freebie's code.
  expect(sent(phone, 'loyaltyCardDataValidate')).toHaveLength(2);
  // The limit is 0, so the card starts over and its count is removed, not set to 0.
  expect([saves(phone), persistent.get(COUNT)]).toEqual([
    ['installed', 'add', 'add', 'add', 'installed'],
    null,
  ]);
});

test.each([
  ['a wrong code', '4712', {}, true, 'Please enter a valid code'],
  ['a card that has ended', '4711', { to: '01/01/2016' }, true, 'Please enter a valid code'],
  ['a card that has not begun', '4711', { from: '01-01-2999' }, true, 'Please enter a valid code'],
  ['no connection', '4711', {}, false, 'Internet not available'],
])('no stamp for %s', async (_, code, dates, isOnline, message) => {
  const phone = openCards(dates);
  await openStamp();
  // The connection goes only after the card is open, so that the first "installed" still gets
  // through.
  const online = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(isOnline);
  await enter(code);
  online.mockRestore();
  await until(message, () => phone.dialogs().join().includes(message));
  expect(phone.dialogs()).toHaveLength(1);
  expect([saves(phone), persistent.get(COUNT)]).toEqual([['installed'], null]);
  // A wrong code stays in the field, while the right one is gone whatever the reason for the
  // refusal.
  expect(fieldValue('StampTxtFld')).toBe(code === '4711' ? '' : code);
});

test.each([
  ['never arrived', '0', ['installed', 'add', 'installed', 'add']],
  ['arrived without an answer', '1', ['installed', 'add', 'installed']],
])('the second try of a stamp that %s gives one stamp', async (_, serviceCount, requests) => {
  const phone = openCards();
  await openStamp();
  phone.plan({ method: 'loyaltyCardDataSave', status: 500 });
  await enter('4711');
  await expectAlert(phone, 'Server not responding');
  expect(persistent.get(COUNT)).toBeNull();
  // The second try asks for the count first. On 0 the stamp is reported again; on 1 the first
  // report had arrived, and another "add" would give two stamps for one.
  phone.plan({ method: 'loyaltyCardDataSave', answer: serviceCount });
  await enter('4711');
  await untilUsed(1);
  expect(saves(phone)).toEqual(requests);
});

test('who goes back while a stamp is reported finds it on the grid', async () => {
  openCards();
  await openStamp();
  await enter('4711');
  // The grid already stands beneath the code screen, so the late stamp has to appear on it without
  // a new opening.
  onBackKeyDown();
  await untilUsed(1);
  expect(level()).toBe(2);
});

test('a stamp that is confirmed after the user has left draws no grid over the list', async () => {
  openCards();
  await openStamp();
  await enter('4711');
  startLoyaltyParsing(0);
  await repliesIn();
  // The stamp is still kept, though nothing is drawn for it: the list on level 1 stays on top.
  expect([level(), persistent.get(COUNT)]).toEqual([1, '1']);
});

// The phone holds 1. A lower or unreadable answer leaves it alone, and a higher one replaces it.
test.each([
  ['0', '1'],
  ['nonsense', '1'],
  ['5', '5'],
])('the service’s count %s leaves %s', async (answer, count) => {
  const phone = openCards();
  persistent.set(COUNT, '1');
  phone.plan({ method: 'loyaltyCardDataSave', answer });
  await openStamp();
  expect(persistent.get(COUNT)).toBe(count);
});

// The service gets the code in the merchant's own digits if it is right, whichever digits were
// scanned. A wrong one goes out in plain digits, as in the last row.
test.each([
  ['٤٧١١', '4711', '٤٧١١'],
  ['4711', '٤٧١١', '4711'],
  ['4711', '٤٧١٢', '4712'],
])('for a merchant’s code %s, the service gets a scanned %s as %s', async (code, scanned, validateCode) => {
  // The number of stamps is written in other digits too and must still be read as 2, or the free
  // slot wouldn't open.
  const phone = openCards({ stamps: '٢', code });
  persistent.set(COUNT, '2');
  await tapShown('.card');
  await tapShown('.stamps .free');
  phone.methods.callBarCodeReader = () => getBarCodeText(`Code: ${scanned}`, 'QR_CODE');
  await tapShown('#validateOptions button', 1);
  await until('the request', () => sent(phone, 'loyaltyCardDataValidate').length);
  expect(sent(phone, 'loyaltyCardDataValidate')[0]).toMatchObject({ validateCode });
  // A card waits for the report of the last freebie, which would be cut off here.
  await repliesIn();
});

test('a freebie whose request is lost is still to be had', async () => {
  const phone = openCards();
  persistent.set(COUNT, '2');
  await tapShown('.card');
  await tapShown('.stamps .free');
  phone.plan({ method: 'loyaltyCardDataValidate', status: 500 });
  await enter('4711');
  await expectAlert(phone, 'Server not responding');
  // Nothing was confirmed, so the two stamps remain, no "add" goes out, and the button can be
  // pressed again.
  expect([persistent.get(COUNT), saves(phone), shown('#stampCardBtn:enabled').length]).toEqual([
    '2',
    ['installed'],
    1,
  ]);
});

test.each([
  ['never arrived', '2', ['installed', 'add', 'installed', 'add']],
  ['arrived without an answer', '0', ['installed', 'add', 'installed']],
])('a freebie whose report %s is given once for its stamps', async (_, serviceCount, requests) => {
  const phone = openCards();
  persistent.set(COUNT, '2');
  await tapShown('.card');
  await tapShown('.stamps .free');
  phone.plan({ method: 'loyaltyCardDataSave', status: 500 });
  await enter('4711');
  await expectAlert(phone, 'Server not responding');
  // The code was accepted and only the report failed. Going back asks for the count: 2 means the
  // service still holds the stamps, so the freebie is reported again, and 0 means that it already
  // knows.
  phone.plan({ method: 'loyaltyCardDataSave', answer: serviceCount });
  await tapShown('#securityCode button', 1);
  await untilUsed(0);
  expect([saves(phone), persistent.get(COUNT)]).toEqual([requests, null]);
});

test('a stamp after a freebie whose report is lost counts on the new card', async () => {
  const phone = openCards();
  persistent.set(COUNT, '2');
  await tapShown('.card');
  await tapShown('.stamps .free');
  phone.plan({ method: 'loyaltyCardDataSave', status: 500 });
  await enter('4711');
  await expectAlert(phone, 'Server not responding');
  onBackKeyDown();
  await tapShown('.stamps .stamp');
  phone.plan({ method: 'loyaltyCardDataSave', answer: '2' });
  await enter('4711');
  await untilUsed(1);
  // In order: the opening, the freebie's lost report, the question answered with 2, the freebie
  // reported again, and only then the new stamp. Were the stamp sent first, the service would add
  // it to the old card.
  expect(saves(phone)).toEqual(['installed', 'add', 'installed', 'add', 'add']);
});

test('a gift for every visit is given once, and the way back from it leads to the list', async () => {
  const phone = openCards({ stamps: '0' });
  await tapShown('.card');
  await enter('4711');
  await until('the report', () => saves(phone).includes('add'));
  await repliesIn();
  expect(shown('.freebie-redeemed')[0]?.hidden).toBe(false);
  await tapShown('#securityCode button', 1);
  expect(level()).toBe(1);
  // A card with no stamps and limit 0 starts over, so the next tap offers the gift again.
  await tapShown('.stamp-listed .card');
  await until('the next gift', () => shown('.freebie-earned').length);
});

test.each([0, 1])('more stamps than a card of limit %i needs by now give its freebie once', async (limit) => {
  openCards({ stamps: '5', limit });
  // Writing the count directly sets no freebieAhead mark. The stamp entered next does, as 4 is not
  // above 5, and the card of limit 1 needs that mark once its stamps are lowered to 2.
  persistent.set(COUNT, '3');
  await openStamp();
  await enter('4711');
  await untilUsed(4);
  const phone = openCards({ stamps: '2', limit });
  await tapShown('.card');
  await tapShown('.stamps .stamp');
  await expectAlert(phone, 'Please use your freebie stamp');
  await tapShown('.stamps .free.earned');
  await enter('4711');
  await until('the report', () => saves(phone).includes('add'));
  await repliesIn();
  await tapShown('#securityCode button', 1);
  // With limit 0 the count is removed. With limit 1 it becomes 4 + 1 = 5 and the mark goes, so
  // isFull asks for exactly 2 and the freebie is not earned again.
  await until('the grid', () => shown('.stamps .free:not(.earned)').length);
});

test('a single freebie lies right above the list, and is given once', async () => {
  const phone = openCards({ stamps: '0', limit: 1 });
  session.set('pageContainer2', '9');
  await tapShown('.card');
  await until('the freebie', () => level() === 3);
  // There is no grid on level 2, so one step back from 3 ends on the list.
  onBackKeyDown();
  expect(level()).toBe(1);
  await tapShown('.stamp-listed .card');
  await enter('4711');
  await until('the report', () => saves(phone).includes('add'));
  expect(shown('.freebie-redeemed')[0]?.hidden).toBe(false);
  await tapShown('#securityCode button', 1);
  await tapShown('.stamp-listed .card');
  // The redeemed freebie has left a count of 1, which together with limit 1 closes the card.
  await expectAlert(phone, 'The card is already redeemed');
});

// A lone page type takes the identifier text whole, comma included. Where the home screen has no
// stamp cards page, the invisible pages are searched and the map among them is passed over.
test.each([
  ['<pageid>loyalty</pageid><pageIdentifierBecon>a,b</pageIdentifierBecon>', 'a,b'],
  [
    '<pageid>menu,map</pageid><invisiblePageIdentifierBecon>map_1_2,loyalty_9_1</invisiblePageIdentifierBecon>',
    'loyalty_9_1',
  ],
])('the page’s identifier in %s', async (home, pageId) => {
  const phone = openCards({ home });
  await openStamp();
  expect(sent(phone, 'loyaltyCardDataSave')[0]).toMatchObject({ pageId });
});

// The last day counts in full, so an end of 25 December gives midnight of the 26th. A blank end
// gives one year from the start. Months count from 0 in Date, hence 2 for March.
test.each([
  ['05/03/2015', '25/12/2016', [new Date(2015, 2, 5), new Date(2016, 11, 26)]],
  ['٠٥/٠٣/٢٠١٥', '٢٥/١٢/٢٠١٦', [new Date(2015, 2, 5), new Date(2016, 11, 26)]],
  ['05-03-2015', ' ', [new Date(2015, 2, 5), new Date(2016, 2, 5)]],
  ['', '', [NaN, NaN]],
])('validity from "%s" to "%s"', (from, to, instants) => {
  // Number turns the dates into milliseconds and leaves NaN as it is, and toEqual takes NaN as
  // equal to NaN.
  expect(validityWindow(from, to)).toEqual(instants.map(Number));
});
