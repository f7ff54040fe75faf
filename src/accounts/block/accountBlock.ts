import { html, type Markup, on, tap } from '../../platform/markup';
import type { Operations } from '../../platform/operations';

/**
 * The block that every account screen consists of: a form with one list of rows. The app owner's sign-in styling
 * reaches each of them. `submit` is the operation of its button, which the keyboard's Go key calls too.
 */
export const accountBlock = (kind: string, submit: StepName, rows: readonly Markup[]): Markup =>
  html`<form class="quorvel-login ${kind}" novalidate ${on('submit', submit)}><ul role="none">${rows}</ul><input type="submit" hidden></form>`;

export const headingRow = (text = '', id?: string): Markup =>
  html`<li class="heading" ${named(id)} role="heading" aria-level="1" dir="auto">${text}</li>`;

export const buttonRow = (label: string | null, step: StepName, id?: string): Markup =>
  html`<li class="button"><a ${named(id)} class="ui-btn" href="#" ${tap(step)}>${label}</a></li>`;

/** The way to another account screen, after a question such as "Already have an account?". */
export const linkAfter = (
  question: Markup | string | null,
  step: StepName,
  label: string | null,
  id?: string,
): Markup => html`${question}&nbsp;<a ${named(id)} href="#" ${tap(step)}>${label}</a>`;

interface AccountField {
  /** The icon's class. */
  icon: string;
  name: string;
  id?: string;
  type?: 'text' | 'email' | 'tel' | 'password';
  /** Stands in the empty field, and small above what is typed. */
  label?: string | null;
  labelId?: string;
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
  labelId,
  autocomplete,
  more,
}: AccountField): Markup =>
  html`<li class="input"><i class="${icon}"></i><label><input ${named(id)} name="${name}" type="${type}"
 ${more} placeholder="${label}" autocomplete="${autocomplete}" autocapitalize="none" spellcheck="false"><span ${named(labelId)}>${label}</span></label></li>`;

const named = (id?: string) => id && html`id="${id}"`;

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

/** Operations without arguments. */
type StepName = {
  [Name in keyof Operations]: Operations[Name] extends () => unknown ? Name : never;
}[keyof Operations];
