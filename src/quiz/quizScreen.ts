/*
 * Builds the markup of the quiz page and of the notice for an empty quiz, and finds the drawn
 * elements again for the code that fills them. The two sides meet in the ids: the prefix 'exam'
 * and the role 'timer' give exam_quiz_timer, which partsOf looks up, so a role must be renamed in
 * both places. The frame has to be in the page before partsOf is called.
 */
import { byId } from '../platform/elements';
import { type Content, html, type Markup } from '../platform/markup';
import { button, emptyState, heading, screen } from '../ui';

/** The empty frame, which an engine fills. All its ids begin with the prefix. */
export function quizScreen(prefix: string): Markup {
  const area = (role: string, classes: string) =>
    html`<div id="${prefix}_quiz_${role}" class="${classes}"></div>`;
  // The first entry leaves two divs open and the last one closes them, so the order matters. The
  // overlay comes after the inner div has ended.
  return screen({ classes: 'quiz-screen', bottom: navigation(prefix) }, [
    html`<div class="quorvel_quiz">${heading('', { id: `${prefix}_quiz_title` })}<div class="quorvel_quiz_padding">`,
    area('timer', 'time'),
    area('question', 'quorvel_quiz_question'),
    area('hint', 'quorvel_quiz_summery prose'),
    area('answers', 'quorvel_quiz_answers'),
    area('result', 'quorvel_quiz_summery quiz-verdict'),
    html`</div><div id="${prefix}_Examora2_overlay" class="quiz-review" hidden></div></div>`,
  ]);
}

function navigation(prefix: string): Markup {
  const cell = (place: string, role: string, classes: string, label: string, attributes?: Markup) => {
    const plain = role === 'prev' || role === 'skip';
    return html`<div class="exam_quiz_navigation_button ${place}">${button({ id: `${prefix}_${role}`, classes, label, plain, attributes })}</div>`;
  };
  // At first start is the one button that can be pressed; prev and skip are hidden as well.
  return html`<div id="${prefix}_quiz_navigation" class="quiz-navigation">${[
    cell('', 'prev', 'previous_btn', 'Previous', html`disabled hidden`),
    cell('center', 'start', 'start_btn', 'Start'),
    cell('', 'skip', 'next_btn', 'Skip', html`disabled hidden`),
    cell('right', 'next', 'next_btn', 'Next', html`disabled`),
  ]}</div>`;
}

export const noQuestions = (classes: string): Markup =>
  emptyState({ icon: 'icon-help', text: html`<span class="${classes}">No question added</span>` });

export const noQuestionScreen = (): Markup => screen({ classes: 'qz-alert' }, noQuestions('no-q'));

export type QuizParts = ReturnType<typeof partsOf>;

/**
 * The elements of the quiz screen that stands now. Whoever works on it keeps them: the timers and replies of a screen
 * that is gone then change nothing of the next one.
 */
export function partsOf(prefix: string) {
  // The casts check nothing: a missing element shows up only when it is used.
  const part = (role: string) => byId(`${prefix}_${role}`) as HTMLElement;
  const key = (role: string) => part(role) as HTMLButtonElement;
  return {
    title: part('quiz_title'),
    timer: part('quiz_timer'),
    question: part('quiz_question'),
    hint: part('quiz_hint'),
    answers: part('quiz_answers'),
    result: part('quiz_result'),
    overlay: part('Examora2_overlay'),
    navigation: part('quiz_navigation'),
    prev: key('prev'),
    start: key('start'),
    skip: key('skip'),
    next: key('next'),
  };
}

/**
 * Replaces whatever the element held, and called without content it empties it.
 */
export function fill(element: Element, content: Content = ''): void {
  element.innerHTML = html`${content}`.toString();
}
