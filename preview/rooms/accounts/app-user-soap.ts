/*
 * Answers questions about accounts with plain texts instead of status objects: 'true' or 'false',
 * a JSON list of form fields, or for a sign-in either the user's e-mail address or the sentence
 * that refuses it. It reads the same list that the sign-up fills, and a sign-in through Facebook
 * also writes to it by linking the profile to the account.
 */
import type { FormField } from '../../../src/forms/fields/formFields';
import type { Service } from '../../service/handlers';
import type { World } from '../../world';
import { type Account, accountOf, accountsOf, refusalOf } from './users';

/** The accounts of app users. */
export const appUserSoap: Service = {
  // This answer and the next are fixed and look at no account.
  userActiveDeactive: () => 'true',
  checkAppRegister: () => 'false',
  appUserForgotPassword: ({ email }, world) => String(accountOf(world, email) !== undefined),
  getCustomLoginForm: () => JSON.stringify(signUpFields),

  // The caller has to tell success from refusal by the text itself: an address means that the user
  // is in.
  checkUserActiveStatus({ email, password, profileId }, world) {
    const account = profileId ? accountOfFacebook(world, profileId, email) : accountOf(world, email);
    // A Facebook user whose address is verified is let in here without a password. Anyone else
    // goes on to refusalOf, where a missing account is refused too.
    if (profileId && account && !account.verifyCode) return account.email;
    // An empty refusal is falsy, so only then does the address become the answer.
    return refusalOf(account, password) || (account?.email ?? '');
  },
};

/** A user whom the service has met by e-mail first is known through Facebook from then on. */
function accountOfFacebook(world: World, id: string, email = ''): Account | undefined {
  // The profile id goes first, so a linked user is found even when Facebook withholds the address.
  // The id must not be empty: accounts without Facebook carry an empty facebookId and would match
  // it. The caller checks this.
  const known = accountsOf(world).find(({ facebookId }) => facebookId === id) ?? accountOf(world, email);
  if (known) known.facebookId = id;
  return known;
}

/** What the café wants to know of its regulars. */
const signUpFields: FormField[] = [
  { fieldType: 'date', fieldLebal: 'Date of Birth', mandatory: 0 },
  {
    fieldType: 'select',
    fieldLebal: 'Your usual table',
    mandatory: 0,
    countSubField: 3,
    1: { subFieldLebal: 'By the window', subFieldValue: 'window' },
    2: { subFieldLebal: 'At the counter', subFieldValue: 'counter' },
    3: { subFieldLebal: 'In the garden', subFieldValue: 'garden' },
  },
  {
    fieldType: 'checkbox',
    fieldLebal: 'Tell me about',
    mandatory: 1,
    countSubField: 3,
    1: { subFieldLebal: 'New pastries', defaulSetOption: 1 },
    2: { subFieldLebal: 'Workshops' },
    3: { subFieldLebal: 'Free seats after work' },
  },
];
