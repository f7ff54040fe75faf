/*
 * Builds the side menu of the store's screens and keeps its entries in step with the customer and
 * his cart. storeMenu picks entries by name from two tables, without asking who is signed in. Some
 * entries carry a class, and refreshEntries later hides or shows them by it, so it has to run once
 * the menu is in the page.
 */
import { all } from '../../platform/elements';
import { type Markup, tap } from '../../platform/markup';
import { activePage } from '../../platform/pages';
import { type MenuEntry, sideMenu } from '../../ui';
import { storeCustomer } from '../store/customer';
import { mayHaveLines } from '../store/quote';

/**
 * These three carry no class, so refreshEntries leaves them as they were drawn; ENTRIES spreads
 * them into copies that add one.
 */
const cart = { id: 'cartView', label: 'Cart', icon: 'icon-cart', tap: tap('cart_viewMagento') };
const top = { label: 'Main Menu', icon: 'icon-shop', tap: tap('mainPageMagento') };
const logout = { id: 'logout', label: 'Log out', icon: 'icon-logout', tap: tap('logoutMagento') };

/** The classes say when an entry shows. */
const ENTRIES = {
  login: {
    id: 'login',
    label: 'Login / Registration',
    icon: 'icon-login',
    tap: tap('loginEcommerceMagento'),
    classes: 'for-guest',
  },
  account: {
    id: 'signup',
    label: 'My Account',
    icon: 'icon-user',
    tap: tap('MyaccountMagento'),
    classes: 'for-customer',
  },
  top,
  /** The store's home, on the category that was chosen. */
  category: { ...top, tap: tap('ecomHomePageMagento') },
  cart: { ...cart, classes: 'for-checkout' },
  alwaysCart: cart,
  logout: { ...logout, classes: 'for-customer' },
  alwaysLogout: logout,
} satisfies Record<string, MenuEntry>;

type Entry = keyof typeof ENTRIES;

/** What stands between "Home" and the two texts, and what comes last. */
const MENUS = {
  home: [['login', 'account', 'top', 'cart'], 'logout'],
  products: [['login', 'account', 'cart', 'top'], 'logout'],
  cart: [['login', 'account', 'top'], 'logout'],
  coupon: [['login', 'account', 'category', 'alwaysCart'], 'alwaysLogout'],
  checkout: [['login', 'account', 'top', 'alwaysCart'], 'alwaysLogout'],
  dashboard: [['top'], 'logout'],
  account: [['account', 'category', 'cart'], 'logout'],
  signIn: [['top']],
} satisfies Record<string, [Entry[], Entry?]>;

export type MenuName = keyof typeof MENUS;

export function storeMenu(name: MenuName): Markup {
  // The wider type lets a menu go without a last entry: for "signIn" last is undefined, and the
  // list below ends in false instead of an entry.
  const [middle, last]: [Entry[], Entry?] = MENUS[name];
  return sideMenu({
    classes: 'sub-menu',
    entries: [
      { label: 'Home', icon: 'icon-home', tap: tap('HomeEcom') },
      ...middle.map((entry) => ENTRIES[entry]),
      { label: 'Terms & Conditions', icon: 'icon-doc-text', tap: tap('termsEcomMagento') },
      { label: 'Privacy Policy', icon: 'icon-shield', tap: tap('PolicyEcomMagento') },
      last !== undefined && ENTRIES[last],
    ],
  });
}

/** Suits the entries and the checkout button of the shown screen to the customer and his cart. */
export function refreshEntries(): void {
  const page = activePage();
  // A page without the store's title bar is left alone, so this may be called whichever page has
  // come into view.
  if (!page?.querySelector('.magentoHeader')) return;
  const isCustomer = storeCustomer() !== null;
  // A guest whose cart may have lines gets true, false, true: the login entry and the checkout
  // ways show, the account and logout entries do not.
  const shown = { '.for-guest': !isCustomer, '.for-customer': isCustomer, '.for-checkout': mayHaveLines() };
  for (const [selector, isShown] of Object.entries(shown))
    for (const entry of all(selector, page)) entry.hidden = !isShown;
}
