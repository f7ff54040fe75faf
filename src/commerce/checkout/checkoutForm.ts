import { html, type Markup } from '../../platform/markup';
import { checkEmail } from '../../shell/checkEmail';
import { currentUser } from '../../shell/start/userCheck';
import { button, field, screen } from '../../ui';
import { requiredField } from '../addresses/addressForm';
import type { Action } from '../cart/cartMarkup';
import { checkoutForm, isStillTotalled, totalledCart } from '../order/handOff';
import type { Till } from '../order/tills';

/** The frame of every checkout form; its one button stays at the lower edge. It notes the order that it is drawn for. */
export const checkoutScreen = (till: Till, content: Markup, action: Action): Markup =>
  screen(
    {
      id: 'checkout',
      classes: 'checkout',
      attributes: html`data-order="${totalledCart(till)}"`,
      bottom: button(action),
    },
    content,
  );

/** The header's back button can bring a form up again after the cart was changed, or ordered. */
export function isFormOutdated(till: Till): boolean {
  const order = checkoutForm().element('checkout')?.dataset.order;
  return order !== undefined && !isStillTotalled(till, order);
}

/** A signed-in customer orders under the account's address. Who has signed in by phone number has none, and types one. */
export function emailField(label: string, hint = label): Markup {
  const more = checkEmail(currentUser()) ? html`value="${currentUser()}" readonly` : undefined;
  return requiredField({ id: 'bemail', label, hint, type: 'email', autocomplete: 'email', more });
}

export const instructionsField = (label: string): Markup =>
  field({ id: 'instructionsText', type: 'textarea', label, placeholder: label, classes: 'named-above' });
