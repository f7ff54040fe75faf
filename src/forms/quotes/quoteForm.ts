/*
 * Shows the quote form of a form builder section and sends it. Opening the form puts its section
 * and the owner's two messages into the shared formState; the labels, the checks and the sending
 * then read from there. A tap on the button leads from sendQuoteData, which trims and checks, to
 * sendFormBuilderQuoteMail, which builds the request and hands the result to the success or the
 * failure operation.
 */
import { showBusyFor } from '../../platform/busy';
import { textIn } from '../../platform/definition';
import { tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { appIdField, type ServiceCall } from '../../platform/service';
import { persistent } from '../../platform/stores';
import { checkNetworkConnection, tellNoAnswer } from '../../shell/alerts';
import { checkEmail } from '../../shell/checkEmail';
import { refuseField } from '../fields/fieldMarks';
import { formIn, formState, shownSection, useSection } from '../formState';
import { placeForm } from '../placeForm';
import { isSent, type SentForm, sendShownForm } from '../sending/formRequests';
import { drawQuote, type FieldIds, quoteControls, quoteLabel } from './quoteFields';

declare module '../../platform/operations' {
  interface Operations {
    showQuotePage: typeof showQuotePage;
    sendQuoteData: typeof sendQuoteData;
    sendFormBuilderQuoteMail: typeof sendFormBuilderQuoteMail;
    quoteDataSendSuccess: typeof quoteDataSendSuccess;
    quoteDataSendFail: typeof quoteDataSendFail;
  }
}

const IDS: FieldIds = ['quotename', 'quoteemail', 'quotephone', 'quotecomment'];

/** Opens the quote form of the open section. */
export function showQuotePage(_multiPage?: 0 | 1, section = shownSection()): void {
  const quote = formIn(section, 'quote');
  // Returns before formState is touched, so a section without a quote form leaves the form on
  // screen its own state.
  if (!quote) return;
  // This has to come before the drawing, because setting looks the labels up in formState.
  useSection(section);
  formState.submissionSuccessMsg = textIn(quote, 'submissionSuccessMsg');
  formState.submissionErrorMsg = textIn(quote, 'submissionErrorMsg');
  placeForm(drawQuote(setting, IDS, tap('sendQuoteData')));
}

const setting = (name: string): string => textIn(formIn(formState, 'quote'), name).trim();

/** The send button. Only the name and the address have to be there. */
async function sendQuoteData(): Promise<void> {
  const fields = quoteControls(IDS);
  const [name = '', email = '', phone = '', comment = ''] = fields.map((field) => field.value.trim());
  if (!name || !checkEmail(email)) {
    // One message serves both mistakes, and the mark tells them apart. Without a name field 0 is
    // marked, even if the address is wrong as well; with one it is field 1.
    return refuseField(fields[name ? 1 : 0], formState.submissionErrorMsg);
  }
  if (!checkNetworkConnection()) return;
  // The two addresses differ: email is the user's, setting('email') the owner's.
  await sendFormBuilderQuoteMail(name, email, phone, setting('subject'), comment, setting('email'));
}

async function sendFormBuilderQuoteMail(
  name: string,
  email: string,
  phone: string,
  subject: string,
  comment: string,
  ownerEmail: string,
): Promise<void> {
  // Taken before the request starts, so that a success empties the fields that were sent and not
  // those of a form opened meanwhile.
  const fields = quoteControls(IDS);
  // The subject, the comment and the JSON labels are marked 'cdata', the other fields are not.
  const call: ServiceCall = {
    service: 'form-builder-soap',
    method: 'sendSubQuoteMailTemplate',
    fields: [
      appIdField(),
      ['name', name],
      ['emailId', email],
      ['phoneNo', phone],
      ['subject', subject, 'cdata'],
      ['comments', comment, 'cdata'],
      ['ownerEmail', ownerEmail],
      ['quoteLabel', quoteLabel(setting), 'cdata'],
      ['appName', persistent.get('AppName')],
    ],
  };
  await sendShownForm('quote', async (sent) =>
    (await isSent(call)) ? quoteDataSendSuccess(sent, fields) : quoteDataSendFail(),
  );
}

/** Empties the form that was sent; the overlay stays over it for another moment. */
function quoteDataSendSuccess(sent?: SentForm, fields = quoteControls(IDS)): void {
  // The overlay is for the sent form only, so a user who has gone to another page isn't held up.
  // Called without sent, the operation just empties the quote fields on screen.
  if (sent?.isShown()) showBusyFor(1000);
  for (const field of fields) field.value = '';
  sent?.thank();
}

/**
 * Leaves the fields alone, so the user can send the same request again.
 */
function quoteDataSendFail(): void {
  tellNoAnswer();
}

expose({ showQuotePage, sendQuoteData, sendFormBuilderQuoteMail, quoteDataSendSuccess, quoteDataSendFail });
