/** Runs in the page: fills in forms, so that a button which sends has something to send, and misses what was typed. */
import { demoUser } from '../../../preview/rooms/accounts/users';
import { inSight, OVER_THE_PAGE } from './sight';

type Field = HTMLInputElement | HTMLTextAreaElement;

export interface Typed {
  /** The field's id, name or hint. */
  field: string;
  value: string;
}

const NEW_ADDRESS = 'ida@example.org';

/** The first line that fits a field's type, id and name. The codes are those of the stand-ins. */
const ENTRIES: [RegExp, string][] = [
  [/search_Khan/, ''],
  [/txtOtp/, '246810'],
  [/verificationText/, '135790'],
  [/^time|^text.*time/i, '15:00'],
  [/^date/, new Date(Date.now() + 7 * 86_400_000).toISOString().slice(0, 10)],
  [/^(?!text|search|email|password|tel|number)/, ''],
  [/^password/, demoUser.password],
  [/cnumber/i, '4242424242424242'],
  [/ExpairyMonth/, '12'],
  [/ExpairyYear/, String(new Date().getFullYear() + 2)],
  [/cvv/i, '123'],
  [/coupon/i, 'HARBOUR10'],
  [/semail/, NEW_ADDRESS],
  [/mail/i, demoUser.email],
  [/^tel|phone/i, demoUser.phone],
  [/zip/i, '12345'],
  [/^number|tip/i, '2'],
  [/./, 'coffee'],
];

const NEW_USER = { [demoUser.email]: NEW_ADDRESS, [demoUser.phone]: '5550100777' };

const filled = new WeakSet<Field>();
const fields = <Found extends HTMLElement>(kinds: string) =>
  inSight<Found>(`:is(.page.shown, ${OVER_THE_PAGE}) :is(${kinds})`);
const nameOf = (field: Field) => field.id || field.name || field.placeholder;

/** Fills what is empty. The answer is all that she has typed on this screen, but for passwords and cards. */
export function fillIn(): Typed[] {
  for (const list of fields<HTMLSelectElement>('select'))
    if (list.selectedIndex < 1) list.selectedIndex = Math.min(1, list.length - 1);
  for (const choice of fields<HTMLInputElement>('[type=radio][name]'))
    choice.checked ||= !document.querySelector(`.page.shown [name="${choice.name}"]:checked`);
  for (const star of fields<HTMLElement>('.star-rating:not(:has(.on)) > :last-child')) star.click();
  const isSignUp = fields('[autocomplete=new-password], #fbsignSU').length > 0;
  const texts = fields<Field>('input, textarea');
  for (const field of texts) {
    const value = ENTRIES.find(([kind]) =>
      kind.test(`${field.type} ${field.id} ${field.name} ${field.autocomplete}`),
    )?.[1];
    if (!value || field.value || field.readOnly) continue;
    field.value = (isSignUp && NEW_USER[value]) || value;
    if (field.dataset.rel)
      Object.assign(document.querySelector(`.page.shown #${field.dataset.rel}`) ?? {}, { value });
    filled.add(field);
  }
  return texts
    .filter((field) => filled.has(field) && field.type !== 'password' && !field.closest('#payCard'))
    .map((field) => ({ field: nameOf(field), value: field.value }));
}

/** Those that no field in sight holds. */
export function missing(typed: Typed[]): Typed[] {
  const held = fields<Field>('input, textarea');
  return typed.filter(({ field, value }) => !held.some((it) => nameOf(it) === field && it.value === value));
}

export const hasField = ({ field }: Typed): boolean =>
  fields<Field>('input, textarea').some((it) => nameOf(it) === field);
