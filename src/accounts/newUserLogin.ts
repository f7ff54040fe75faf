import { validateForm1 } from '../forms/fieldTests';
import { valueIn } from '../platform/definition';
import { expose } from '../platform/operations';
import { secrets } from '../platform/protectedStore';
import { persistent } from '../platform/stores';
import { state } from '../shell/state';
import { currentUser } from '../shell/userCheck';
import { hideMessage, refuseField, shownBlock, typedIn, typedPassword } from './accountBlock';
import { authAdvancePassLogin } from './secureLogin';

declare module '../platform/operations' {
  interface Operations {
    newUserLogin: typeof newUserLogin;
  }
}

/** The login button: tests what was typed and asks the service for a sign-in. */
export function newUserLogin(): void {
  const block = shownBlock();
  const [user, password] = [typedIn(block, 'EmailId').trim(), typedPassword(block, 'Password')];
  const isSecure = persistent.get('isSecureAuthenticationActive') ?? '';
  state.isSecureAuthenticationActive = isSecure;
  persistent.set('loyalityCardUserEmail', user);
  // The next start confirms a signed-in user by these two: his own stay until the service lets another one in.
  if (!currentUser()) {
    persistent.set('loginemail', user);
    secrets.set('loginpassword', password);
  }

  hideMessage(block, 'logemail');
  if (!user) return refuseField(block, 'EmailId', 'logemail', 'Email/Phone field can not blank');
  if (needsEmail() && !validateForm1(user))
    return refuseField(block, 'EmailId', 'logemail', 'Please enter Valid email');
  if (!password) return refuseField(block, 'Password', 'logpass', 'Password field can not blank');
  // A missing value is kept as this text, so it can't be a password.
  if (password === 'null') return;
  hideMessage(block, 'logpass');
  authAdvancePassLogin(persistent.get('applicationID') ?? '', user, password, isSecure);
}

/** Where phone numbers aren't unique, users sign in by their e-mail address alone. */
function needsEmail(): boolean {
  const setting = valueIn(state.masterData, 'enableUniquePhone');
  return setting !== null && Number(setting) === 0;
}

expose({ newUserLogin });
