/*
 * Draws the newsstand's sign-up form, checks what was typed and registers the user with the
 * service. The form's button runs Sign_newstand, which stops at the first field that fails and
 * otherwise sends the request through askOnce. The reply goes to
 * processSuccessxmlupdatesignup_newstand, which either tells what went wrong or signs the new user
 * in and opens My Account. The typed address travels between these steps in the persistent store:
 * it is written before the request, and admit reads it from there.
 */
import { fieldRow, headingRow, passwordRow } from '../../../accounts/block/accountBlock';
import { askOnce, fieldIn, shownBlock, typedIn } from '../../../accounts/block/shownBlock';
import { text } from '../../../catalogue/quorvel_language';
import { tap } from '../../../platform/markup';
import { expose } from '../../../platform/operations';
import { persistent } from '../../../platform/stores';
import { tellNoAnswer } from '../../../shell/alerts';
import { checkEmail } from '../../../shell/checkEmail';
import { tell } from '../menus';
import { myaccount_newstand } from './myAccount';
import { actionRow, admit, linkRow, register, showAccountPage } from './pages';

declare module '../../../platform/operations' {
  interface Operations {
    signup_newstand: typeof signup_newstand;
    Sign_newstand: typeof Sign_newstand;
    processSuccessxmlupdatesignup_newstand: typeof processSuccessxmlupdatesignup_newstand;
    processErrorxmlupdatesignup_newstand: typeof tellNoAnswer;
  }
}

/**
 * A page name means that a purchase or the collection asked for the sign-in: the form then stands
 * at level 3 instead of 2, and the link to the log-in hands the name on.
 */
function signup_newstand(pageName?: string): void {
  const rows = [
    headingRow('Create a profile that you can use on all of your devices'),
    fieldRow({ icon: 'iconz-user', name: 'name_newstand', label: 'Name *', autocomplete: 'name' }),
    fieldRow({
      icon: 'iconz-mail',
      name: 'email_newstand',
      type: 'email',
      label: 'Email Id *',
      autocomplete: 'email',
    }),
    fieldRow({
      icon: 'iconz-phone',
      name: 'contact_newstand',
      type: 'tel',
      label: 'Phone *',
      autocomplete: 'tel',
    }),
    passwordRow('password_newstand', 'Password *', 'new-password'),
    passwordRow('cpassword_newstand', 'Confirm Password *', 'new-password'),
    actionRow('Sign Up', 'submit_btn', tap('Sign_newstand')),
    linkRow('Already have an account?', 'Log In', tap('loginpageNewstand', pageName)),
  ];
  showAccountPage({ level: 2, pageName, block: ['newsstand-account', 'Sign_newstand', rows] });
}

async function Sign_newstand(): Promise<void> {
  // The form's field names all end in "_newstand", so 'email' reads email_newstand. Renaming a
  // field there means changing its short name here.
  const typed = (field: string) => typedIn(shownBlock(), `${field}_newstand`);
  const [name, email, password, phone] = [typed('name'), typed('email'), typed('password'), typed('contact')];
  // One message at a time: the first check that fails ends the attempt, before anything is stored
  // or sent. The phone is judged by length alone, so "123" is refused and "1234" passes.
  if (!name) return tell(text.alert_name_field_cant_blank_newsstand);
  if (!checkEmail(email)) return tell(text.alert_enter_valid_emailid_newsstand);
  if (!password) return tell(text.alert_pass_cant_blank_newsstand);
  if (password !== typed('cpassword')) return tell(text.alert_pass_conpass_doesnt_match_newsstand);
  if (phone.length < 4) return tell(text.alert_enter_phone_no_newsstand);
  await askOnce('newsstand sign-up', {
    ask() {
      // Both are kept before the request goes out. Without the new profileEmail, admit would sign
      // in whichever address was kept before.
      persistent.set('profileName', name);
      persistent.set('profileEmail', email);
      return register({ name, email, password, phone });
    },
    answered: processSuccessxmlupdatesignup_newstand,
  });
}

/**
 * Who has left meanwhile is not signed in: another address may have been typed since. He hears of his account, but not
 * over a new form, which would seem to have been sent.
 */
function processSuccessxmlupdatesignup_newstand(reply: string, isHere = true): void {
  // The order matters: an empty reply and "false" have messages of their own, and whatever else is
  // not exactly "true" counts as an address already registered.
  if (reply === '') return tellNoAnswer();
  if (reply === 'false') return tell(text.alert_unable_register_newsstand);
  if (reply !== 'true') return tell(text.alert_usr_already_registered_newsstand);
  if (isHere) {
    // admit comes first, because myaccount_newstand turns to the sign-in page as long as there is
    // no current user.
    admit('true');
    myaccount_newstand();
  } else if (fieldIn(shownBlock(), 'email_newstand')) return;
  // Reached by a user who is now signed in, and by one who has left for a screen without the
  // sign-up's email field.
  tell(text.alert_register_success_newsstand);
}

expose({
  signup_newstand,
  Sign_newstand,
  processSuccessxmlupdatesignup_newstand,
  processErrorxmlupdatesignup_newstand: tellNoAnswer,
});
