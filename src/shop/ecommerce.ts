import { applyLanguageSettings, text } from '../catalogue/quorvel_language';
import { takeBars } from '../commerce/frame/moduleFrame';
import { commerce, setMenuEntries } from '../commerce/state';
import { elementsIn, givenIn } from '../platform/definition';
import { drawer } from '../platform/drawer';
import { call, expose } from '../platform/operations';
import { secrets } from '../platform/protectedStore';
import { serviceAddress } from '../platform/service';
import { keptText, persistent } from '../platform/stores';
import { checkNetworkConnection } from '../shell/alerts';
import { restoreLanguage } from '../shell/language';
import { showHideAd, stopScroll } from '../shell/pageHelpers';
import { pageSection } from '../shell/pageTypes';
import { currentUser } from '../shell/start/userCheck';
import { state } from '../shell/state';
import { undressShop } from './frame/navigation';
import './catalogue';
import { foodTwins, shopPageTexts } from './frame/pageTexts';
import { getPaypalId } from './payment/handOff';

/** The texts of which the store may hold the page's own wording. */
export type CopiedText =
  `${'instructions' | 'logout' | 'notifications' | 'offers' | 'wishlist' | 'settings' | 'tc' | 'privacy_policy'}_mcom`;

declare module '../platform/stores' {
  interface PersistentKeys extends Record<CopiedText, string> {
    /** The `indexval` of the shop page that was opened last. */
    ecommerceIndex: string;
  }
}

/** Opens the shop. The sign-in and "Continue Shopping" come through here too, so every step may run again. */
export function getEcommerceData(index: number | string): void {
  applyShopTexts(index);
  if (openShopPage(index)) {
    const password = passwordOfUser();
    if (password && !commerce.alreadyLoggedIn) call('checkEcomlogin', currentUser(), password);
    else enterShop();
  }
  call('getcurrentcountry');
}

/** The app's bars go only with the shop's first screen: who leaves during the sign-in still needs them. */
export function enterShop(): void {
  stopScroll();
  showHideAd('hide');
  takeBars('ecommerce', undressShop);
  call('ecomCategories');
  getPaypalId();
}

/** The page's wording of a `copied` text is also stored under the text's name. */
export function applyShopTexts(
  index: number | string,
  accepted = shopPageTexts,
  twins = foodTwins,
  copied: readonly CopiedText[] = ['instructions_mcom'],
): void {
  restoreLanguage();
  const wording = elementsIn(pageSection('ecommerce', index), 'LanguageSettings')[0] ?? null;
  applyLanguageSettings(wording, accepted, twins);
  for (const name of copied)
    if (elementsIn(wording, name).some((given) => given.textContent)) persistent.set(name, text[name]);
}

/** Notes which page is opened, and for whom. Without a network it answers false, after the alert. */
export function openShopPage(index: number | string): boolean {
  commerce.CONSTANTIMAGEURL = serviceAddress('/');
  commerce.primaryButtonBgColor =
    givenIn(state.masterData, 'primaryButtonBgColor') ?? commerce.primaryButtonBgColor;
  commerce.appid = keptText('applicationID');
  persistent.set('ecommerceIndex', String(index));
  setMenuEntries(currentUser() !== '');
  drawer.close();
  return Boolean(checkNetworkConnection());
}

/** The password that is held may be that of an earlier user. */
const passwordOfUser = (): string | null =>
  currentUser() !== '' && keptText('loginemail') === currentUser() ? secrets.get('loginpassword') : null;

expose({ getEcommerceData });
