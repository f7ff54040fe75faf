/*
 * Each test draws the request-quote page on a simulated phone, fills in the four fields by their
 * ids and clicks the send button. What follows is read from the phone's dialogs, from the requests
 * it received and from the fields themselves. Refusals are checked at once, while results of a
 * request have to be waited for.
 */
import { expect, test } from 'vitest';
import { startPhone, until } from '../../test/phone';
import { fieldValue } from '../platform/elements';
import { persistent } from '../platform/stores';
import { control } from './fields/shownControls';
import { getquote } from './quote';

const SETTINGS = `<quotename>The "Name"</quotename><quoteemail>E-mail </quoteemail><quotephone>Phone</quotephone>
<quotecomment>Wish</quotecomment><quotesubmit>Send</quotesubmit><email>owner@a.example</email><subject>Tea &amp; cake</subject>`;
const IDS = ['name', 'email', 'phno', 'comment'];
/**
 * These values pass every check of the page. A single blank counts as a name, because only an
 * empty text is refused.
 */
const FILLED = [' ', 'nora@a.example', '123', '<b> & more'];

function openPage() {
  const phone = startPhone({ definition: `<Request_Quote indexval="1">${SETTINGS}</Request_Quote>` });
  persistent.set('applicationID', '7');
  getquote(1);
  return phone;
}

function send(texts: readonly string[]): void {
  for (const [i, id] of IDS.entries()) control(id)!.value = texts[i] ?? '';
  document.querySelector<HTMLElement>('.quote-form > .ui-btn')?.click();
}

test.each([
  [0, '', 'Please enter a name'],
  [1, 'nora@@a.example', 'Enter a valid Email id'],
  [2, '', 'Please enter a phone number.'],
  [2, '555-0100', 'Please enter a valid phone number.'],
  [3, '', 'Please enter comment.'],
])('Field %i with "%s" is marked and refused: %s', (n, typed, message) => {
  const phone = openPage();
  // Only field n differs, so the checks before it pass: row [2, '555-0100'] sends the blank name
  // and the good address along with the bad number.
  send(FILLED.map((text, i) => (i === n ? typed : text)));
  expect(phone.dialogs()).toEqual([expect.stringContaining(message)]);
  expect(document.querySelector('.field-error')?.id).toBe(IDS[n]);
  // No waiting is needed here, since a refused form returns before its first await.
  expect(phone.received()).toEqual([]);
});

test('A request is sent as it was typed, and the form is empty once it has arrived', async () => {
  const phone = openPage();
  send(FILLED);
  // The fields are emptied before the dialog opens, so once it is there they can be read too.
  await until('the answer', () => phone.dialogs().length > 0);
  expect(phone.dialogs()).toEqual([expect.stringContaining('Feedback sent successfully')]);
  const [call] = phone.received();
  // The order of the fields is compared as well. "E-mail " keeps its last blank, as this page
  // sends the settings untrimmed.
  expect([call?.service, call?.fields]).toEqual([
    'soap',
    [
      ['appId', '7'],
      ['name', ' '],
      ['emailId', 'nora@a.example'],
      ['phoneNo', '123'],
      ['subject', 'Tea & cake'],
      ['comments', '<b> & more'],
      ['quoteLabel', '{"Name":"The \\"Name\\"","Email":"E-mail ","Phone":"Phone","Comment":"Wish"}'],
      ['ownerEmail', 'owner@a.example'],
    ],
  ]);
  expect(call?.body).toContain('#sendSubQuoteMailTemplate/"');
  expect(IDS.map(fieldValue)).toEqual(['', '', '', '']);
});

test('A request that could not be sent stays in the form', async () => {
  const phone = openPage();
  // The failure has to be planned before the click that sends the request.
  phone.plan({ method: 'sendSubQuoteMailTemplate', status: 500 });
  send(FILLED);
  await until('the answer', () => phone.dialogs().length > 0);
  expect(phone.dialogs()).toEqual([expect.stringContaining('Failed to send')]);
  expect(IDS.map(fieldValue)).toEqual(FILLED);
});
