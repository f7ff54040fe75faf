import { holdBusy } from '../../platform/busy';
import { textIn } from '../../platform/definition';
import { html, raw, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { activePage } from '../../platform/pages';
import { pause } from '../../platform/pause';
import { persistent, session } from '../../platform/stores';
import { tellNoAnswer } from '../../shell/alerts';
import { state } from '../../shell/state';
import { clearAttachments } from '../fields/attachments';
import { heading } from '../fields/fieldMarkup';
import { drawField, type FormField, type FormRules, fieldsIn, isSet } from '../fields/formFields';
import { formIn, formState, shownSection, useSection } from '../formState';
import { placeForm } from '../placeForm';
import { loadFields, type SentForm } from '../sending/formRequests';
import { amountRows, chooseCurrency, keepTotal } from './amounts';
import { askForBanner, banner } from './banner';
import { expectPayment, usePaymentSettings } from './paymentSettings';
import { priceFields } from './priceFields';

declare module '../../platform/operations' {
  interface Operations {
    showCustomPage: typeof showCustomPage;
    getCustomData: typeof getCustomData;
    processSuccessxmlCustomForm: typeof processSuccessxmlCustomForm;
    processErrorxmlCustomForm: typeof processErrorxmlCustomForm;
  }
}

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The key's own name, once a custom form with a date field was drawn. */
    customFormBuilderDateValue: string;
  }
}

/**
 * Opens the custom form of the open section: the app owner's fields, which the service supplies. The session says
 * where it is placed, whatever the arguments are.
 */
export const showCustomPage = (
  indexval?: number,
  _multiPage?: 0 | 1,
  section = shownSection(),
): Promise<void> => getCustomData(indexval, section);

/** Shows the form again, empty, soon after it was sent. A user who has left it meanwhile isn't called back. */
export async function showEmptyForm(sent: SentForm | undefined): Promise<void> {
  if (!sent?.isShown()) return;
  const release = holdBusy();
  await pause(500);
  expectPayment();
  if (sent.isShown()) await getCustomData(undefined, shownSection(), drawnReply);
  release();
}

export const customRules: FormRules = {
  select(chosen) {
    const { textContent: label } = chosen;
    return label === 'Select' ? '' : (label ?? '');
  },
  tested: 'mandatory',
  emptyWithoutChoice: true,
  kinds: priceFields,
};

/** The settings of the custom form on screen. */
export const customSection = (): Element | undefined => formIn(formState, 'custom');

/** The fields of the form that was drawn last, as the service told them. */
let drawnReply: string | undefined;

async function getCustomData(_indexval?: number, section = shownSection(), known?: string): Promise<void> {
  const custom = formIn(section, 'custom');
  if (!custom) return;
  await loadFields({
    method: 'getCustomeFormDetails',
    section,
    known,
    isReady: askForBanner(textIn(custom, 'headerImage').trim()),
    draw: (reply) => processSuccessxmlCustomForm(reply, section),
    failed: processErrorxmlCustomForm,
  });
}

function processErrorxmlCustomForm(): void {
  tellNoAnswer();
}

function processSuccessxmlCustomForm(reply: string, section = shownSection()): void {
  const custom = formIn(section, 'custom');
  // A form that is there for its payment alone may have no list at all.
  const fields = ['', '""', 'null'].includes(reply.trim()) ? [] : fieldsIn(reply);
  if (!custom || !fields) return processErrorxmlCustomForm();
  useSection(section);
  clearAttachments();
  const setting = (name: string) => textIn(custom, name).trim();
  for (const name of ['mailHeadingText', 'submissionErrorMsg', 'submissionSuccessMsg'] as const) {
    formState[name] = setting(name);
  }
  drawnReply = reply;
  for (const [n, field] of fields.entries()) record(field, n);
  usePaymentSettings(custom, fields);
  if (fields.some(({ fieldType }) => fieldType === 'date')) {
    persistent.set('customFormBuilderDateValue', 'customFormBuilderDateValue');
  }

  const markup = html`<div class="appointment custom-form" style="color:${session.get('pageTextColor')}">
${heading(setting('customFormName'))}
${banner(setting('headerImage'))}
<p>${setting('formDescription')}</p>
${fields.map((field, n) => drawField(field, n, customRules))}${amountRows(custom)}
<button type="button" class="ui-btn" ${raw(state.primaryColor)} ${tap('sendValueToServer', fields.length)}>${setting('submissionButton')}</button>
</div>`;
  placeForm(markup);
  chooseCurrency();
  const form = activePage()?.querySelector('.custom-form');
  if (form) keepTotal(form);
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

expose({ showCustomPage, getCustomData, processSuccessxmlCustomForm, processErrorxmlCustomForm });
