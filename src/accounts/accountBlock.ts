import { markField } from '../forms/fieldMarks';
import { html, type Markup, on, tap } from '../platform/markup';
import type { Operations } from '../platform/operations';
import { activePage } from '../platform/pages';

/**
 * The block that every account screen consists of: a form with one list of rows. The app owner's sign-in styling
 * reaches each of them. `submit` is the operation of its button, which the keyboard's Go key calls too.
 */
export const accountBlock = (kind: string, submit: StepName, rows: readonly Markup[]): Markup =>
  html`<form class="quorvel-login ${kind}" novalidate ${on('submit', submit)}><ul role="none">${rows}</ul><input type="submit" hidden></form>`;

export const headingRow = (text = ''): Markup =>
  html`<li class="heading" role="heading" aria-level="1" dir="auto">${text}</li>`;

export const buttonRow = (label: string | null, step: StepName): Markup =>
  html`<li class="button"><a class="ui-btn" href="#" ${tap(step)}>${label}</a></li>`;

/** The way to another account screen, after a question such as "Already have an account?". */
export const linkAfter = (question: Markup | string | null, step: StepName, label: string | null): Markup =>
  html`${question}&nbsp;<a href="#" ${tap(step)}>${label}</a>`;

export interface AccountField {
  /** The icon's class. */
  icon: string;
  name: string;
  id?: string;
  type?: 'text' | 'email' | 'tel' | 'password';
  /** Stands in the empty field, and small above what is typed. */
  label?: string | null;
  /** What kind of value the phone may offer, such as "current-password". */
  autocomplete: string;
  /** Further attributes; they win over those that every field has. */
  more?: Markup | undefined;
}

export const fieldRow = ({
  icon,
  name,
  id,
  type = 'text',
  label,
  autocomplete,
  more,
}: AccountField): Markup =>
  html`<li class="input"><i class="${icon}"></i><label><input ${id && html`id="${id}"`} name="${name}" type="${type}"
 ${more} placeholder="${label}" autocomplete="${autocomplete}" autocapitalize="none" spellcheck="false"><span>${label}</span></label></li>`;

/** The field of a password; `autocomplete` tells password managers whether it is the present one or a new one. */
export const passwordRow = (
  id: string,
  label: string,
  autocomplete: 'current-password' | 'new-password',
  more?: Markup,
  name = id,
): Markup => fieldRow({ icon: 'iconz-lock', id, name, type: 'password', label, autocomplete, more });

/** Gives a drawn field another label. */
export function labelField(field: HTMLInputElement, label: string): void {
  field.placeholder = label;
  const caption = field.nextElementSibling;
  if (caption) caption.textContent = label;
}

/** The place of a message about the field above it; `showMessage` finds it by its class. */
export const messageRow = (name: string): Markup =>
  html`<li class="${name} account-message" role="alert" dir="auto" hidden></li>`;

/** The account block of the shown page. Keep it over a request: the user may have gone on when the reply comes. */
export const shownBlock = (): ParentNode => activePage()?.querySelector('.quorvel-login') ?? document;

/** The field of that name or id. */
export const fieldIn = (block: ParentNode, name: string): HTMLInputElement | null =>
  block.querySelector<HTMLInputElement>(`input[name="${name}"], input[id="${name}"]`);

export const typedIn = (block: ParentNode, name: string): string => fieldIn(block, name)?.value ?? '';

/** No password has blanks around it: the login page takes them away, and whoever had one could never sign in. */
export const typedPassword = (block: ParentNode, name: string): string => typedIn(block, name).trim();

/** Tells below a field what is wrong with it, and leads the user to the field. */
export function refuseField(block: ParentNode, name: string, place: string, message: string): void {
  showMessage(block, place, message);
  markInput(fieldIn(block, name));
}

/** Marks the box of a refused field, and leads the user to it. */
export function markInput(field: HTMLElement | null | undefined): void {
  const box = field?.closest<HTMLElement>('.input');
  if (box) markField(box);
  field?.focus({ preventScroll: true });
}

export function showMessage(block: ParentNode, name: string, message: string): void {
  const place = block.querySelector<HTMLElement>(`.${name}`);
  if (!place) return;
  place.textContent = message;
  place.hidden = false;
}

export function hideMessage(block: ParentNode, name: string): void {
  const place = block.querySelector<HTMLElement>(`.${name}`);
  if (place) place.hidden = true;
}

/** Shows on the block's button that its request is under way. Meanwhile neither it nor the keyboard sends another. */
export async function whileAsking<Reply>(block: ParentNode, request: Promise<Reply>): Promise<Reply> {
  const button = block.querySelector('.button a');
  button?.classList.add('asking');
  closeKeyboard();
  try {
    return await request;
  } finally {
    button?.classList.remove('asking');
  }
}

/** The phone's keyboard goes with the focus. */
export function closeKeyboard(): void {
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
}

/** Operations without arguments. */
type StepName = {
  [Name in keyof Operations]: Operations[Name] extends () => unknown ? Name : never;
}[keyof Operations];
