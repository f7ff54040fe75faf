import { nativeAlert } from '../../platform/dialogs';
import { call, expose } from '../../platform/operations';
import { keptText, persistent } from '../../platform/stores';
import { alertDismissed, alertPopUp } from '../../shell/alerts';
import { sendOnce } from '../../shell/sendOnce';
import { type ShownForm, shipsElsewhere } from '../addresses/shownForm';
import { checkoutForm } from '../order/handOff';
import { tills } from '../order/tills';
import { commerce } from '../state';
import { isFormOutdated } from './checkoutForm';
import { failedCheck, fieldChecks, type Refusal } from './fieldChecks';

declare module '../../platform/operations' {
  interface Operations {
    PayNow: typeof PayNow;
    /** Food ordering's own checks, of which `checkFields` is one. */
    checkFoodDelivery: (
      form: ShownForm,
      checkFields: () => Refusal | undefined,
    ) => Promise<Refusal | undefined>;
  }
}

/** The button of both modules' checkout forms: checks the form, then hands the order to the payment screen. */
const PayNow = (): Promise<boolean> =>
  checkAndPay((form) => {
    const checkFields = () => failedCheck(fieldChecks(shipsElsewhere(form)), form.value);
    return keptText('CheckOutViewOpen') === 'food'
      ? call('checkFoodDelivery', form, checkFields)
      : checkFields();
  });

export function checkAndPay(
  check: (form: ShownForm) => Promise<Refusal | undefined> | Refusal | undefined,
): Promise<boolean> {
  // A form that is drawn anew doesn't wait for the checks of the one that was left.
  return sendOnce(`checkout ${keptText('CheckOutViewOpen')} ${commerce.first}`, {
    async send(isHere) {
      const isFood = keptText('CheckOutViewOpen') === 'food';
      if (isFormOutdated(isFood ? tills.food : tills.ecom))
        return call(isFood ? 'bindCart' : 'ecomCart_View');
      const form = checkoutForm();
      persistent.set('isFromPickUp', '0');
      persistent.set('instructionsText', form.value('instructionsText'));
      const refusal = await check(form);
      if (!isHere()) return;
      if (refusal) refuse(refusal);
      else await call('payAfterValidate', keptText('CheckOutViewOpen'));
    },
  });
}

/** Tells why, and brings the field that is at fault into view, marked until it is changed. */
export function refuse({ message, title, button, field = '' }: Refusal): void {
  if (button === undefined) alertPopUp(title, message);
  else nativeAlert(message, title, button, alertDismissed);
  const control = checkoutForm().element(field);
  if (!control) return;
  control.classList.add('field-error');
  const unmark = () => control.classList.remove('field-error');
  for (const event of ['input', 'change']) control.addEventListener(event, unmark, { once: true });
  control.scrollIntoView({ block: 'center' });
}

expose({ PayNow });
