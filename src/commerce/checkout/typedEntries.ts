import { all } from '../../platform/elements';
import { currentUser } from '../../shell/start/userCheck';
import { showShippingAddress } from '../addresses/addressForm';
import { shipsElsewhere } from '../addresses/shownForm';
import { CHECKOUT_HOLDER, checkoutForm } from '../order/handOff';
import { ordersPlaced } from '../order/outcome';
import type { Caller } from '../order/tills';

/** What was typed into a checkout form, by the ids of its fields, and has still to be entered into the next one. */
let entries = new Map<string, string>();
/** The module and the user of the form that is drawn, and the module's orders before it: the next one may go to somebody else. */
let owner = '';

const TOGGLE = 'showBillingAddress';

/**
 * Draws a module's checkout form with what was typed into the one before it: nobody shall enter his address again after
 * a look at the cart, or at the other way of getting his order.
 */
export function drawCheckout(caller: Caller, draw: () => void): void {
  const form = checkoutForm();
  for (const { id } of all(`#contentHolder${CHECKOUT_HOLDER} #checkout [id]`)) {
    if (form.isTyped(id)) entries.set(id, form.value(id));
  }
  if (shipsElsewhere(form)) entries.set(TOGGLE, '');
  draw();
  // Half of a guest's address would mix with the saved one of the customer whom he has signed in as.
  const drawnFor = `${caller} ${currentUser()} ${ordersPlaced(caller)}`;
  if (owner !== drawnFor) entries = new Map();
  owner = drawnFor;
  const toggle = checkoutForm().element(TOGGLE);
  if (toggle && entries.delete(TOGGLE)) showShippingAddress(toggle);
  enterAgain();
}

/** Enters what was typed: at the drawing, and again when the list of countries or of stores has come. */
export function enterAgain(): void {
  const form = checkoutForm();
  for (const [id, value] of entries) {
    const field = form.element(id) as HTMLInputElement | undefined;
    if (!field || field.readOnly || form.isTyped(id)) continue;
    const before = field.value;
    field.value = value;
    if (field.value === value) entries.delete(id);
    // The list may still be empty, or have lost that entry.
    else field.value = before;
  }
}
