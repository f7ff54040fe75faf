import { all } from '../../src/platform/elements';
import { activePage } from '../../src/platform/pages';
import { type Phone, until } from '../phone';

/** An element of an app definition with its children; a text stands inside as it is. */
export function element(start: string, children: Record<string, string> = {}, inner = ''): string {
  const values = Object.entries(children).map(([name, value]) => `<${name}>${value}</${name}>`);
  return `<${start}>${values.join('')}${inner}</${start.split(' ')[0]}>`;
}

export const shown = (selector: string): HTMLElement[] =>
  all(selector, activePage() ?? document.createElement('p'));

export const textsOf = (selector: string): string[] =>
  shown(selector).map((found) => found.textContent.replace(/\s+/g, ' ').trim());

/** Taps what the shown page has, or will have. */
export async function tapOn(selector: string, position = 0): Promise<void> {
  await until(selector, () => shown(selector)[position]);
  shown(selector)[position]?.click();
}

export const untilShown = (selector: string, count: number): Promise<void> =>
  until(`${count} of ${selector}`, () => shown(selector).length === count);

/** What a plugin service of the host was handed, in order. */
export const handed = (phone: Phone, service: string) =>
  phone.calls.filter(({ name }) => name === service).map(({ args }) => args[0] as Record<string, unknown>);

/** The requests to outside services, with their queries decoded. */
export const asked = (phone: Phone): string[] =>
  phone.received().map(({ method, fields }) => {
    const query = fields.map((field) => field.join('=')).join('&');
    return method.replace('outside/', '') + (query && `?${query}`);
  });
