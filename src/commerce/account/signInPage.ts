import { call, expose } from '../../platform/operations';
import { activePage, showPage } from '../../platform/pages';
import { session } from '../../platform/stores';
import { askSignIn } from '../../shell/navigation/loginGate';

/** The login page that lies over a module's screen, and the way back to that screen. */
let opened: { login: Element; goBack(): void } | undefined;

/**
 * Opens the app's login page from a screen of food ordering, the shop, the directory or the news. That page takes the
 * first level for itself, from which the back key would leave the module, although the user has only declined to sign in.
 * `dress` gives the module's screen its look again.
 */
export function openSignInPage(returnTo?: string, dress?: () => void): void {
  const goBack = isSignInShown() ? opened?.goBack : wayBackToScreen(dress);
  askSignIn(returnTo);
  call('headerLoginFood');
  const login = activePage()?.querySelector('.login-page');
  opened = login && goBack ? { login, goBack } : undefined;
}

/** None where no module's screen is shown. */
function wayBackToScreen(dress?: () => void): (() => void) | undefined {
  const page = activePage();
  if (!page?.querySelector('.ui-header, .holds-header')) return undefined;
  const [level, firstPage] = [session.get('pageLevel') ?? '1', session.get('pageContainer1') ?? '2'];
  // The login page empties this holder.
  const second = document.getElementById('contentHolder2');
  const secondScreen = [...(second?.childNodes ?? [])];
  return () => {
    second?.replaceChildren(...secondScreen);
    session.set('pageLevel', level);
    session.set('pageContainer1', firstPage);
    dress?.();
    showPage(page.id, 'slide-fade', true);
  };
}

const isSignInShown = (): boolean => activePage()?.contains(opened?.login ?? null) ?? false;

/** For the back key. True when it has led back to the module. */
function leaveCustomerSignIn(): boolean {
  if (!isSignInShown()) return false;
  opened?.goBack();
  opened = undefined;
  return true;
}

expose({ leaveCustomerSignIn });
