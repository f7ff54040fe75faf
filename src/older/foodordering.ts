/** The older food ordering. A host that loads it after the runtime gets it in place of the current one: see food/README.md. */

import { addTexts } from '../catalogue/quorvel_language';
import { goHome } from '../food/account/reopen';
import { foodSignIn } from '../food/account/signIn';
import { openFoodPage, signInOnce } from '../food/foodordering';
import { closeFoodPage } from '../food/frame/leaving';
import { basicPageTexts } from '../food/frame/pageTexts';
import { keptText, persistent } from '../platform/stores';
import { onSlideMenu } from '../shell/layout';
import { takeOver } from '../shell/navigation/takeOver';
import { returnToHome } from '../shell/start/getStarted';
import { currentUser } from '../shell/start/userCheck';
import './food/accountPage';
import './food/cart';
import './food/catalogue';
import './food/charges';
import './food/checkout';
import { expose } from './food/expose';
import { fillDrawer } from './food/menus';
import './food/orders';
import './food/payment';
import './food/position';
import './food/result';
import './food/signIn';
import { readKeptDefinition } from './keptDefinition';

let isOpen = false;
let drawerStep: ReturnType<typeof setTimeout> | undefined;

function getFoodorderingData(indexval: number | string): void {
  isOpen = true;
  // The current module may have left it, and the back key would then empty the cart.
  persistent.remove('successonback');
  openFoodPage(indexval, [...basicPageTexts, 'proceed_to_pay_food']);
  takeOver('foodordering', close);
  clearTimeout(drawerStep);
  drawerStep = setTimeout(fillDrawer, 1000);
  // The kept password is that of the app's login page, and this script's own form may have signed in somebody else.
  signInOnce(() => currentUser() !== '' && keptText('loginemail') === currentUser());
}

function close(): void {
  isOpen = false;
  clearTimeout(drawerStep);
}

function home(): void {
  close();
  closeFoodPage();
  returnToHome();
}

foodSignIn.isFoodOpen = () => isOpen;
addTexts({ no_reviews_avalaible_food: 'no reviews avalaible' });
readKeptDefinition();

expose({
  getFoodorderingData,
  home,
  // The drawer's "Home" has to bring the app's header bar back too.
  goHome: () => (onSlideMenu() ? home() : goHome()),
});
