import { text } from '../../catalogue/quorvel_language';
import { clearAttachments } from '../../forms/fields/attachments';
import {
  checkFields,
  drawControl,
  type FormField,
  type FormRules,
  fieldsIn,
  labelInside,
} from '../../forms/fields/formFields';
import { control as shownControl } from '../../forms/fields/shownControls';
import { formState } from '../../forms/formState';
import { formSubmission } from '../../forms/sending/formSubmission';
import { all } from '../../platform/elements';
import { html, type Markup } from '../../platform/markup';
import { expose, exposeValues } from '../../platform/operations';
import { session } from '../../platform/stores';
import { alertPopUp } from '../../shell/alerts';
import { markInput } from '../block/shownBlock';

declare module '../../platform/operations' {
  interface Operations {
    setFocuscustom: typeof setFocuscustom;
    alertPopupforRegister: typeof alertPopupforRegister;
  }
}

declare module '../../platform/stores' {
  interface SessionKeys {
    /** The filled fields: three JSON texts with the values, labels and types by the fields' numbers. */
    jsonData: string;
    jsonData2: string;
    jsonData3: string;
    /** How many of them take files, and the paths of the picked files, each followed by a comma. */
    uploadFileCount: string;
    globalExactPath: string;
  }
}

/** The fields that the owner has added to the sign-up page, by their numbers. */
const signUpFields = {
  RegcustomElementsType: [] as string[],
  RegcustomElementsLabel: [] as (string | undefined)[],
  /** 1 for a field that has to be filled. */
  RegcustomElementsMandatory: [] as FormField['mandatory'][],
  RegcustomElementsValue: [] as (string | undefined)[],
};

const rules: FormRules = {
  select: (chosen) => chosen.text,
  tested: 'filled',
  labelsInside: true,
};

/** Draws the fields of the service's reply into the sign-up page, in place of those that are there. */
export function drawCustomFields(block: ParentNode, reply: string): void {
  const fields = fieldsIn(reply);
  const place = block.querySelector<HTMLElement>('#customRegisterField');
  if (!fields || !place) return;
  clearCustomFields();
  for (const row of all('.customField', block)) row.remove();
  for (const [n, field] of fields.entries()) {
    signUpFields.RegcustomElementsType[n] = field.fieldType;
    signUpFields.RegcustomElementsLabel[n] = field.fieldLebal;
    signUpFields.RegcustomElementsMandatory[n] = field.mandatory;
    const control = drawControl(field, n, { ...rules, labelsInside: !isHeaded(field) });
    if (control) place.before(rowOf(field, control));
  }
  place.hidden = fields.length > 0;
}

export function clearCustomFields(): void {
  clearAttachments();
  for (const list of Object.values(signUpFields)) list.length = 0;
}

/** Checks the fields, and keeps what they hold for the registration. False when one was refused, which the user is told. */
export function checkCustomFields(): boolean {
  const { RegcustomElementsType: types, RegcustomElementsLabel: labels } = signUpFields;
  const { values, refused } = checkFields(types, signUpFields.RegcustomElementsMandatory, rules);
  if (refused) {
    setFocuscustom(refused.n);
    alertOf[refused.fault](labels[refused.n] ?? '');
    return false;
  }
  signUpFields.RegcustomElementsValue = values;
  keepFields({ types, labels, values }, formState);
  return true;
}

/** For a sign-up that shows none of the fields. */
export function keepNoFields(): void {
  keepFields({ types: [], labels: [], values: [] }, { uploadFileCount: 0, globalExactPath: '' });
}

function keepFields(
  fields: Parameters<typeof formSubmission>[0],
  files: { uploadFileCount: number; globalExactPath: string },
): void {
  const { values, labels, types } = formSubmission(fields);
  session.set('jsonData', values);
  session.set('jsonData2', labels);
  session.set('jsonData3', types);
  session.set('uploadFileCount', String(files.uploadFileCount));
  session.set('globalExactPath', files.globalExactPath);
}

/** Marks the field with that number. */
function setFocuscustom(id: number | string): void {
  markInput(shownControl(id));
}

/** Tells that a field has to be filled. */
function alertPopupforRegister(label: string): void {
  alertPopUp(text.aalert_code, `*${label}${text.ffieldcannotbeleftblank_code}`);
}

const alertOf = {
  empty: alertPopupforRegister,
  phone: (label: string) => alertPopUp(text.aalert_code, `*"${label}"${text.notvvvalid_code}`),
  email: (label: string) => alertPopUp(text.aalert_code, `*"${label}" ${text.nnnotvalidemail_code}`),
};

/** What a field of one line can show on a narrow phone. */
const LONGEST_INSIDE = 26;

/** Boxes stand below their label, and so does a field whose label is too long to stand in it. */
function isHeaded(field: FormField): boolean {
  if (['checkbox', 'radio'].includes(field.fieldType)) return true;
  // The label of a text area or a file field can take several lines.
  const hasLines = ['textarea', 'uploadPicture'].includes(field.fieldType);
  return !hasLines && labelInside(field).length > LONGEST_INSIDE;
}

/** In a field the label goes small once the field is filled. */
function rowOf(field: FormField, control: Markup): HTMLElement {
  const headed = isHeaded(field);
  const label = labelInside(field);
  const row = document.createElement('li');
  row.className = 'input customField';
  row.innerHTML = html`<i class="${ICONS[field.fieldType]}"></i><div class="control">${
    headed && html`<div class="label-head" dir="auto">${label}</div>`
  }${control}</div>`.toString();
  if (headed) return row;
  const filled = row.querySelector('input, select, textarea');
  filled?.insertAdjacentHTML('afterend', html`<span>${label}</span>`.toString());
  return row;
}

const ICONS: Readonly<Record<string, string>> = {
  name: 'iconz-user',
  email: 'icon-email',
  phone: 'iconz-phone1',
  state: 'iconz-location-3',
  text: 'icon-edit-2',
  date: 'icon-calendar-4',
  time: 'icon-clock-4',
  gender: 'iconz-family',
  country: 'icon-map',
  textarea: 'icon-edit',
  uploadPicture: 'iconz-upload',
  select: 'icon-listing',
  checkbox: 'iconz-checkbox',
  radio: 'icon-circle',
};

exposeValues(signUpFields);

expose({ setFocuscustom, alertPopupforRegister });
