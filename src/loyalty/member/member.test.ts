/*
 * Drives the points card through a simulated phone: each page test builds a small app definition
 * or draws a member document, and compares what is shown, alerted or sent. openPage, openPoints
 * and submit form the usual path from the list of cards to a booking with its unlock code. Planned
 * replies stand in for a service that fails, refuses or reports another balance. The card's
 * modules keep their state between tests, so the order of tests can matter.
 */
import { beforeEach, expect, test } from 'vitest';
import { repliesIn } from '../../../test/leftovers';
import { hurryTime } from '../../../test/ownTime';
import { type Phone, startPhone, until } from '../../../test/phone';
import { expectAlert, level, sent, shown, tapShown, typeInto } from '../../../test/screens';
import { keepCardHolder } from '../../accounts/sessionKeys';
import { text } from '../../catalogue/quorvel_language';
import { fieldValue } from '../../platform/elements';
import { call } from '../../platform/operations';
import { keptText, persistent, session } from '../../platform/stores';
import { getloyaltycardPage, getloyaltycardPageDataNew } from '../loyaltycard';
import { getFormattedDate, loyaltycard_view } from './cardScreen';
import { isPhoneNumber } from './registration';

beforeEach(hurryTime);

/**
 * Row n has the id "club" and the code "code", each followed by n, so the digit tells whose value
 * was used. The switch for the code picture is left out and falls back to its default.
 */
function openPage(cards: number): Phone {
  const rows = Array.from(
    { length: cards },
    (_, n) => `<loyaltyCardRow indexval="${n}"><loyaltycardUniqueId>club${n}</loyaltycardUniqueId>
<loyaltycardUnlockCode>code${n}</loyaltycardUnlockCode><loyaltypointenabled>1</loyaltypointenabled></loyaltyCardRow>`,
  );
  const phone = startPhone({ definition: `<loyaltyCard indexval="0">${rows.join('')}</loyaltyCard>` });
  getloyaltycardPage(0);
  return phone;
}

/** A signed-in user joins the second of two cards without a tap, and gets 20 points. */
async function openPoints(button: 0 | 1): Promise<Phone> {
  const phone = openPage(2);
  persistent.set('fooduserid', 'nora@b.example');
  persistent.set('profileName', 'Nora');
  // Position 1 is the second card, so "club1" and "code1" hold from here on.
  await tapShown('.ui-row', 1);
  // The buttons are drawn before the balance is in. Without this wait a redemption would have no
  // known limit of 20 to be checked against.
  await untilBalance(20);
  // Button 0 adds points and button 1 redeems them, in the order in which the card draws them.
  await tapShown('.ui-btn', button);
  return phone;
}

/**
 * The number and the caption are neighbouring elements, so their texts join without a gap: "20
 * PointsBalance".
 */
const untilBalance = (points: number) =>
  until(`${points} points`, () => shown('#totalpoints')[0]?.textContent === `${points} PointsBalance`);

/**
 * The points go in first, because the choice of how to give the code is refused while their field
 * is empty. The default code is that of the card which openPoints opens.
 */
async function submit(points: string, code = 'code1'): Promise<void> {
  typeInto('#addvalueinputmember', points);
  await tapShown('#validateOptionsMember button');
  typeInto('#StampTxtFldMember', code);
  await tapShown('#stampCardBtnMember');
}

// It comes first: without a code of its own, a card takes over that of the card before it.
test.each(['', ' '])('A blank for the unlock code gives nobody points (typed: "%s")', async (code) => {
  const phone = startPhone({
    definition: `<loyaltyCard indexval="0"><loyaltyCardRow indexval="0"><loyaltycardUnlockCode> </loyaltycardUnlockCode>
</loyaltyCardRow></loyaltyCard>`,
  });
  getloyaltycardPage(0);
  await until('the form', () => shown('.member-form')[0]);
  // The user is no member yet, so there is no card with a button to tap, and the operation is
  // called by its name. The form has already made this row the open card.
  call('layalitycardaddpt', 'addpoint');
  await submit('500', code);
  await expectAlert(phone, 'Please enter valid unlock code');
});

test('the form stays until the service names a member document', async () => {
  const phone = openPage(1);
  await tapShown('.member-form .ui-btn');
  await expectAlert(phone, 'Mandatory fields should not be blank.');
  typeInto('#memberFormName', 'Nora & Co');
  typeInto('#memberFormEmail', 'nora@b.example');
  phone.plan({ method: 'loyalityRegistrationXml', answer: 'error' });
  await tapShown('.ui-btn');
  await expectAlert(phone, 'Data not found!');
  // The address must not be stored yet: getloyaltycardPageDataNew would ask the service with it
  // the next time. What was typed stays for another try.
  expect([persistent.get('loyalityCardUserEmail'), fieldValue('memberFormName')]).toEqual([
    null,
    'Nora & Co',
  ]);
  await tapShown('.ui-btn');
  await untilBalance(20);
  // A page of one card gives form and card the same level, so the card takes the form's place
  // instead of lying above it.
  expect(level()).toBe(1);
  const { body, fields } = phone.received().find(({ method }) => method === 'loyalityRegistrationXml')!;
  expect(body).toContain('#loyalityRegistration">');
  // The joined text pins the order of the fields as well as their names.
  expect(fields.map(([name]) => name).join()).toBe(
    'appId,name,mobile,email,device_token,loyaltycardUniqueId',
  );
});

test('two taps book once, and the card that was open is rebuilt', async () => {
  const phone = await openPoints(0);
  // Below it lie the card and the list of cards.
  expect(level()).toBe(3);
  // A label in front of the code does no harm, because both sides go through bareCode before they
  // are compared.
  await submit('12', 'Code: code1');
  expect(fieldValue('StampTxtFldMember')).toBe('');
  await tapShown('#stampCardBtnMember');
  // The emptied field is no wrong code.
  await call('performStampCardValidationMember');
  // 20 and 12 make 32; a second booking would have made 44.
  await untilBalance(32);
  // toMatchObject compares the length of an array too, so a second request would fail here.
  expect(sent(phone, 'memberCardPoints')).toMatchObject([
    { email: 'nora@b.example', points: '12', type: 'add' },
  ]);
  // "club1" shows that the second card was opened again, found by the indexval of its row, and not
  // the first of the page.
  expect([phone.dialogs(), session.get('loyaltycardUniqueId')]).toEqual([[], 'club1']);
});

// The columns are the button, the points of the second try, the balance reported by then and all
// bookings expected. From 20, a try of 12 counts as arrived if the balance reads 32, or 8 when
// redeeming; 20 means it was lost and is sent again. In the last row 32 shows that the 12 arrived,
// but 5 is another booking and is sent as well.
test.each([
  ['never arrived', 0, '12', '20', ['12', '12']],
  ['arrived without an answer', 0, '12', '32', ['12']],
  ['redeemed points without an answer', 1, '12', '8', ['12']],
  ['is followed by another', 0, '5', '32', ['12', '5']],
] as const)('a booking that %s counts once', async (_, button, secondTry, balance, bookings) => {
  const phone = await openPoints(button);
  // A failed request leaves the booking on record as unanswered, which is what the next try is
  // compared with.
  phone.plan({ method: 'memberCardPoints', status: 500 });
  await submit('12');
  await expectAlert(phone, 'Check your Internet connection');
  // Nothing is sent as long as nobody knows what became of the first.
  phone.plan({ method: 'memberCardPointsDetail', status: 500 });
  // This try ends at the balance, before the record is replaced, so the third one can still be
  // matched with the first.
  await submit(secondTry);
  await expectAlert(phone, 'Check your Internet connection');
  phone.plan({ method: 'memberCardPointsDetail', answer: balance });
  await submit(secondTry);
  await until('the card', () => shown('.member-card').length > 0);
  expect(sent(phone, 'memberCardPoints').map(({ points }) => points)).toEqual(bookings);
});

// The last column is the balance that the first booking would lead to: 32 means 12 points added, 0
// means 20 redeemed. Were the unreadable answer taken as 0, adding would look lost and be sent
// again, and redeeming would look done, since 20 less 20 is 0.
test.each([
  ['added twice', 0, 32],
  ['taken as redeemed', 1, 0],
] as const)('points are not %s for a balance that is no number', async (_, button, balance) => {
  const phone = await openPoints(button);
  const points = String(Math.abs(balance - 20));
  phone.plan({ method: 'memberCardPoints', status: 500 });
  await submit(points);
  await expectAlert(phone, 'Check your Internet connection');
  phone.plan({ method: 'memberCardPointsDetail', answer: 'Database down' });
  await submit(points);
  // Waits for either outcome, so that a wrong one fails at the comparison below and not by running
  // out of time.
  await until('the end', () => phone.dialogs().length > 0 || shown('.member-card').length > 0);
  expect([sent(phone, 'memberCardPoints').length, shown('#availablepoints')[0]?.textContent]).toEqual([
    1,
    'Available points: 20',
  ]);
});

test('points that were redeemed without an answer can’t be spent again', async () => {
  const phone = await openPoints(1);
  phone.plan({ method: 'memberCardPoints', status: 500 });
  await submit('20');
  await expectAlert(phone, 'Check your Internet connection');
  phone.plan({ method: 'memberCardPointsDetail', answer: '0' });
  // 15 passes the first check, as the last known balance is still 20. The fresh balance of 0
  // replaces it, 15 is no repeat of 20, and the second check then refuses it.
  await submit('15');
  await expectAlert(phone, 'Insufficient points');
  expect(sent(phone, 'memberCardPoints')).toHaveLength(1);
});

test.each([
  ['Nora@b.example', ['Nora', '5550100199']],
  ['tom@b.example', ['', '']],
])('after Nora, %s signs in and would join with %j', (email, known) => {
  startPhone();
  persistent.set('loyalityCardUserEmail', 'nora@b.example');
  persistent.set('profileName', 'Nora');
  persistent.set('profilePhoneNo', '5550100199');
  // Another spelling of the same address, with a capital letter, is the same user and keeps name
  // and number. A different address clears both.
  keepCardHolder(email);
  expect([keptText('profileName'), keptText('profilePhoneNo')]).toEqual(known);
});

test('only whole points within the balance are redeemed, with the card’s own code', async () => {
  const phone = await openPoints(1);
  // The code is judged before the points, which is why "0" with "code0" is told about the code. A
  // leading blank makes a code wrong, and 21 is one more than the balance.
  for (const [points, code, message] of [
    ['0', 'code0', 'Please enter valid unlock code'],
    ['5', ' code1', 'Please enter valid unlock code'],
    ['21', 'code1', 'Insufficient points'],
    ...['0', '-5', '1e3', '1.5'].map((points) => [points, 'code1', 'redeem value greater then 0']),
  ]) {
    await submit(points!, code);
    await expectAlert(phone, message!);
    // Once the cashier has typed it, the customer must not find the right code there.
    expect(fieldValue('StampTxtFldMember')).toBe(code === 'code1' ? '' : code);
  }
  await tapShown('.loyalty-cancel');
  expect([fieldValue('StampTxtFldMember'), sent(phone, 'memberCardPoints')]).toEqual(['', []]);
  // The code ends in the Arabic-Indic digit one and must still match "code1". Redeeming exactly
  // the balance is allowed and leaves 0.
  await submit('20', 'code١');
  await untilBalance(0);
});

test('a booking that the service refuses is told', async () => {
  const phone = await openPoints(0);
  // The refusal comes as an ordinary reply, not as a failed request, so the code recognises it by
  // this exact text.
  phone.plan({ method: 'memberCardPoints', answer: 'user is not attached with this card number' });
  await submit('5');
  await expectAlert(phone, text.pleasetryagain_card);
  // A refusal is an answer too: nothing stays unanswered, and the card opens again with its 20
  // points.
  await untilBalance(20);
});

test('a card that fails to open leaves its code out of the card that is shown', async () => {
  const phone = await openPoints(0);
  phone.plan({ method: 'loyalityCheckXml', status: 500 });
  // The request fails before anything is drawn, so the second card stays the open one and "code0"
  // must not fit it.
  await getloyaltycardPageDataNew(0, 0);
  await expectAlert(phone, 'Check your Internet connection');
  await submit('5', 'code0');
  await expectAlert(phone, 'Please enter valid unlock code');
});

test('points that wait for the balance are not booked on a card that was opened meanwhile', async () => {
  const phone = await openPoints(0);
  phone.plan({ method: 'memberCardPoints', status: 500 });
  await submit('12');
  await expectAlert(phone, 'Check your Internet connection');
  await submit('12');
  // The number in the session changes while the second try waits for the balance. isBookedAlready
  // notices that and throws, so the 12 points are not sent again.
  loyaltycard_view('false', '<m><memberCode>other</memberCode></m>');
  await repliesIn();
  expect(sent(phone, 'memberCardPoints')).toHaveLength(1);
});

test('another card never shows the last one’s balance', async () => {
  await openPoints(0);
  loyaltycard_view('false', '<m><memberCode>other</memberCode></m>');
  // Checked at once, before a balance can arrive: the dash stands for one that is not known.
  expect(shown('#totalpoints')[0]?.textContent).toBe('– PointsBalance');
  expect(shown('.loyalty-dates')[0]?.textContent).toContain('Life Time');
});

test.each([
  ['1', '0', true, false],
  ['0', '1', false, true],
  ['2', '1', false, false],
])('switches %s and %s', (points, code, hasButtons, hasCode) => {
  startPhone();
  session.set('loyaltypointenabled', points);
  session.set('qrcodeenabled', code);
  loyaltycard_view('false', '<m/>');
  // Only the two switches decide here, as the document is empty. The "2" in the last row also
  // turns off the code picture, although its own switch is 1.
  expect([shown('.ui-btn').length > 0, shown('.loyalty-barcode').length > 0]).toEqual([hasButtons, hasCode]);
});

test('What is left unset, which holds one blank, takes no points, heading or code picture away', async () => {
  const unset = ['loyaltypointenabled', 'qrcodeenabled', 'loyaltycardMobHeaderLabel'];
  const row = unset.map((name) => `<${name}> </${name}>`).join('');
  startPhone({
    definition: `<loyaltyCard indexval="0"><loyaltyCardRow indexval="0">${row}</loyaltyCardRow></loyaltyCard>`,
  });
  getloyaltycardPage(0);
  await until('the form', () => shown('.member-form')[0]);
  expect(shown('h1')[0]?.textContent).toMatch(/\w/);
  // A blank counts as unset for the switches, so both fall back to the inherited "1".
  expect([session.get('loyaltypointenabled'), session.get('qrcodeenabled')]).toEqual(['1', '1']);
});

test('dates and phone numbers', () => {
  expect(['12/5/2016', '01/15/2017', '13/1/2017', '2016'].map(getFormattedDate)).toEqual([
    '5-Dec-2016',
    '15-Jan-2017',
    '13/1/2017',
    '2016',
  ]);
  // An empty number passes, as do 10 and 12 digits with or without signs between them; 7 and 8
  // digits are too few.
  const numbers = ['', '(555) 010-0199', '+491234567890', '5550100', '55 50 10 01'];
  expect(numbers.map(isPhoneNumber)).toEqual([true, true, true, false, false]);
});
