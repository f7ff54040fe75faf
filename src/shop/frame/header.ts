import { cartLines, SHOP_CART } from '../../commerce/cart/slots';
import { chooseHeaderButton, dropInnerBars, learnAppName } from '../../commerce/frame/moduleFrame';
import { commerce } from '../../commerce/state';
import { html, type Markup, tap } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { type Opening, openScreen } from '../../shell/appendHtml';
import { onBackKeyDown } from '../../shell/navigation/backKey';
import { levelInView } from '../../shell/navigation/way';
import {
  backButton,
  cartButton,
  dressModuleHeaders,
  menuButton,
  moduleHeader,
  setHeaderCounts,
} from '../../ui';

declare module '../../platform/operations' {
  interface Operations {
    commonHeader2: typeof commonHeader2;
    buttonnavigationheaderecom: typeof buttonnavigationheaderecom;
    goBackFromOrderPageEcom: typeof goBackFromOrderPageEcom;
  }
}

/** Shows a screen below the module's header bar. */
export function showShopScreen(screen: Markup, opening?: Opening): void {
  if (String(commerce.ecomHeader) === '') commonHeader2();
  showBelowHeader(commerce.ecomHeader, screen, opening);
}

/** For a screen with a header bar of its own. */
export function showBelowHeader(header: Markup, screen: Markup, opening?: Opening): void {
  openScreen(html`${header}${screen}`, { pageName: 'food', ...opening });
  resetEcomHeader(levelInView());
}

export function commonHeader2(): void {
  if (persistent.get('ecomcartQuantitywise') === null) persistent.set('ecomcartQuantitywise', '0');
  learnAppName();
  commerce.ecomHeader = shopHeader();
}

/** The `fixed` form is for screens that offer nothing but the way back, which may be one of their own. */
export const shopHeader = ({ fixed = false, back = tap('goBackFromOrderPageEcom') } = {}): Markup =>
  moduleHeader({
    classes: 'ecomHeader',
    title: fixed ? commerce.appName : '',
    start: [
      menuButton({ iconId: 'localEcomMenu', tap: tap('showEcomMenu'), hidden: fixed }),
      backButton({ id: 'localEcomback', tap: back }),
    ],
    end: cartButton({
      id: 'localEcomCart',
      classes: 'localHeaderIconRight',
      tap: tap('ecomCart_View'),
      hidden: fixed,
    }),
  });

/** Gives the shop's headers the theme's look and the number of cart lines, and the shown one its buttons. */
export function resetEcomHeader(level?: number): void {
  call('buttonnavigationheaderecom', level);
  dressModuleHeaders('.ecomHeader');
  showCartCount();
  chooseHeaderButton('.ecomHeader', '.mcom-home');
}

/** Without a level the phone was only turned, perhaps on a page that needs its bar. */
function buttonnavigationheaderecom(level?: number): void {
  if (!level) return;
  commerce.foodpagelableecom = level;
  dropInnerBars();
}

/** The header's back button. */
function goBackFromOrderPageEcom(): void {
  onBackKeyDown();
  persistent.set('ecomcartQuantitywise', persistent.get('ecomcartQuantitywise') ?? '0');
  showCartCount();
}

/** On the headers of all screens that stand, so that none still counts what is ordered. */
export const showCartCount = (): void => setHeaderCounts('.ecomHeader', cartLines(SHOP_CART).length);

/** A cart that was never filled, or was cleared after an order, has no lines to count. */
export function startBadgeCount(): void {
  if (persistent.get('ecomcart') === null) persistent.set('ecomcartQuantitywise', '0');
}

expose({ commonHeader2, resetEcomHeader, buttonnavigationheaderecom, goBackFromOrderPageEcom });
