/*
 * Marks answers and writes the outcome into the quiz screen, either for a whole run at its end or
 * for the shown question at once. Both ways go through mark, which also keeps the outcome on the
 * question. For a run, the verdicts and the skipped and reached positions become a score, which is
 * stored, compared with the pass mark, drawn and followed by the review. The given answers are
 * shared through runAnswers by their position in the run and are dropped at the end, so a run can
 * be evaluated once.
 */
import { text } from '../../catalogue/quorvel_language';
import { plainDigits } from '../../platform/digits';
import { html, type Markup, tap } from '../../platform/markup';
import { persistent } from '../../platform/stores';
import { amountLine, card, iconButton } from '../../ui';
import { setShown } from '../fades';
import type { Answers } from '../question/Answers';
import type { Question } from '../question/Question';
import type { QuizSettings } from '../quizFile';
import { fill, type QuizParts } from '../quizScreen';
import { quizState } from '../quizState';
import { fmtTime } from '../run/Clock';
import { runAnswers } from '../run/runAnswers';
import { codesText, isRight, type Score, scoreOf } from './marking';
import { getToken, setCookie } from './passCookie';
import { type EndedRun, review } from './review';

/** Marks a run, stores its score and shows result and review. */
export function evaluation(parts: QuizParts, settings: QuizSettings, run: EndedRun): void {
  // A verdict has three values, with undefined for a question without a selection. mark is called
  // even then, so that the question's own correct flag is set.
  const verdicts = run.questions.map((question, at) => {
    const given = runAnswers.userAnswers[at];
    const isRight = mark(question, given);
    return given?.getUserSelection().length ? isRight : undefined;
  });
  const score = scoreOf(verdicts, run.skipped, run.reached);
  persistent.set('quiz_data', codesText(score.codes));
  persistent.set('percent', String(score.percent));
  // Without a pass mark nobody passes, and nobody fails.
  const passingScore = Number.parseInt(plainDigits(settings.passingscore), 10);
  // An empty pass mark parses to NaN, and both comparisons with it are false. A score of 66 passes
  // at 66 and fails at 67.
  if (score.percent >= passingScore) setCookie('Examora', `${getToken(36)}|${score.percent}`, 1);
  const failure =
    score.percent < passingScore && html`${text.sorrythepassingscorewas_quiz}<bdi>${passingScore} %</bdi>`;
  // Otherwise the last question's verdict, hint and time would stay beside the result.
  for (const part of [parts.result, parts.hint, parts.timer]) fill(part);
  fill(parts.question, resultBlock(settings, score, run.elapsed, failure));
  parts.question.closest('.page')?.scrollTo(0, 0);
  review(parts, run, runAnswers.userAnswers);
  // A new array takes the place of the old one, so the answers just handed to review stay whole.
  runAnswers.userAnswers = [];
}

/** Tells at once whether the shown question is answered right, and locks its answers. */
export function evaluationWithQuestion(
  { skip, result }: QuizParts,
  question: Question,
  given?: Answers,
): void {
  setShown(skip, false);
  fill(
    result,
    mark(question, given)
      ? html`<h4 class="right" role="status">${text.resultText_quiz}</h4>`
      : html`<h1 class="wrong" role="status">${text.wronganswer_quiz}</h1>`,
  );
  result.scrollIntoView({ block: 'nearest', behavior: 'smooth' });
  quizState.isAnswerEditable = true;
}

function mark(question: Question, given?: Answers): boolean {
  // Without given answers an empty selection is marked. Marking a question again overwrites its
  // earlier outcome.
  question.correct = isRight(question.getType(), given?.getUserSelection() ?? []);
  return question.correct;
}

/**
 * The number of questions asked is that of the codes, so it counts the drawn questions and not
 * those of the file.
 */
function resultBlock(settings: QuizSettings, score: Score, elapsed: number, failure: Markup | false): Markup {
  const share = iconButton({ icon: 'icon-share', label: text.share_notes, tap: tap('share_score') });
  return html`<div class="quorvel_quiz_result">${card([
    html`<div class="ui-line"><h3 class="ui-grow">${settings.resultscreentitle}</h3>${share}</div>`,
    html`<div class="quiz-score">${text.finalscore_quiz}<b><bdi>${score.percent} %</bdi></b> <bdi>${settings.resultscreenresultline}</bdi></div>`,
    failure && html`<p class="quiz-failed">${failure}</p>`,
    amountLine(text.questionsasked_quiz, score.codes.length),
    amountLine(text.questionscorrect_quiz, score.correct),
    amountLine(text.qquestionsincorrect_quiz, score.incorrect),
    amountLine(text.qquestionsskiped_quiz, score.skipped),
    amountLine(text.questionsttempt_quiz, score.notAttempted),
    amountLine(text.timeelapsed_quiz, fmtTime(elapsed)),
  ])}<small class="quiz-note"><i>${text.questionandsoon_quiz}</i></small></div>`;
}
