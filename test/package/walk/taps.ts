/** Runs in the page: all that a user can tap, however its handler is bound, and a name for each. */
import { inSight, isHome, OVER_THE_PAGE } from './sight';

export interface Tap {
  /** The operation that it calls, else its label or its class; with its id, where it has one. */
  name: string;
  use(): void;
}

/** A click first: a field that takes several of these gets the one that is listed first. */
const EVENTS = ['click', 'submit', 'change', 'keyup', 'keydown', 'input'] as const;

const listened = new WeakMap<EventTarget, string[]>();
const { addEventListener } = Element.prototype;
Element.prototype.addEventListener = function (this: Element, ...args: Parameters<typeof addEventListener>) {
  // Who listens ahead of the target only guards the taps of others.
  if (!args[2]) listened.set(this, [...(listened.get(this) ?? []), args[0]]);
  addEventListener.apply(this, args);
};

/** What lies on top takes the taps. The app's own header bar has the menu button of some modules. */
export function tapsInSight(): Tap[] {
  const top = inSight('dialog[open]').pop() ?? inSight(OVER_THE_PAGE).pop();
  const places = top ? [top] : isHome() ? [] : inSight('.page.shown, header.bar');
  return places.flatMap((place) => [...place.querySelectorAll<HTMLElement>('*')].flatMap(tapOf));
}

function tapOf(element: HTMLElement): Tap[] {
  const event = EVENTS.find(
    (type) =>
      element.hasAttribute(`on${type}`) || element[`on${type}`] || listened.get(element)?.includes(type),
  );
  const isLink = element.matches('a[href]:not([href^="#"])');
  if (!(event || isLink) || !element.checkVisibility()) return [];
  const operation = /window\.(\w+)\(/.exec(element.getAttribute(`on${event}`) ?? '')?.[1];
  const id = element.id.replace(/[\d_-]+/g, '');
  const name = `${operation ?? (event ? labelOf(element) : 'a link')}${id && `#${id}`}`;
  return [{ name, use: () => use(element, event ?? 'click') }];
}

function labelOf(element: HTMLElement): string {
  const question = element.closest('.native-dialog')?.querySelector('p')?.textContent ?? '';
  if (element.closest('.dialog-buttons'))
    return `"${element.textContent}" to "${question.replace(/\d/g, '').slice(0, 30)}"`;
  return `.${element.classList[0] ?? `${element.parentElement?.classList[0]} ${element.localName}`}`;
}

function use(element: HTMLElement, event: (typeof EVENTS)[number]): void {
  if (event === 'click' || element.matches('[type=checkbox], [type=radio]')) return element.click();
  if (element instanceof HTMLSelectElement) element.selectedIndex = element.length - 1;
  const options = { bubbles: true, cancelable: true, key: 'Enter', keyCode: 13 };
  element.dispatchEvent(new (event.startsWith('key') ? KeyboardEvent : Event)(event, options));
}
