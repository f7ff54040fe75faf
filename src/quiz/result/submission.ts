import { text } from '../../catalogue/quorvel_language';
import { nativeAlert } from '../../platform/dialogs';
import { type Content, html } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { appIdField, askService, type ServiceField } from '../../platform/service';
import { keptRecord, keptText, persistent, session } from '../../platform/stores';
import { alertDismissed } from '../../shell/alerts';
import { sendOnce } from '../../shell/sendOnce';
import { currentUser } from '../../shell/start/userCheck';
import { card, emptyState, field } from '../../ui';
import { setShown } from '../fades';
import { fill, type QuizParts } from '../quizScreen';
import { drawsAtEveryStart } from '../quizState';
import { codesText, inFileOrder } from './marking';

declare module '../../platform/operations' {
  interface Operations {
    validateEmailForQuiz: typeof validateEmailForQuiz;
  }
}

export function showScoreForm({ question, answers, overlay }: QuizParts): void {
  const form = html`<h3>${text.submityourscore_quiz}</h3><div class="score-page">${[
    field({ id: 'name', label: text.name_score_quiz, autocomplete: 'name' }),
    field({ id: 'email', label: text.email_quiz, type: 'email', autocomplete: 'email' }),
  ]}</div>`;
  fill(question, resultBox(form));
  for (const part of [answers, overlay]) setShown(part, false);
  persistent.set('quiz_status', 'submit_score');
}

const resultBox = (content: Content) => card(content, { classes: 'quorvel_quiz_result' });

/** Checks the form and sends the score of a quiz of so many questions. After a failure the form stays as it is. */
export async function sendScoreForm(
  { question, start }: QuizParts,
  count: number,
  sent: () => void,
): Promise<void> {
  const typed = (id: string) => question.querySelector<HTMLInputElement>(`#${id}`)?.value.trim() ?? '';
  const [name, email] = [typed('name'), typed('email')];
  const objection = objectionTo(name, email);
  if (objection) return nativeAlert(objection, text.aalert_quiz, text.oK_quiz, alertDismissed);
  start.disabled = true;
  await sendOnce(`score of ${session.get('quizPageId')}`, {
    quiet: true,
    failed: tellFailure,
    async send() {
      await addQuizTest(scoreFields(formCodes(count), email, name));
      // Another quiz may have taken the screen's place, and the status with it.
      if (!question.isConnected) return;
      fill(question, resultBox(emptyState({ icon: 'icon-trophy', title: text.thankyyou_quiz, text: '' })));
      sent();
    },
  });
  start.disabled = false;
}

function objectionTo(name: string, email: string): string | undefined {
  if (name === '') return text.pleaseentervalidname_quiz;
  if (email === '') return text.ppleaseentervalidemail_alert;
  if (!validateEmailForQuiz(email)) return text.pleaseentervalidemailid_quiz;
}

function formCodes(count: number): string | null {
  if (!drawsAtEveryStart()) return persistent.get('quiz_data');
  const codes = Object.values(keptRecord<Record<string, string>>('quiz_data') ?? {});
  return codesText(inFileOrder(codes, keptText('randomSeries').split(',').map(Number), count));
}

/**
 * For a quiz without the form: in the name of whoever is signed in, with the codes in the order of the run. Each call of
 * the answer sends this score, and tells whether it has arrived.
 */
export function scoreOfUser(): () => Promise<boolean> {
  const user = currentUser();
  if (user === '') persistent.set('fooduserid', '');
  const fields = scoreFields(persistent.get('quiz_data'), user, '');
  return () =>
    addQuizTest(fields).then(
      () => true,
      () => {
        tellFailure();
        return false;
      },
    );
}

const addQuizTest = (fields: readonly ServiceField[]) =>
  askService({ service: 'utility-soap', method: 'addQuizTest', fields });

const scoreFields = (quizData: string | null, email: string, name: string): ServiceField[] => [
  appIdField(),
  ['deviceId', persistent.get('deviceUUID')],
  ['quizData', quizData],
  ['quizName', session.get('quiz_name')],
  ['formPageId', session.get('quizPageId')],
  ['score', persistent.get('percent')],
  ['email', email],
  ['name', name],
];

const tellFailure = (): void =>
  nativeAlert(text.pleasetryagain_quiz, text.networkconnectionerror_quiz, text.oK_quiz, alertDismissed);

/** Wider than the app's other tests of an address: it also takes a quoted name and a numbered host. */
export function validateEmailForQuiz(email: string): boolean {
  const at = email.lastIndexOf('@');
  const [local, domain] = [email.slice(0, Math.max(0, at)), email.slice(at + 1)];
  const isName =
    /^".+"$/.test(local) || local.split('.').every((word) => /^[^\s<>()[\]\\,;:@"]+$/.test(word));
  return isName && (/^\[(\d{1,3}\.){3}\d{1,3}\]$/.test(domain) || /^([a-z\d-]+\.)+[a-z]{2,}$/i.test(domain));
}

expose({ validateEmailForQuiz });
