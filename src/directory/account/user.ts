import { profilePicture } from '../../accounts/profilePicture';
import { call } from '../../platform/operations';
import { keptText } from '../../platform/stores';

export const DEFAULT_PICTURE = 'images/hyper-local/vandor-pic.png';

/** The address of who is signed in; empty for nobody. Food ordering marks all its guests as "1", who is nobody here. */
export function directoryUser(): string {
  const user = keptText('isLogin');
  return user === '1' ? '' : user;
}

/** For everything that needs a user: without one the sign-in opens. */
export function userOrSignIn(): string {
  const user = directoryUser();
  if (!user) call('loginService');
  return user;
}

export const userPicture = (): string =>
  profilePicture((directoryUser() && keptText('local_imageURI')) || DEFAULT_PICTURE);
