/*
 * Builds the header bar of the food screens, puts it above each screen that `showFoodScreen`
 * opens, and handles its back button. The bar is kept as markup in `commerce.foodHeader` and used
 * again from screen to screen. Its theme, choice of button and cart badge are applied to the drawn
 * elements, so that step has to follow the drawing.
 */
import { chooseHeaderButton, dropInnerBars, learnAppName } from '../../commerce/frame/moduleFrame';
import { commerce } from '../../commerce/state';
import { html, type Markup, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { type Opening, openScreen } from '../../shell/appendHtml';
import { onBackKeyDown } from '../../shell/navigation/backKey';
import { levelInView } from '../../shell/navigation/way';
import { backButton, cartButton, dressModuleHeaders, menuButton, moduleHeader } from '../../ui';
import { cartqty } from '../cart/badge';

declare module '../../platform/operations' {
  interface Operations {
    setFoodHeader: typeof setFoodHeader;
    resetFoodHeader: typeof resetFoodHeader;
    buttonnavigationheader: typeof buttonnavigationheader;
    goBackFromOrderPageFood: typeof goBackFromOrderPageFood;
  }
}

/** Shows a screen below the module's header bar. */
export function showFoodScreen(screen: Markup, opening?: Opening): void {
  // An empty value means that no bar has been built yet. `String` lets the same test work for
  // markup and for plain text.
  if (String(commerce.foodHeader) === '') setFoodHeader();
  // `opening` is spread last, so a caller can replace the page name too.
  openScreen(html`${commerce.foodHeader}${screen}`, { pageName: 'food', ...opening });
  resetFoodHeader();
}

export function setFoodHeader(): void {
  learnAppName();
  commerce.foodHeader = moduleHeader({
    classes: 'foodHeader',
    start: [menuButton({ tap: tap('showFoodMenu') }), backButton({ tap: tap('goBackFromOrderPageFood') })],
    end: cartButton({ id: 'localEcomCart', classes: 'localHeaderIconRight', tap: tap('bindCart') }),
  });
}

/** Gives the screen that was just drawn the theme's header, its buttons and its badge. */
function resetFoodHeader(level = levelInView()): void {
  // The level is recorded before the header is dressed.
  buttonnavigationheader(level);
  dressModuleHeaders('.foodHeader');
  chooseHeaderButton('.foodHeader', '.foodHome');
  cartqty();
}

function buttonnavigationheader(level: number | ''): void {
  // An empty level, as the back button passes, leaves the recorded one as it is; the inner bars
  // are dropped either way.
  if (level) commerce.foodpagelable = level;
  dropInnerBars();
}

/** The header's back button. */
export function goBackFromOrderPageFood(): void {
  onBackKeyDown();
  // The earlier screen may still be loading when `onBackKeyDown` returns, so the badge is filled
  // in a second later.
  setTimeout(cartqty, 1000);
  buttonnavigationheader('');
}

expose({ setFoodHeader, resetFoodHeader, buttonnavigationheader, goBackFromOrderPageFood });
