import { hideBusy } from '../../platform/busy';
import { childrenIn, textIn } from '../../platform/definition';
import { html, type Markup, prepared, raw, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { session } from '../../platform/stores';
import { appendHtml } from '../../shell/appendHtml';
import { state } from '../../shell/state';
import { clearAttachments } from '../fields/attachments';
import { heading } from '../fields/fieldMarkup';
import { drawField, type FormField, type FormRules, fieldsIn, isSet } from '../fields/formFields';
import { formState } from '../formState';
import { loadFields, sentForm } from '../sending/formRequests';
import { amountRows, chooseCurrency } from './amounts';
import { expectPayment, usePaymentSettings } from './paymentSettings';
import { priceFields } from './priceFields';

declare module '../../platform/operations' {
  interface Operations {
    showCustomPage: typeof showCustomPage;
  }
}

declare module '../../platform/stores' {
  interface SessionKeys {
    /** The holder and the level of a form that is opened from a directory listing. */
    DirFormAppendIndex: string;
  }
}

/**
 * Opens the custom form of the open section: the app owner's fields, which the service supplies. The session says
 * where it is placed, whatever the arguments are.
 */
export const showCustomPage = (_indexval?: number, _multiPage?: 0 | 1): Promise<void> => load(null);

/** Shows the form again, empty, soon after it was sent. A user who has left it meanwhile isn't called back. */
export function showEmptyForm(): void {
  const sent = sentForm();
  setTimeout(() => {
    expectPayment();
    if (sent && sent === sentForm()) load(drawn);
    else hideBusy();
  }, 500);
}

export const customRules: FormRules = {
  select(chosen) {
    const { textContent: label } = chosen;
    return label === 'Select' ? '' : (label ?? '');
  },
  tested: 'mandatory',
  emptyWithoutChoice: true,
  anyDate: true,
  kinds: priceFields,
};

/** The `custom` element of the open section. */
export const customSection = (): Element | undefined => childrenIn(formState.currentFormSection, 'custom')[0];

/** The fields of the form that was drawn last. */
let drawn: FormField[] | null = null;

async function load(known: FormField[] | null): Promise<void> {
  const custom = customSection();
  if (!custom) return hideBusy();
  await loadFields({ method: 'getCustomeFormDetails', read: fieldsIn }, known, (fields) =>
    draw(custom, fields),
  );
}

function draw(custom: Element, fields: FormField[]): void {
  clearAttachments();
  const setting = (name: string) => textIn(custom, name).trim();
  for (const name of ['mailHeadingText', 'submissionErrorMsg', 'submissionSuccessMsg'] as const) {
    formState[name] = setting(name);
  }
  drawn = fields;
  for (const [n, field] of fields.entries()) record(field, n);
  usePaymentSettings(custom, fields);

  const banner = setting('headerImage');
  place(html`<div class="appointment custom-form" style="color:${session.get('pageTextColor')}">
${heading(setting('customFormName'))}
${banner && html`<img class="form-banner" alt="" src="${prepared(banner)}">`}
<p>${setting('formDescription')}</p>
${fields.map((field, n) => drawField(field, n, customRules))}${amountRows(custom)}
<button type="button" class="ui-btn" ${raw(state.primaryColor)} ${tap('sendValueToServer', fields.length)}>${setting('submissionButton')}</button>
</div>`);
  chooseCurrency();
}

/** Keeps what the check and the submission have to know of a field. */
function record({ fieldType, fieldLebal: label, mandatory }: FormField, n: number): void {
  formState.customElementsType[n] = fieldType;
  formState.customElementsLabel[n] =
    fieldType === 'checkbox' ? String(label ?? '').replace(SIGNS, '') : label;
  formState.customElementsMandatory[n] = isSet(mandatory) ? 1 : 0;
}

/** Labels of checkbox fields are sent without them. */
const SIGNS = /[:"&/\\#,+()$~%.'*?<>{}]/g;

function place(form: Markup): void {
  const holder = session.get('DirFormAppendIndex');
  session.remove('DirFormAppendIndex');
  if (holder) appendHtml(form, Number(holder), holder);
  else appendHtml(form, 2, session.get('singlePage') === 'true' ? 1 : 2);
}

expose({ showCustomPage });
