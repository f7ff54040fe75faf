import { html, type Markup, on } from '../platform/markup';
import type { Operations } from '../platform/operations';
import { activePage } from '../platform/pages';

/**
 * The block that every account screen consists of: a form with one list of rows. The app owner's sign-in styling
 * reaches each of them. `submit` is the operation of its button, which the keyboard's Go key calls too.
 */
export const accountBlock = (kind: string, submit: StepName, rows: readonly Markup[]): Markup =>
  html`<form class="quorvel-login ${kind}" novalidate ${on('submit', submit)}><ul>${rows}</ul><input type="submit" hidden></form>`;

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
  /** Further attributes. */
  more?: Markup;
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
 placeholder="${label}" autocomplete="${autocomplete}" autocapitalize="none" spellcheck="false" ${more}><span>${label}</span></label></li>`;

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

/** Operations without arguments. */
type StepName = {
  [Name in keyof Operations]: Operations[Name] extends () => unknown ? Name : never;
}[keyof Operations];
