import { call } from '../../platform/operations';
import { keptText, persistent } from '../../platform/stores';
import { currentUser } from '../../shell/start/userCheck';
import '../sessionKeys';

declare module '../../platform/operations' {
  interface Operations {
    /** Signs a user of Facebook in. */
    loadFBUser: (name: string, email: string, fbuserId: string) => void;
    /** Signs a user of Facebook up: by the kept name and address with the flag "1", else by the details form. */
    signupforFB: (fbUserId?: string, flag?: string) => void;
    /** Draws the form that asks for what Facebook didn't tell. */
    registerFBUser: (name: string, email: string, fbId: string) => void;
  }
}

/** After a refused sign-in through Facebook: the user is signed up. False without an id. */
export function signUpPendingFacebook(): boolean {
  const { fbId, name, email } = pending();
  if (!fbId) return false;
  if (email) call('signupforFB', fbId, '1');
  else {
    call('registerFBUser', name, email, fbId);
    forgetNames();
  }
  return true;
}

/**
 * After a registration or a new password: a user who came from Facebook is signed in by it. The account's own name and
 * address serve when Facebook told none. False for all others.
 */
export function signInPendingFacebook(
  account: { name?: string; email?: string } = {},
  refusal = '',
): boolean {
  const { fbId, name, email } = pending();
  if (!fbId || isSignedInOtherwise()) return false;
  refusedBecause = refusal;
  call('loadFBUser', name || (account.name ?? ''), email || (account.email ?? ''), fbId);
  forgetNames();
  return true;
}

/** The id at Facebook stays until the next sign-out, also for users who have signed in by a password since. */
const isSignedInOtherwise = (): boolean =>
  currentUser() !== '' && persistent.get('fromfacebookloginstatus') !== 'true';

let refusedBecause = '';

/** Why the service has refused the last sign-up through Facebook, told once; empty when it has not. */
export function takeRefusal(): string {
  const refusal = refusedBecause;
  refusedBecause = '';
  return refusal;
}

const pending = () => ({
  fbId: keptText('fbId'),
  name: keptText('fbuserName'),
  email: keptText('fbemailId'),
});

function forgetNames(): void {
  persistent.set('fbuserName', '');
  persistent.set('fbemailId', '');
}
