import { text } from '../../catalogue/quorvel_language';
import { showCustomerPicture } from '../../commerce/account/accountForms';
import { askCustomer, keepCustomer, signOutCustomer } from '../../commerce/account/customer';
import { openSignInPage } from '../../commerce/account/signInPage';
import { tellRefused } from '../../commerce/order/submitOrder';
import { commerce } from '../../commerce/state';
import { nativeConfirm } from '../../platform/dialogs';
import { drawer } from '../../platform/drawer';
import { call, expose } from '../../platform/operations';
import { activePage } from '../../platform/pages';
import { secrets } from '../../platform/protectedStore';
import { persistent } from '../../platform/stores';
import { whenLeft } from '../../platform/visits';
import { alertPopUp, checkNetworkConnection } from '../../shell/alerts';
import { onSlideMenu } from '../../shell/layout';
import { sendOnce } from '../../shell/sendOnce';
import { currentUser } from '../../shell/start/userCheck';
import { state } from '../../shell/state';
import { categoriesListView } from '../catalogue/home';
import { isOn } from '../frame/leaving';
import { foodModule } from './module';
import { reopenFood } from './reopen';

declare module '../../platform/operations' {
  interface Operations {
    loginFood: typeof loginFood;
    checklogin: typeof checklogin;
    logout: typeof logout;
    logOutCallBackfood: typeof logOutCallBackfood;
  }
}

/** Opens the app's login page, which returns to the food page; that then runs `checklogin`. */
function loginFood(): void {
  foodModule.closeMenu();
  if (onSlideMenu()) drawer.close();
  if (currentUser()) return void call('foodSetting');
  // The service may have refused the last password of this run.
  commerce.loginstatusfood = '0';
  openSignInPage();
  dropPickUpWhenLeft();
}

/** A pick-up order that waits for a sign-in is given up with the account screens: it must not go out by itself later. */
export function dropPickUpWhenLeft(): void {
  whenLeft(() =>
    setTimeout(() => {
      if (isOnForm()) dropPickUpWhenLeft();
      else if (!currentUser()) persistent.remove('pickUpSignup');
      else if (!foodSignIn.isFoodOpen()) goOnWithPickUp();
    }, NEXT_PAGE),
  );
}

const isOnForm = (): boolean => Boolean(activePage()?.querySelector('.quorvel-login, .customer-form'));

/** By then (ms) the next page is shown, also after the back key, which changes it a moment later. */
const NEXT_PAGE = 150;

/** What an older script does otherwise at a sign-in. */
export const foodSignIn = {
  keepsPassword: true,
  isFoodOpen: () => state.checkFlag === 'true',
  tellWrongPassword: () => alertPopUp(`${text.error_food} !`, text.you_entered_wrong_password_food),
};

/** Sends the pick-up order that waits for this sign-in, whichever way the app has let its user in. */
export function goOnWithPickUp(): void {
  if (!currentUser() || persistent.get('pickUpSignup') !== 'true') return;
  if (foodSignIn.isFoodOpen()) call('getUserDetail');
  else tellRefused();
  persistent.remove('pickUpSignup');
}

/** Opens the customer's account at the service, and then the food page again. */
export async function checklogin(emailid: string, pass: string): Promise<void> {
  if (checkNetworkConnection()) await signInCustomer(emailid, pass, () => {});
  goOnWithPickUp();
}

export const signInCustomer = (emailid: string, pass: string, failed: () => void): Promise<boolean> =>
  sendOnce('food sign-in', {
    async send() {
      const customer = await askCustomer(emailid, pass);
      if (customer === 'NotExist') return alertPopUp(`${text.eeerrorgg_mcom} !`, text.uuusernotexistggg_mcom);
      if (customer === 'wrong password') return foodSignIn.tellWrongPassword();
      keepCustomer(emailid, customer);
      if (foodSignIn.keepsPassword) secrets.set('loginpassword', pass);
      persistent.set('isLogin', emailid);
      persistent.set('userLoginStatus', 'true');
      commerce.loginstatusfood = '1';
      showCustomerPicture();
      // Only from a form: the food page also confirms its customer by itself, while he goes on.
      if (foodSignIn.isFoodOpen() && isOnForm()) reopenFood();
    },
    failed,
  });

export function logout(
  question = text.are_you_logout_food,
  title = text.logout_food,
  buttons = text.no_yes_food,
): void {
  foodModule.closeMenu();
  nativeConfirm(question, title, buttons, (button) => call('logOutCallBackfood', button));
}

function logOutCallBackfood(button: number): void {
  if (button !== 2) return;
  signOutCustomer();
  if (isOn(commerce.mainautologin) || isOn(commerce.foodautologin)) call('home', '1');
  else categoriesListView();
}

expose({ loginFood, checklogin, logout, logOutCallBackfood });
