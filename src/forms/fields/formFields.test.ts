/*
 * Draws fields of the various kinds on a page, fills them and reads them back through
 * `checkFields`. The helper `form` draws at once and returns the reading as a function, so a test
 * can fill the controls in between. Drawing and reading share one set of rules, and a field's
 * place in the list is both its number and the id of its controls.
 */
import { expect, test } from 'vitest';
import { startPhone } from '../../../test/phone';
import { arabic } from '../../catalogue/quorvel_language';
import { byId } from '../../platform/elements';
import { html } from '../../platform/markup';
import { activePage } from '../../platform/pages';
import { persistent } from '../../platform/stores';
import { appendHtml } from '../../shell/appendHtml';
import { priceFields } from '../custom/priceFields';
import { formSubmission } from '../sending/formSubmission';
import { checkFields, drawField, type FormField, type FormRules, fieldsIn } from './formFields';

const rules: FormRules = { select: (chosen) => chosen.textContent ?? '', tested: 'filled' };
/**
 * Positions start at 1 and the count is a text: offers('S', 'M') gives countSubField "2", with
 * S/v1 under 1 and M/v2 under 2.
 */
const offers = (...labels: string[]) => ({
  countSubField: String(labels.length),
  ...Object.fromEntries(
    labels.map((label, i) => [i + 1, { subFieldLebal: label, subFieldValue: `v${i + 1}` }]),
  ),
});

/** Draws the fields on a page and returns what a form of these rules reads there. */
function form(fields: FormField[], own: Partial<FormRules> = {}) {
  const all = { ...rules, ...own };
  appendHtml(html`${fields.map((field, n) => drawField(field, n, all))}`, 2, 1);
  return () =>
    checkFields(
      fields.map((field) => field.fieldType),
      fields.map((field) => field.mandatory),
      all,
    );
}

test('Every kind is read as it was filled, and the submission numbers the fields', () => {
  startPhone();
  // The unknown kind draws nothing but still uses up number 1, so the checkboxes after it are 2
  // and 3.
  const read = form([
    { fieldType: 'text', fieldLebal: 'Tea & cake & more' },
    { fieldType: 'hologram', fieldLebal: 'Unknown' },
    { fieldType: 'checkbox', fieldLebal: 'Size', ...offers('S', 'M', 'L') },
    { fieldType: 'checkbox', fieldLebal: 'Colour', ...offers('Red', 'Blue') },
    { fieldType: 'radio', fieldLebal: 'Pickup', ...offers('Yes', 'No') },
    { fieldType: 'select', fieldLebal: 'Base', ...offers('Sponge', 'Carrot') },
    { fieldType: 'multiselect', fieldLebal: 'Extras', ...offers('Candles', 'Card', 'Box') },
    { fieldType: 'country', fieldLebal: 'Ignored' },
    { fieldType: 'textarea' },
  ]);
  byId<HTMLInputElement>('0')!.value = ' "Nora" ';
  // All boxes of one field carry the same id, so a lookup of a single element would not reach the
  // later ones.
  const boxes = (n: number) => Array.from(document.querySelectorAll<HTMLInputElement>(`[id="${n}"]`));
  for (const i of [0, 2]) boxes(2)[i]!.click();
  boxes(3)[1]!.click();
  byId<HTMLSelectElement>('5')!.selectedIndex = 1;
  for (const i of [0, 2]) byId<HTMLSelectElement>('6')!.options[i]!.selected = true;
  byId<HTMLSelectElement>('7')!.value = "Cote D'ivoire";

  const { values, refused } = read();
  expect(refused).toBeUndefined();
  // Undefined stands for the unknown kind and for the radio field without a choice; the untouched
  // textarea reads as an empty text. Boxes and lists give their labels here, not v1 or v2. Of
  // "Nora" the blanks around it go and the quotation marks stay.
  expect(values).toEqual([
    '"Nora"',
    undefined,
    'S,L',
    'Blue',
    undefined,
    'Carrot',
    'Candles,Box',
    "Cote D'ivoire",
    '',
  ]);

  const sent = formSubmission(
    {
      types: ['text', 'radio', 'text'],
      labels: ['Tea & cake & more', 'Pickup', undefined],
      values: ['é', undefined, ''],
    },
    [['deviceType', 'Device Type', 12.5]],
  );
  // The extra entry takes number 3, after the three fields, and stays a number. Field 1 has no
  // value but keeps its label and type, while field 2, empty and without a label, appears nowhere.
  // Just the first "&" of a label becomes "and".
  expect(sent).toEqual({
    values: '{"0":"é","3":12.5}',
    labels: '{"0":"Tea and cake & more","1":"Pickup","3":"Device Type"}',
    types: '{"0":"text","1":"radio","3":"deviceType"}',
  });
});

test('What is chosen from the start; a list may begin with a hint', () => {
  startPhone();
  const chosen = (label: string, at: number): FormField => {
    const field: FormField = { fieldType: 'select', fieldLebal: label, ...offers('Pick one', 'A', 'B') };
    if (at) field[`${at}`]!.defaulSetOption = '1';
    return field;
  };
  const value = { select: (option: HTMLOptionElement) => option.value.trim(), firstIsHint: true };
  // With a hint, "Pick one" is drawn with a blank as its value, which is trimmed to an empty text.
  // In the second field the entry marked at position 3 wins over the hint.
  expect(form([chosen('x', 0), chosen('y', 3)], value)().values).toEqual(['', 'v3']);
  // Without the hint rule the first entry is an ordinary choice, and the visible text is sent.
  expect(form([chosen('x', 0), chosen('y', 3)])().values).toEqual(['Pick one', 'B']);
});

test.each(['text', 'date', 'gender', 'country', 'checkbox', 'radio', 'multiselect', 'uploadPicture'])(
  'An empty field of the kind %s is refused only when it is mandatory, in Arabic too',
  (fieldType) => {
    startPhone();
    // The language is set before drawing, because the texts are looked up then. "Nothing chosen"
    // is recognised by the control's value, which must not change with the language.
    arabic();
    const field: FormField = { fieldType, fieldLebal: 'x', ...offers('A', 'B') };
    expect(form([{ ...field, mandatory: 0 }])().refused).toBeUndefined();
    expect(form([{ ...field, mandatory: '1' }])().refused).toMatchObject({ n: 0, fault: 'empty' });
  },
);

test.each([
  ['mandatory', [undefined, undefined, 'phone']],
  ['filled', [undefined, 'phone', 'phone']],
] as const)('Phone numbers are tested: %s', (tested, faults) => {
  startPhone();
  const phone = (mandatory: number, typed: string) => {
    const read = form([{ fieldType: 'phone', mandatory }], { tested });
    byId<HTMLInputElement>('0')!.value = typed;
    return read().refused?.fault;
  };
  // An empty optional field passes under both rules. "x1" in an optional field is refused only
  // under "filled"; in a mandatory one it is refused under both.
  expect([phone(0, ''), phone(0, 'x1'), phone(1, 'x1')]).toEqual(faults);
});

test('A reply that is no list has no fields, and no kind is taken from the language itself', () => {
  expect(fieldsIn('<html>')).toBeNull();
  expect(fieldsIn('{"a":1}')).toBeNull();
  expect(fieldsIn('[{"fieldType":"text"},"",{"fieldType":"text"}]')).toHaveLength(2);
  // Every object inherits "constructor", so a plain lookup would find a function there; `kindOf`
  // accepts own keys only.
  expect(drawField({ fieldType: 'constructor' }, 0, rules)).toBeNull();
});

test('What the service sends as null shows as nothing, and a null among the fields is passed over', () => {
  startPhone();
  persistent.set('amountCurrency', 'EUR');
  const empty = { subFieldLebal: null, subFieldValue: null };
  const field = { fieldLebal: null, mandatory: 1, countSubField: 1, 1: empty };
  const reply = ['text', 'select', 'listPrice'].map((fieldType) => ({ fieldType, ...field }));
  // The null at the end is dropped, and the nulls within the three fields become absent
  // properties.
  const fields = fieldsIn(JSON.stringify([...reply, null])) ?? [];
  expect(fields).toHaveLength(3);
  form(fields, { labelsInside: true, kinds: priceFields });
  const page = activePage() as HTMLElement;
  // The label is absent, so the placeholder is just the mark " *" of a mandatory field.
  expect(page.querySelector('input')?.placeholder.trim()).toBe('*');
  expect(page.innerHTML).not.toMatch(/null|undefined/);
});
