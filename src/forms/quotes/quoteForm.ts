import { hideBusyAfter, showBusy } from '../../platform/busy';
import { childrenIn, textIn } from '../../platform/definition';
import { tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { checkNetworkConnection, tellNoAnswer } from '../../shell/alerts';
import { appendHtml } from '../../shell/appendHtml';
import { checkEmail } from '../../shell/checkEmail';
import { refuseField } from '../fields/fieldMarks';
import { formState } from '../formState';
import { isSent } from '../sending/formRequests';
import { showFormMessage } from '../sending/messagePopup';
import { drawQuote, type FieldIds, quoteControls, quoteLabel } from './quoteFields';

declare module '../../platform/operations' {
  interface Operations {
    showQuotePage: typeof showQuotePage;
    sendQuoteData: typeof sendQuoteData;
  }
}

const IDS: FieldIds = ['quotename', 'quoteemail', 'quotephone', 'quotecomment'];

/** Opens the quote form of the open section. 1 means that it was chosen from the list of forms. */
export function showQuotePage(multiPage?: 0 | 1): void {
  const quote = quoteElement();
  if (!quote) return;
  formState.submissionSuccessMsg = textIn(quote, 'submissionSuccessMsg');
  formState.submissionErrorMsg = textIn(quote, 'submissionErrorMsg');
  appendHtml(drawQuote(setting, IDS, tap('sendQuoteData')), 2, multiPage === 1 ? 2 : 1);
}

/** The `quote` element of the open section. */
const quoteElement = () => childrenIn(formState.currentFormSection, 'quote')[0];

const setting = (name: string): string => textIn(quoteElement(), name).trim();

/** The send button. Only the name and the address have to be there. */
export async function sendQuoteData(): Promise<void> {
  const fields = quoteControls(IDS);
  const [name = '', email = '', phone = '', comment = ''] = fields.map((field) => field.value.trim());
  if (!name || !checkEmail(email)) {
    return refuseField(fields[name ? 1 : 0], formState.submissionErrorMsg);
  }
  if (!checkNetworkConnection()) return;
  showBusy();
  const arrived = await isSent({
    service: 'form-builder-soap',
    method: 'sendSubQuoteMailTemplate',
    fields: [
      ['appId', persistent.get('applicationID')],
      ['name', name],
      ['emailId', email],
      ['phoneNo', phone],
      ['subject', setting('subject'), 'cdata'],
      ['comments', comment, 'cdata'],
      ['ownerEmail', setting('email')],
      ['quoteLabel', quoteLabel(setting), 'cdata'],
      ['appName', persistent.get('AppName')],
    ],
  });
  if (!arrived) return tellNoAnswer();
  hideBusyAfter(1000);
  for (const field of fields) field.value = '';
  showFormMessage('success', formState.submissionSuccessMsg);
}

expose({ showQuotePage, sendQuoteData });
