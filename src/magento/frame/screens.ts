import { showPolicy } from '../../commerce/account/policies';
import { type ShownForm, shownForm } from '../../commerce/addresses/shownForm';
import { givenIn } from '../../platform/definition';
import { all } from '../../platform/elements';
import { type Content, html, type Markup, tap } from '../../platform/markup';
import { keptText, persistent } from '../../platform/stores';
import { openScreen } from '../../shell/appendHtml';
import { dressHeaders } from '../../shell/header/headerLook';
import { holderOf } from '../../shell/navigation/screens';
import { levelInView, levelWith } from '../../shell/navigation/way';
import { returnToHome } from '../../shell/start/getStarted';
import { state } from '../../shell/state';
import { backButton, closeSideMenu, headerButton, menuButton, moduleHeader, screen } from '../../ui';
import { type MenuName, refreshEntries, storeMenu } from './menu';

/**
 * Each is also the number of its holder. These have one place on the way back, which leads from the cart past the
 * checkout that has opened it: the client knows the options and the stock of one product only, and a second cart would
 * leave the first one stale.
 */
const LEVELS: { [place in Place]?: number } = { home: 1, list: 2, product: 3, cart: 4 };

/** All others open above the screen in view, in the next holder. One that is on the way already is returned to. */
type Place =
  | 'home'
  | 'list'
  | 'product'
  | 'cart'
  | 'coupon'
  | 'checkout'
  | 'signIn'
  | 'signUp'
  | 'password'
  | 'dashboard'
  | 'contact'
  | 'addresses'
  | 'policy';
const FIRST_FREE = 5;

/** Where the button at the end of a view's title bar leads. */
const WAYS = {
  cart: { icon: 'icon-cart', label: 'Cart', tap: tap('cart_viewMagento') },
  top: { icon: 'icon-shop', label: 'Main Menu', tap: tap('mainPageMagento') },
  home: { icon: 'icon-shop', label: 'Main Menu', tap: tap('ecomHomePageMagento') },
  dashboard: { icon: 'icon-user', label: 'My Account', tap: tap('MyaccountMagento') },
  signIn: { icon: 'icon-login', label: 'Sign In', tap: tap('loginEcommerceMagento') },
};

interface Frame {
  place: Place;
  /** The id of a view that has a name. */
  id?: string;
  menu?: MenuName;
  way?: keyof typeof WAYS;
}

/** Shows a screen below the client's title bar. The answer is its own elements: other screens use the same ids. */
export function showStoreScreen({ place, id, menu, way }: Frame, body: Markup): ShownForm {
  const level =
    LEVELS[place] ?? levelWith(`[data-place="${place}"]`) ?? Math.max(FIRST_FREE, levelInView() + 1);
  const header = moduleHeader({
    classes: 'magentoHeader',
    title: keptText('AppName') || (givenIn(state.masterData, 'headerBarTitle') ?? ''),
    start: [
      level > 1 && backButton({ tap: tap('onBackKeyDown') }),
      menu && menuButton({ id: 'subMenu', classes: 'subMenuButton', tap: tap('showEcomMenu') }),
    ],
    end: way && headerButton({ id: 'cart', classes: 'cartButton', ...WAYS[way] }),
  });
  openScreen(html`${header}${body}${menu && storeMenu(menu)}`, {
    holder: holderOf(Math.min(level, FIRST_FREE)),
    level,
  });
  // No way leads back to the deeper screens, which may hold a password or the addresses of who has logged out.
  if (level === 1)
    for (const bar of all('.page:not(.shown) .magentoHeader')) bar.parentElement?.replaceChildren();
  if (id) document.querySelector('.page.shown .ui-screen')?.setAttribute('id', id);
  const headers = all('.page.shown .magentoHeader');
  for (const shown of headers) shown.dataset.place = place;
  dressHeaders(headers);
  refreshEntries();
  return shownForm();
}

export const storeScreen = (content: Content, bottom?: Content): Markup =>
  screen({ classes: 'magento', bottom }, content);

/** The menus' "Home". */
export function HomeEcom(): void {
  // The home screen builds the slide menu anew only after a module.
  persistent.set('hidebootomforce', 'true');
  returnToHome();
}

/** The store has no such texts: they are those of the app's own shop. */
const policyFrame = {
  word: 'ecom',
  service: 'ecomm-soap',
  show: (page: Markup) => showStoreScreen({ place: 'policy' }, page),
  closeMenu: closeSideMenu,
} as const;

export const termsEcomMagento = (): Promise<void> => showPolicy(policyFrame, 'terms_and_conditions');

export const PolicyEcomMagento = (): Promise<void> => showPolicy(policyFrame, 'privacy_policy');
