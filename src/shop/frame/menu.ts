/*
 * Builds the shop's menu as markup and renews it when the customer changes. The display flags in
 * `commerce` decide which entries a guest or a customer gets, and `shopMenu` sets them between the
 * profile and the search field. What is drawn does not follow later changes, so `renewMenus` has
 * to run after the flags and the stored name have been updated, as `leaveAccount` does. Taps name
 * their operations as text, which is why the handlers are exposed.
 */
import { profilePicture } from '../../accounts/profilePicture';
import { text } from '../../catalogue/quorvel_language';
import { menuSearch } from '../../commerce/catalogue/search';
import { commerce } from '../../commerce/state';
import { all, show } from '../../platform/elements';
import { type Markup, tap } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { keptText } from '../../platform/stores';
import { closeSideMenu, type MenuEntry, namedButton, sideMenu } from '../../ui';
import { shopSearchField } from '../catalogue/search';

declare module '../../platform/operations' {
  interface Operations {
    ecomSubMenu: typeof ecomSubMenu;
    closeSubMenu: typeof closeSubMenu;
  }
}

/** The shop's menu, shut, for a screen to hold. It keeps the entries of the moment at which it is drawn. */
const ecomSubMenu = (): Markup => shopMenu(shopMenuEntries(), keptText('sNUserName'));

/**
 * The name falls back from `userName` to `withoutName`; if both are empty, the photo text still
 * gives the profile button a name. Entries appear in the order of the object's keys, and those
 * that are `false` are passed on to `sideMenu` as they are.
 */
export const shopMenu = (entries: ShopMenuEntries, withoutName: string): Markup =>
  sideMenu({
    id: 'left-navs',
    classes: commerce.loginDispl === 'block' ? 'sub-menu login-none' : 'sub-menu',
    profile: {
      picture: profilePicture(),
      name: keptText('userName') || withoutName,
      ids: { picture: 'profile_add_pics' },
      tap: tap('image_uploadFromDevice'),
      attributes: namedButton(keptText('userName') || withoutName || text.photo_insta),
    },
    entries: Object.values(entries),
    foot: menuSearch(shopSearchField()),
    close: { tap: tap('closeSubMenu') },
  });

/** In the order of the menu. */
type ShopMenuEntries = Record<string, MenuEntry | false>;

/**
 * An entry that does not apply becomes `false` and keeps its key: for a guest `orders` is `false`
 * and `login` is an entry, for a customer the reverse. `satisfies` checks the shape while callers
 * still see the exact keys.
 */
export function shopMenuEntries() {
  const [isGuest, isCustomer] = [commerce.loginDispl === 'block', commerce.accountDispl === 'block'];
  return {
    home: { icon: 'icon-home', label: text.home_mcom, tap: tap('homeecom') },
    login: isGuest && { icon: 'icon-login', label: text.login_signup_mcom, tap: tap('loginEcommerce') },
    orders: isCustomer && { icon: 'icon-receipt', label: text.My_Orders_mcom, tap: tap('myOrdersEcom') },
    password: isCustomer && {
      icon: 'icon-key',
      label: 'Change Password',
      tap: tap('createEcomNewPasswordPage'),
    },
    notifications: {
      icon: 'icon-bell',
      label: text.notifications_mcom,
      tap: tap('mcomNotifications'),
      hidden: true,
    },
    cart: isCustomer && { icon: 'icon-cart', label: text.cart_mcom, tap: tap('ecomCart_View') },
    offers: { icon: 'icon-tag', label: text.offers_mcom, tap: tap('showOfferProducts') },
    featured: { icon: 'icon-star', label: text.featured_product_mcom, tap: tap('getFeaturedProducts') },
    wishlist: isCustomer && {
      icon: 'icon-heart',
      label: text.wishlist_mcom,
      tap: tap('showWishListProducts'),
    },
    settings: isCustomer && { icon: 'icon-user', label: text.settings_mcom, tap: tap('mcomSetting') },
    logout: isCustomer && { icon: 'icon-logout', label: text.logout_mcom, tap: tap('ecomLogout') },
    terms: { icon: 'icon-doc-text', label: text.tc_mcom, tap: tap('termsEcommerce') },
    privacy: { icon: 'icon-shield', label: text.privacy_policy_mcom, tap: tap('PolicyEcommerce') },
  } satisfies ShopMenuEntries;
}

/** Those of the screens that stand: after a logout without a network no other is drawn. */
export function renewMenus(): void {
  // Several standing screens may each hold a menu under the same id, so all are replaced, not just
  // the first. Each new one is drawn from the present state.
  for (const menu of all('#left-navs.sub-menu')) menu.outerHTML = String(call('ecomSubMenu'));
}

/** The search boxes take turns with the menu, so they come back. */
export function closeSubMenu(): void {
  // Every way of closing the menu should pass here; `closeSideMenu` alone would leave the search
  // boxes hidden.
  closeSideMenu();
  show('.ecom-search');
}

expose({ ecomSubMenu, closeSubMenu });
