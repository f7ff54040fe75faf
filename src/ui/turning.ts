/** Likes, follows and bookmarks: buttons that are on or off, and are drawn with `on`. */
import { all } from '../platform/elements';
import { html, type Markup } from '../platform/markup';

/** Turns a button on or off, or else over, with its words; these may stand around it. */
export function turn(button?: Element | null, isOn = !button?.matches('.on'), words = button): void {
  if (!button) return;
  if (button.matches('.on') !== isOn) turnWords(words);
  button.classList.toggle('on', isOn);
  button.ariaPressed = String(isOn);
}

/** What such a button says while it is on, and while it is off. */
export const turningWords = (isOn: boolean, on: string, off: string): Markup =>
  html`<bdi data-turned="${isOn ? off : on}">${isOn ? on : off}</bdi>`;

/** A count which the user is among while the button is on, with the words behind it. */
export const turningCount = (isOn: boolean, count: number | string, on: string, off = on): Markup =>
  isOn
    ? turningWords(isOn, `${count}${on}`, `${Math.max(0, Number(count) - 1)}${off}`)
    : turningWords(isOn, `${Number(count) + 1}${on}`, `${count}${off}`);

export function turnWords(within?: Element | null): void {
  for (const words of within ? all('[data-turned]', within) : [])
    [words.textContent, words.dataset.turned] = [words.dataset.turned ?? '', words.textContent];
}
