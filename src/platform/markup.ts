import { webAddress } from './addresses';
import { withSafeFrames } from './frames';
import { parseFlat } from './nesting';
import type { OperationArguments, OperationName } from './operations';

/** Text that is markup already and goes into a page as it stands. */
export class Markup {
  // Neither a `#` field nor a defined one: old web views are slow to make both, and a screen makes thousands of these.
  declare private readonly text: string;

  constructor(text: string) {
    this.text = text;
  }

  toString(): string {
    return this.text;
  }
}

export type Content = Markup | string | number | null | undefined | false | readonly Content[];

/** Builds markup from a template. Every value is escaped, unless it is markup; null, undefined and false leave nothing. */
export function html(parts: TemplateStringsArray, ...values: Content[]): Markup {
  let text = parts[0] as string;
  for (let i = 0; i < values.length; i++) text += render(values[i]) + parts[i + 1];
  return new Markup(text);
}

/** Markup that the app owner or the service writes by design, such as the body of a text page. */
export const raw = (text: string): Markup => new Markup(withSafeFrames(text));

/** A website within a screen, such as a film's player. */
export const webFrame = (address: string): Markup =>
  raw(
    html`<iframe src="${webAddress(address)}" width="320" height="230" allowfullscreen></iframe>`.toString(),
  );

/**
 * An attribute value that its source may have prepared for markup: a "&" stays as it is, and the
 * value can still not leave its attribute.
 */
export const prepared = (text: string): Markup =>
  new Markup(text.replace(/["'<>]/g, (sign) => ESCAPES[sign] as string));

/** The attribute that calls an exposed operation when the element is tapped, whatever characters the arguments hold. */
export function tap<Name extends OperationName>(name: Name, ...args: OperationArguments<Name>): Markup {
  return on('click', name, ...args);
}

/** As an argument of `tap` or `on`: the element itself. */
export const thisElement = Symbol('this') as unknown as HTMLElement & string;

/** As `thisElement`: the text that stands in the field now. */
export const thisText = Symbol('this.value') as unknown as string;

/** As `tap`, for another event of the element (a checkbox or radio button wants `change`: a tap would not tick it). */
export function on<Name extends OperationName>(
  event: 'click' | 'change' | 'input' | 'focus' | 'blur' | 'play' | 'keyup' | 'submit',
  name: Name,
  ...args: OperationArguments<Name>
): Markup {
  const list = (args as unknown[]).map(source).join(',');
  // First of all the link is not followed, also when the operation is missing or fails. A bare name would be
  // looked up in the element, its form and the document first: a field of that id would hide the operation.
  return html`on${event}="event.preventDefault();window.${name}(${list})"`;
}

function source(value: unknown): string {
  if (value === thisElement) return 'this';
  if (value === thisText) return 'this.value';
  return typeof value === 'number' ? String(value) : (JSON.stringify(value) ?? 'undefined');
}

const ESCAPES: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

export const escapeText = (text: string): string =>
  /[&<>"']/.test(text) ? text.replace(/[&<>"']/g, (sign) => ESCAPES[sign] as string) : text;

function render(value: Content): string {
  if (value === null || value === undefined || value === false) return '';
  if (value instanceof Markup) return value.toString();
  if (Array.isArray(value)) return value.map(render).join('');
  return escapeText(String(value));
}

/** The words of a markup text. Nothing in it is loaded or run. */
export const wordsOfMarkup = (markup = ''): string => parseFlat(markup).textContent;
