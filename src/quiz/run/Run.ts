import { plainDigits } from '../../platform/digits';
import { persistent } from '../../platform/stores';
import { fadeOut, SLOW, setShown } from '../fades';
import type { AnswerEvent, Answers } from '../question/Answers';
import type { Question } from '../question/Question';
import type { QuizSettings } from '../quizFile';
import { fill, type QuizParts } from '../quizScreen';
import { givesVerdicts, quizState } from '../quizState';
import { evaluation, evaluationWithQuestion } from '../result/evaluation';
import { Clock } from './Clock';
import { runAnswers } from './runAnswers';

/** Previous and Skip act only while a question is asked; Next also when the time is up. */
type Phase = 'starting' | 'asking' | 'timeUp' | 'ended';

/** One pass through the questions, from Start to the result. */
export class Run {
  questionId = 0;
  skipQueArray: number[] = [];
  /** Whether the shown question still waits for its verdict, in a quiz that gives them. */
  isTrue = true;
  #phase: Phase = 'starting';
  #nextPressed = (): void => {};
  readonly #clock: Clock;

  constructor(
    private readonly parts: QuizParts,
    private readonly settings: QuizSettings,
    private readonly questions: readonly Question[],
    private readonly ended: () => void,
  ) {
    this.#clock = new Clock({
      line: parts.timer,
      timeLimit: Number(plainDigits(settings.time)),
      count: questions.length,
      position: () => this.questionId,
      timeUp: () => this.endQuiz(),
    });
  }

  get isUnderWay(): boolean {
    return this.#phase !== 'ended';
  }

  start(): void {
    const { answers, overlay, prev, start, skip, next } = this.parts;
    runAnswers.userAnswers = [];
    setShown(overlay, false);
    for (const part of [answers, prev, skip, next]) setShown(part, true);
    [prev.disabled, skip.disabled, next.disabled] = [true, false, true];
    prev.onclick = () => this.#phase === 'asking' && this.questionId > 0 && this.#move(-1);
    skip.onclick = () => this.#phase === 'asking' && this.#skip();
    next.onclick = () => (this.#phase === 'asking' || this.#phase === 'timeUp') && this.#nextPressed();
    this.nextButtonDefault();
    this.ieFix();
    this.#question.loadPictures();
    fadeOut(start, SLOW, () => {
      if (this.#phase !== 'starting') return;
      this.#phase = 'asking';
      this.go();
    });
    this.#clock.start();
  }

  /** Ends the run without a result. */
  abandon(): void {
    this.#phase = 'ended';
    this.#clock.stop();
  }

  /** Shows the question at `questionId`. */
  go(): void {
    const { prev, skip, next, result } = this.parts;
    const isPassed = runAnswers.userAnswers.length > this.questionId;
    [prev.disabled, skip.disabled, next.disabled] = [this.questionId === 0, false, !isPassed];
    setShown(skip, true);
    this.isTrue = true;
    quizState.isAnswerEditable = false;
    fill(result);
    this.nextButtonDefault();
    if (isPassed && this.#isLast) this.nextButtonToFinishButton();
    this.ieFix();
    this.#question.showQuestion(this.questionId);
    this.questions[this.questionId + 1]?.loadPictures();
  }

  /** Where a disabled button can't be dimmed, a class marks it. */
  ieFix(): void {
    if ('opacity' in document.body.style) return;
    for (const button of [this.parts.prev, this.parts.next])
      button.classList.toggle('iefix', button.disabled);
  }

  nextButtonDefault(): void {
    persistent.set('radioVlue', 'null');
    this.#setNext(this.settings.submit, () => {
      if (givesVerdicts() && this.isTrue) this.#reveal(this.settings.nextbutton, () => this.#move(1));
      else this.#move(1);
    });
  }

  nextButtonToFinishButton(): void {
    const { submit, finishbutton } = this.settings;
    const finish = () => this.#finish();
    setShown(this.parts.skip, true);
    if (givesVerdicts()) this.#setNext(submit, () => this.#reveal(finishbutton, finish));
    else this.#setNext(finishbutton, finish);
  }

  questionListener(event: AnswerEvent, answers: Answers): void {
    if (this.#phase !== 'asking') return;
    const isComplete = event === 'ready';
    [this.parts.skip.disabled, this.parts.next.disabled] = [isComplete, !isComplete];
    this.ieFix();
    if (!isComplete) return;
    runAnswers.userAnswers[this.questionId] = answers;
    this.skipQueArray = this.skipQueArray.filter((position) => position !== this.questionId);
    if (this.#isLast) this.nextButtonToFinishButton();
  }

  /** The answers of the shown question have appeared. */
  fixWrapperHeight(): void {
    runAnswers.userAnswers[this.questionId]?.showMarkedAnswers();
  }

  /** The time is up: all that is left to do is to ask for the result. */
  endQuiz(): void {
    const { question, hint, answers, result, prev, start, skip, next } = this.parts;
    this.#phase = 'timeUp';
    this.#question.answers.withdraw();
    for (const part of [question, hint, answers, result]) fill(part);
    for (const button of [prev, start, skip]) setShown(button, false);
    next.disabled = false;
    this.ieFix();
    this.#setNext(this.settings.finishbutton, () => this.#finish());
  }

  get #question(): Question {
    return this.questions[this.questionId] as Question;
  }

  get #isLast(): boolean {
    return this.questionId === this.questions.length - 1;
  }

  #setNext(label: string, pressed: () => void): void {
    fill(this.parts.next, label);
    this.#nextPressed = pressed;
  }

  #move(step: 1 | -1): void {
    this.#question.answers.withdraw();
    this.questionId += step;
    this.go();
  }

  #skip(): void {
    // The second of a double tap would give up a question whose answers the user hasn't seen.
    if (!this.#question.answers.isShown) return;
    this.skipQueArray.push(this.questionId);
    if (this.#isLast) this.#finish();
    else this.#move(1);
  }

  #reveal(label: string, then: () => void): void {
    this.isTrue = false;
    evaluationWithQuestion(this.parts, this.#question, runAnswers.userAnswers[this.questionId]);
    this.#setNext(label, then);
  }

  #finish(): void {
    const { parts, settings, questions } = this;
    const { elapsed, currQuestionForCal: atTicks } = this.#clock;
    // A question may be shown and answered between two ticks. Only a run that no tick has seen counts for nothing.
    const reached = atTicks && Math.max(atTicks, this.questionId + 1, runAnswers.userAnswers.length);
    this.abandon();
    this.#question.answers.withdraw();
    for (const button of [parts.prev, parts.skip, parts.next]) fadeOut(button, SLOW);
    evaluation(parts, settings, { questions, skipped: this.skipQueArray, reached, elapsed });
    this.ended();
  }
}
