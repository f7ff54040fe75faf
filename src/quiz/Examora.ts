import { text } from '../catalogue/quorvel_language';
import { ownerMarkup } from '../platform/cleaning';
import { plainDigits } from '../platform/digits';
import { expose } from '../platform/operations';
import { persistent, session } from '../platform/stores';
import { loadScreen } from '../shell/loadScreen';
import { toast } from '../ui';
import { fadeIn, isFading, SLOW, setShown } from './fades';
import { Question } from './question/Question';
import { answersOf, fetchQuiz, joinedText, mediaOf, ownText, type QuizFile } from './quizFile';
import { fill, noQuestionScreen, noQuestions, partsOf, type QuizParts } from './quizScreen';
import { drawsAtEveryStart, quizState } from './quizState';
import { scoreOfUser, sendScoreForm, showScoreForm } from './result/submission';
import { draw } from './run/draw';
import { Run } from './run/Run';
import { runAnswers } from './run/runAnswers';

declare module '../platform/operations' {
  interface Operations {
    Examora: typeof Examora;
  }
}

/** The run that began last, on any quiz page. */
let run: Run | undefined;

/** The engine of one quiz screen: it reads the file, and its start button leads from run to score form to the next run. */
export class Examora {
  prefix = '';
  /** Those that a run asks, in its order. */
  questions: Question[] = [];
  allQuestionsArrayCount = 0;
  #address = '';
  #parts!: QuizParts;
  #file?: QuizFile;
  #unsent?: () => Promise<boolean>;

  init({ prefix, quiz, file }: { prefix: string; quiz: string; file?: QuizFile }): void {
    run?.abandon();
    run = undefined;
    runAnswers.userAnswers = [];
    this.prefix = prefix;
    this.#address = quiz;
    this.#parts = partsOf(prefix);
    const { prev, next, skip, start } = this.#parts;
    for (const button of [prev, next, skip]) setShown(button, false);
    this.loadQuizData(file);
    start.onclick = () => this.#startPressed();
  }

  async loadQuizData(known?: QuizFile): Promise<void> {
    persistent.set('quiz_status', 'start');
    const frame = this.#parts.title.closest('.quiz-screen') as HTMLElement;
    await loadScreen({
      into: frame,
      load: async () => known ?? fetchQuiz(this.#address),
      draw: (file) => this.#take(file),
      failed: () => {
        frame.outerHTML = noQuestionScreen().toString();
      },
    });
  }

  /** Draws the questions of a run. A later draw only puts the same ones in another order. */
  shuffle(list: Question[]): Question[] {
    const drawn = draw(list, Number(plainDigits(this.#file?.settings.randomQuestion ?? '')));
    persistent.set('randomSeries', drawn.map(({ number }) => number - 1).join());
    return drawn;
  }

  /** By the question's number in the file. */
  getQuestionType(id: number): ReturnType<Question['getType']> | undefined {
    return this.questions.find(({ number }) => number === id)?.getType();
  }

  /** For a start page of a developer's that has an element "debug". */
  debug(message = ''): void {
    document.getElementById('debug')?.replaceChildren(message);
  }

  #take(file: QuizFile): void {
    const { settings, questions } = file;
    const { title, timer, hint, navigation, prev, start, skip, next } = this.#parts;
    this.#file = file;
    quizState.question_blank = joinedText(questions);
    if (quizState.question_blank === '') {
      for (const part of [title, hint, navigation, navigation.parentElement]) if (part) setShown(part, false);
      return fill(timer, noQuestions('qz_noques'));
    }
    fill(title, settings.title);
    fill(hint, ownerMarkup(settings.welcometext));
    fill(next, settings.nextbutton);
    fill(skip, settings.skip);
    fill(prev, settings.prevbutton);
    fill(start, settings.startbutton);
    this.questions = questions.map((element, at) => this.#question(element, at + 1, file));
    this.allQuestionsArrayCount = questions.length;
    if (!drawsAtEveryStart()) this.questions = this.shuffle(this.questions);
  }

  #question(element: Element, number: number, { settings }: QuizFile): Question {
    const showHint = settings.showhint === '1';
    const question = new Question({
      question: ownText(element),
      ...mediaOf(element),
      prefix: this.prefix,
      number,
      questionListener: (event, answers) => run?.questionListener(event, answers),
      fixHeightListener: () => run?.fixWrapperHeight(),
      singlechoicehint: showHint ? settings.singlechoice : '',
      multiplechoicehint: showHint ? settings.multiplechoice : '',
      orderhint: showHint ? settings.order || 'Arrange the answers' : '',
      showHint,
    });
    question.createAnswers(answersOf(element));
    return question;
  }

  #startPressed(): void {
    const { start } = this.#parts;
    if (this.#unsent) return void this.#deliver(this.#unsent);
    // It comes and goes in the place of the other buttons: a tap meanwhile is the second of a double tap.
    if (!this.#file || this.questions.length === 0 || isFading(start) || run?.isUnderWay) return;
    const status = persistent.get('quiz_status');
    if (status === 'finish') showScoreForm(this.#parts);
    else if (status === 'submit_score')
      sendScoreForm(this.#parts, this.allQuestionsArrayCount, () => this.#offerRun());
    else {
      if (drawsAtEveryStart()) this.questions = this.shuffle(this.questions);
      run = new Run(this.#parts, this.#file.settings, this.questions, () => this.#runEnded());
      run.start();
    }
  }

  #runEnded(): void {
    if (session.get('quiz_show') !== '0') return this.#offer('finish', text.submittt_quiz);
    this.#offerRun();
    this.#deliver(scoreOfUser());
  }

  /** The score of a quiz without the form. After a failure the start button sends the same one again. */
  async #deliver(send: () => Promise<boolean>): Promise<void> {
    const { start } = this.#parts;
    start.disabled = true;
    const isSent = await send();
    if (isSent && this.#unsent) toast(text.thankyyou_quiz);
    this.#unsent = isSent ? undefined : send;
    fill(start, isSent ? text.sstartthequiz_quiz : text.submittt_quiz);
    start.disabled = false;
  }

  #offerRun(): void {
    this.#offer('start', text.sstartthequiz_quiz);
  }

  #offer(status: 'start' | 'finish', label: string): void {
    persistent.set('quiz_status', status);
    fill(this.#parts.start, label);
    fadeIn(this.#parts.start, SLOW);
  }
}

expose({ Examora });
