/*
 * Sends a pick-up order straight from its form. `submitOrderPickUp` looks up an address unless a
 * store was chosen, and both routes go on through the operation `submitOrderPickUpNew`. That one
 * reads and checks the form afresh, then lets `payOnce` run `sendPickUp`, which registers the
 * amount first and sends the order only once the registration is confirmed. `PickUpRules` carries
 * what can vary, the need for a time and the way the total is written.
 */
import { text } from '../../catalogue/quorvel_language';
import { billShipText } from '../../commerce/addresses/address';
import { amountIn, inCents } from '../../commerce/money';
import { checkoutForm } from '../../commerce/order/handOff';
import { inOneLine, withoutAddress } from '../../commerce/order/handOffRecords';
import { type Order, orderCall, registrationCall } from '../../commerce/order/order';
import { renewOrderId, sendOrder } from '../../commerce/order/orderIds';
import { chargesRecord, type OrderChargesRecord, registrationIn } from '../../commerce/order/orderRecords';
import { endPayment } from '../../commerce/order/outcome';
import { payOnce } from '../../commerce/order/payOnce';
import { tellRefused } from '../../commerce/order/submitOrder';
import { tills } from '../../commerce/order/tills';
import { hideBusy } from '../../platform/busy';
import { call, expose } from '../../platform/operations';
import { askMaps } from '../../platform/outside/maps';
import { askService } from '../../platform/service';
import { persistent } from '../../platform/stores';
import { alertPopUp } from '../../shell/alerts';
import { loadScreen } from '../../shell/loadScreen';
import { isTimeRequired } from '../checkout/formParts';

declare module '../../platform/operations' {
  interface Operations {
    submitOrderPickUp: typeof submitOrderPickUp;
    /**
     * The function exposed below ignores the code.
     */
    submitOrderPickUpNew: (code: string) => Promise<void>;
  }
}
/** Places the order of the pick-up form, which passes no payment screen. An address that was typed must exist. */
async function submitOrderPickUp(): Promise<void> {
  // Comes before the form is looked for, so that a missing form doesn't leave the page busy.
  hideBusy();
  const form = pickUpForm();
  if (!form) return;
  // A store from the list needs no lookup. An empty choice is looked up like 'others', with
  // whatever was typed.
  if (form.store !== '' && form.store !== 'others') return call('submitOrderPickUpNew', '1');
  await loadScreen({
    load: () => askMaps<{ results?: unknown[] }>('/maps/api/geocode/json', { address: form.typedAddress }),
    draw: (reply) => (reply.results?.length ? void call('submitOrderPickUpNew', '1') : refuseAddress()),
  });
}

export interface PickUpRules {
  needsTime(): boolean;
  /** How the total is written once the delivery is taken off. */
  reducedTotal(amount: number): string;
}

const PICK_UP: PickUpRules = {
  needsTime: isTimeRequired,
  reducedTotal: String,
};

/**
 * The form is checked before `payOnce` starts, and the checked values are handed on, so later
 * typing doesn't change the order under way.
 */
export async function submitPickUp(rules: PickUpRules): Promise<void> {
  const form = checkedPickUp(rules);
  if (form) await payOnce((order) => sendPickUp(order, form, rules), tills.food, true);
}

/** What the form holds; none, after an alert, while something is missing. */
export function checkedPickUp(rules: PickUpRules): PickUpForm | undefined {
  // Read again here, because the lookup takes time and the form can have changed or gone since.
  const form = pickUpForm();
  if (!form) hideBusy();
  else if (form.store === 'others' && form.typedAddress.length < 5) refuseAddress();
  else if (rules.needsTime() && form.time === '')
    alertPopUp(text.errorrr_food, text.ppleasentethtimeforpickup_food);
  else return form;
  // Each refusal has shown its alert or ended the busy state by now; the caller just stops.
  return undefined;
}

async function sendPickUp(order: Order, form: PickUpForm, rules: PickUpRules): Promise<void> {
  // Worked out once for both requests, so that the registered amount and the ordered total agree.
  const charges = pickUpCharges(order.charges, rules);
  persistent.set('transectionId', '1');
  // The id has to be renewed before either request is built, since both are made from this order.
  order.id = renewOrderId(order.till);
  const reply = await askService(registrationCall(order, { detail: 'pickup', amount: charges.total }));
  // Anything but a confirmed pick-up ends here, and no order is sent.
  if (registrationIn(reply).payment !== 'pickup') return tellRefused();

  const request = orderCall(order, {
    payment: { paymentId: '', paymentMethod: 'pickup', paymentStatus: 'Success' },
    charges,
    billing: billShipText('Billing', withoutAddress(inOneLine(form.store), '')),
    comment: `${form.typedAddress}\nPick up Time :-${form.time}\nAnd Instructions :-${order.instructions}`,
  });
  endPayment(order, await sendOrder(order, request));
}

/** The cart's total includes the delivery, which nobody pays who fetches his order. */
export function pickUpCharges(stored: OrderChargesRecord, rules = PICK_UP): OrderChargesRecord {
  const charges = chargesRecord(stored, true);
  const delivery = amountIn(stored.delivery);
  // With no delivery to take off, the total keeps its wording: "25.00" stays "25.00" and doesn't
  // become "25".
  if (delivery <= 0) return charges;
  // In floating point 10.30 - 2.50 gives 7.800000000000001, which `inCents` brings back to 7.8.
  // The lower bound keeps a delivery of 3 on a total of 0 from giving -3.
  const total = Math.max(inCents(amountIn(charges.total) - delivery), 0);
  return { ...charges, delivery: '0', total: rules.reducedTotal(total) };
}

type PickUpForm = Record<'store' | 'typedAddress' | 'time', string>;

/** None where the checkout's holder shows something else: a sign-in can lead here without a confirmed pick-up. */
function pickUpForm(): PickUpForm | undefined {
  // The two address fields decide whether the form is there; a missing time field doesn't count
  // against it.
  const form = checkoutForm();
  if (!form.element('pickUpAddress') || !form.element('pickUpText')) return undefined;
  return {
    store: form.value('pickUpAddress'),
    typedAddress: form.value('pickUpText'),
    time: form.value('pickUpTimeFood'),
  };
}

/**
 * Shared by the failed lookup and by the check for typed addresses under five characters.
 */
const refuseAddress = (): void => alertPopUp(text.errorrr_food, text.ppppleaseenterthevalidaddrespickup_food);

expose({ submitOrderPickUp, submitOrderPickUpNew: () => submitPickUp(PICK_UP) });
