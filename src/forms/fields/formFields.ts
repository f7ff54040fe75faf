import { text } from '../../catalogue/quorvel_language';
import { jsonIn, listIn, recordWith } from '../../platform/json';
import { html, type Markup, tap, thisElement } from '../../platform/markup';
import { session } from '../../platform/stores';
import { hasFile } from './attachments';
import { countryList, NO_COUNTRY } from './countryField';
import { entry, labelled, pickedControl } from './fieldMarkup';
import './fieldPickers';
import { formState } from '../formState';
import { type Control, controls } from './shownControls';
import { IsNumeric1, validateForm1 } from './textChecks';

/** A field that the app owner has put into a form, as the service describes it. */
export interface FormField {
  fieldType: string;
  fieldLebal?: string;
  /** 1 when it has to be filled, as a number or a text; so are the other marks. */
  mandatory?: number | string;
  countSubField?: number | string;
  /** What can be chosen, by its position from 1. */
  [position: `${number}`]: SubField | undefined;
  /** Only in a category field. */
  category?: FieldCategories;
}

export interface SubField {
  subFieldLebal?: string;
  /** In a price list it is the price. */
  subFieldValue?: string;
  /** 1 when it is chosen from the start. */
  defaulSetOption?: number | string;
}

interface FieldCategories {
  /** "subcat" when the choices within the categories have no prices. */
  optionType: string;
  list: Category[];
}

export interface Category {
  catName: string;
  subcat?: SubCategory[];
}

export interface SubCategory {
  subCatName: string;
  price: string;
}

/** What differs between the forms that are made of these fields. */
export interface FormRules {
  /** What the chosen entry of a "select" field is sent as. */
  select(chosen: HTMLOptionElement): string;
  /** The first entry of a "select" field says what to choose and can't be chosen itself. */
  firstIsHint?: boolean;
  /** Which phone and e-mail fields have to hold a number or an address. */
  tested: 'mandatory' | 'filled';
  /** A gender or radio field without a choice is sent as an empty text. */
  emptyWithoutChoice?: boolean;
  /** Labels stand in the fields themselves; the form uses `drawControl` and draws what is around it. */
  labelsInside?: boolean;
  /** Kinds of field that only this form has. */
  kinds?: Readonly<Record<string, FieldKind>>;
}

export interface FieldKind {
  /** The control, whose id is the field's number. */
  draw(field: FormField, n: number, rules: FormRules): Markup;
  read(controls: readonly Control[], rules: FormRules): Reading;
  /** A label that takes the place of the field's own. */
  label?(): string;
}

interface Reading {
  /** What the form sends, if anything. */
  value: string | undefined;
  isEmpty: boolean;
  /** A control that the user has begun and not finished. */
  unfinished?: HTMLElement;
}

/** The fields of a service's reply; null when it holds no list of them. */
export function fieldsIn(reply: string): FormField[] | null {
  const fields = listIn(jsonIn(reply), recordWith('fieldType'));
  // What the owner left empty can come as null, which is as good as absent.
  return fields ? JSON.parse(JSON.stringify(fields), (_, value) => value ?? undefined) : null;
}

/** The whole field with its label; nothing for a kind that the form doesn't know. */
export function drawField(field: FormField, n: number, rules: FormRules): Markup | null {
  const control = drawControl(field, n, rules);
  const label = kindOf(field.fieldType, rules)?.label?.() ?? field.fieldLebal;
  return control && labelled(label, isSet(field.mandatory), control);
}

export const drawControl = (field: FormField, n: number, rules: FormRules): Markup | null =>
  kindOf(field.fieldType, rules)?.draw(field, n, rules) ?? null;

interface CheckedFields {
  /** By the fields' numbers, up to a field that was refused. */
  values: (string | undefined)[];
  refused?: { n: number; fault: 'empty' | 'phone' | 'email'; control: HTMLElement | undefined };
}

/** Reads the fields on the shown page, in order, up to the first that is missing or wrong. */
export function checkFields(
  types: readonly string[],
  mandatory: readonly unknown[],
  rules: FormRules,
): CheckedFields {
  const values: CheckedFields['values'] = [];
  for (const [n, type] of types.entries()) {
    const found = kindOf(type, rules)?.read(controls(n), rules);
    const fault = found && faultIn(type, found, isSet(mandatory[n]), rules);
    if (fault) return { values, refused: { n, fault, control: found.unfinished ?? controls(n)[0] } };
    values.push(found?.value);
  }
  return { values };
}

function faultIn(
  type: string,
  { value = '', isEmpty, unfinished }: Reading,
  isMandatory: boolean,
  rules: FormRules,
) {
  if ((isMandatory && isEmpty) || unfinished) return 'empty';
  const isTested = { mandatory: isMandatory, filled: !isEmpty }[rules.tested];
  if (isTested && type === 'phone' && !IsNumeric1(value)) return 'phone';
  if (isTested && type === 'email' && !validateForm1(value)) return 'email';
  return null;
}

export const isSet = (mark: unknown): boolean => Number(mark) === 1;

/** What can be chosen in a field, in order. */
export const subFields = (field: FormField): SubField[] =>
  Object.entries(field)
    .filter(([position]) => Number(position) >= 1 && Number(position) <= Number(field.countSubField))
    .map(([, subField]) => (subField ?? {}) as SubField);

/** A reading of one text; `nothing` is what stands there before the user has chosen. */
export const reading = (value = '', nothing = ''): Reading => ({ value, isEmpty: value === nothing });

/**
 * The id of a control, and its label once more for readers of the screen: a label element can't name the id, because
 * pages that were left hold the same ids.
 */
const identity = (field: FormField, n: number, rules: FormRules): Markup => {
  const inside = rules.labelsInside && html`placeholder="${labelInside(field)}"`;
  return html`id="${n}" aria-label="${field.fieldLebal}" ${inside}`;
};

/** The label as it stands in a field itself, with a mark when the field has to be filled. */
export const labelInside = (field: FormField): string =>
  `${field.fieldLebal ?? ''}${isSet(field.mandatory) ? ' *' : ''}`;

const readText: FieldKind['read'] = ([control]) => reading(control?.value.trim());

const line = (type: string, autocomplete: string): FieldKind => ({
  draw: (field, n, rules) =>
    html`<input type="${type}" autocomplete="${autocomplete}" ${identity(field, n, rules)}>`,
  read: readText,
});

const picked = (picker: 'show1' | 'time1', icon: string): FieldKind => ({
  draw(field, n, rules) {
    const isDate = picker === 'show1';
    if (isDate) session.set(`ActualSelectorFor${n}`, field.fieldLebal ?? '');
    return pickedControl(
      html`${!isDate && html`class="clockpicker"`} ${identity(field, n, rules)}`,
      tap(picker, n),
      icon,
    );
  },
  read: readText,
});

/** Keeps the radio fields of all pages apart: a page that was left keeps its choices. */
let groups = 0;

const choices = (type: 'checkbox' | 'radio'): FieldKind => ({
  draw(field, n) {
    const group = `choices${groups++}`;
    const boxes = subFields(field).map(
      ({ subFieldLebal: label, defaulSetOption }) =>
        html`<label class="choice"><input type="${type}" id="${n}" name="${group}" value="${label}" ${isSet(defaulSetOption) && 'checked'}>${label}</label>`,
    );
    return html`<div class="choices" role="group" aria-label="${field.fieldLebal}">${boxes}</div>`;
  },
  read(boxes, rules) {
    const chosen = boxes.filter((box) => box.checked).map((box) => box.value);
    const isEmpty = chosen.length === 0;
    const isSent = !isEmpty || type === 'checkbox' || rules.emptyWithoutChoice;
    return { value: isSent ? chosen.join(',') : undefined, isEmpty };
  },
});

const NO_GENDER = 'Select Gender';

const kinds: Readonly<Record<string, FieldKind>> = {
  name: line('text', 'name'),
  email: line('email', 'email'),
  phone: line('tel', 'tel'),
  state: line('text', 'address-level1'),
  text: line('text', 'on'),
  textarea: {
    draw: (field, n, rules) => html`<textarea ${identity(field, n, rules)}></textarea>`,
    read: readText,
  },
  date: picked('show1', 'icon-calendar'),
  time: picked('time1', 'icon-clock'),
  gender: {
    draw: (field, n, rules) =>
      html`<select ${identity(field, n, rules)}>${entry(NO_GENDER, text.selectgender_builder)}${entry('Male', text.male_builder)}${entry('Female', text.female_buildrer)}</select>`,
    read([control], rules) {
      const { value, isEmpty } = reading(control?.value, NO_GENDER);
      return { value: isEmpty && rules.emptyWithoutChoice ? '' : value, isEmpty };
    },
  },
  country: {
    label: () => text.country_builder,
    draw: (_field, n) => countryList(n),
    read: ([control]) => reading(control?.value, NO_COUNTRY),
  },
  checkbox: choices('checkbox'),
  radio: choices('radio'),
  select: {
    draw(field, n, rules) {
      const [first, ...others] = subFields(field);
      const hint =
        rules.firstIsHint && html`<option value=" " selected hidden>${first?.subFieldLebal}</option>`;
      const offered = hint || !first ? others : [first, ...others];
      return html`<select ${identity(field, n, rules)}>${hint}${offered.map((one) =>
        entry(one.subFieldValue, one.subFieldLebal, isSet(one.defaulSetOption)),
      )}</select>`;
    },
    read: ([control], rules) => {
      const chosen = control?.selectedOptions[0];
      return reading(chosen && rules.select(chosen));
    },
  },
  multiselect: {
    draw: (field, n, rules) =>
      html`<select multiple ${identity(field, n, rules)}>${subFields(field).map((one) =>
        entry(one.subFieldValue, one.subFieldLebal),
      )}</select>`,
    read: ([control]) =>
      reading(Array.from(control?.selectedOptions ?? [], (option) => option.textContent).join(',')),
  },
  uploadPicture: {
    draw(field, n, rules) {
      formState.uploadFileCount += 1;
      const label = rules.labelsInside ? labelInside(field) : text.attachfile_builder;
      return html`<button type="button" class="ui-btn plain attach" id="${n}" ${tap('selectFile', thisElement)}>${label}</button>`;
    },
    read: ([control]) => reading(control && hasFile(control) ? (control.textContent ?? '') : ''),
  },
};

/** A reply can name any kind, also "constructor". */
function kindOf(type: string, rules: FormRules): FieldKind | undefined {
  const table = { ...kinds, ...rules.kinds };
  return Object.hasOwn(table, type) ? table[type] : undefined;
}
