/*
 * Opens the form builder's quote form through getForm, as the only form of its section, and sends
 * it from a simulated phone. The tests compare the request, the marked field and the texts of the
 * two message slots. Unlike the request-quote page, this form trims its values and needs only a
 * name and an address.
 */
import { expect, test } from 'vitest';
import { startPhone, until } from '../../../test/phone';
import { CONNECTION_LOST } from '../../../test/screens';
import { fieldValue } from '../../platform/elements';
import { activePage } from '../../platform/pages';
import { persistent, session } from '../../platform/stores';
import { control } from '../fields/shownControls';
import { getForm } from '../formbuilder';

/**
 * With a single id in formbuilderId the form opens directly, without a list. The blanks around
 * "Name" and the owner's address are there to be trimmed.
 */
const SECTION = `<Formbuilder indexval="0"><formbuilderId>quote</formbuilderId><formbuilderPageId>form_1</formbuilderPageId>
<quote><quotename> Name </quotename><quoteemail>E-mail</quoteemail><quotephone>Phone</quotephone><quotecomment>Wish</quotecomment>
<email> owner@a.example </email><subject>Offer</subject>
<submissionSuccessMsg>Thanks</submissionSuccessMsg><submissionErrorMsg>Who are you?</submissionErrorMsg></quote></Formbuilder>`;
const IDS = ['quotename', 'quoteemail', 'quotephone', 'quotecomment'];

function openForm() {
  const phone = startPhone({ definition: SECTION });
  persistent.set('applicationID', '7');
  persistent.set('AppName', 'Café');
  getForm(0);
  return phone;
}

function send(...texts: string[]): void {
  for (const [i, id] of IDS.entries()) control(id)!.value = texts[i] ?? '';
  document.querySelector<HTMLElement>('.quote-form > .ui-btn')?.click();
}

/**
 * Gives the text of a slot whether or not its popup is open yet, and undefined when the slot isn't
 * on the page.
 */
const message = (slot: 'errorPopup' | 'scuccessPopup') => document.getElementById(slot)?.textContent;

test('A name and an address are enough; they are sent without the blanks around them', async () => {
  const phone = openForm();
  expect([activePage()?.id, session.get('pageLevel')]).toEqual(['page2', '1']);
  send(' Nora ', 'nora@a.example', '', ' ]]> & ');
  // Emptying the fields and thanking happen in one go, so the message can be read as soon as the
  // name is gone.
  await until('the empty form', () => fieldValue('quotename') === '');
  const [call] = phone.received();
  // The comment contains "]]>", which ends a CDATA section in XML; it has to arrive whole. The
  // empty phone is sent too, as an empty text.
  expect([call?.service, call?.fields]).toEqual([
    'form-builder-soap',
    [
      ['appId', '7'],
      ['name', 'Nora'],
      ['emailId', 'nora@a.example'],
      ['phoneNo', ''],
      ['subject', 'Offer'],
      ['comments', ']]> &'],
      ['ownerEmail', 'owner@a.example'],
      ['quoteLabel', '{"Name":"Name","Email":"E-mail","Phone":"Phone","Comment":"Wish"}'],
      ['appName', 'Café'],
    ],
  ]);
  expect(message('scuccessPopup')).toBe('Thanks');
});

// The blank name is trimmed to nothing and refused. Both rows give the same message, so only the
// mark tells which field is meant.
test.each([
  [' ', 'nora@a.example', 'quotename'],
  ['Nora', 'nora@a', 'quoteemail'],
])('"%s" with "%s" is refused, and the field %s marked', (name, email, marked) => {
  const phone = openForm();
  send(name, email);
  expect([message('errorPopup'), document.querySelector('.field-error')?.id]).toEqual([
    'Who are you?',
    marked,
  ]);
  expect(phone.received()).toEqual([]);
});

test('A request that could not be sent stays in the form', async () => {
  const phone = openForm();
  phone.plan({ method: 'sendSubQuoteMailTemplate', status: 500 });
  send('Nora', 'nora@a.example');
  await until('the alert', () => phone.dialogs().length > 0);
  expect(phone.dialogs()).toEqual([expect.stringContaining(CONNECTION_LOST)]);
  // The undefined shows that no thanks were given for the failed request.
  expect([fieldValue('quotename'), message('scuccessPopup')]).toEqual(['Nora', undefined]);
});
