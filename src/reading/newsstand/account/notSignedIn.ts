/** The page for a user who is not signed in, and the guest's way on from it. */
import { headingRow } from '../../../accounts/block/accountBlock';
import { tap } from '../../../platform/markup';
import { call, expose } from '../../../platform/operations';
import { settings } from '../../../platform/settings';
import { keptText, persistent, session } from '../../../platform/stores';
import { onBackKeyDown } from '../../../shell/navigation/backKey';
import { levelInView } from '../../../shell/navigation/way';
import { sendOnce } from '../../../shell/sendOnce';
import { currentUser, guestAddress } from '../../../shell/start/userCheck';
import { entries, ownLogout } from '../menus';
import { openIndex } from '../section';
import { actionRow, linkRow, register, showAccountPage } from './pages';
import './logIn';

declare module '../../../platform/operations' {
  interface Operations {
    resgisterPage: typeof resgisterPage;
    loginAsGuest: typeof loginAsGuest;
  }
}

declare module '../../../platform/stores' {
  interface SessionKeys {
    /** "true" once the newsstand has asked for a sign-in. The news have no part in it, and nothing here reads it. */
    loginNews: string;
  }
}

/** What a purchase begins with: the edition's position, the page's `indexval`, the price and the edition's id. */
export type Wish = [i: string, index: string, paymentAmt: string, newsstandEditionId: string];

/** Where a guest goes on: 1 to the collection of that page, 2 to the purchase, otherwise to the catalogue. */
export const signInReturn = {
  globalVar4Back_newstand: 0,
  globalIndex_newstand: '0',
  global_i_newstand: '',
  global_index_newstand: '',
  global_paymentAmt_newstand: '',
  global_newsstandEditionId_newstand: '',
};

export function askToSignIn(target: 1 | 2 | 3, pageName: string): void {
  signInReturn.globalVar4Back_newstand = target;
  resgisterPage(pageName);
}

/** Without a buyer it asks for a sign-in. */
export function hasBuyer(wish: Wish, target: 2 | 3, pageName: string): boolean {
  [
    signInReturn.global_i_newstand,
    signInReturn.global_index_newstand,
    signInReturn.global_paymentAmt_newstand,
    signInReturn.global_newsstandEditionId_newstand,
  ] = wish;
  if (currentUser().trim() !== '') return true;
  askToSignIn(target, pageName);
  return false;
}

/** Only a purchase or the collection passes a page name: a sign-in from the menu goes on with nothing that was given up. */
export function resgisterPage(pageName?: string): void {
  if (!pageName) signInReturn.globalVar4Back_newstand = 0;
  session.set('loginNews', 'true');
  const rows = [
    headingRow('You are not signed in'),
    actionRow('Log In', 'white-action-btn', tap('loginpageNewstand', pageName)),
    actionRow('Sign Up', 'white-action-btn secondary', tap('signup_newstand', pageName)),
    linkRow('', 'Login as guest?', tap('loginAsGuest')),
  ];
  const menu = [
    entries.home(),
    entries.signIn({ label: 'Log In / Sign Up', id: 'loginNewstand' }),
    entries.account({ id: 'myAccNewstandrestore' }),
    entries.mainMenu(),
    ownLogout(currentUser() !== ''),
  ];
  showAccountPage({ level: 1, pageName, block: ['newsstand-account', 'loginpageNewstand', rows], menu });
}

/** A phone has one guest, who exists only once the service has taken him. */
async function loginAsGuest(): Promise<void> {
  if (keptText('guestUserLogin')) return goOnAsGuest();
  await sendOnce('newsstand guest', {
    async send(isHere) {
      const [now, name] = [String(Date.now()), 'Guset User'];
      persistent.set('profileName', name);
      const reply = await register({
        name,
        email: guestAddress(now),
        password: settings.newsstandGuestPassword,
        phone: now,
      });
      if (['', 'false'].includes(reply)) throw new Error('The guest was not registered');
      persistent.set('guestUserLogin', now);
      if (isHere()) goOnAsGuest();
    },
  });
}

function goOnAsGuest(): void {
  persistent.set('fooduserid', guestAddress(keptText('guestUserLogin')));
  const target = signInReturn.globalVar4Back_newstand;
  if (target !== 1 && target !== 2) return call('newsstandPage', Number(openIndex()));
  // Neither an empty collection nor a purchase draws a screen, and this one has become wrong.
  if (levelInView() === 2) onBackKeyDown();
  if (target === 1) return void call('newsstandPagePaid', signInReturn.globalIndex_newstand);
  call(
    'purchasePreview',
    signInReturn.global_i_newstand,
    signInReturn.global_index_newstand,
    signInReturn.global_paymentAmt_newstand,
    signInReturn.global_newsstandEditionId_newstand,
  );
}

expose({ resgisterPage, loginAsGuest });
