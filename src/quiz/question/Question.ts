import { text } from '../../catalogue/quorvel_language';
import { ownerMarkup } from '../../platform/cleaning';
import { all } from '../../platform/elements';
import { html, type Markup, webFrame } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { whenLeft } from '../../platform/visits';
import { fill, partsOf, type QuizParts } from '../quizScreen';
import { type AnswerEntry, type AnswerListener, Answers, isPicture, quizImage } from './Answers';

declare module '../../platform/operations' {
  interface Operations {
    Question: typeof Question;
  }
}

interface QuestionOptions {
  /** It may hold markup, as may the hints. */
  question: string;
  image: string;
  video: string;
  audio: string;
  /** Which of the three is shown. */
  mediaType: string;
  prefix: string;
  /** Its place in the file, from 1. */
  number: number;
  questionListener: AnswerListener;
  fixHeightListener: () => void;
  singlechoicehint: string;
  /** "[$]" stands for the number of right answers. */
  multiplechoicehint: string;
  orderhint: string;
  showHint: boolean;
}

/** A question of the file. It serves every run on its screen. */
export class Question {
  answers!: Answers;
  /** The verdict of the last marking. */
  correct = false;
  readonly number: number;
  /** Holds pictures that aren't shown yet: only those that somebody holds are drawn at once. */
  readonly #ahead = document.createElement('div');
  readonly #options: QuestionOptions;
  readonly #parts: QuizParts;

  constructor(options: QuestionOptions) {
    this.#options = options;
    this.#parts = partsOf(options.prefix);
    this.number = options.number;
  }

  createAnswers(answerElements: Element[]): void {
    const { prefix, questionListener, showHint } = this.#options;
    this.answers = new Answers(answerElements, prefix, questionListener, showHint);
  }

  /** Asks for the pictures ahead: one that comes late would push the answers away from below the finger. */
  loadPictures(): void {
    const { mediaType, image } = this.#options;
    const pictures = [mediaType === 'image' ? image : '', ...this.answers.images].filter(isPicture);
    this.#ahead.innerHTML = html`${pictures.map(quizImage)}`.toString();
  }

  showQuestion(_position?: number): void {
    const { question, hint } = this.#parts;
    fill(
      question,
      html`<span class="question-number">${text.qqquestion_quiz}</span> <div class="quiz-asked prose">${ownerMarkup(this.getQuestion())}</div>${medium(this.#options)}`,
    );
    fill(hint, html`<div class="quiet">${ownerMarkup(this.#hint())}</div>`);
    question.closest('.page')?.scrollTo(0, 0);
    whenLeft(() => silence(question));
    this.answers.showAnswers(this.#options.fixHeightListener);
  }

  getQuestion(): string {
    return this.#options.question;
  }

  getType(): 'choice' | 'order' {
    return this.answers.getType() === 'order' ? 'order' : 'choice';
  }

  getAnswers(): AnswerEntry[] {
    return this.answers.getAnswers();
  }

  getCorrectAnswer(): number | undefined {
    return this.answers.getCorrectAnswer();
  }

  #hint(): string {
    const { singlechoicehint, multiplechoicehint, orderhint } = this.#options;
    const check = multiplechoicehint.replace('[$]', ` ${this.answers.getCountCorrect()} `);
    return { radio: singlechoicehint, check, order: orderhint }[this.answers.getType()];
  }
}

function medium({ mediaType, image, video, audio }: QuestionOptions): Markup | undefined {
  const shows = (type: string, address: string) =>
    mediaType === type && address.length > 4 && address !== 'undefined';
  if (shows('image', image)) return quizImage(image);
  if (shows('video', video)) return html`<div class="videoWrapper">${webFrame(video)}</div>`;
  if (shows('audio', audio))
    return html`<audio id="player2" src="${audio}" type="audio/mp3" controls></audio>`;
}

/** A page that was left keeps its markup, and would play on. */
function silence(holder: HTMLElement): void {
  holder.querySelector('audio')?.pause();
  for (const frame of all('iframe', holder)) frame.replaceWith(frame.cloneNode());
}

expose({ Question });
