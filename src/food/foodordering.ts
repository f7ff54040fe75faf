import { applyLanguageSettings } from '../catalogue/quorvel_language';
import { takeBars } from '../commerce/frame/moduleFrame';
import { commerce } from '../commerce/state';
import { elementsIn, textIn } from '../platform/definition';
import { zoneDigits } from '../platform/digits';
import { drawer } from '../platform/drawer';
import { hostRequest } from '../platform/host';
import { call, expose } from '../platform/operations';
import { secrets } from '../platform/protectedStore';
import { keptText, persistent } from '../platform/stores';
import { restoreLanguage } from '../shell/language';
import { stopScroll } from '../shell/pageHelpers';
import { pageSection } from '../shell/pageTypes';
import { currentUser } from '../shell/start/userCheck';
import { state } from '../shell/state';
import { foodSignIn, goOnWithPickUp } from './account/signIn';
import { undressFood } from './frame/leaving';
import './catalogue';
import { categoriesListView } from './catalogue/home';
import { foodPageTexts } from './frame/pageTexts';

declare module '../platform/operations' {
  interface Operations {
    getTimeZone: typeof getTimeZone;
  }
}

declare module '../platform/host' {
  interface HostRequests {
    /** With "hide": hide the advertising banner. */
    'iad:': true;
  }
}

declare module '../platform/stores' {
  interface PersistentKeys {
    /** The `indexval` of the food page that was opened last. */
    foodorderingIndex: string;
  }
}

/** Opens food ordering. Its screens also return to the categories through here, so every step may run again. */
export function getFoodorderingData(indexval: number | string): void {
  state.checkFlag = 'true';
  stopScroll();
  const section = pageSection('foodordering', indexval);
  commerce.mainautologin =
    textIn(elementsIn(state.masterData, 'home')[0], 'autoLogin') || commerce.mainautologin;
  commerce.foodautologin = textIn(section, 'autoLogin') || commerce.foodautologin;
  openFoodPage(indexval);
  signInOnce();
  call('getcurrentcountry');
}

/** Takes the screen over and shows the categories, in the page's own wording of the `accepted` texts. */
export function openFoodPage(indexval: number | string, accepted = foodPageTexts): void {
  takeBars('foodordering', undressFood, () => {
    document.body.classList.add('food');
  });
  restoreLanguage();
  applyLanguageSettings(
    elementsIn(pageSection('foodordering', indexval), 'LanguageSettings')[0] ?? null,
    accepted,
  );
  drawer.close();
  persistent.set('payTypeFoodOrEcom', 'food');
  hostRequest('iad:', 'hide');
  commerce.appid = keptText('applicationID');
  persistent.set('foodorderingIndex', String(indexval));
  categoriesListView();
  commerce.localtimezone = `GMT${getTimeZone()}`;
}

/** The app's user becomes the restaurant's customer. A refusal is not tried again. */
export function signInOnce(hasUser = () => currentUser() !== ''): void {
  const isDue = () => commerce.loginstatusfood === '0' && hasUser() && secrets.get('loginpassword');
  setTimeout(() => {
    if (!foodSignIn.isFoodOpen()) return;
    const password = isDue();
    if (!password) return goOnWithPickUp();
    call('checklogin', currentUser(), password);
    commerce.loginstatusfood = '1';
  }, 100);
}

/** The phone's offset from UTC, such as "+0530". UTC itself is "-0000". */
export function getTimeZone(): string {
  const now = new Date();
  return `${now.getTimezoneOffset() < 0 ? '+' : '-'}${zoneDigits(now)}`;
}

expose({ getFoodorderingData, getTimeZone });
