/*
 * Shows the side menu of food ordering and takes it away again. The entries are worked out from
 * the customer's sign-in state at the moment of opening, so a menu that is already open doesn't
 * follow a later change. `showFoodMenu` and `closeFoodMenu` are tied together by the class
 * `foods-navs`, by which the open menu is found.
 */
import { profilePicture } from '../../accounts/profilePicture';
import { text } from '../../catalogue/quorvel_language';
import { menuSearch } from '../../commerce/catalogue/search';
import { commerce } from '../../commerce/state';
import { all } from '../../platform/elements';
import { tap } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { keptText, persistent } from '../../platform/stores';
import { type MenuEntry, showSideMenu } from '../../ui';
import { foodSearchField } from '../catalogue/search';

declare module '../../platform/operations' {
  interface Operations {
    showFoodMenu: typeof showFoodMenu;
    closeFoodMenu: typeof closeFoodMenu;
  }
}

/**
 * The default is evaluated at each call, which keeps the entries in step with the sign-in. A
 * caller may pass a record of its own; its order is the order of the menu, and `false` marks an
 * entry that doesn't apply.
 */
export function showFoodMenu(entries: Record<string, MenuEntry | false> = foodMenuEntries()): void {
  // Both variants of `classes` must contain `foods-navs`, or `closeFoodMenu` would not find the
  // menu. The name falls back to "UserName" when none is stored.
  showSideMenu({
    id: 'left-navs',
    classes: commerce.loginDispl === 'block' ? 'foods-navs login-none' : 'foods-navs',
    profile: {
      picture: profilePicture(),
      ids: { picture: 'ecomSettingsProfile' },
      name: persistent.get('userName') === null ? 'UserName' : keptText('userName'),
      tap: tap('foodSetting'),
    },
    entries: Object.values(entries),
    foot: menuSearch(foodSearchField()),
    close: { tap: tap('closeFoodMenu') },
  });
}

/** In the order of the menu. */
export function foodMenuEntries() {
  // The two flags are read separately. If neither is "block", the menu offers neither the sign-in
  // nor the customer's entries.
  const [isGuest, isCustomer] = [commerce.loginDispl === 'block', commerce.accountDispl === 'block'];
  const signIn = `${text.sign_in_food} / ${text.sign_up_now_food}`;
  // An entry that doesn't apply keeps its key with the value `false`, so the record has the same
  // keys for guests and customers. Home passes "0" because `home` takes "1" for a sign-out.
  return {
    home: { icon: 'icon-home', label: text.home_food, tap: tap('home', '0') },
    categories: { icon: 'icon-food', label: text.my_shop_food, tap: tap('categoriesListView') },
    featured: { icon: 'icon-star', label: text.featured_product_food, tap: tap('FeaturedProductsFood') },
    offers: { icon: 'icon-tag', label: text.offer_product_food, tap: tap('offeredProductsFood') },
    signIn: isGuest && { icon: 'icon-login', label: signIn, tap: tap('loginFood') },
    account: isCustomer && { icon: 'icon-user', label: text.my_account_food, tap: tap('foodSetting') },
    password: isCustomer && {
      icon: 'icon-key',
      label: 'Change Password',
      tap: tap('createFoodNewPasswordPage'),
    },
    orders: isCustomer && { icon: 'icon-receipt', label: text.My_Orders_food, tap: tap('myOrders') },
    cart: { icon: 'icon-cart', label: text.cart_food, tap: tap('bindCart', 'mainpagefood') },
    logout: isCustomer && { icon: 'icon-logout', label: text.logout_food, tap: tap('logout') },
    terms: { icon: 'icon-doc-text', label: text.Terms_and_Conditions, tap: tap('termsFood') },
    privacy: { icon: 'icon-shield', label: text.privacy_policy_food, tap: tap('policyFood') },
  };
}

/** Does nothing while no menu is there. */
export function closeFoodMenu(): void {
  // `undressFood` also calls this on leaving, whether or not a menu is open.
  for (const menu of all('.foods-navs')) {
    // Runs while the menu is still in the page; the element is removed afterwards.
    call('closeSubMenu');
    menu.remove();
  }
}

expose({ showFoodMenu, closeFoodMenu });
