/*
 * Puts up the shop's checkout, with the billing and shipping address, instructions and payment
 * summary above the button that goes on to pay. Opening first records in storage that the checkout
 * belongs to the shop, then builds the form from the given rows and shows it. The contact, the
 * payment details and the countries are called for only after the screen has been drawn.
 */
import { text } from '../../catalogue/quorvel_language';
import { addressFields, shippingToggle } from '../../commerce/addresses/addressForm';
import { paymentDetails } from '../../commerce/cart/cartMarkup';
import { restoreCurrency, SHOP_CART } from '../../commerce/cart/slots';
import { checkoutScreen, emailField, instructionsField } from '../../commerce/checkout/checkoutForm';
import { drawCheckout, enterAgain } from '../../commerce/checkout/typedEntries';
import { CHECKOUT_HOLDER } from '../../commerce/order/handOff';
import { tills } from '../../commerce/order/tills';
import { html, type Markup, tap } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { checkNetworkConnection } from '../../shell/alerts';
import { subheading } from '../../ui';
import { shopAddressLabels } from '../account/addressLabels';
import { type ShopRows, ShowPaymentDetails, shopRows, storedSummary } from '../cart/totals';
import { showShopScreen } from '../frame/header';

declare module '../../platform/operations' {
  interface Operations {
    ecomcheckoutView: typeof ecomcheckoutView;
  }
}

/** The shop's last screen before the payment. The saved contact and addresses fill it when they come. */
const ecomcheckoutView = (): void => openCheckout(text.complete_purchase_mcom, shopRows());

/**
 * Button label and summary rows come from the caller, so the same checkout can be opened with
 * others. Both keys are written before the network check and so change even when no screen is
 * opened.
 */
export function openCheckout(label: string, rows: ShopRows): void {
  persistent.set('CheckOutViewOpen', 'ecom');
  // The address book goes by it.
  persistent.set('payTypeFoodOrEcom', 'ecom');
  if (!checkNetworkConnection()) return;
  restoreCurrency(SHOP_CART);
  // Works on copies, so the caller's rows keep their own subtotal; only the one shown here is
  // marked tight.
  const summary = storedSummary({ ...rows, subtotal: { ...rows.subtotal, tight: true } });
  const form = html`${addressBlocks()}<div id="InstructionsTab">${instructionsField(text.instructions_mcom)}</div>
${paymentDetails(text.payment_details_mcom, summary)}`;
  const screen = checkoutScreen(tills.ecom, form, { label, tap: tap('PayNow') });
  drawCheckout('ecom', () => showShopScreen(screen, { inPlaceOf: '#checkout', holder: CHECKOUT_HOLDER }));
  call('showContactInfoedit');
  ShowPaymentDetails();
  // The entries are put back only when the countries' step has finished. The opening doesn't wait
  // for it, and if the call returns nothing, that step is left out.
  void call('getCountry', 'checkout')?.then(enterAgain);
}

/**
 * Both blocks share one set of labels, but only the billing block asks for an email address. The
 * names mislead: the element billing_address holds the shipping fields, hidden at first, and
 * showBillingAddress is the toggle for a different shipping address.
 */
function addressBlocks(): Markup {
  const labels = shopAddressLabels();
  return html`${subheading(text.billing_address_mcom)}
${addressFields('Billing', { labels, afterPhone: emailField(text.email_id_mcom) })}
${shippingToggle(text.shipping_address_different_from_billing_address_mcom, html`id="showBillingAddress"`)}
<div id="billing_address" class="shipping-address" hidden>${subheading(text.shipping_address_mcom)}
${addressFields('Shipping', { labels })}</div>`;
}

expose({ ecomcheckoutView });
