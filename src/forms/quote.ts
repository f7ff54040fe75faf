/*
 * Draws the request-quote page and sends what was filled in to its owner. Nothing is kept between
 * the two steps: the send button carries the page's index, and the settings are read from the
 * definition again when it is tapped. The values are checked first, and the first mistake ends the
 * attempt with a marked field and an alert. Otherwise one request goes out, and its result decides
 * whether the fields are emptied.
 */
import { text } from '../catalogue/quorvel_language';
import { textIn } from '../platform/definition';
import { tap } from '../platform/markup';
import { expose } from '../platform/operations';
import { appIdField, type ServiceCall } from '../platform/service';
import { alertPopUp, checkNetworkConnection } from '../shell/alerts';
import { appendHtml } from '../shell/appendHtml';
import { checkEmail } from '../shell/checkEmail';
import { restoreLanguage } from '../shell/language';
import { pageSection } from '../shell/pageTypes';
import { sendOnce } from '../shell/sendOnce';
import { markField } from './fields/fieldMarks';
import { IsNumeric1 } from './fields/textChecks';
import { drawQuote, type FieldIds, quoteControls, quoteLabel, type Settings } from './quotes/quoteFields';
import { isSent } from './sending/formRequests';

declare module '../platform/operations' {
  interface Operations {
    submitQuote: typeof submitQuote;
  }
}

/**
 * The order matters: drawQuote takes the ids by position, and the numbers from mistakeIn point
 * into the same order, so 2 is 'phno'.
 */
const IDS: FieldIds = ['name', 'email', 'phno', 'comment'];

/** The request-quote page. */
export function getquote(index: number): void {
  restoreLanguage();
  appendHtml(drawQuote(settingsOf(index), IDS, tap('submitQuote', index)), '', 1);
}

function settingsOf(index: number): Settings {
  const section = pageSection('quote', index);
  return (name) => textIn(section, name);
}

/** The send button. */
async function submitQuote(index: number): Promise<void> {
  if (!checkNetworkConnection()) return;
  // Controls that aren't found are dropped, so positions match IDS only while all four fields are
  // on the page.
  const fields = quoteControls(IDS);
  // The values stay untrimmed, and the mail gets them as they were typed.
  const [name = '', email = '', phone = '', comment = ''] = fields.map((field) => field.value);
  const mistake = mistakeIn(name, email, phone, comment);
  if (mistake) {
    const [n, heading, message] = mistake;
    if (fields[n]) markField(fields[n]);
    return alertPopUp(heading, message);
  }
  const setting = settingsOf(index);
  const call: ServiceCall = {
    service: 'soap',
    method: 'sendSubQuoteMailTemplate',
    slash: 'namespace',
    fields: [
      appIdField(),
      ['name', name],
      ['emailId', email],
      ['phoneNo', phone],
      ['subject', setting('subject')],
      ['comments', comment],
      ['quoteLabel', quoteLabel(setting)],
      ['ownerEmail', setting('email')],
    ],
  };
  // The key holds the index, so page 1 sends as 'quote page 1' and doesn't share a key with page
  // 2.
  await sendOnce(`quote page ${index}`, {
    async send(isHere) {
      const arrived = await isSent(call);
      // These are the controls read before sending, so the form that was sent is emptied even if
      // another page has been opened since. After a failure they keep their values.
      if (arrived) for (const field of fields) field.value = '';
      // Over another page's form the good news would be taken for that one's.
      if (arrived && !isHere()) return;
      // A failure is told on whatever page the user is by now; only the success is held back.
      alertPopUp(
        text.alert_request_quote,
        arrived ? text.alert_feedback_send_successfully_quote : text.alert_failed_send_try_later_quote,
      );
    },
  });
}

/** The first field that can't be sent so, with the heading and the text of its alert. */
function mistakeIn(name: string, email: string, phone: string, comment: string) {
  // The checks run in the order of the fields and stop at the first that fails: an empty name with
  // a bad address gives 0. When all pass, the result is undefined.
  const blank = text.blank_filed_quote;
  if (!name) return [0, blank, text.enter_usrname_quote] as const;
  if (!checkEmail(email)) return [1, text.invalid_emailid_quote, text.enter_valid_mailid_quote] as const;
  if (!phone) return [2, blank, text.enter_phoneno_quote] as const;
  // An empty number is caught one line earlier, so this message is for one that was typed but
  // isn't accepted.
  if (!IsNumeric1(phone)) return [2, blank, text.enter_valid_phoneno_quote] as const;
  if (!comment) return [3, blank, text.enter_comment_quote] as const;
}

expose({ getquote, submitQuote });
