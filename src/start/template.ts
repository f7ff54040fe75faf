/**
 * The four start pages. They differ in the slide-out drawer and in the reading direction; the one template
 * below makes them all. A phone loads them from file addresses, where only classic scripts run.
 */
import { html, type Markup, on, tap, thisElement } from '../platform/markup';
import type { StartPage } from '../platform/startPages';
import { slideMenuHeader } from '../shell/header/slideMenuHeader';
import '../shell/calledByName';

export const startPageNames: readonly StartPage[] = ['index', 'index2', 'index3', 'index4'];

/** From the general to the special: what the theme and a page type say wins over the controls that all share. */
const STYLE_SHEETS = ['structure', 'newUiCSS', 'appTheme', 'appIcon', 'appPages'];

export function startPage(name: StartPage, scripts: readonly Markup[]): string {
  const drawer = name === 'index2' || name === 'index4';
  const direction = name === 'index3' || name === 'index4' ? 'rtl' : 'ltr';
  const sheets = drawer ? [...STYLE_SHEETS, 'drawer'] : STYLE_SHEETS;
  return html`<!doctype html>
<html dir="${direction}">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width,initial-scale=1,viewport-fit=cover">
<title>App</title>
${sheets.map((sheet) => html`<link rel="stylesheet" href="css/${sheet}.css">\n`)}
<link rel="stylesheet" id="quorvel_headerhide_bottom" href="css/quorvel_headerhide_bottom.css">
<link rel="stylesheet" id="dynamic">
${scripts}
</head>
${drawer ? drawerBody(name) : html`<body id="pgbody">${pages()}${iconSample}${fixedHolders}</body>`}
</html>
`.toString();
}

/** Every screen is drawn into one of these: a page with one content holder. */
const containers: readonly (readonly [page: string, holder: string, look?: string])[] = [
  ['page1', 'contentHolder1', ''],
  ['page2', 'contentHolder'],
  ...[3, 4, 5, 6, 7].map((page) => [`page${page}`, `contentHolder${page - 1}`] as const),
  ['page8', 'contentHolder7', 'page-content black'],
  ['page9', 'contentHolder8'],
  ['page10', 'contentHolder9'],
  ['page11', 'contentHolder10'],
  ['page12', 'contentHolder11', 'page-content black'],
  ...[15, 16, 17, 18, 19, 20, 21, 22, 23, 24, 26].map(
    (page) =>
      [
        `page${page}`,
        `contentHolder${page - 1}`,
        page === 22 ? 'page-content' : 'page-content black',
      ] as const,
  ),
];

const pages = (): Markup => html`
${containers.map(
  ([page, holder, look = 'page-content']) =>
    html`<div class="page" id="${page}"><div id="${holder}" class="${look}"></div></div>\n`,
)}${staticForms}`;

/**
 * The account pages fill in the texts of these forms. In a form of one field the keyboard's Go key submits the form,
 * which would load the page anew.
 */
const field = (id: string, type: string, more: Markup | string = '') =>
  html`<input id="${id}" type="${type}" ${more} ${tap('removeFocusall', thisElement)}>`;

const staticForms = html`
<div class="page" id="register"><div id="contentHolder12" class="page-content"><form class="account-form">
${field('customname', 'text')}${field('email', 'email')}${field('contact', 'tel', html`placeholder="000-000-0000"`)}
${field('CompanyName', 'text')}${field('password', 'password')}${field('cpassword', 'password')}
<div id="customRegisterField" ${on('input', 'removeFocusall', thisElement)}></div>
<a id="signSU" class="ui-btn" href="#" ${tap('Sign')}></a><a id="signL" href="#" ${tap('showLoginPage')}></a>
</form></div></div>
<div class="page" id="forgotpassword"><div id="contentHolder13" class="page-content"><form class="account-form" ${on('submit', 'resetpass')}>
<input id="EmailIdreset" type="email">
<a id="frgtB" class="ui-btn" href="#" ${tap('resetpass')}></a>
<a id="frgtS" href="#" hidden ${tap('signup')}></a><a id="frgtL" href="#" ${tap('showLoginPage')}></a>
</form></div></div>
<div class="page" id="emailverification"><div id="contentHolder131" class="page-content"><form class="account-form" ${on('submit', 'ConfirmVerfication')}>
<input id="verificationText" type="text" inputmode="numeric">
<a id="emailveriB" href="#" ${tap('resendEmail')}></a>
<a id="emailveriC" class="ui-btn" href="#" ${tap('ConfirmVerfication')}></a>
<a id="emailveriL" href="#" ${tap('showLoginPage')}></a>
</form></div></div>`;

/**
 * One grid icon, never seen: the paged grid measures its row height by it. Its title has two lines, as most have on a phone
 * with large letters. It is laid out from the start, so that the browser has read the icons and prepared the fonts while
 * the page still waits for the device.
 */
const iconSample = html`<div id="iconDiv" class="app_navigation_matrix"><a class="fixedList"><i
 class="pageIcon icon-home"></i><span>Home<br>Home</span></a></div>`;

const fixedHolders = html`
<div id="chatZopim" hidden></div>
<div id="testWeather" hidden></div>
<div class="quorvel-loader" hidden><span class="loader"></span></div>`;

const drawerBody = (name: StartPage): Markup => html`<body>
<div class="snap-drawers">
<nav id="slideMenuBgColor" class="snap-drawer"><div id="mainmenu"></div></nav>
<nav id="submenu" class="snap-drawer" hidden><div id="submenunav"></div></nav>
</div>
${name === 'index4' && html`<div id="contentMe" class="snap-content" hidden></div>`}
<div id="content" class="snap-content"><div id="animatedBg"><div id="pgbody">
${slideMenuHeader()}${pages()}${fixedHolders}
</div></div></div>
</body>`;
