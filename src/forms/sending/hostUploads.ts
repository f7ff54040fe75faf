import { text } from '../../catalogue/quorvel_language';
import { pause } from '../../platform/pause';
import { alertPopUp, tellNoAnswer } from '../../shell/alerts';
import { sendOnce } from '../../shell/sendOnce';
import type { SentForm } from './formRequests';

/** A form that the host posts with its files. Some hosts tell by an operation how that ended, others never do. */
interface Upload {
  form: SentForm;
  /** All that the host was given. */
  content: string;
  end(result?: Promise<void>): void;
}

/** The forms that the host has said nothing of, in the order in which it got them: its answers name none. */
const unanswered: Upload[] = [];

/** The user is held up no longer than this (ms). What becomes of the form then, nobody knows. */
const OVERLAY = 8000;

/** Hands a form to the host, unless it has got that very one from the form on screen already. */
export async function sendByHost<Values extends unknown[]>(
  form: SentForm,
  upload: (...values: Values) => void,
  ...values: Values
): Promise<void> {
  const content = JSON.stringify(values);
  if (unanswered.some((one) => one.form.isShown() && one.content === content)) {
    return alertPopUp(text.alert_builder, text.form_underway_builder);
  }
  await sendOnce('form with files', {
    async send() {
      const answered = new Promise<void>((end) => unanswered.push({ form, content, end }));
      upload(...values);
      await Promise.race([answered, pause(OVERLAY)]);
    },
  });
}

/** The host has sent a form; the overlay lasts until an empty one is drawn. What the user has changed since then stays. */
export async function endUpload(empty: (form: SentForm) => Promise<void>): Promise<void> {
  const upload = unanswered.shift();
  if (!upload) return;
  upload.form.thank();
  const emptied = upload.form.isAsSent() ? empty(upload.form) : undefined;
  upload.end(emptied);
  await emptied;
}

/** The host could not send a form, which keeps what was filled in, its files too. */
export function failUpload(): void {
  unanswered.shift()?.end();
  tellNoAnswer();
}
