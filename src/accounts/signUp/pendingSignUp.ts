import { secrets, sessionSecrets } from '../../platform/protectedStore';
import { keptText, persistent, session } from '../../platform/stores';

/** Who is being registered. */
export interface SignUp {
  name: string;
  email: string;
  password: string;
  phone: string;
  /** The id at Facebook of a user who came from there; else empty. */
  facebookId: string;
}

/**
 * The sign-up that is under way, whoever takes its payment. It outlives a restart of the app, because the payment may end
 * after one.
 */
declare module '../../platform/stores' {
  interface PersistentKeys {
    PAYUNAME: string;
    PAYUEMAIL: string;
    PAYUCONTACT: string;
    /** The user's id at Facebook. */
    PAYUPFB: string;
    /** "true" from a payment until the account is there: no failure in between may cost the user a second one. */
    signUpPaid: string;
  }
  /** The last sign-up of this run, by which the news sign their readers in. */
  interface SessionKeys {
    signUpName: string;
    signUpemail: string;
    signUpcontact: string;
  }
}
declare module '../../platform/protectedStore' {
  interface ProtectedKeys {
    PAYUPASSWORD: string;
    /** What was typed into the owner's own fields: a JSON list of the values of `FIELD_KEYS`. */
    signUpFields: string;
    /** Lives until the app is closed. */
    signUppassword: string;
  }
}

export function keepSignUp({ name, email, password, phone, facebookId }: SignUp): void {
  persistent.set('PAYUNAME', name);
  persistent.set('PAYUEMAIL', email);
  persistent.set('PAYUCONTACT', phone);
  persistent.set('PAYUPFB', facebookId);
  secrets.set('PAYUPASSWORD', password);
  secrets.set('signUpFields', JSON.stringify(FIELD_KEYS.map((key) => session.get(key) ?? '')));
  session.set('signUpName', name);
  session.set('signUpemail', email);
  session.set('signUpcontact', phone);
  sessionSecrets.set('signUppassword', password);
}

const FIELD_KEYS = ['jsonData', 'jsonData2', 'jsonData3', 'uploadFileCount', 'globalExactPath'] as const;

/** Brings the owner's own fields back into the session, which a restart has emptied. */
export function restoreSignUpFields(): void {
  const kept: string[] = JSON.parse(secrets.get('signUpFields') ?? '[]');
  for (const [i, key] of FIELD_KEYS.entries()) session.set(key, kept[i] ?? '');
}

/** Null when none is under way. */
export function pendingSignUp(): SignUp | null {
  const password = secrets.get('PAYUPASSWORD');
  if (password === null) return null;
  return {
    name: keptText('PAYUNAME'),
    email: keptText('PAYUEMAIL'),
    password,
    phone: keptText('PAYUCONTACT'),
    facebookId: keptText('PAYUPFB'),
  };
}

/** The service has it, and only the verification of the address is left. */
export const forgetSentPassword = (): void => secrets.remove('PAYUPASSWORD');

/** At a logout. Where sign-ups are paid, the account that a payment will bring needs its password. */
export function forgetFreeSignUp(): void {
  if (isSignUpFree()) secrets.remove('PAYUPASSWORD');
}

export const isSignUpFree = (): boolean => ['', 'free'].includes(keptText('paymentMethod'));

/** The account is there. */
export function endSignUp(): void {
  for (const key of ['PAYUNAME', 'PAYUEMAIL', 'PAYUCONTACT', 'PAYUPFB', 'signUpPaid'] as const) {
    persistent.remove(key);
  }
  secrets.remove('PAYUPASSWORD');
  secrets.remove('signUpFields');
}
