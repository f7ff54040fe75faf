import { text } from '../../catalogue/quorvel_language';
import { all, hide } from '../../platform/elements';
import { call } from '../../platform/operations';
import { activePage, refreshPageHeight } from '../../platform/pages';
import { persistent, session } from '../../platform/stores';
import { alertPopUp } from '../alerts';
import { headerButtons, shownBarSuffix } from '../header/headerButtons';
import { onTabBar } from '../layout';
import { isBeingSent } from '../sendOnce';
import { state } from '../state';

/** By these marks the page modules tell the back key what is open; "true" where nothing else is said. */
declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The result of an order. */
    successonback: string;
    ecomOpen: string;
    /** Food ordering is open. */
    foododring: string;
    newsOpen: string;
    directoryOpen: string;
    /** "showheader" once the host shows the app's only website below the header bar. */
    showheader: string;
    /** The social network is open. */
    SOCIALFLAG: string;
    /** The network was left by its own "Home". No screen goes by it. */
    SOCIALBACKFLAG: string;
    /** The network was opened and has drawn no screen yet, whether or not its member is signed in. */
    WITHOUTLOGINSOCIAL: string;
    /** Each is "true" while the page that it names is open. */
    ABOUTFLAG: string;
    CONTACTFLAG: string;
    CALLMEFLAG: string;
    FORMBUILDERFLAG: string;
    WEBSITEFLAG: string;
  }
  interface SessionKeys {
    /** While it is "true" the key waits for a book; the library only ever ends that. */
    ereaderDownload: string;
    /** The open news article. */
    newsDetailsId: string;
    /** "1" while the directory has put a header bar over a page that it opened. */
    isfromDir: string;
    /** The level of that page. Its own further screens, such as a coupon's terms, have the bar too. */
    lentBarLevel: string;
    /** The chat rooms were open. */
    chatRoom: string;
  }
}

/** Lets open work take the key first: an enlarged picture, an order's result, a note, a news article. True when one did. */
export function leaveOpenWork(): boolean {
  if (session.get('ereaderDownload') === 'true') {
    alertPopUp('Message', text.ppdfownloadinginprogress_code);
    return true;
  }
  const [enlarged] = all('.pinchZoom');
  enlarged?.remove();
  if (enlarged) return true;
  // Who has just paid stays for the result: back at the checkout he would take the order for not placed.
  if (isBeingSent('payment')) return true;
  if (persistent.get('successonback') === 'true') {
    call('paymentSuccess');
    return true;
  }
  if (state.addnotesflag && isWritten('notevalue')) return leaveNote(() => call('saveNotes'));
  if (state.editnotesflag && isWritten('notevalueedit')) {
    return leaveNote(() => call('editNotes', state.editid));
  }
  const article = session.get('newsDetailsId');
  if (article) {
    session.set('newsDetailsId', '');
    // This step refreshes the marks of read articles and calls the back key again.
    call('readUnread_news', article);
  }
  if (article || leaveAccountPage()) return true;
  call('leaveCustomerSignIn');
  return false;
}

/** The way back from the account pages is the sign-in, whatever level they have. */
function leaveAccountPage(): boolean {
  const page = activePage();
  const isOpen =
    ['register', 'forgotpassword', 'emailverification'].includes(page?.id ?? '') ||
    Boolean(page?.querySelector('.facebook-page, #oldnewpasswprd'));
  if (isOpen) call('showLoginPage');
  return isOpen;
}

/** The marks of the notes outlive their page, so the field has to be on the shown one. */
const isWritten = (field: string): boolean =>
  Boolean(activePage()?.querySelector<HTMLTextAreaElement>(`#${field}`)?.value);

/** The web view's own question waits for the answer. Without a yes the note stays on screen. */
function leaveNote(save: () => void): true {
  if (window.confirm('Do you want to save this message ?')) save();
  return true;
}

/** Returns to the home of the module that is open. True when one took the key. */
export function leaveModule(level: number): boolean {
  if (persistent.get('ecomOpen') === 'true' && level === 1) {
    // The home screen may open the shop again, which must not hold the user there: the mark is taken away last.
    call('homeecom');
    persistent.set('ecomOpen', 'false');
  } else if (persistent.get('foododring') === 'true' && level === 1) {
    call('home');
    persistent.set('foododring', 'false');
  } else if (persistent.get('newsOpen') === 'true' && level === 2) leaveNews();
  else if (persistent.get('directoryOpen') === 'true' && level === 1) {
    persistent.set('directoryOpen', 'false');
    call('HomeDirectory');
  } else return false;
  return true;
}

/** Takes away what an open page has put over the app: the news' font sizes and the directory's header bar. */
export function clearOverlays(): void {
  for (const popup of all('.font-popup')) {
    popup.animate({ opacity: [1, 0] }, 600).onfinish = () => {
      popup.hidden = true;
    };
  }
  removeDirectoryHeader();
}

/** The directory's own pages come without the bar that it gave to the page that is left. */
function removeDirectoryHeader(): void {
  const isAboveLentPage = Number(session.get('pageLevel')) > Number(session.get('lentBarLevel') ?? Infinity);
  if (session.get('isfromDir') !== '1' || isAboveLentPage) return;
  session.set('isfromDir', '0');
  // Only the bars of now: the home screen may have built its own by then.
  const bars = all('header.bar');
  setTimeout(() => {
    for (const bar of bars) bar.remove();
    refreshPageHeight();
  }, 300);
}

function leaveNews(): void {
  session.set('pageLevel', '0');
  persistent.set('newsOpen', 'false');
  if (onTabBar()) {
    headerButtons({ shopmenu: false, mainbackfoodecom: false, logo: true, reload: true });
  }
  call('homeNews');
}

/** Follows the marks of pages that have just been left; the back arrow suits the level already. */
export function followPageMarks(): void {
  if (persistent.get('SOCIALFLAG') === 'true') {
    headerButtons({ mainback: false, shopmenu: true }, shownBarSuffix());
  }
  if (persistent.get('WITHOUTLOGINSOCIAL') === 'true') hide('shopmenu');
  for (const mark of LEFT_PAGES) if (persistent.get(mark) === 'true') persistent.set(mark, 'false');
}

const LEFT_PAGES = [
  'ABOUTFLAG',
  'CONTACTFLAG',
  'CALLMEFLAG',
  'FORMBUILDERFLAG',
  'WEBSITEFLAG',
  'SOCIALBACKFLAG',
  'WITHOUTLOGINSOCIAL',
] as const;
