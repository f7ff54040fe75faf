import { ownerMarkup } from '../../platform/cleaning';
import { html, type Markup } from '../../platform/markup';
import { icon } from '../../ui';
import { FAST, fadeIn, fadeOut, NORMAL, setShown } from '../fades';
import type { Answer, Answers } from '../question/Answers';
import type { Question } from '../question/Question';
import { fill, type QuizParts } from '../quizScreen';

export interface EndedRun {
  questions: readonly Question[];
  /** Positions in the run, from 0. */
  skipped: readonly number[];
  reached: number;
  /** In seconds. */
  elapsed: number;
}

/** A box for each question of a run. That of an answered one opens its answers. */
export function review(parts: QuizParts, run: EndedRun, given: readonly (Answers | undefined)[]): void {
  const { answers, overlay } = parts;
  const boxes = run.questions.map((_, at) => {
    const status = statusOf(run, at);
    return html`<button type="button" id="rev${at}" class="Examora2_reviewdiv Examora2_${status}">${icon(ICONS[status])}Q ${at + 1}</button>`;
  });
  fill(answers, html`<div class="quiz-boxes">${boxes}</div>`);
  fadeIn(answers, NORMAL);
  answers.querySelectorAll('button').forEach((box, at) => {
    const content = given[at] && getReviewContent(run.questions[at] as Question);
    if (content) box.onclick = (tapped) => openAt(tapped, parts, content);
  });
  overlay.onclick = () => fadeOut(overlay, FAST);
}

const ICONS = { correct: 'icon-ok', wrong: 'icon-cancel', skip: 'icon-forward', na: 'icon-minus' };

/** The first question that wasn't reached shows a verdict all the same; only those after it stay blank. */
function statusOf({ questions, skipped, reached }: EndedRun, at: number): keyof typeof ICONS {
  if (at > reached) return 'na';
  if (at < reached && skipped.includes(at)) return 'skip';
  return questions[at]?.correct ? 'correct' : 'wrong';
}

/** A choice shows what is right and what was chosen; an ordering question shows the right order. */
function getReviewContent(question: Question): Markup {
  const chosen = question.answers.getUserSelection().map(({ dbId }) => dbId);
  const lines = [...question.getAnswers()].sort(sortById).map((entry, at) => {
    const { classes, mark } = lookOf(question, entry, chosen.includes(entry.dbId));
    return html`<span class="Examora2_review_answer ${classes}"><span dir="auto">${at + 1}. ${entry.answer}</span>${mark && icon(ICONS[mark])}</span>`;
  });
  return html`<div class="quiz-asked prose">${ownerMarkup(question.getQuestion())}</div>${lines}`;
}

interface Look {
  classes: string;
  mark?: 'correct' | 'wrong';
}

function lookOf(question: Question, { correctAnswer }: Answer, isChosen: boolean): Look {
  if (question.getType() === 'order') return { classes: 'Examora2_review_answer_correct' };
  if (correctAnswer === 'true') {
    const classes = isChosen ? 'Examora2_correct Examora2_review_answer_correct' : 'Examora2_correct';
    return { classes, mark: 'correct' };
  }
  if (isChosen) return { classes: 'Examora2_wrong Examora2_review_answer_userselection', mark: 'wrong' };
  return { classes: '' };
}

const sortById = (a: Answer, b: Answer): number => Number(a.dbId) - Number(b.dbId);

/** How far from the finger the corner of the pop-up lies (px). */
const OFFSET = 15;

/** Beside the tap, as far as there is room above the buttons. */
function openAt({ clientX, clientY }: MouseEvent, { overlay, navigation }: QuizParts, content: Markup): void {
  fill(overlay, content);
  setShown(overlay, true);
  const frame = (overlay.parentElement as HTMLElement).getBoundingClientRect();
  const left = Math.min(clientX - frame.left + OFFSET, frame.width - overlay.offsetWidth);
  const lowest = navigation.getBoundingClientRect().top - OFFSET - overlay.offsetHeight;
  overlay.style.left = `${Math.max(0, left)}px`;
  overlay.style.top = `${Math.max(0, Math.min(clientY + OFFSET, lowest) - frame.top)}px`;
}
