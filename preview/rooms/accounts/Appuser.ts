/*
 * Works on the accounts that the world holds: each request is matched to an account where it
 * concerns one, checked, and answered with a text, mostly JSON built by reply. Login,
 * forgotPassword and confirmVerifyUserEmail look the user up with accountOf, so their email field
 * may hold a phone number as well. The password methods go by the userId that an earlier answer
 * handed out: forgotPassword returns it and changePasswordOTP takes it. Changes are written
 * straight into the account object in the list, so the next sign-in already meets them.
 */
import type { Service } from '../../service/handlers';
import { accountOf, accountsOf, refusalOf } from './users';

/** The JSON user service. Each method answers with a JSON text; the wire enciphers it. */
export const appuser: Service = {
  login({ email, password }, world) {
    const account = accountOf(world, email);
    // An unknown login passes undefined on to refusalOf, which words it like a wrong password, so
    // the page can't tell the two apart.
    const refusal = refusalOf(account, password);
    if (!account || refusal) return reply('error', refusal);
    // The phone is renamed because the answer calls it phoneNo.
    const { id, name, phone: phoneNo } = account;
    // The address is told only to who has typed it.
    const address: Record<string, string> = email === phoneNo ? {} : { usermail: account.email };
    // Spreading an empty address adds no member: Nora signing in with 5550100199 gets userId 1001
    // and her phoneNo but no usermail.
    return reply('success', 'Login successful', { userId: id, userName: name, ...address, phoneNo });
  },

  // Answers a bare number as text, without status or msg: 1002 starts at "60", above the limit of
  // 45 days, and an unknown id gives "0", which counts as a fresh password.
  passwordexpirecheck: ({ userId }, world) =>
    String(accountsOf(world).find(({ id }) => id === userId)?.passwordAge ?? 0),

  // A missing account and a wrong old password share one refusal.
  changePassword({ userId, cpassword, password }, world) {
    const account = accountsOf(world).find(({ id }) => id === userId);
    if (!account || account.password !== cpassword) return reply('error', 'Old password is not correct');
    // The age goes back to 0 together with the new password; otherwise passwordexpirecheck would
    // go on reporting the old one's days.
    Object.assign(account, { password, passwordAge: 0 });
    return reply('success', 'Password changed');
  },

  forgotPassword({ email }, world) {
    const account = accountOf(world, email);
    if (!account) return reply('error', 'This email id is not registered');
    // Nobody mails anything here, so the message brings the code along.
    return reply('success', `We have mailed you a code. In this preview it is ${ONE_TIME_CODE}.`, {
      userId: account.id,
    });
  },

  // Compares with the fixed code alone and remembers nothing, so the same code can be entered
  // again.
  validateOTP: ({ otp }) =>
    otp === ONE_TIME_CODE ? reply('success', 'Otp verified') : reply('error', 'Invalid otp'),

  // The old password is not asked for here, since this serves users who have forgotten it.
  changePasswordOTP({ userId, password }, world) {
    const account = accountsOf(world).find(({ id }) => id === userId);
    if (!account) return reply('error', 'Unable to change your password');
    Object.assign(account, { password, passwordAge: 0 });
    return reply('success', 'Password changed');
  },

  // The code comes from the request and no account is looked up, so this also works for a sign-up
  // that is not stored yet.
  sendVerificationMail: ({ email, verifyCode }) =>
    reply('success', `We have mailed your code to ${email}. In this preview it is ${verifyCode}.`),

  confirmVerifyUserEmail({ email }, world) {
    const account = accountOf(world, email);
    if (!account) return reply('error', 'This email id is not registered');
    // An empty code is what lets refusalOf accept the user; confirming a second time changes
    // nothing.
    account.verifyCode = '';
    return reply('success', 'Your email address is verified');
  },
};

/**
 * Stands below the service that uses it, which works because the methods read it only when they
 * are called.
 */
const ONE_TIME_CODE = '246810';

/** What every method but the check of a password's age answers. */
export const reply = (status: 'success' | 'error', msg: string, more: Record<string, string> = {}): string =>
  JSON.stringify({ status, msg, ...more });
