/*
 * Turns a sign-up form into an account: duplicates are refused first, then the flags in the form
 * decide whether a code is given and whether the account joins the world's list now or only with a
 * later request. An account that is stored with a code can't sign in until confirmVerifyUserEmail
 * has emptied it.
 */
import type { Service } from '../../service/handlers';
import { reply } from './Appuser';
import { type Account, accountOf, accountsOf } from './users';

/** The code that every new user gets. Nobody mails anything here: "Resend code" tells it. */
export const VERIFY_CODE = '135790';

/** Takes new users in. */
export const appuserRegister: Service = {
  userRegistrationSave(form, world) {
    const { email = '', name = '', phone = '', password = '' } = form;
    if (accountOf(world, email)) return reply('error', 'User Email already exist');
    // The phone must be unique only if the form asks for it. An empty phone never counts as taken,
    // because accountOf finds nothing for an empty login.
    if (form.uniquePhone === '1' && accountOf(world, phone))
      return reply('error', 'User Phone already exist');
    // The flags arrive as text, so they are compared with '1' and '0'.
    const isFirstOfTwo = form.authorizedEmail === '1' && form.saveStatus === '0';
    const verifyCode = form.emailVarification === '1' && form.saveStatus === '0' ? VERIFY_CODE : '';
    // The list starts with 1001 and 1002, so the first newcomer gets 1001 + 2 = 1003. Ids stay
    // unique only as long as no account is taken out of the list.
    const id = String(1001 + accountsOf(world).length);
    const account: Account = { id, name, email, phone, password, passwordAge: 0, verifyCode, facebookId: '' };
    // With authorizedEmail and emailVarification both '1', the request with saveStatus '0' only
    // brings back the code. The form has to come again with another saveStatus, and then the
    // account is stored with an empty code.
    if (!isFirstOfTwo || !verifyCode) accountsOf(world).push(account);
    return reply('success', 'Registered', { userId: id, name, email, password, verifyCode, userData: '' });
  },
};
