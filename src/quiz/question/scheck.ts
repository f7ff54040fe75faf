import { html } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { quizState } from '../quizState';

declare module '../../platform/operations' {
  interface Operations {
    scheck: typeof scheck;
  }
}

/** Single choice, multiple choice, or an item of a list to put in order. */
export type AnswerType = 'radio' | 'check' | 'order';

/** It gets the control's element, also as its subject. */
type Callback = (this: HTMLElement, element: HTMLElement) => void;

interface ScheckOptions {
  type: AnswerType;
  /** In a review a tap is reported, but changes nothing. */
  mode: 'quiz' | 'review';
  label: string;
  onInit?: Callback;
  onValueChanged?: Callback;
  onDestroy?: Callback;
}

const OPERATIONS = ['setValue', 'getValue', 'option', 'destroy'] as const;
const controls = new WeakMap<HTMLElement, Control>();

/**
 * With options it makes an answer control of each element that isn't one yet. With a name it runs that operation on
 * each, and answers what the last one did, or else the elements.
 */
export function scheck(
  elements: readonly HTMLElement[],
  order: Partial<ScheckOptions> | (typeof OPERATIONS)[number] = {},
  ...args: unknown[]
): unknown {
  let answer: unknown;
  for (const element of elements) {
    const control = controls.get(element);
    if (typeof order !== 'string') {
      if (!control) new Control(element, { type: 'check', mode: 'quiz', label: 'Label', ...order });
    } else if (control && OPERATIONS.includes(order)) answer = Reflect.apply(control[order], control, args);
    else throw new Error(`scheck can't run ${order} on this element`);
  }
  return answer ?? elements;
}

class Control {
  #isChecked = false;

  constructor(
    private readonly element: HTMLElement,
    private readonly options: ScheckOptions,
  ) {
    controls.set(element, this);
    const hasBox = options.type !== 'order';
    const box = hasBox && html`<i class="scheck-box icon-ok" aria-hidden="true"></i>`;
    element.insertAdjacentHTML(
      'beforeend',
      html`${box}<label dir="auto">${options.label}</label>`.toString(),
    );
    if (hasBox) {
      element.setAttribute('role', options.type === 'radio' ? 'radio' : 'checkbox');
      element.tabIndex = 0;
      element.onclick = () => this.#tapped();
      element.onkeyup = ({ key }) => key === ' ' && this.#tapped();
      this.setValue(false);
    }
    options.onInit?.call(element, element);
  }

  setValue(value: boolean): void {
    this.#isChecked = value;
    if (this.options.type !== 'order') this.element.setAttribute('aria-checked', String(value));
  }

  getValue(): string {
    return this.#isChecked ? 'checked' : '';
  }

  option<Key extends keyof ScheckOptions>(key: Key, value?: ScheckOptions[Key]) {
    if (!value) return this.options[key];
    this.options[key] = value;
  }

  destroy(): void {
    this.options.onDestroy?.call(this.element, this.element);
    this.element.onclick = this.element.onkeyup = null;
    controls.delete(this.element);
  }

  /** A radio button flips like a box: keeping to one choice is the business of its owner. */
  #tapped(): void {
    if (quizState.isAnswerEditable) return;
    if (this.options.mode === 'quiz') this.setValue(!this.#isChecked);
    this.options.onValueChanged?.call(this.element, this.element);
  }
}

expose({ scheck });
