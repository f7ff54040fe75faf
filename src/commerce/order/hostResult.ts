import { text } from '../../catalogue/quorvel_language';
import { hideBusy } from '../../platform/busy';
import { activePage } from '../../platform/pages';
import { persistent } from '../../platform/stores';
import { alertPopUp } from '../../shell/alerts';
import { afterStart } from '../../shell/start/afterStart';
import { namesBought } from './boughtLines';
import { type HostPayment, openHostPayments } from './hostPayment';
import { markPlaced, naming, tellPlaced } from './outcome';
import { isPaying } from './payOnce';
import { cartMark, currentTill, type Till, tills } from './tills';

/** Notes a payment at once: the app may be closed before it shows the result. A cart that has changed since stays. */
export function markPaidAtHost(payment: HostPayment): void {
  if (payment.state === 'paid' && isOfThisCart(payment)) markPlaced(tills[payment.caller]);
}

/**
 * A payment is always told; a refusal is of no interest once the customer has gone on to another attempt. The result
 * screen needs its module around it and ends the cart: at a start, on another page or over another cart an alert tells.
 */
export function showHostResult(payment: HostPayment, result: string): void {
  const show = () => {
    const till = tills[payment.caller];
    hideBusy();
    markPaidAtHost(payment);
    if (payment.state === 'paid') {
      if (isInModule(till) && isOfThisCart(payment)) till.showResult(result);
      else tellPlaced(till, payment.cart);
    } else if (isCurrent(payment) ? !isPaying() : isLeftForOtherModule(payment)) {
      if (isInModule(till)) till.showResult(result);
      else
        alertPopUp(
          text.declined_heading_pay,
          naming(text.not_processed_pay, namesBought(till, payment.cart)),
        );
    }
  };
  afterStart(show, payment.state === 'paid' ? ['tellOrderReceived'] : undefined);
}

export const isCurrent = (payment: HostPayment): boolean =>
  payment.orderId === persistent.get('foodRandomId');

/** The customer pays in the other module meanwhile, and has made no further attempt at this order. */
const isLeftForOtherModule = (payment: HostPayment): boolean =>
  currentTill() !== tills[payment.caller] &&
  isOfThisCart(payment) &&
  !openHostPayments().some(({ cart }) => cart === payment.cart);

const isOfThisCart = ({ caller, cart }: HostPayment): boolean => cart === cartMark(tills[caller]);

const isInModule = (till: Till): boolean =>
  shows(`.${till.caller}Header`) || (shows('#paymentView') && currentTill() === till);

const shows = (selector: string): boolean => Boolean(activePage()?.querySelector(selector));
