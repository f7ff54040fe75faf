import { text } from '../../catalogue/quorvel_language';
import { emptySlideMenu, giveScreenBack } from '../../commerce/frame/moduleFrame';
import { all } from '../../platform/elements';
import { tap } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { onSlideMenu, onTabBar } from '../../shell/layout';
import { dynamicCSS } from '../../shell/look/fonts';
import { returnToScreenBelow } from '../../shell/navigation/way';
import { showHideAd } from '../../shell/pageHelpers';
import { returnToHome } from '../../shell/start/getStarted';

declare module '../../platform/operations' {
  interface Operations {
    goToHomePage: typeof goToHomePage;
    goHomeEcom: typeof goHomeEcom;
    goBackFromOrderPageEcomHome: typeof goBackFromOrderPageEcomHome;
    documentHeightecom: typeof documentHeightecom;
  }
}

/** Leaves the shop for the app's home. */
const homeecom = (): void => leaveShop({ keepsHome: false });

export function leaveShop(how: { keepsHome: boolean }): void {
  giveScreenBack(how);
  undressShop();
  returnToHome('ecommerce');
}

export function undressShop(): void {
  for (const menu of all('.sub-menu, .login-none')) menu.remove();
  showHideAd('show');
  setTimeout(dropStyleSheet, 1200);
}

/** By now the shop may be open again, or another module may have brought its own sheet. */
function dropStyleSheet(): void {
  const isLeftOver =
    document.querySelector('#dynamic[href$="/ecommerce.css"]') && !document.querySelector('#left-navs');
  if (isLeftOver) dynamicCSS('');
}

export const continueShopping = () => ({ label: text.continue_shopping_mcom, tap: tap('goToHomePage') });

/** The tap of "Continue Shopping". */
function goToHomePage(): void {
  emptySlideMenu();
  reopenShop();
}

/** "Main Menu" on the coupon page. */
function goHomeEcom(): void {
  if (onSlideMenu()) {
    emptySlideMenu();
    call('getIndexData');
  } else reopenShop();
}

/** The shop page that was opened last. */
export const reopenShop = (): void => call('getEcommerceData', Number(persistent.get('ecommerceIndex')));

function goBackFromOrderPageEcomHome(): void {
  returnToScreenBelow();
  call('ecomCategories');
}

/** Makes the cart as tall as the fourth holder leaves room for. */
function documentHeightecom(): void {
  const room = document.getElementById('contentHolder4')?.offsetHeight ?? 0;
  const height = room - (onTabBar() ? 5 : 65);
  for (const cart of all('.main-ecom-cart-div')) cart.style.height = `${height}px`;
}

expose({ homeecom, goToHomePage, goHomeEcom, goBackFromOrderPageEcomHome, documentHeightecom });
