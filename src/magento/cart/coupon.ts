/*
 * Draws the coupon screen and puts the typed code on the store's quote. After the store accepts a
 * code, the cart is listed again so that the session holds the new totals, and these are then
 * shown from there. The customer is taken to the cart after a short wait, unless he has gone
 * elsewhere by himself.
 */
import { shownForm } from '../../commerce/addresses/shownForm';
import { html, tap } from '../../platform/markup';
import { pause } from '../../platform/pause';
import { checkNetworkConnection } from '../../shell/alerts';
import { inOrder } from '../../shell/sendOnce';
import { button, card, field, heading } from '../../ui';
import { alertError, flashAs, successBox } from '../frame/messages';
import { showStoreScreen, storeScreen } from '../frame/screens';
import { alertMessage, sendToStore } from '../store/faults';
import { quoteId } from '../store/quote';
import { storeCall } from '../store/requests';
import { cart_viewMagento, getCartList, settleTotals } from './cartScreen';
import { showKeptTotals, totalsCard } from './totals';

export function coupon_Magento(): void {
  if (!checkNetworkConnection()) return;
  // Capitals and spelling help are turned off so that the keyboard doesn't alter a code while it
  // is typed.
  const code = field({
    id: 'couponCode',
    label: 'Enter Coupon Code',
    autocomplete: 'off',
    attributes: html`autocapitalize="off" spellcheck="false"`,
  });
  const body = storeScreen([
    heading('Coupon', { id: 'product_pageHeader' }),
    successBox('cart-MSG1-coupon', 'Coupon Applied', 'cart_success'),
    card([code, button({ label: 'Apply', classes: 'couponButton', tap: tap('getMagentoDiscountCoupon') })]),
    totalsCard('PAYMENT DETAILS', { id: 'user_tab3' }),
  ]);
  showKeptTotals(showStoreScreen({ place: 'coupon', menu: 'coupon', way: 'cart' }, body));
}

/** The store keeps the coupon on the quote. Whoever leaves meanwhile finds the cart, or the checkout, at the new total. */
export async function getMagentoDiscountCoupon(): Promise<void> {
  const form = shownForm();
  // The notice box is looked up before the request, so a late answer still writes to the box of
  // this page and not to one on a later screen.
  const [couponCode, box] = [form.value('couponCode'), form.element('cart-MSG1-coupon')];
  if (couponCode === '') return alertError('Please enter the coupon code');
  // Resolves to true only once the store has taken the coupon and the totals have been renewed;
  // the caller moves on to the cart only then.
  async function apply(): Promise<boolean> {
    const { fault, value } = await storeCall(
      'mobile_cart.addcoupon',
      { quoteId: quoteId(), couponCode },
      'text/json',
    );
    // A fault shows its own message. An answer other than the text "true" means the code was
    // turned down, which also flashes in the box for 6 seconds.
    if (fault !== null) alertMessage(fault);
    else if (value !== 'true') {
      alertMessage('This coupan code is not  available.');
      flashAs('error', box, 6000, 'Not a valid coupon');
    }
    if (fault !== null || value !== 'true') return false;
    alertMessage('coupan applied successfully.');
    flashAs('success', box, 2000, 'Coupon Applied');
    // The listing must finish first: showKeptTotals only reads the session, so before that it
    // would show the totals from before the coupon.
    await getCartList(shownForm(document.getElementById('contentHolder4')));
    showKeptTotals(shownForm(document.getElementById('contentHolder5')));
    return true;
  }
  // The name contains the code, so two different codes are sent under different names; inOrder
  // then puts both into the one line called "coupon".
  await sendToStore(
    `coupon ${couponCode}`,
    async (isHere) => {
      if (!(await settleTotals(inOrder('coupon', apply)))) return;
      // As long as the success notice stays, so the cart doesn't replace the screen before it has
      // been read. isHere is asked after the wait, since the customer may leave during it.
      await pause(2000);
      if (isHere()) await cart_viewMagento();
    },
    () => alertMessage('Network connection problem.'),
  );
}
