import { removeFocus } from '../../forms/fields/fieldMarks';
import { validateForm1 } from '../../forms/fields/textChecks';
import { valueIn } from '../../platform/definition';
import { all } from '../../platform/elements';
import { expose } from '../../platform/operations';
import { activePage } from '../../platform/pages';
import { persistent } from '../../platform/stores';
import { state } from '../../shell/state';
import {
  fieldIn,
  hideMessage,
  markInput,
  refuseField,
  showMessage,
  shownBlock,
  typedIn,
  typedPassword,
} from '../block/shownBlock';
import { meetsPasswordRules, validate } from '../passwords/passwordRules';
import { loginType } from '../service/userService';
import { checkCustomFields } from './customFields';
import { checkForPaymentOrRegister } from './paidSignUp';

declare module '../../platform/operations' {
  interface Operations {
    checkSignUpValidation: typeof checkSignUpValidation;
  }
}

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The app's rule for phone numbers at the last sign-up. */
    phonesignup_text: string;
  }
}

/** The button of the sign-up page: checks what was typed, up to the first fault, and starts the registration. */
function freeSignup(): void {
  const block = shownBlock();
  const typed = typedInto(block);
  persistent.set('phonesignup_text', phoneRule() ?? '');
  for (const field of FIELDS) {
    const fault = faults[field](typed, false);
    if (fault) return refuseField(block, field, PLACES[field], fault);
    hideMessage(block, PLACES[field]);
  }
  hideMessage(block, 'alreadyregister');
  if (loginType() === 'advance' && !meetsPasswordRules(typed.password)) {
    // The rules stand below the field.
    validate(typed.password);
    return markInput(fieldIn(block, 'password'));
  }
  if (!checkCustomFields()) return;
  const { name, email, password, contact: phone } = typed;
  checkForPaymentOrRegister({ name, email, password, phone, facebookId: '' });
}

/** Tells what is wrong with a field that the user has left. */
function checkSignUpValidation(left: HTMLInputElement): void {
  const field = FIELDS.find((name) => name === left.name);
  const block = left.closest('.signup-page');
  // The phone number is asked for when the form is sent.
  if (!field || field === 'contact' || !block) return;
  const fault = faults[field](typedInto(block), true);
  if (fault) showMessage(block, PLACES[field], fault);
  else hideMessage(block, PLACES[field]);
}

/** Follows the user through a sign-up form that was just drawn. */
export function watchFields(block: HTMLElement): void {
  block.addEventListener('focusout', ({ target, relatedTarget }) => {
    // A message would move the link or button that is being tapped.
    if (!(relatedTarget instanceof HTMLAnchorElement)) checkSignUpValidation(target as HTMLInputElement);
  });
  // The old mark goes before the button's own step, which may mark a field.
  block.addEventListener('click', ({ target }) => removeFocusall(target as HTMLElement), { capture: true });
}

/** Takes the mark of a refused field away. */
function removeFocusall(tapped?: HTMLElement): void {
  if (tapped?.id) persistent.set('oldidsignup', tapped.id);
  for (const field of all('.field-error', activePage() ?? document)) removeFocus(field);
}

/** Whether the app wants a phone number of every new user. */
export const needsPhone = (): boolean => Number(phoneRule()) === 1;

const phoneRule = () => valueIn(state.masterData, 'enableUniquePhone');

const FIELDS = ['name', 'email', 'password', 'cpassword', 'contact'] as const;
type Field = (typeof FIELDS)[number];
type Typed = Record<Field, string>;

/** Where the message about a field stands. */
const PLACES: Typed = {
  name: 'name',
  email: 'emaill',
  password: 'geetpass',
  cpassword: 'cpassword',
  contact: 'phoneno',
};

const faults: Record<Field, (typed: Typed, isLeft: boolean) => string | false> = {
  name: ({ name }) => !name.trim() && 'Please enter full name',
  email({ email }, isLeft) {
    if (!email) return 'Please enter email';
    return !validateForm1(email) && (isLeft ? 'Please enter valid email' : 'Please enter Valid email');
  },
  password({ password, name }) {
    if (!password) return 'Please enter password';
    return password === name && 'password should not contain name';
  },
  cpassword({ cpassword, password }, isLeft) {
    if (!cpassword) return 'Please enter confirm password';
    return cpassword !== password && (isLeft ? 'password does not match' : 'Password does not match!');
  },
  contact: ({ contact }) => needsPhone() && !contact.trim() && 'Please enter phone.',
};

const typedInto = (block: ParentNode): Typed => ({
  name: typedIn(block, 'name'),
  email: typedIn(block, 'email').trim(),
  password: typedPassword(block, 'password'),
  cpassword: typedPassword(block, 'cpassword'),
  contact: typedIn(block, 'contact'),
});

expose({ freeSignup, Sign: freeSignup, removeFocusall, checkSignUpValidation });
