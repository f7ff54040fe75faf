/*
 * Fills the app's slide menu with the entries of the food module, and adapts the module's own menu
 * to this script. Each entry carries a tap that names an operation to call. Closing deals with
 * both menus together, as an entry may have been tapped in either.
 */
import { text } from '../../catalogue/quorvel_language';
import { closeFoodMenu, foodMenuEntries, showFoodMenu } from '../../food/frame/menu';
import { drawerEntry } from '../../home/homeEntries';
import { drawer } from '../../platform/drawer';
import { html, tap } from '../../platform/markup';
import { keptText } from '../../platform/stores';
import { currentUser } from '../../shell/start/userCheck';
import { expose } from './expose';

/** Takes the place of the app's own entries in the slide menu. "My Order" opens the account too. */
export function fillDrawer(): void {
  const menu = document.getElementById('mainmenu');
  // Without a slide menu in the page there is nothing to fill.
  if (!menu) return;
  const entry = drawerEntry();
  // The stored index says which food page the shop entry opens again.
  const reopen = tap('getFoodorderingData', Number(keptText('foodorderingIndex')));
  menu.innerHTML = html`${[
    entry('Home', 'icon-left-1', tap('goHome'), 'menu-nav slideMainMenuBack'),
    entry(text.my_shop_food, 'iconz-home', reopen, 'home-nav'),
    currentUser()
      ? entry('Logout', 'iconz-log-in', tap('logout'), 'login-nav')
      : entry('Login/Sign Up', 'iconz-log-in', tap('loginFood'), 'login-nav'),
    entry('Cart', 'icon-cart', tap('bindCart', 'mainpagefood'), 'cart-nav'),
    entry(text.my_account_food, 'iconz-user', tap('foodSetting'), 'account-nav'),
    entry('My Order', 'icon-list-2', tap('foodSetting'), 'account-nav'),
    entry('Terms & Conditions', 'icon-info-circled', tap('termsFood'), 'terms-nav'),
    entry('Privacy Policy', 'iconz-briefcase', tap('policyFood'), 'policy-nav'),
  ]}`.toString();
}

expose({
  showFoodMenu() {
    const entries = foodMenuEntries();
    // When there is no sign-in entry, the missing value is passed on instead of an entry with
    // nothing but a label.
    const signIn = entries.signIn && { ...entries.signIn, label: text.login_food };
    showFoodMenu({ ...entries, signIn, offers: false, password: false });
  },
  /** The first step of whatever either menu opens. */
  closeFoodMenu() {
    // This calls the imported function, not the operation of the same name.
    closeFoodMenu();
    drawer.close();
  },
});
