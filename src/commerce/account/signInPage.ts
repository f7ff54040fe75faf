import { call, expose } from '../../platform/operations';
import { activePage } from '../../platform/pages';
import { askSignIn } from '../../shell/navigation/loginGate';

/** The login page that lies over a module's screen, and what gives that screen its look again. */
let opened: { login: Element; dress(): void } | undefined;

/** Opens the app's login page from a screen of food ordering, the shop, the directory or the news. */
export function openSignInPage(returnTo?: string, dress = () => {}): void {
  const dressAgain = isSignInShown() && opened ? opened.dress : dress;
  askSignIn(returnTo);
  call('headerLoginFood');
  const login = activePage()?.querySelector('.login-page');
  opened = login ? { login, dress: dressAgain } : undefined;
}

const isSignInShown = (): boolean => activePage()?.contains(opened?.login ?? null) ?? false;

/** For the back key, which goes on to the screen below. */
function leaveCustomerSignIn(): void {
  if (!isSignInShown()) return;
  opened?.dress();
  opened = undefined;
}

expose({ leaveCustomerSignIn });
