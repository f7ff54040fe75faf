import { valueIn } from '../../platform/definition';
import { hide } from '../../platform/elements';
import { html, type Markup } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { showPage } from '../../platform/pages';
import { makePopup } from '../../platform/popups';
import { appIdField, askService, type ServiceCall } from '../../platform/service';
import { loadScreen } from '../../shell/loadScreen';
import {
  accountBlock,
  buttonRow,
  fieldRow,
  headingRow,
  linkAfter,
  messageRow,
  passwordRow,
} from '../block/accountBlock';
import { loginPageDesign } from '../block/loginDesign';
import { type LabelKey, loginSection, ownLabel } from '../block/loginSettings';
import { shownBlock } from '../block/shownBlock';
import { gradesPassword, passwordMeter } from '../passwords/passwordRules';
import { processErrorxmlRegisterForm } from '../service/requestFailures';
import { clearCustomFields, drawCustomFields } from './customFields';
import { planPopup, SIGN_UP_PLANS } from './plans';
import { needsPhone, watchFields } from './signUpChecks';

declare module '../../platform/operations' {
  interface Operations {
    processSuccessxmlRegisterForm: typeof processSuccessxmlRegisterForm;
  }
}

/** Opens the sign-up page. The app's own fields follow as soon as the service has told them. */
export async function signup(): Promise<void> {
  const holder = document.getElementById('contentHolder12');
  if (!holder) return;
  clearCustomFields();
  holder.innerHTML = html`${form()}${planPopup(SIGN_UP_PLANS)}`.toString();
  showPage('register');
  hide('reload');
  makePopup(SIGN_UP_PLANS);
  loginPageDesign();
  const block = holder.querySelector('.signup-page') as HTMLElement;
  watchFields(block);

  const call: ServiceCall = {
    service: 'app-user-soap',
    method: 'getCustomLoginForm',
    fields: [appIdField(), ['pageId', valueIn(loginSection(), 'loginPageId') ?? '']],
  };
  await loadScreen({
    quiet: true,
    into: block,
    load: () => askService(call),
    // The user may have gone on to another form, which has its own files.
    draw: (reply) => block.closest('.page.shown') && processSuccessxmlRegisterForm(reply),
    failed: processErrorxmlRegisterForm,
  });
}

/** Adds the app's own fields to the sign-up page on screen. */
function processSuccessxmlRegisterForm(reply: string): void {
  drawCustomFields(shownBlock(), reply);
  loginPageDesign();
}

const form = (): Markup =>
  accountBlock('signup-page', 'Sign', [
    headingRow(ownLabel('signuptext')),
    fieldRow({
      icon: 'iconz-user',
      id: 'customname',
      name: 'name',
      label: mandatory('name'),
      autocomplete: 'name',
      more: html`autocapitalize="words" enterkeyhint="next"`,
    }),
    messageRow('name'),
    fieldRow({
      icon: 'icon-email',
      id: 'email',
      name: 'email',
      type: 'email',
      label: mandatory('email'),
      autocomplete: 'email',
      more: html`enterkeyhint="next"`,
    }),
    messageRow('emaill'),
    messageRow('alreadyregister'),
    passwordRow('password', mandatory('password'), 'new-password', gradesPassword),
    passwordMeter(),
    messageRow('geetpass'),
    passwordRow('cpassword', mandatory('confirmpwd'), 'new-password'),
    messageRow('cpassword'),
    fieldRow({
      icon: 'iconz-phone1',
      id: 'contact',
      name: 'contact',
      type: 'tel',
      label: needsPhone() ? mandatory('phoneNo') : ownLabel('phoneNo'),
      autocomplete: 'tel',
    }),
    messageRow('phoneno'),
    html`<li id="customRegisterField"></li>`,
    buttonRow(ownLabel('signupbtntext'), 'Sign'),
    html`<li class="text" dir="auto">${linkAfter(ownLabel('alreadyaccounttext'), 'showLoginPage', ownLabel('signintext'))}</li>`,
  ]);

const mandatory = (key: LabelKey): string => `${ownLabel(key)} *`;

expose({ signup, processSuccessxmlRegisterForm });
