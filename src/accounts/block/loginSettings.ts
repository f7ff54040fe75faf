import { replaceTexts, type TextName } from '../../catalogue/quorvel_language';
import { elementsIn, textIn } from '../../platform/definition';
import { secrets } from '../../platform/protectedStore';
import { persistent } from '../../platform/stores';
import { state } from '../../shell/state';

/** The texts of the account screens, as the app owner wrote them, and the rules for new accounts. */
declare module '../../platform/stores' {
  interface PersistentKeys extends Record<LabelKey, string>, Record<PaymentKey, string> {}
}
declare module '../../platform/protectedStore' {
  interface ProtectedKeys {
    /** The salt of the owner's PayU account. */
    secretKey: string;
  }
}

/** Copies the definition's `loginfield` section to where the account screens read it. */
export function copyLoginSettings(): void {
  const section = loginSection();
  if (section) copyPaymentSettings(section);
  for (const [key, element, otherwise] of LABELS) {
    persistent.set(key, section ? textIn(section, element) : otherwise);
  }
}

export const loginSection = (): Element | undefined => elementsIn(state.masterData, 'loginfield')[0];

/** A label of the account screens as it was copied; empty without one. */
export const ownLabel = (key: LabelKey): string => persistent.get(key) ?? '';

/** Key, element, and the text for an app without the section; a section that lacks an element means the empty text. */
const LABELS = [
  // Login page. The placeholder `loginpassword` is no password: those stand in the protected store.
  ['signintext', 'signintext', 'Sign In'],
  ['emailid', 'emailid', 'Username/Email'],
  ['loginpassword', 'loginpassword', 'Password'],
  ['loginbtntext', 'loginbtntext', 'Login'],
  ['forgotpwd', 'forgotpwd', 'Forgot your password?'],
  ['accounttext', 'accounttext', 'Do not have an account?'],
  ['loginsignuptext', 'loginsignuptext', 'Sign up Now'],
  // "On" offers the sign-in through Facebook.
  ['loginfb', 'enableFacebookNow', ''],

  // Sign-up page
  ['signuptext', 'signuptext', 'Sign up Now'],
  ['name', 'name', 'Name'],
  ['email', 'email', 'Username/Email'],
  ['password', 'pass', 'Password'],
  ['confirmpwd', 'confirmpwd', 'Confirm  Password'],
  ['phoneNo', 'phoneNo', 'Phone'],
  ['company', 'companyName', 'Company'],
  ['signupbtntext', 'signupbtntext', 'Sign Up'],
  ['alreadyaccounttext', 'alreadyaccounttext', 'Already have an account?'],
  // "1" when a new account has to confirm its address, and when it needs no approval of the owner.
  ['emailverification', 'emailVerification', '0'],
  ['SignUpautoaproval', 'autoAproval', '1'],

  // Forgotten passwords
  ['forgotpwdtext', 'forgotpwdtext', 'Forgot Password'],
  ['emailaddress', 'emailaddress', 'Username/Email'],
  ['resetpwdbtn', 'resetpwdbtn', 'Reset Password'],
  ['forgotaccounttext', 'forgotaccounttext', 'Do not have an account?'],
  ['forgotalreadyaccounttext', 'forgotalreadyaccounttext', 'Already have an account?'],
  ['forgotsignin', 'forgotsignin', 'Sign In'],
  ['forgotsignuptext', 'forgotsignuptext', 'Sign up Now'],
] as const satisfies readonly (readonly [key: string, element: string, otherwise: string])[];

export type LabelKey = (typeof LABELS)[number][0];

/** A paid sign-up. The keys are named like the elements. */
const PAYMENT = [
  'paymentMethod',
  'businessId',
  'inapMonthlySub',
  'inapYearlySub',
  'anppAddProductId',
  'publicKey',
  'subsPriceMonthly',
  'subsCurrencyMonthly',
  'subsPriceYearly',
  'subsCurrencyYearly',
  'editionPrice',
  'editionCurrency',
  'loginDescr',
  'merchantId',
] as const;

type PaymentKey = (typeof PAYMENT)[number];

/** Shorter names of a payment method are leftovers of an unset value. */
const SHORTEST_METHOD = 3;

function copyPaymentSettings(section: Element): void {
  const method = textIn(section, 'paymentMethod').trim();
  // An owner who takes the method away has made the sign-up free.
  if (method === '') persistent.set('paymentMethod', '');
  if (method.length < SHORTEST_METHOD) return;
  for (const key of PAYMENT) persistent.set(key, textIn(section, key));
  secrets.set('secretKey', textIn(section, 'secretKey'));
  for (const settings of elementsIn(state.masterData, 'LanguageSettings')) {
    for (const [element, name] of MESSAGES) replaceTexts(settings, element, name);
  }
}

/** The messages that the owner may word anew, with the names that the definition has for them. */
const MESSAGES: readonly (readonly [element: string, name: TextName])[] = [
  ['signup_entername_alert', 'signupenternamealert'],
  ['Sign_up_password', 'signuppasswords'],
  ['Sign_up_email', 'signupemailid'],
  ['Sign_up_password_should_be_seven_char', 'signuppasswordshouldbesevenchar'],
  ['Sign_up_password_do_not_match', 'signuppassworddonotmatch'],
  ['Sign_up_password_send_mail_id', 'signuppasswordsendmailid'],
  ['Sign_up_password_unable_to_reset', 'signuppasswordunabletoreset'],
  ['Registered_successfully', 'registeredsuccessfully'],
  ['Unable_to_register', 'unabletoregister'],
  ['User_already_registered', 'useralreadyregistered'],
  ['Email_and_password_must_not_be_blank', 'emailandpasswordmustnotbeblank'],
  ['Invalid_user_name_or_password', 'invalidusernameorpassword'],
];
