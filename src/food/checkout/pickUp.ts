import type { ShownForm } from '../../commerce/addresses/shownForm';
import { isFormOutdated } from '../../commerce/checkout/checkoutForm';
import type { Refusal } from '../../commerce/checkout/fieldChecks';
import { refuse } from '../../commerce/checkout/payNow';
import { checkoutForm, type HandOffRules, writeHandOff } from '../../commerce/order/handOff';
import { withoutAddress } from '../../commerce/order/handOffRecords';
import { tellRefused } from '../../commerce/order/submitOrder';
import { tills } from '../../commerce/order/tills';
import { setMenuEntries } from '../../commerce/state';
import { jsonListIn } from '../../platform/json';
import { call, expose } from '../../platform/operations';
import { appIdField, askService } from '../../platform/service';
import { keptText, persistent } from '../../platform/stores';
import { stayingHere } from '../../platform/visits';
import { sendOnce } from '../../shell/sendOnce';
import { currentUser } from '../../shell/start/userCheck';
import { FOOD_HAND_OFF } from '../payment/handOff';
import { returnToPickUpForm } from '../payment/result';
import { checkStoreChoice } from './stores';
import { checkPickUpTime } from './timeChecks';

declare module '../../platform/operations' {
  interface Operations {
    getUserDetail: typeof getUserDetail;
    addDataForPickUp: typeof addDataForPickUp;
  }
}
declare module '../../platform/stores' {
  interface PersistentKeys {
    userEmail: string;
    userPhnNo: string;
  }
}

/** The form whose "Confirm" has passed its checks. It serves one order. */
let confirmed: { form: HTMLElement | undefined; waitsForSignIn: boolean } | undefined;

/** The "Confirm" of the pick-up form. Who isn't signed in signs in first, and the order goes on without another tap. */
export function confirmPickUp(check = checkPickUp): Promise<unknown> | undefined {
  if (isFormOutdated(tills.food)) return call('bindCart');
  const form = checkoutForm();
  persistent.set('instructionsText', form.value('instructionsText'));
  const refusal = check(form);
  if (refusal) {
    refuse(refusal);
    return undefined;
  }
  confirmed = { form: form.element('pickUpTimeFood'), waitsForSignIn: !currentUser() };
  if (currentUser()) return call('getUserDetail');
  persistent.set('pickUpSignup', 'true');
  call('loginFood');
  return undefined;
}

const checkPickUp = (form: ShownForm): Refusal | undefined => checkStoreChoice(form) ?? checkPickUpTime(form);

/** Refreshes the customer's name, e-mail and phone. A confirmed pick-up that still stands as it was is then ordered. */
async function getUserDetail(): Promise<void> {
  // The key is gone when the customer has left the sign-in as a guest.
  const hasSignedIn = persistent.get('pickUpSignup') === 'true';
  const isHere = stayingHere();
  await sendOnce('profile of a pick-up', {
    async send() {
      const [pickUp, user] = [confirmed, currentUser()];
      confirmed = undefined;
      persistent.remove('pickUpSignup');
      const profile = await askProfile(user);
      if (currentUser() !== user) return;
      keepProfile(profile);
      const isReady = pickUp?.form?.isConnected && !isFormOutdated(tills.food);
      if (isReady && (pickUp.waitsForSignIn ? hasSignedIn : isHere())) await call('addDataForPickUp');
      else if (hasSignedIn) tellRefused();
    },
  });
  // The sign-in has led to the module's home. Where no result has followed, the customer can try again on his form.
  if (hasSignedIn && isHere()) returnToPickUpForm();
}

/** Leaves the cart as an order of the signed-in customer, without an address, and has it sent. */
const addDataForPickUp = (): unknown => orderPickUp(FOOD_HAND_OFF);

export function orderPickUp(rules: HandOffRules): unknown {
  const customer = withoutAddress(keptText('userName'), keptText('userPhnNo'));
  const email = keptText('userEmail');
  writeHandOff(rules, { email, billing: customer, shipping: customer, isPickUp: true });
  return call('submitOrderPickUp');
}

type Profile = Record<'name' | 'email' | 'phone', string>;

async function askProfile(user: string): Promise<Profile> {
  const fields = [appIdField(), ['email', user]] as const;
  const reply = await askService({ service: 'app-user-soap', method: 'getUserProfileDetailJson', fields });
  // A list of records, each with one of the details.
  const { name, email, phone } = Object.assign({}, ...jsonListIn(reply));
  if (name === undefined && email === undefined) throw new Error('The reply is no profile');
  return { name: String(name ?? ''), email: String(email ?? ''), phone: String(phone ?? '') };
}

function keepProfile({ name, email, phone }: Profile): void {
  // An account without an e-mail address goes by its phone number, and stays signed in by it.
  const user = email || currentUser();
  persistent.set('userName', name);
  persistent.set('userEmail', email);
  persistent.set('userPhnNo', phone);
  persistent.set('userLoginStatus', 'true');
  for (const key of ['isLogin', 'fooduserid', 'ecomuserid'] as const) persistent.set(key, user);
  persistent.set('foodlogincheck', '1');
  persistent.set('ecomlogincheck', '1');
  setMenuEntries(true);
}

expose({ getUserDetail, addDataForPickUp });
