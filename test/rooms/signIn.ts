import { onTestFinished, vi } from 'vitest';
import { accountBlock, messageRow } from '../../src/accounts/block/accountBlock';
import { showPage } from '../../src/platform/pages';
import { persistent, session } from '../../src/platform/stores';
import { currentUser } from '../../src/shell/start/userCheck';
import { smallDefinition } from '../definition';
import { type Phone, startPhone, until } from '../phone';

interface SignInPhone extends Phone {
  /** What the page called by name, with the arguments: "getIndexData" is the home screen. */
  called: string[];
  /** Waits for such a call, or for a message on the login page or in a dialog, and tells it. */
  outcome(): Promise<string>;
}

/** A phone with a login page, whose home screen and account screens only record that they were opened. */
export function signInPhone(operations: string[] = []): SignInPhone {
  const phone = startPhone({ definition: smallDefinition() });
  persistent.set('applicationID', '7');
  persistent.set('appVersion', '1');
  const rows = [messageRow('logemailmsg')];
  const block = accountBlock('login-page', 'loginInnerPages', rows).toString();
  (document.getElementById('contentHolder1') as HTMLElement).innerHTML =
    `${block}<input name="Password" value="typed">`;
  showPage('page1');
  const called: string[] = [];
  for (const name of ['getIndexData', ...operations]) {
    vi.stubGlobal(name, (...args: unknown[]) => void called.push([name, ...args].join(' ')));
  }
  onTestFinished(() => void vi.unstubAllGlobals());
  const shown = () =>
    document.querySelector<HTMLElement>('.account-message:not([hidden])')?.innerText || phone.dialogs()[0];
  return Object.assign(phone, {
    called,
    async outcome() {
      await until('an outcome', () => called.length > 0 || shown());
      return called[0] ?? shown() ?? '';
    },
  });
}

/** How the three keepers of the sign-in see the user. */
export const marks = (phone: Phone) => ({
  user: currentUser(),
  store: persistent.get('userLoginStatus'),
  host: `${phone.kept.loginStatus} ${phone.kept.userStatus}`,
});

/** The page of a home entry has asked for the sign-in. */
export function askedByPage(position: string): void {
  session.set('fromInnerPages', 'true');
  session.set('pageIndex', position);
}
