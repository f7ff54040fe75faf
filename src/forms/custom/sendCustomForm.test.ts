import { beforeEach, expect, test, vi } from 'vitest';
import { repliesIn } from '../../../test/leftovers';
import { hurryTime, pass } from '../../../test/ownTime';
import { type Phone, startPhone, until } from '../../../test/phone';
import { CONNECTION_LOST } from '../../../test/screens';
import { isBusy } from '../../platform/busy';
import { all, byId, fieldValue } from '../../platform/elements';
import { call } from '../../platform/operations';
import { activePage } from '../../platform/pages';
import { persistent } from '../../platform/stores';
import { leaveScreen } from '../../platform/visits';
import { setFilePath } from '../fields/attachments';
import type { FormField } from '../fields/formFields';
import { getForm } from '../formbuilder';
import { paypalFormbuilderReturn } from './formPayment';
import { sendOnServerSuccess, sendValueToServer } from './sendCustomForm';

beforeEach(hurryTime);

const field = (fieldType: string, more: Partial<FormField> = {}): FormField => ({
  fieldType,
  fieldLebal: fieldType,
  ...more,
});

const priceList = (...prices: string[]): FormField =>
  field('listPrice', {
    countSubField: prices.length,
    ...Object.fromEntries(prices.map((price, i) => [i + 1, { subFieldLebal: 'Cake', subFieldValue: price }])),
  });

const category = (optionType: string): FormField =>
  field('category', {
    category: {
      optionType,
      list: [{ catName: 'Dark & "white"', subcat: [{ subCatName: 'Nuts', price: '2.50' }] }],
    },
  });

/** Opens a form of these fields, whose section has these settings. Forms that are asked for after it get the later fields. */
async function openForm(
  fields: FormField[],
  settings: Record<string, string> = {},
  ...later: FormField[][]
): Promise<Phone> {
  const all = {
    customFormName: 'Order',
    requestEmail: 'cakes@quorvel.example',
    submissionErrorMsg: 'Missing',
    submissionSuccessMsg: 'Thanks',
    enableUserEmail: '1',
    paypalId: 'till@quorvel.example',
    defaultCurrency: 'EUR',
    ...settings,
  };
  const section = (n: number, custom: Record<string, string>) => {
    const elements = Object.entries(custom).map(([name, value]) => `<${name}>${value}</${name}>`);
    return `<Formbuilder indexval="${n}"><formbuilderId>custom</formbuilderId><formbuilderPageId>form_${n + 1}</formbuilderPageId><custom>${elements.join('')}</custom></Formbuilder>`;
  };
  const other = { ...settings, customFormName: 'Other', submissionSuccessMsg: 'Noted' };
  const phone = startPhone({ definition: section(0, all) + section(1, other) });
  persistent.set('applicationID', '4711');
  persistent.set('AppName', 'Café');
  phone.methods.getDeviceToken = () => 'token';
  phone.methods.getFileSize = () => 1;
  phone.plan({ method: 'getCustomeFormDetails', answer: JSON.stringify(fields) });
  for (const list of later) phone.plan({ method: 'getCustomeFormDetails', answer: JSON.stringify(list) });
  // A form that was sent has to stand empty again also when the service can't be asked for its fields.
  phone.plan({ method: 'getCustomeFormDetails', status: 500, keep: true });
  getForm(0);
  await until('the form', () => activePage()?.querySelector('h2'));
  return phone;
}

const submit = () => document.querySelector<HTMLElement>('.custom-form > .ui-btn')?.click();

function choose(id: string, index: number): void {
  const list = byId<HTMLSelectElement>(id) as HTMLSelectElement;
  list.selectedIndex = index;
  list.dispatchEvent(new Event('change', { bubbles: true }));
}

/** What the service got with the last call of a method. */
const sent = (phone: Phone, method: string) => {
  const call = phone
    .received()
    .filter((one) => one.method === method)
    .at(-1);
  return call && (Object.fromEntries(call.fields) as Record<string, string>);
};

/** The checkout page that the host got last. */
function checkout(phone: Phone): Record<string, string> | undefined {
  const request = phone
    .requests()
    .filter((text) => text.startsWith('foodpaypal:'))
    .at(-1);
  if (!request) return undefined;
  const page = new DOMParser().parseFromString(decodeURI(request.slice('foodpaypal:'.length)), 'text/html');
  return Object.fromEntries(new FormData(page.forms[0])) as Record<string, string>;
}

test('A form without payment is mailed, in this order of fields, and stands empty again', async () => {
  const phone = await openForm([field('text', { fieldLebal: 'Tea & cake', mandatory: 1 }), field('gender')]);
  submit();
  expect(document.querySelector('.field-error')?.id).toBe('0');
  byId<HTMLInputElement>('0')!.value = ' ]]> ';
  submit();
  await until('the empty form', () => fieldValue('0') === '');

  const [call, ...others] = phone.received().filter(({ method }) => method === 'sendCustomMailTemplate');
  expect(others).toEqual([]);
  expect(call?.fields).toEqual([
    ['appId', '4711'],
    ['formPageId', 'form_1'],
    ['emailId', 'cakes@quorvel.example'],
    ['subject', ''],
    ['alertMe', ''],
    ['formName', 'Order'],
    ['formData', '{"0":"]]>","1":"","2":"token","3":"android"}'],
    ['image', ''],
    ['imageName', '{"0":"Tea and cake","1":"gender","2":"Device Token","3":"Device Type"}'],
    ['userEmail', ''],
    ['formFields', '{"0":"text","1":"gender","2":"deviceToken","3":"deviceType"}'],
    ['mailHeadingText', ''],
    ['appName', 'Café'],
    ['enableUserEmail', '1'],
  ]);
  expect(document.getElementById('scuccessPopup')?.textContent).toBe('Thanks');
});

test('A failed send keeps what was filled in, with its files', async () => {
  const phone = await openForm([field('text'), field('uploadPicture')]);
  phone.plan({ method: 'sendCustomMailTemplate', status: 500 });
  byId<HTMLInputElement>('0')!.value = 'Nora';
  submit();
  await until('the alert', () => phone.dialogs().length > 0);
  expect(phone.dialogs()).toEqual([expect.stringContaining(CONNECTION_LOST)]);
  expect(fieldValue('0')).toBe('Nora');

  byId('1')?.click();
  setFilePath('/sd/cake.png');
  submit();
  const upload = phone.calls.find((call) => call.name === 'uploadMultipleFiles');
  expect([upload?.args[4], upload?.args[8]]).toEqual([1, '/sd/cake.png,']);
  expect(upload?.args[6]).toContain('"1":"cake.png"');
  // The host tells that the form has arrived: the next one has no file and goes to the service.
  sendOnServerSuccess();
  await until('the empty form', () => byId('1')?.textContent === 'Attach File');
  submit();
  await until('the mail', () => sent(phone, 'sendCustomMailTemplate')?.formData?.includes('"1":""'));
});

test('The chosen prices are shown, recorded and paid as one amount, and a saved form comes first', async () => {
  const fields = [priceList('10', '1,200', '12,50'), category('subcatPrice'), field('select')];
  const phone = await openForm(fields, { payStatus: '1', payObtion: 'totalPay', amountLabel: 'To pay' });
  const totals = [1, 2, 3].map((index) => {
    choose('0', index);
    return fieldValue('payId');
  });
  expect(totals).toEqual(['10', '1200', '12.5']);
  choose('1', 1);
  submit();
  expect(document.querySelector('.field-error')?.id).toBe('subcate');
  choose('subcate', 1);
  expect(fieldValue('payId')).toBe('15');
  choose('1', 0);
  expect([byId('subcate'), fieldValue('payId')]).toEqual([null, '12.5']);

  phone.plan({ method: 'saveCustomMailTemplate', status: 500 });
  submit();
  await until('the alert', () => phone.dialogs().length > 0);
  expect(checkout(phone)).toBeUndefined();

  phone.press('OK');
  submit();
  await until('the checkout', () => checkout(phone));
  const { formData, requestId } = sent(phone, 'saveCustomMailTemplate') ?? {};
  expect(JSON.parse(formData as string)).toMatchObject({
    0: 'Cake(EUR 12,50)',
    1: '',
    6: 'totalPayment',
    7: '12.5',
    8: 'EUR',
  });
  expect(fieldValue('payId')).toBe('12.5');
  expect(checkout(phone)).toMatchObject({
    business: 'till@quorvel.example',
    item_name: 'Payment for Café(4711)',
    amount: '12.50',
    currency_code: 'EUR',
    custom: requestId,
  });

  paypalFormbuilderReturn('decline');
  pass(600);
  await repliesIn();
  expect(byId<HTMLSelectElement>('0')?.selectedIndex).toBe(3);
  paypalFormbuilderReturn('Success');
  await until('the empty form', () => byId<HTMLSelectElement>('0')?.selectedIndex === 0);
  expect(persistent.get('FbPaymentSuccess')).toBe('null');
});

test.each([
  ['', 'refused'],
  ['abc', 'refused'],
  ['12,50', '12.50'],
  ['1e3', 'refused'],
  ['0.0', 'mailed'],
  ['25', '25.00'],
  ['7.999', '8.00'],
])('The user’s own amount "%s": %s', async (typed, outcome) => {
  const phone = await openForm([field('text')], { payStatus: '1', payObtion: 'payAmtcust' });
  byId<HTMLInputElement>('payId')!.value = typed;
  byId<HTMLSelectElement>('amount_currency')!.value = 'GBP';
  submit();
  if (outcome === 'refused') {
    expect(document.querySelector('.field-error')?.id).toBe('payId');
    expect(phone.received()).toHaveLength(1);
  } else if (outcome === 'mailed') {
    await until('the mail', () => sent(phone, 'sendCustomMailTemplate'));
  } else {
    await until('the checkout', () => checkout(phone));
    expect(checkout(phone)).toMatchObject({ amount: outcome, currency_code: 'GBP' });
    const values = JSON.parse(sent(phone, 'saveCustomMailTemplate')?.formData as string);
    expect(Number(values[6])).toBe(Number(outcome));
  }
});

test.each([
  [{ payStatus: '1', payObtion: 'payAmt', paypalAmount: '1,200' }, ['payIdDefault', 'payId'], '1200'],
  [{ payStatus: '0', payObtion: 'payAmt' }, ['payIdDefault'], undefined],
  [{ payStatus: '0.0', payObtion: 'payAmtcust' }, [], undefined],
  [{ payStatus: '1', payObtion: '' }, ['payIdDefault'], undefined],
])('Amount rows and the amount to pay of %j', async (settings, rows, amount) => {
  const phone = await openForm([priceList('10')], settings);
  expect(all('.amount', activePage() ?? document).map((input) => input.id)).toEqual(rows);
  choose('0', 1);
  if (rows.length > 0) expect(fieldValue('payIdDefault')).toBe('10');
  submit();
  const method = amount ? 'saveCustomMailTemplate' : 'sendCustomMailTemplate';
  await until('the form', () => sent(phone, method));
  const { 3: total, 5: recorded, 6: paid } = JSON.parse(sent(phone, method)?.formData as string);
  if (amount) expect([recorded, paid]).toEqual([10, amount]);
  else expect(total).toBe(10);
});

test.each([
  ['totalPay', ['1', '21', '32', '32.00']],
  // What the user pays is his own affair, once he has seen the prices.
  ['payAmtcust', ['0.0', '21', '21', '21.00']],
])('With "%s" a plain list of numbers is paid as it is shown', async (payObtion, amounts) => {
  const list = (...numbers: string[]) => ({
    countSubField: numbers.length,
    ...Object.fromEntries(numbers.map((one, i) => [i + 1, { subFieldLebal: one, subFieldValue: one }])),
  });
  const table = field('select', list('1', '١٢', '4 guests'));
  const phone = await openForm([priceList('20'), table], { payStatus: '1', payObtion });
  const shown = [fieldValue('payId')];
  choose('0', 1);
  shown.push(fieldValue('payId'));
  choose('1', 2);
  choose('1', 1);
  shown.push(fieldValue('payId'));
  submit();
  await until('the checkout', () => checkout(phone));
  expect([...shown, checkout(phone)?.amount]).toEqual(amounts);
});

test.each([
  ['the owner’s amount', [priceList('20')], '50', '50.00'],
  ['the owner’s amount', [field('text'), priceList('20')], '50', '50.00'],
  ['the owner’s amount', [category('subcat')], '50', '50.00'],
  ['the owner’s amount', [category('subcat'), priceList('20')], '50', '50.00'],
  [
    'a list of numbers alone',
    [field('select', { countSubField: 1, 1: { subFieldValue: '4' } })],
    '4',
    '4.00',
  ],
  ['nothing', [field('text')], '0.0', undefined],
])('While no price is chosen, %s is shown and asked for (%#)', async (_, fields, shown, amount) => {
  const phone = await openForm(fields, { payStatus: '1', payObtion: 'totalPay', paypalAmount: '50' });
  expect(fieldValue('payId')).toBe(shown);
  // Every text that was typed tells of a change, and a category can be taken back.
  document.querySelector('.custom-form input[id="0"]')?.dispatchEvent(new Event('change', { bubbles: true }));
  if (fields[0]?.category) {
    choose('0', 1);
    choose('subcate', 1);
    choose('0', 0);
  }
  expect(fieldValue('payId')).toBe(shown);
  submit();
  await until('the form', () => checkout(phone) ?? sent(phone, 'sendCustomMailTemplate'));
  expect(checkout(phone)?.amount).toBe(amount);
});

test.each([
  ['totalPay', ['0'], '0'],
  ['payAmtcust', ['0'], '0'],
  ['payAmtcust', ['10', '10'], '10'],
])('With "%s" each chosen price counts, also 0 and the same again: %j', async (payObtion, prices, total) => {
  await openForm([priceList(...prices)], { payStatus: '1', payObtion, paypalAmount: '50' });
  for (const index of prices.keys()) {
    byId<HTMLInputElement>('payId')!.value = '50';
    choose('0', index + 1);
  }
  expect(fieldValue('payId')).toBe(total);
});

test('The amount of a form that was left doesn’t count', async () => {
  const guests = field('select', { countSubField: 1, 1: { subFieldLebal: '3 guests', subFieldValue: '3' } });
  const phone = await openForm([guests], { payStatus: '1', payObtion: 'totalPay' });
  byId('contentHolder5')!.innerHTML = '<input id="payId" value="99">';
  submit();
  await until('the checkout', () => checkout(phone));
  expect(checkout(phone)?.amount).toBe('3.00');
});

test.each([
  ['1.200,50', '1200.50'],
  ['1,200.50', '1200.50'],
  ['1,234,567', '1234567.00'],
  ['1.234.567', '1234567.00'],
  ['1 200,5', '1200.50'],
  ['0,500', '0.50'],
  ['1.25', '1.25'],
  ['€12.50', '12.50'],
  ['١٢٫٥٠', '12.50'],
  ['12,50 EUR', '12.50'],
  ['Rs.1,200 each', '1200.00'],
])(
  'The price "%s" is paid as its writer meant it, from a list or without any field',
  async (price, amount) => {
    for (const [fields, payObtion] of [
      [[priceList(price)], 'totalPay'],
      [[], 'payAmt'],
    ] as const) {
      const phone = await openForm([...fields], { payStatus: '1', payObtion, paypalAmount: price });
      if (fields.length > 0) choose('0', 1);
      submit();
      await until('the checkout', () => checkout(phone));
      expect(checkout(phone)?.amount).toBe(amount);
      paypalFormbuilderReturn('decline');
    }
  },
);

test.each([
  ['', ['Select']],
  [{ 2: { catName: 'Dark', subcat: '' }, 5: null }, ['Select', 'Dark']],
])('A category whose list is %j is drawn', async (list, entries) => {
  await openForm([field('category', { category: { optionType: 'subcat', list: list as never } })]);
  expect(all('.custom-form option').map((option) => option.textContent)).toEqual(entries);
  choose('0', entries.length - 1);
});

test('From the tap until it stands empty again, a form is sent once', async () => {
  const phone = await openForm([field('text')]);
  const first = sendValueToServer(1);
  await sendValueToServer(1);
  await until('the thanks', () => document.getElementById('scuccessPopup')?.textContent === 'Thanks');
  await Promise.all([sendValueToServer(1), first]);
  expect(phone.received().filter(({ method }) => method === 'sendCustomMailTemplate')).toHaveLength(1);
});

test('A paid form is saved and handed to the host once, and again for who is back without having paid', async () => {
  const phone = await openForm([], { payStatus: '1', payObtion: 'payAmt', paypalAmount: '5' });
  const saved = () => phone.received().filter(({ method }) => method === 'saveCustomMailTemplate').length;
  const handedOver = () => phone.requests().filter((text) => text.startsWith('foodpaypal:')).length;
  submit();
  await until('the checkout', () => handedOver() === 1);
  pass(500);
  submit();
  await repliesIn();
  expect([saved(), handedOver()]).toEqual([1, 1]);

  paypalFormbuilderReturn('decline');
  await until('the form without an overlay', () => !isBusy());
  submit();
  await until('the second checkout', () => handedOver() === 2);
  // This time the host says nothing.
  await until('the form without an overlay', () => !isBusy());
  submit();
  await until('the third checkout', () => handedOver() === 3);
  expect(saved()).toBe(3);
});

test.each([
  ['mailed', {}, 'sendCustomMailTemplate'],
  ['paid', { payStatus: '1', payObtion: 'payAmt', paypalAmount: '5' }, 'saveCustomMailTemplate'],
])('A form is not %s while the service’s program breaks off', async (_, settings, method) => {
  const phone = await openForm([field('text')], settings);
  phone.plan({ method, body: '<br />\n<b>Fatal error</b>: Out of memory' });
  byId<HTMLInputElement>('0')!.value = 'Nora';
  await sendValueToServer(1);
  expect(phone.dialogs()).toEqual([expect.stringContaining(CONNECTION_LOST)]);
  expect([fieldValue('0'), checkout(phone)]).toEqual(['Nora', undefined]);
});

test.each(['the service', 'the host'])(
  'A late success told by %s is not that of a form that has failed since',
  async (teller) => {
    const phone = await openForm([field('uploadPicture')], {}, [field('text')]);
    if (teller === 'the host') {
      byId('0')?.click();
      setFilePath('/sd/cake.png');
    } else phone.plan({ method: 'sendCustomMailTemplate', answer: '', held: true });
    const first = sendValueToServer(1);
    await until('the first form', () => teller === 'the host' || sent(phone, 'sendCustomMailTemplate'));

    getForm(1);
    await until('the other form', () => activePage()?.querySelector('h2')?.textContent === 'Other');
    byId<HTMLInputElement>('0')!.value = 'Nora';
    phone.plan({ method: 'sendCustomMailTemplate', status: 500 });
    await sendValueToServer(1);

    if (teller === 'the host') sendOnServerSuccess();
    else phone.release();
    await first;
    expect([byId('scuccessPopup')?.textContent, fieldValue('0')]).toEqual([undefined, 'Nora']);
  },
);

test('A form with files waits while the host sends another, which it would take the answer for', async () => {
  const phone = await openForm([field('uploadPicture')], {}, [field('uploadPicture'), field('text')]);
  const attachAndSend = () => {
    byId('0')?.click();
    setFilePath('/sd/cake.png');
    return sendValueToServer(2);
  };
  const first = attachAndSend();
  getForm(1);
  await until('the other form', () => activePage()?.querySelector('h2')?.textContent === 'Other');
  byId<HTMLInputElement>('1')!.value = 'Nora';
  await attachAndSend();
  expect(phone.dialogs()).toEqual([expect.stringContaining('still on its way')]);
  sendOnServerSuccess();
  await first;
  expect([phone.calls.filter(({ name }) => name === 'uploadMultipleFiles').length, fieldValue('1')]).toEqual([
    1,
    'Nora',
  ]);
});

test('The total is in whole cents, and a list of several choices counts only with a single one', async () => {
  const extras = { ...priceList('٥', '7'), fieldType: 'multiselect' };
  await openForm([priceList('0.1'), priceList('0.2'), extras], { payStatus: '1', payObtion: 'totalPay' });
  const totals = all('[multiple] option').map((extra) => {
    (extra as HTMLOptionElement).selected = true;
    for (const id of ['0', '1']) choose(id, 1);
    return fieldValue('payId');
  });
  expect(totals).toEqual(['5.3', '0.3']);
});

test('Who leaves a form while it is being saved is not led to PayPal', async () => {
  const phone = await openForm([], { payStatus: '1', payObtion: 'payAmt', paypalAmount: '5' });
  const sending = sendValueToServer(0);
  leaveScreen();
  await sending;
  expect(sent(phone, 'saveCustomMailTemplate')).toBeDefined();
  expect(checkout(phone)).toBeUndefined();
});

test('A payment thanks for the form that the host was handed, and empties no other that had to wait for it', async () => {
  const paid = { payStatus: '1', payObtion: 'payAmt', paypalAmount: '5' };
  const phone = await openForm([], paid, [field('text')]);
  submit();
  await until('the checkout', () => checkout(phone));
  // PayPal's screen doesn't come before the answer.
  vi.clearAllTimers();
  getForm(1);
  await until('the other form', () => activePage()?.querySelector('h2')?.textContent === 'Other');
  byId<HTMLInputElement>('0')!.value = 'Nora';
  await sendValueToServer(1);
  expect(phone.dialogs()).toEqual([expect.stringContaining('still on its way')]);
  paypalFormbuilderReturn('Success');
  pass(1000);
  await repliesIn();
  expect([byId('scuccessPopup')?.textContent, fieldValue('0')]).toEqual(['Thanks', 'Nora']);
});

test('A form whose checkout is asked for again by name stands empty once it is paid', async () => {
  const phone = await openForm([field('text')], { payStatus: '1', payObtion: 'payAmt', paypalAmount: '5' });
  byId<HTMLInputElement>('0')!.value = 'Nora';
  submit();
  await until('the checkout', () => checkout(phone));
  paypalFormbuilderReturn('decline');
  await until('the form without an overlay', () => !isBusy());
  call('saveOnServerSuccess');
  paypalFormbuilderReturn('Success');
  await until('the empty form', () => fieldValue('0') === '');
});
