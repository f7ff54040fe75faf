/*
 * Opens forms from an app definition against planned replies of the service, and checks which page
 * shows, at which level, and what is sent. A form appears only after its fields have been answered
 * for, so the tests wait for its heading or another mark. Several of them hold back or fail a
 * reply to check that the screen and the section kept in `formState` still belong together.
 */
import { afterEach, expect, onTestFinished, test } from 'vitest';
import { repliesIn } from '../../test/leftovers';
import { loadStyles, startPhone, until } from '../../test/phone';
import { text } from '../catalogue/quorvel_language';
import { all, byId } from '../platform/elements';
import { html } from '../platform/markup';
import { activePage } from '../platform/pages';
import { session } from '../platform/stores';
import { appendHtml } from '../shell/appendHtml';
import { showAppointmentPage } from './appointments/appointmentForm';
import { showCustomPage } from './custom/customForm';
import { sendValueToServer } from './custom/sendCustomForm';
import { getForm, getFormIndexForService } from './formbuilder';

/**
 * Section 0 holds one form. Section 1 names four, but its list shows two rows, B and Visit:
 * neither the unknown kind nor " quote" with its leading blank gets one.
 */
const customs = ['A', 'B'].map(
  (name, i) => `<Formbuilder indexval="${i}"><formbuilderPageId>form_${i + 1}</formbuilderPageId>
<formbuilderId>custom${i ? ',hologram,app, quote' : ''}</formbuilderId>
<appointment><appointmentFormName>Visit</appointmentFormName><appointmentIcon>icon-clock</appointmentIcon></appointment>
<quote><quoteFormName>Offer</quoteFormName></quote>
<custom><customFormName>${name}</customFormName><customIcon>icon-birthday</customIcon></custom></Formbuilder>`,
);

/** A phone whose service has one text field for every form. */
function phoneWithForms({ more = '', firstReply = {} } = {}) {
  const phone = startPhone({ definition: customs.join('') + more });
  // `firstReply` shapes the first answer alone; the plan after it is kept for the later requests.
  phone.plan({ method: 'getCustomeFormDetails', ...firstReply });
  phone.plan({
    method: 'getCustomeFormDetails',
    answer: '[{"fieldType":"text","fieldLebal":"Wish"}]',
    keep: true,
  });
  return phone;
}

const heading = () => activePage()?.querySelector('h2')?.textContent;

afterEach(() => {
  // `text` is shared by the tests, and one of them has `getForm` replace this message.
  text.ErrorEmailField = text.pleaseentervalidemail_builder;
});

test('The only form opens at once; several are listed, and the chosen one opens a level further', async () => {
  const phone = phoneWithForms();
  getForm(0);
  await until('the form', () => heading() === 'A');
  expect([activePage()?.id, session.get('pageLevel')]).toEqual(['page2', '1']);
  // The service is asked by the section's `formbuilderPageId`, not by the `indexval` that
  // `getForm` takes.
  expect(phone.received()[0]?.fields).toContainEqual(['formNumber', 'form_1']);

  session.remove('singlePage');
  getForm(1);
  const rows = all('.audio_list', activePage() ?? document);
  expect(rows.map((row) => row.innerText.trim())).toEqual(['B', 'Visit']);
  rows[0]?.click();
  await until('the form', () => heading() === 'B');
  // The list takes a level of its own, so the chosen form comes to stand on page3 at level 2,
  // where the only form of a section stood on page2 at level 1.
  expect([activePage()?.id, session.get('pageLevel')]).toEqual(['page3', '2']);
});

test.each([
  ['custom', 'h2'],
  ['app', '#appDiv'],
  ['quote', '#quotename'],
])('A listing opens the only form "%s" of its section above itself', async (form, mark) => {
  // The section has settings for all three forms; `formbuilderId` alone decides which one it
  // offers.
  const more = `<Formbuilder indexval="2"><formbuilderPageId>form_3</formbuilderPageId><formbuilderId>${form}</formbuilderId>
<appointment/><quote/><custom><customFormName>C</customFormName></custom></Formbuilder>`;
  phoneWithForms({ more });
  appendHtml(html`Listing`, '', 1);
  getFormIndexForService('formbuilder', '', 'form_3', '77');
  await until('the form', () => activePage()?.querySelector(mark));
  expect([session.get('pageContainer1'), session.get('pageLevel')]).toEqual(['2', '2']);
});

test.each(['[]', 'null', ''])(
  'A form without any field opens when the service answers "%s"',
  async (answer) => {
    phoneWithForms({ firstReply: { answer } });
    getForm(0);
    // An answer without fields still opens the form, unlike a failed request, which leaves the
    // screen as it was.
    await until('the form', () => heading() === 'A');
  },
);

test('In an Arabic form a heading in Latin letters stands on the side of the labels', async () => {
  phoneWithForms();
  await loadStyles('structure', 'newUiCSS');
  session.set('pageIndentation', 'left');
  document.body.dir = 'rtl';
  onTestFinished(() => document.body.removeAttribute('dir'));
  getForm(0);
  await until('the form', () => heading() === 'A');
  // The range measures the words themselves. The box of the heading would have the same right edge
  // whichever side the words stood on.
  const words = document.createRange();
  const title = activePage()?.querySelector('h2') as HTMLElement;
  words.selectNodeContents(title);
  expect(words.getBoundingClientRect().right).toBeCloseTo(title.getBoundingClientRect().right);
});

test('A reply for a form that was left meanwhile is dropped', async () => {
  const phone = phoneWithForms({ firstReply: { answer: '[]', held: true } });
  getForm(0);
  // The first request has to be out before the second form is opened, so that the held reply
  // belongs to form A.
  await until('the first request', () => phone.received().length);
  getFormIndexForService('', '', 'form_2', '');
  await until('the form', () => heading() === 'B');
  phone.release();
  await repliesIn();
  // The late reply is an empty list: had it been drawn, the heading would be A and there would be
  // no input with the id 0.
  expect([heading(), byId('0')?.tagName]).toEqual(['B', 'INPUT']);
});

test('Without a list of fields the screen stays, and the overlay goes', async () => {
  phoneWithForms({ firstReply: { status: 500 } });
  getForm(0);
  const overlay = document.querySelector<HTMLElement>('.quorvel-loader');
  expect(overlay?.hidden).toBe(false);
  await until('the end', () => overlay?.hidden);
  expect(heading()).toBeUndefined();
});

test.each([
  ['<email>Bad address</email>', 'Bad address'],
  ['<email></email>', 'Please enter valid email.'],
])('The owner’s own error text: %s', (settings, message) => {
  phoneWithForms({ more: `<LanguageSettings indexval="">${settings}</LanguageSettings>` });
  getForm(1);
  // Checked without waiting, so the message has to be set before the fields arrive. An empty
  // setting falls back to the built-in text.
  expect(text.ErrorEmailField).toBe(message);
});

test('A form that stays on screen because the next one doesn’t come is sent as itself', async () => {
  const sections = ['a', 'b'].map(
    (name, i) => `<Formbuilder indexval="${i}"><formbuilderPageId>form_${name}</formbuilderPageId>
<formbuilderId>custom</formbuilderId><custom><customFormName>${name}</customFormName><requestEmail>${name}@x.example</requestEmail></custom></Formbuilder>`,
  );
  const phone = startPhone({ definition: sections.join('') });
  phone.plan({ method: 'getCustomeFormDetails', answer: '[{"fieldType":"text","fieldLebal":"Wish"}]' });
  phone.plan({ method: 'getCustomeFormDetails', status: 500 });
  getForm(0);
  await until('the first form', () => heading() === 'a');
  getForm(1);
  await until('the failure', () => phone.dialogs().length > 0);
  // Section b was asked for but never drawn, so `formState` must still hold section a. Otherwise
  // the wishes typed into form a would go out under the id and the address of b.
  await sendValueToServer(1);
  const mail = phone.received().find(({ method }) => method === 'sendCustomMailTemplate');
  expect(Object.fromEntries(mail?.fields ?? [])).toMatchObject({
    formPageId: 'form_a',
    emailId: 'a@x.example',
  });
});

test('Of two forms that were asked for, the later one shows, also when the earlier one comes first', async () => {
  const phone = phoneWithForms({ firstReply: { answer: '[]' } });
  phone.plan({ method: 'getAppCustomFormDetails', answer: '[]', held: true });
  getForm(1);
  const earlier = showCustomPage(1, 1);
  document.body.click();
  const later = showAppointmentPage(1);
  // The custom form's reply is in while that of the appointment is still held, so the earlier form
  // has its chance to show before the later one comes.
  await earlier;
  phone.release();
  await later;
  expect(activePage()?.querySelector('#appDiv')).not.toBeNull();
});
