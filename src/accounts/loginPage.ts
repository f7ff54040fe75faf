import { setHeaderBarColorOrImage } from '../home/appHeader';
import { all, hide } from '../platform/elements';
import { html, type Markup, raw, tap } from '../platform/markup';
import { expose } from '../platform/operations';
import { addHeaderBar, showPage } from '../platform/pages';
import { makePopup } from '../platform/popups';
import { persistent, session } from '../platform/stores';
import { openScreen } from '../shell/appendHtml';
import { headerBar } from '../shell/header/headerBar';
import { setHeaderImage } from '../shell/header/headerLook';
import { isAppLocked } from '../shell/navigation/loginGate';
import { levelInView, levelWith, returnAlong } from '../shell/navigation/way';
import {
  accountBlock,
  buttonRow,
  fieldRow,
  headingRow,
  labelField,
  linkAfter,
  messageRow,
} from './block/accountBlock';
import './passwords/forgotPassword';
import { loginPageDesign } from './block/loginDesign';
import { copyLoginSettings, ownLabel } from './block/loginSettings';
import './passwords/mailedPassword';
import './signIn/loginButton';
import { fieldIn } from './block/shownBlock';
import { checkRegisterOption, untilAnswered } from './signIn/registerOption';
import { FACEBOOK_PLANS, planPopup } from './signUp/plans';

declare module '../platform/operations' {
  interface Operations {
    headerLoginFood: typeof headerLoginFood;
  }
}

/**
 * Opens the login page inside the page that asks for a sign-in: `pageIndex` of the session store names it, and a
 * successful sign-in opens it again.
 */
export function loginInnerPages(): void {
  session.set('fromInnerPages', 'true');
  openScreen(getLoginPage(), { holder: 25, inPlaceOf: '.quorvel-login' });
  makePopup(FACEBOOK_PLANS);
  loginPageDetails();
  checkRegisterOption();
  // The messages of an app that is for its users only wait for the sign-in.
  if (isAppLocked()) hide('reload');
}

/** The markup of the login page; `loginPageDetails` then gives it the app's own texts and look. */
export const getLoginPage = (): Markup =>
  html`${accountBlock('login-page', 'newUserLogin', [
    html`<li class="app-logo"><img src="images/logo.png" alt=""></li>`,
    headingRow('Login'),
    messageRow('logemailmsg'),
    fieldRow({
      icon: 'iconz-user',
      name: 'EmailId',
      autocomplete: 'username',
      more: html`inputmode="email" enterkeyhint="next"`,
    }),
    messageRow('logemail'),
    fieldRow({
      icon: 'iconz-lock',
      name: 'Password',
      type: 'password',
      autocomplete: 'current-password',
      more: html`enterkeyhint="go"`,
    }),
    messageRow('logpass'),
    buttonRow('Login', 'newUserLogin'),
    html`<li class="forget_pass"><p dir="auto"><a href="#" ${tap('forgotpassword')}>Forgot Password</a></p></li>`,
    html`<li class="text" ${untilAnswered()}><p dir="auto">Do not have an account? <a href="#" ${tap('signup')}>Sign up</a></p></li>`,
    html`<li class="button smo-button"><a class="ui-btn" href="#" ${tap('fblogin')}><i class="icon-facebook"></i>Sign in with facebook</a></li>`,
  ])}${planPopup(FACEBOOK_PLANS)}`;

/** Gives a login page that was just drawn the texts and the look of the app definition. */
export function loginPageDetails(): void {
  copyLoginSettings();
  for (const page of all('.login-page')) fill(page);
  loginPageDesign();
}

/** Goes back from another account screen to the login page: the one inside a page, or that of the whole app. */
export function showLoginPage(): void {
  // The sign-up began on the change of an expired password: the login page is the screen below that.
  if (levelWith('#oldnewpasswprd') === levelInView()) return returnAlong();
  if (session.get('fromInnerPages') !== 'true') return showPage('page1');
  // Another screen may have taken the login page's place, and a sign-in has removed it.
  if (document.querySelector('#page26 .login-page')) showPage('page26');
  else loginInnerPages();
}

/** The header bar above a module's sign-in: the way back is all that it offers. */
export function headerLoginFood(): void {
  setHeaderBarColorOrImage();
  // The slide menu's bar has gone with the module's start, and comes back only with the home screen.
  if (all('header.bar').length === 0) {
    addHeaderBar(headerBar({ suffix: '', title: persistent.get('AppName') ?? '' }));
    setHeaderImage();
  }
  for (const link of all('header.bar > a')) link.hidden = true;
  const back = all('header.bar .main-quorvel-back')[0];
  if (back) back.hidden = false;
}

function fill(page: HTMLElement): void {
  const write = (selector: string, text: string) => {
    const element = page.querySelector(selector);
    if (element) element.textContent = text;
  };
  write('.heading', ownLabel('signintext'));
  write('.button a', ownLabel('loginbtntext'));
  write('.forget_pass a', ownLabel('forgotpwd'));
  for (const [name, key] of [
    ['EmailId', 'emailid'],
    ['Password', 'loginpassword'],
  ] as const) {
    const field = fieldIn(page, name);
    if (field) labelField(field, ownLabel(key));
  }
  const signUp = page.querySelector('.text p');
  if (signUp)
    signUp.innerHTML = `${linkAfter(raw(ownLabel('accounttext')), 'signup', ownLabel('loginsignuptext'))}`;
  const facebook = page.querySelector<HTMLElement>('.smo-button');
  if (facebook) facebook.hidden = ownLabel('loginfb') !== 'On';
}

expose({ getLoginPage, loginInnerPages, loginPageDetails, showLoginPage, headerLoginFood });
