import type Sortable from 'sortablejs';
import { textIn } from '../../platform/definition';
import { IGNORE_DRAG } from '../../platform/drawer';
import { all } from '../../platform/elements';
import { html, type Markup, prepared } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { icon } from '../../ui';
import { fadeIn, fadeOut, NORMAL, SLOW } from '../fades';
import { ownText } from '../quizFile';
import { fill, partsOf } from '../quizScreen';
import { arrayShuffle } from '../run/draw';
import { withDragLibrary } from './dragLibrary';
import { type AnswerType, scheck } from './scheck';

declare module '../../platform/operations' {
  interface Operations {
    Answers: typeof Answers;
  }
}

export interface Answer {
  /** Its place among the question's answers in the file, from 0. */
  dbId: string;
  /** The attribute `correct`, as it stands. */
  correctAnswer: string | null;
  answer: string;
}

/** An answer as it is shown; `id` is its element's. */
export interface AnswerEntry extends Answer {
  id: number;
  image: string;
  element: HTMLElement;
}

/** Whether the answer is complete. */
export type AnswerEvent = 'ready' | 'answerCountError';
export type AnswerListener = (event: AnswerEvent, answers: Answers) => void;

/** The answers of one question, and what the user has made of them. */
export class Answers {
  readonly #content: (Answer & { image: string })[];
  readonly #holder: HTMLElement;
  #answerObjects: AnswerEntry[] = [];
  #userSelection: AnswerEntry[] = [];
  #sortable?: Sortable;
  /** Stands for the showing that was asked for last, until the run moves on. */
  #showing?: { isDrawn: boolean };

  constructor(
    answerElements: Element[],
    private readonly prefix: string,
    private readonly eventListener: AnswerListener,
    private readonly showHint: boolean,
  ) {
    this.#holder = partsOf(prefix).answers;
    this.#content = answerElements.map((element, at) => ({
      dbId: String(at),
      correctAnswer: element.getAttribute('correct'),
      answer: ownText(element),
      image: textIn(element, 'ansImgUrl').trim(),
    }));
  }

  /** Takes the place of what the holder shows, once that has faded. The listener hears when the answers are there. */
  showAnswers(heightFixListener: () => void): void {
    const showing = { isDrawn: false };
    this.#showing = showing;
    const display = () => {
      if (this.#showing !== showing) return;
      this.displayNewAnswers();
      showing.isDrawn = true;
      // At once, and not when they have faded in: a quick tap must find the earlier answer in place.
      heightFixListener();
    };
    if (this.#holder.childElementCount === 0) display();
    else fadeOut(this.#holder, NORMAL, display);
  }

  /** The run has moved on: what still fades takes no tap, and what isn't drawn yet won't be. */
  withdraw(): void {
    this.#showing = undefined;
    this.#sortable?.destroy();
    this.#sortable = undefined;
  }

  get images(): string[] {
    return this.#content.map(({ image }) => image);
  }

  get isShown(): boolean {
    return this.#showing?.isDrawn ?? false;
  }

  displayNewAnswers(): void {
    const type = this.getType();
    const ids = unusedIds(this.#content.length);
    const content = type === 'order' ? arrayShuffle(this.#content) : this.#content;
    const items = content.map(({ image }, at) => this.#item(ids[at] as number, image));
    fill(
      this.#holder,
      type === 'order'
        ? html`<ul id="foo" class="Examora2_sortable" ${IGNORE_DRAG}="true">${items}</ul>`
        : items,
    );
    const onValueChanged = (element: HTMLElement) => this.answerChanged(element);
    this.#answerObjects = content.map((answer, at) => {
      const id = ids[at] as number;
      const element = this.#holder.querySelector(`[id="${id}"]`) as HTMLElement;
      scheck([element], { type, label: answer.answer || '.', onValueChanged });
      // A picture may be all that an answer has to tap on.
      const picture = element.nextElementSibling;
      if (picture?.matches('.quiz_images')) picture.addEventListener('click', () => element.click());
      return { ...answer, id, element };
    });
    const list = this.#holder.querySelector('ul');
    if (list) this.#letDrag(list);
    fadeIn(this.#holder, SLOW);
  }

  #letDrag(list: HTMLElement): void {
    const showing = this.#showing;
    void withDragLibrary((Sortable) => {
      if (this.#showing !== showing) return;
      // The web view's own dragging wants a long press first. A swipe anywhere else scrolls the list.
      this.#sortable = new Sortable(list, {
        handle: `.${HANDLE}`,
        animation: 150,
        forceFallback: true,
        onEnd: () => this.answerChanged(),
      });
    });
  }

  #item(id: number, image: string): Markup {
    const picture = isPicture(image) && quizImage(image);
    if (this.getType() === 'order')
      return html`<li id="${id}" class="Examora2_sortable_item card">${icon(HANDLE)}${picture}</li>`;
    return html`<div class="${this.prefix}_quiz_awrapper card"><div id="${id}" class="${this.prefix}_quiz_answer"></div>${picture}</div>`;
  }

  /** After a tap on that answer, or after a drag. */
  answerChanged(tapped?: HTMLElement): void {
    if (!this.isShown) return;
    const type = this.getType();
    const isComplete =
      type === 'radio' ? this.#chooseOne(tapped) : type === 'check' ? this.#readTicks() : this.#readOrder();
    this.eventListener(isComplete ? 'ready' : 'answerCountError', this);
  }

  /** A second tap clears the choice on the screen; the selection keeps it. */
  #chooseOne(tapped?: HTMLElement): boolean {
    const elements = this.#answerObjects.map(({ element }) => element);
    const others = elements.filter((element) => element !== tapped);
    scheck(others, 'setValue', false);
    const position = String(elements.indexOf(tapped as HTMLElement));
    const isChosen = persistent.get('radioVlue') !== position;
    persistent.set('radioVlue', isChosen ? position : 'null');
    this.#userSelection = this.#answerObjects.filter(({ element }) => element === tapped);
    return isChosen;
  }

  /** Only a hint tells how many are wanted. */
  #readTicks(): boolean {
    this.#userSelection = this.#answerObjects.filter(
      ({ element }) => scheck([element], 'getValue') === 'checked',
    );
    const { length } = this.#userSelection;
    return this.showHint ? length === this.getCountCorrect() : length > 0;
  }

  #readOrder(): boolean {
    this.#userSelection = all('li[id]', this.#holder).flatMap(({ id }) => this.getAnswerObject(id) ?? []);
    return true;
  }

  /** Puts the selection back on the screen, for a user who returns to the question. */
  showMarkedAnswers(): void {
    if (this.getType() === 'order') this.orderAnswers();
    else for (const entry of this.#userSelection) this.markAnswer(entry, 'checked');
  }

  markAnswer(entry: Answer, markType: string): void {
    const shown = this.#shownAs(entry);
    if (markType !== 'checked' || !shown) return;
    scheck([shown.element], 'setValue', true);
    if (this.getType() === 'radio') persistent.set('radioVlue', String(this.#answerObjects.indexOf(shown)));
  }

  orderAnswers(): void {
    const items = this.#userSelection.flatMap((entry) => this.#shownAs(entry)?.element ?? []);
    this.#holder.querySelector('ul')?.append(...items);
  }

  #shownAs({ dbId }: Answer): AnswerEntry | undefined {
    return this.#answerObjects.find((entry) => entry.dbId === dbId);
  }

  getAnswerObject(id: string): AnswerEntry | undefined {
    return this.#answerObjects.find((entry) => String(entry.id) === id);
  }

  getType(): AnswerType {
    const count = this.getCountCorrect();
    return count === 0 ? 'order' : count === 1 ? 'radio' : 'check';
  }

  getCountCorrect(): number {
    return this.#content.filter(({ correctAnswer }) => correctAnswer === 'true').length;
  }

  getUserSelection(): AnswerEntry[] {
    return this.#userSelection;
  }

  getAnswers(): AnswerEntry[] {
    return this.#answerObjects;
  }

  getCorrectAnswer(): number | undefined {
    return this.#answerObjects.find(({ correctAnswer }) => correctAnswer === 'true')?.id;
  }

  /** An answer carries no points: a question is right or wrong as a whole. */
  getPoints(): undefined {}
}

/** By it an item of a list is moved. */
const HANDLE = 'icon-menu';

/** Other pages have numbers for ids, too. */
function unusedIds(count: number): number[] {
  const ids = new Set<number>();
  while (ids.size < count) {
    const id = Math.floor(Math.random() * 1_000_000);
    if (!document.getElementById(String(id))) ids.add(id);
  }
  return [...ids];
}

export const isPicture = (address: string): boolean => address !== '' && address !== 'undefined';

export const quizImage = (address: string): Markup =>
  html`<div class="quiz_images"><img class="Examora2_qimage" src="${prepared(address)}" alt="" draggable="false"></div>`;

expose({ Answers });
