import type { Check } from '../../commerce/account/checks';
import { flash, notice } from '../../commerce/account/notices';
import type { ShownForm } from '../../commerce/addresses/shownForm';
import type { Markup } from '../../platform/markup';
import { laterHere } from '../../platform/visits';
import { alertPopUp } from '../../shell/alerts';

/** How long most notices stay, in ms. */
export const NOTICE_TIME = 3000;

export const successBox = (id: string, message: string, textId?: string): Markup =>
  notice(id, 'cart_success', message, { id: textId });

export const errorBox = (id: string): Markup => notice(id, 'cart_error');

/** For a box that tells both. */
export function flashAs(
  kind: 'error' | 'success',
  box: HTMLElement | undefined,
  time: number,
  message: string,
): void {
  box?.firstElementChild?.setAttribute('class', `cart_${kind}`);
  flash(box, time, message);
}

export const alertError = (message: string): void => alertPopUp('Error', message);

/** Tells the first failure in an error box; its field gets the focus when the box goes. */
export function passesInBox(form: ShownForm, box: string, checks: readonly Check[]): boolean {
  const [, message, field] = checks.find(([fails]) => fails) ?? [];
  if (message !== undefined) refuseInBox(form, box, message, field);
  return message === undefined;
}

export function refuseInBox(form: ShownForm, box: string, message: string, field = ''): void {
  flash(form.element(box), NOTICE_TIME, message);
  laterHere(() => form.element(field)?.focus(), NOTICE_TIME);
}
