import { expect, test } from 'vitest';
import { ida, signUpPhone } from '../../../test/rooms/signUp';
import type { FormField } from '../../forms/fields/formFields';

test.each([
  ['nothing', { customname: '', email: '' }, 'Please enter full name'],
  ['a name of blanks', { customname: '  ' }, 'Please enter full name'],
  ['no address', { email: ' ' }, 'Please enter email'],
  ['half an address', { email: 'ida@b.e' }, 'Please enter Valid email'],
  ['no password', { password: '' }, 'Please enter password'],
  ['the name as password', { customname: 'Coffee-12' }, 'password should not contain name'],
  ['no second password', { cpassword: '' }, 'Please enter confirm password'],
  ['another second password', { cpassword: 'coffee-12' }, 'Password does not match!'],
  ['no phone number', { contact: ' ' }, 'Please enter phone.'],
])('A sign-up with %s stays on the page', async (_, typed, message) => {
  const phone = await signUpPhone({ enableUniquePhone: '1' });
  phone.type({ ...ida, ...typed });
  phone.send();
  expect(await phone.told()).toBe(message);
  expect(phone.registrations()).toHaveLength(0);
});

test('A field that is left tells its fault, and is content once it is right', async () => {
  const phone = await signUpPhone();
  const field = (id: string) => document.querySelector(`#register input[id="${id}"]`) as HTMLInputElement;
  phone.type({ email: 'ida' });
  field('email').focus();
  field('password').focus();
  expect(await phone.told()).toBe('Please enter valid email');
  phone.type({ email: ida.email, password: 'Coffee' });
  field('email').focus();
  field('password').focus();
  field('contact').focus();
  expect(document.querySelectorAll('.account-message:not([hidden])')).toHaveLength(0);
});

const choice = (label: string, value = label, chosen = 0) => ({
  subFieldLebal: label,
  subFieldValue: value,
  defaulSetOption: chosen,
});
const fields: FormField[] = [
  { fieldType: 'text', fieldLebal: 'Tea & Co & <b>News</b>', mandatory: '1' },
  { fieldType: 'phone', fieldLebal: 'Fax', mandatory: 0 },
  { fieldType: 'email', fieldLebal: 'Invoice', mandatory: 0 },
  {
    fieldType: 'checkbox',
    fieldLebal: 'Hobbies',
    mandatory: 1,
    countSubField: 2,
    1: choice('Golf'),
    2: choice('Chess'),
  },
  { fieldType: 'radio', fieldLebal: 'Size', countSubField: 1, 1: choice('L') },
  {
    fieldType: 'select',
    fieldLebal: 'Table',
    countSubField: 2,
    1: choice('Window', 'w'),
    2: choice('Counter', 'c', 1),
  },
  { fieldType: 'gender', fieldLebal: 'Gender' },
  { fieldType: 'constructor', fieldLebal: 'Unknown' },
];

test('The app’s own fields are checked in their order and sent with the registration', async () => {
  const phone = await signUpPhone({}, fields);
  const shown = (document.querySelector('#register') as HTMLElement).innerHTML;
  expect(shown).toContain('placeholder="Tea &amp; Co &amp; &lt;b&gt;News&lt;/b&gt; *"');
  const refusals: string[] = [];
  const sendAnd = async (typed: Record<string, string>) => {
    phone.type(typed);
    phone.send();
    refusals.push(...phone.dialogs());
    phone.press('OK');
  };
  await sendAnd({ ...ida, 1: 'x', 2: 'y' });
  await sendAnd({ 0: ' yes ' });
  await sendAnd({ 1: ' 0x1F ' });
  await sendAnd({ 2: '' });
  expect(refusals.map((text) => text.split('\n').find((line) => line.startsWith('*')))).toEqual([
    '*Tea & Co & <b>News</b> field cannot be left blank',
    '*"Fax"not valid',
    '*"Invoice" not valid email !',
    '*Hobbies field cannot be left blank',
  ]);
  for (const box of document.querySelectorAll<HTMLInputElement>('#register [type=checkbox]')) box.click();
  phone.send();
  const form = Object.fromEntries(await phone.registration());
  expect(JSON.parse(form.formData ?? '')).toEqual({
    ...{ 0: 'yes', 1: '0x1F', 2: '', 3: 'Golf,Chess', 5: 'Counter', 6: 'Select Gender' },
  });
  expect(JSON.parse(form.formLabel ?? '')[0]).toBe('Tea and Co & <b>News</b>');
  expect(Object.values(JSON.parse(form.formFields ?? ''))).toEqual(fields.map(({ fieldType }) => fieldType));
});

test('A label that is too long for its field stands above it', async () => {
  const labels = ['Hobby', 'How did you hear about our workshops?'];
  await signUpPhone(
    {},
    labels.map((fieldLebal) => ({ fieldType: 'text', fieldLebal })),
  );
  const rows = Array.from(document.querySelectorAll('.customField'), (row) => [
    row.querySelector('.label-head')?.textContent,
    row.querySelector('input')?.placeholder,
  ]);
  expect(rows).toEqual([
    [undefined, labels[0]],
    [labels[1], ''],
  ]);
});
