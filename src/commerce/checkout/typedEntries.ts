import { all } from '../../platform/elements';
import { call } from '../../platform/operations';
import { currentUser } from '../../shell/start/userCheck';
import { shipsElsewhere } from '../addresses/shownForm';
import { checkoutForm } from '../order/handOff';
import type { Caller } from '../order/tills';

/** What was typed into the form that is drawn, or into its predecessors and not taken over yet. */
let typed:
  | { caller: Caller; user: string; entries: Map<string, string>; shipsElsewhere: boolean }
  | undefined;

/**
 * Draws a module's checkout form with what was typed into the one before it: nobody shall enter his address again after
 * a look at the cart, or at the other way of getting his order.
 */
export function drawCheckout(caller: Caller, draw: () => void): void {
  noteEntries();
  draw();
  const user = currentUser();
  // Half of a guest's address would mix with the saved one of the customer whom he has signed in as.
  if (typed?.caller !== caller || typed.user !== user)
    typed = { caller, user, entries: new Map(), shipsElsewhere: false };
  const toggle = checkoutForm().element('showBillingAddress');
  if (typed.shipsElsewhere && toggle) call('showShippingAddress', toggle);
  enterAgain();
}

function noteEntries(): void {
  const form = checkoutForm();
  const screen = form.element('checkout');
  if (!typed || !screen) return;
  for (const { id } of all('input[id], select[id], textarea[id]', screen)) {
    if (form.isTyped(id)) typed.entries.set(id, form.value(id));
  }
  typed.shipsElsewhere = shipsElsewhere(form);
}

/** Once at the drawing, and again when a list has come: of the countries, or of the stores. */
export function enterAgain(): void {
  const form = checkoutForm();
  for (const [id, value] of typed?.entries ?? []) {
    const field = form.element(id) as HTMLInputElement | undefined;
    if (!field || field.readOnly || form.isTyped(id)) continue;
    const before = field.value;
    field.value = value;
    if (field.value === value) typed?.entries.delete(id);
    // The list may still be empty, or have lost that entry.
    else field.value = before;
  }
}

/** The order is placed: the next one may go to somebody else. */
export const forgetEntries = (): void => {
  typed = undefined;
};
