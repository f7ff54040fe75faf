import { text } from '../../catalogue/quorvel_language';
import { elementsIn, textIn } from '../../platform/definition';
import { nativeAlert } from '../../platform/dialogs';
import { call, expose } from '../../platform/operations';
import { persistent, session } from '../../platform/stores';
import { leaveScreen } from '../../platform/visits';
import { alertDismissed } from '../alerts';
import { canOpen, pageNamed } from '../navigation/dispatcher';
import { askSignIn, isAppLocked, loginGate } from '../navigation/loginGate';
import { leaveModuleFor, openPage } from '../navigation/openPage';
import { beginPage } from '../navigation/way';
import { isPageType, pageSection, pageTypes } from '../pageTypes';
import { untilDone } from '../start/afterStart';
import { cancelFirstPage, noteOpenedPage } from '../start/firstPage';
import { isReadingTerms } from '../start/terms';
import { state } from '../state';
import { whenStarted } from './whenStarted';

declare module '../../platform/operations' {
  interface Operations {
    beconNotification: typeof beconNotification;
    openBeaconPage: typeof openBeaconPage;
  }
}

/**
 * Ends a start from a beacon's notification, once the home screen is drawn: with the beacon's coupon or page, or
 * with its message, which comes back at every home screen.
 */
export function beconNotification(): void {
  const [uuid = '', minor, major] = persistent.get('fromNotification')?.split('@@') ?? [];
  for (const beacon of elementsIn(elementsIn(state.masterData, 'quorbeacon')[0], 'couponBeacon')) {
    const matches =
      textIn(beacon, 'uuid') === uuid.toUpperCase() &&
      textIn(beacon, 'minor') === minor &&
      textIn(beacon, 'major') === major;
    if (matches) answer(beacon);
  }
}

function answer(beacon: Element): void {
  const [status, page] = [textIn(beacon, 'status'), textIn(beacon, 'selectedPage')];
  const hasCoupon = Number(status) === 1 && textIn(beacon, 'couponIndex').length > 1;
  if (!hasCoupon && (status !== '1' || page.length < 2)) {
    return nativeAlert(textIn(beacon, 'message'), 'Message', text.ookk_code, alertDismissed);
  }
  persistent.set('fromNotification', 'null');
  if (hasCoupon) openInstead(() => openBeaconPage('coupon_1_1'));
  else {
    state.appbeaconidentifierarray.forEach((identifier, i) => {
      if (identifier === page) openInstead(() => openPage(i));
    });
  }
}

/** The beacon's page takes the place of the one that the home screen would open by itself. */
function openInstead(open: () => void): void {
  cancelFirstPage();
  open();
}

/** The page types that no beacon opens. */
const WITHOUT_BEACONS = [
  'editorpage',
  'magento',
  'quiz',
  'eecommerce',
  'cms',
  'scheduling',
  'deeplink',
  'news',
];

/**
 * The host calls it with the identifier of a beacon's page. Past the login gate the page opens at once; the header and
 * the mark of the open tab stay as they are, unless a big module has them.
 */
export function openBeaconPage(identifier: string): void {
  const { type, indexval } = pageNamed(identifier);
  if (!isPageType(type) || WITHOUT_BEACONS.includes(type)) return;
  if (isReadingTerms()) return openAfterTerms(identifier);
  const section = pageSection(type, indexval);
  // The identifier comes from outside: a page that the app doesn't have would open past its sign-in.
  if (pageTypes[type].section && !section) return;
  if (isAppLocked()) return askSignIn(identifier);
  if (!canOpen(type)) return;
  // A page that is still on its way would draw over the beacon's.
  beginPage({ type, place: identifier });
  leaveScreen();
  leaveModuleFor(type);
  // A beacon's page belongs to no tab: the way back leads to the home.
  noteOpenedPage(identifier);
  session.set('pageIndex', identifier);
  loginGate(section, () => call(pageTypes[type].entry, indexval), {
    returnTo: identifier,
  });
}

/** On the slide menu, another start page follows the terms: the beacon's page then opens there. */
function openAfterTerms(identifier: string): void {
  const done = untilDone(['openBeaconPage', identifier]);
  whenStarted(() => {
    done();
    openBeaconPage(identifier);
  });
}

expose({ beconNotification, openBeaconPage });
