import { text } from '../catalogue/quorvel_language';
import { holdBusy } from '../platform/busy';
import { textIn } from '../platform/definition';
import { nativeAlert } from '../platform/dialogs';
import { toaster } from '../platform/host';
import { expose } from '../platform/operations';
import { refreshPageHeight } from '../platform/pages';
import { appIdField, askService } from '../platform/service';
import { keptText, session } from '../platform/stores';
import { laterHere } from '../platform/visits';
import { RequestError } from '../platform/web';
import { alertDismissed, tellNoAnswer } from '../shell/alerts';
import { appendHtml } from '../shell/appendHtml';
import { restoreLanguage } from '../shell/language';
import { loadScreen } from '../shell/loadScreen';
import { showHideAd } from '../shell/pageHelpers';
import { pageSection } from '../shell/pageTypes';
import { Examora } from './Examora';
import { fetchQuiz, onProductionHost, type QuizFile } from './quizFile';
import { noQuestionScreen, quizScreen } from './quizScreen';
import { quizState } from './quizState';

declare module '../platform/operations' {
  interface Operations {
    loadHtmlData: typeof loadHtmlData;
    share_score: typeof share_score;
    share_score2: typeof share_score2;
    formShow: typeof formShow;
  }
}

declare module '../platform/host' {
  interface HostMethods {
    /** The app's link in the store, which goes with a shared score. */
    shareScore(percent: string): string;
  }
}

/** The quiz page. A quiz without anything to ask gets no screen of its own. */
export async function getquiz(index: number): Promise<void> {
  toaster.showAndHideAdView('false');
  restoreLanguage();
  showHideAd('hide');
  const section = pageSection('quiz', index);
  const address = onProductionHost(textIn(section, 'quizXMl').trim());
  // Only with its own screen: until then another quiz may go on, and must keep its name and its rules.
  const useSection = () => {
    quizState.quizXML = address;
    for (const [key, element] of SESSION_KEYS) session.set(key, textIn(section, element));
  };
  await loadScreen({
    load: () => fetchQuiz(address),
    draw: (file) => (file.questions.length > 0 ? loadHtmlData(file, useSection) : showNoQuestion()),
    failed: (error) => (isMissing(error) ? showNoQuestion() : tellNoAnswer()),
  });
}

const SESSION_KEYS = [
  ['quiz_name', 'quizName'],
  ['quizPageId', 'quizPageId'],
  ['quizQuestionSequence', 'randomQuection'],
  ['immidiateAns', 'displayResultQuest'],
  ['quiz_show', 'authoQuiz'],
] as const;

/** The service has answered, and has no such file. */
const isMissing = (error: unknown): boolean => error instanceof RequestError && error.status === 404;

const showNoQuestion = (): void => appendHtml(noQuestionScreen(), '', 1);

const PREFIX = 'exam';

/** Builds the quiz screen anew and hands it to an engine of its own, which asks for the file unless it is given. */
function loadHtmlData(file?: QuizFile, useSection?: () => void): void {
  // It goes with the visit, which the new screen ends.
  holdBusy();
  laterHere(() => {
    useSection?.();
    session.remove('timerNew');
    appendHtml(quizScreen(PREFIX), '', 1);
    refreshPageHeight();
    session.set('timerNew', 'true');
    new Examora().init({ prefix: PREFIX, quiz: quizState.quizXML, file });
  }, 1000);
}

function share_score(): void {
  const percent = keptText('percent');
  const link = toaster.shareScore(percent);
  const message = text.i_scored_quiz + percent + text.take_this_quiz;
  share_score2(link ? `${message} ${link}` : message);
}

function share_score2(message: string): void {
  toaster.shareLink(message);
}

/** Asks the service how this quiz's scores are sent. The page itself goes by its section. */
async function formShow(): Promise<void> {
  const fields = [
    appIdField(),
    ['quizName', session.get('quiz_name')],
    ['formPageId', session.get('quizPageId')],
  ] as const;
  try {
    session.set('quiz_show', await askService({ service: 'utility-soap', method: 'addLoginChoice', fields }));
  } catch {
    nativeAlert(
      text.alert_try_again_later_quiz,
      text.network_conn_error_quiz,
      text.alert_ok_quiz,
      alertDismissed,
    );
  }
}

expose({ getquiz, loadHtmlData, share_score, share_score2, formShow });
