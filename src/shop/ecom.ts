/** The shop customer's account. It stands on the app's sign-in: the shop only has its own service confirm the user. */

import { returnToGate } from '../accounts/moduleLogout';
import { text } from '../catalogue/quorvel_language';
import { askCustomer, keepCustomer, type Refusal, signOutCustomer } from '../commerce/account/customer';
import { openSignInPage } from '../commerce/account/signInPage';
import { commerce } from '../commerce/state';
import { nativeConfirm } from '../platform/dialogs';
import { call, expose } from '../platform/operations';
import { persistent } from '../platform/stores';
import { whenLeft } from '../platform/visits';
import { alertPopUp, checkNetworkConnection } from '../shell/alerts';
import { loadScreen } from '../shell/loadScreen';
import { shopModule } from './account/module';
import './account/notifications';
import './account/orderDetail';
import './account/orders';
import './account/ownForms';
import './account/picture';
import './account/reviews';
import './account/settingsPage';
import './account/wishlist';
import { enterShop } from './ecommerce';
import { renewMenus } from './frame/menu';
import { reopenShop } from './frame/navigation';

declare module '../platform/operations' {
  interface Operations {
    loginEcommerce: typeof loginEcommerce;
    checkEcomlogin: typeof checkEcomlogin;
    ecomLogout: typeof ecomLogout;
    logoutCallBack: typeof logoutCallBack;
  }
}

/** Opens the app's login page, which returns to the shop; that then runs `checkEcomlogin`. */
function loginEcommerce(): void {
  shopModule.closeMenu();
  openSignInPage();
}

/** The shop's start draws nothing while it waits for this, so the home follows however it ends. */
async function checkEcomlogin(email: string, password: string): Promise<void> {
  if (!checkNetworkConnection()) return;
  await loadScreen({
    load: () => askCustomer(email, password),
    draw(customer) {
      if (typeof customer === 'string') return goOnUnconfirmed(customer);
      commerce.alreadyLoggedIn = true;
      keepCustomer(email, customer);
      reopenShop();
    },
    failed: () => goOnUnconfirmed(),
  });
}

function goOnUnconfirmed(refusal?: Refusal): void {
  if (!checkNetworkConnection()) return;
  enterShop();
  const message =
    refusal === 'NotExist' ? text.uuusernotexistggg_mcom : text.you_have_entered_wrong_pass_mcom;
  if (refusal) alertPopUp(`${text.error_mcom} !`, message);
}

let question: number | undefined;

const ecomLogout = (): void =>
  askLogout(text.you_want_to_logout_mcom, text.logout_mcom, text.cancel_yes_mcom, (button) =>
    logoutCallBack(button),
  );

export function askLogout(...dialog: Parameters<typeof nativeConfirm>): void {
  clearTimeout(question);
  question = window.setTimeout(nativeConfirm, 500, ...dialog);
  whenLeft(() => clearTimeout(question));
}

/** Also after "Cancel" the next start of the shop has the customer confirmed anew. */
function logoutCallBack(button: number): void {
  commerce.alreadyLoggedIn = false;
  if (button === 2) leaveAccount();
}

export function leaveAccount(): void {
  signOutCustomer();
  persistent.remove('ecomcartQuantitywise');
  renewMenus();
  if (!returnToGate({ type: 'ecommerce', indexval: Number(persistent.get('ecommerceIndex')) }))
    call('ecomCategories');
}

expose({ loginEcommerce, checkEcomlogin, ecomLogout, logoutCallBack });
