import { text } from '../../catalogue/quorvel_language';
import { twoDigits } from '../../platform/digits';
import { html } from '../../platform/markup';
import { session } from '../../platform/stores';
import { fill } from '../quizScreen';

interface Timed {
  /** The counter and the time are written here. */
  line: HTMLElement;
  /** In seconds. The clock counts up unless it is above 0. */
  timeLimit: number;
  count: number;
  /** The position of the shown question, from 0. */
  position(): number;
  timeUp(): void;
}

/** The clock of one run. It goes on while the user is on another page. */
export class Clock {
  /** In seconds. */
  elapsed = 0;
  /** How many questions the run has reached: the highest number that was shown at a tick. */
  currQuestionForCal = 0;
  #startTime = 0;
  #timerInstance?: ReturnType<typeof setTimeout>;
  readonly #run: Timed;

  constructor(run: Timed) {
    this.#run = run;
  }

  start(): void {
    this.#startTime = Date.now();
    this.#run.line.classList.add('ticking');
    this.#awaitTick();
  }

  stop(): void {
    clearTimeout(this.#timerInstance);
    this.#run.line.classList.remove('ticking', 'running-out');
  }

  timerCallback(): void {
    const { line, timeLimit, count, position, timeUp } = this.#run;
    if (session.get('timerNew') === null || !line.isConnected) return;
    this.elapsed += 1;
    const number = position() + 1;
    this.currQuestionForCal = Math.max(this.currQuestionForCal, number);
    const left = timeLimit > 0 ? Math.ceil(timeLimit - this.elapsed) : null;
    const name = left === null ? `${text.ttime_quiz} - ` : `${text.timeleft_quiz}: - `;
    fill(
      line,
      html`<span class="questioncounter">${text.qquestion_quiz}<bdi>${number}/${count}</bdi></span> <span>${name}<bdi>${fmtTime(left ?? this.elapsed)}</bdi></span>`,
    );
    line.classList.toggle('running-out', left !== null && left < 11);
    if (left !== null && left <= 0) timeUp();
    else this.#awaitTick();
  }

  /** Counted from the start, so that the ticks catch up after the page was held up. */
  #awaitTick(): void {
    const due = this.#startTime + (this.elapsed + 1) * 1000;
    // A phone's clock that is set back doesn't stop this one.
    this.#timerInstance = setTimeout(() => this.timerCallback(), Math.min(1000, due - Date.now()));
  }
}

/** Seconds as "1:02:05". */
export function fmtTime(value: number): string {
  const two = (number: number) => twoDigits(Math.floor(number));
  return `${Math.floor(value / 3600)}:${two((value % 3600) / 60)}:${two(value % 60)}`;
}
