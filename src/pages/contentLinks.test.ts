/*
 * Checks that taps on links in content from elsewhere go to the host, while the web view stays on
 * the app's page. Most tests draw cleaned markup, click in it and compare what the simulated phone
 * was asked. Importing `./contentLinks` installs the click listeners they rely on. The last test
 * sends the same addresses through the app's own rows instead.
 */
import { expect, test } from 'vitest';
import { startPhone } from '../../test/phone';
import { clean, ownerMarkup } from '../platform/cleaning';
import { all } from '../platform/elements';
import { html, tap } from '../platform/markup';
import { call } from '../platform/operations';
import { makePopup } from '../platform/popups';
import { session } from '../platform/stores';
import { appendHtml } from '../shell/appendHtml';
import { contactUsListEvents } from './contactTaps';
import { openFourSquareField } from './linkPages';
import { openInnerWebsite } from './website';
import './contentLinks';
import '../ui';

// The inline handler stops the click before it bubbles to the document, where `openContentLink`
// listens. The link opens all the same because `watchOver` runs in the capture phase and makes the
// event's stop methods call `openContentLink` first.
test.each([
  ['something that can be tapped', html`class="ui-tappable"`],
  ['a handler that stops every tap', html`onclick="event.stopPropagation()"`],
])('No link takes the app’s place within %s', (_, attributes) => {
  const phone = startPhone();
  const link = clean('<a href="https://a.example/x"><i>Site</i></a>');
  appendHtml(html`<div ${attributes}>${link}</div>`, '', 1);
  // Without `cancelable`, `preventDefault` would do nothing and `defaultPrevented` would stay
  // false.
  const tap = new MouseEvent('click', { bubbles: true, cancelable: true });
  all('.page.shown a i')[0]?.dispatchEvent(tap);
  expect([tap.defaultPrevented, phone.requests()]).toEqual([true, ['showhttps://a.example/x@@@@@true']]);
});

test('Links in markup from elsewhere open above the page, and never in its place', () => {
  const phone = startPhone();
  const post = clean(
    '<a href="https://a.example/x">Site</a><a href="mailto:a@b.example">Mail</a><a href="TEL:+1 2">Call</a><a href="www.b.example">Plain</a>',
  );
  appendHtml(html`${post}<a href="http://own.example" ${tap('openCall', '3')}>Own</a>`, '', 1);
  for (const link of all('.page.shown a')) link.click();
  expect(phone.requests()).toEqual([
    'showhttps://a.example/x@@@@@true',
    'showmailto:a@b.example',
    'showtel:+1 2',
    'showhttp://www.b.example@@@@@true',
    'showtel:3',
  ]);
  expect(session.get('pageLevel')).toBe('2');
});

const SITE = 'showhttps://a.example/@@@@@true';

// `lang` marks the element to tap. The last column holds the names of the expected host calls; an
// empty list means the host hears nothing.
test.each([
  ['a link', '<a href="https://a.example/" target="_top"><b lang="en">x</b></a>', [SITE]],
  ['an image map', '<map><area lang="en" href="https://a.example/"></map>', []],
  ['a drawing', '<svg><a xlink:href="https://a.example/"><text lang="en">x</text></a></svg>', [SITE]],
  ['a form', '<form action="https://a.example/"><button lang="en">x</button></form>', []],
  ['an empty address', '<a lang="en" href="">x</a>', []],
  ['an anchor', '<a lang="en" href="#page1">x</a>', []],
  ['a script', '<a lang="en" href="javascript:location.reload()//http">x</a>', []],
  ['a file', '<a lang="en" href="file:///data/x?http">x</a>', []],
  ['another app', '<a lang="en" href="sms:123">x</a>', ['openDeepLinkURL']],
  ['a command to the network', '<a lang="en" href="tel:+1900#http">x</a>', ['showtel:+1900']],
  [
    'a flag',
    '<a lang="en" href="//a.example/@@@@@x">x</a>',
    ['showhttp://a.example/%40%40%40%40%40x@@@@@true'],
  ],
  [
    'a flag behind a mail address',
    '<a lang="en" href="mailto:a@b.example@@@@@x">x</a>',
    ['showmailto:a@b.example%40%40%40%40%40x'],
  ],
])('In a pop-up, %s in markup from elsewhere leaves the app’s own page where it is', (_, markup, asked) => {
  const phone = startPhone();
  // The `sms:` row expects this call. It can be empty because only the name is compared.
  phone.methods.openDeepLinkURL = () => {};
  appendHtml(html`<div id="post">${ownerMarkup(markup)}</div>`, '', 1);
  makePopup('post');
  const tapped = document.querySelector('#post [lang]');
  // `dispatchEvent` returns false once a listener has prevented the default, and the result is
  // undefined when cleaning has removed the marked element.
  const isFollowed = tapped?.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true }));
  // A click that nobody prevented passes only when no link or form surrounds the element.
  // `[*|href]` matches `href` in every namespace, so the `xlink:href` of a drawing counts too.
  expect(isFollowed && tapped?.closest('[*|href], form')).toBeFalsy();
  expect(phone.calls.map(({ name }) => name)).toEqual(asked);
});

const ADDRESSES = ['mailto://o@x.example', 'tel:+1900#http', 'upi://pay?pa=x'];
const BY_THE_APP = ['showmailto:o@x.example', 'showtel:+1900', 'upi://pay?pa=x'];

test.each<[string, (address: string) => void, heard: string[]]>([
  ['a contact row', (address) => contactUsListEvents('link', address), BY_THE_APP],
  ['a website row', (address) => openInnerWebsite(address, '', 'YES'), BY_THE_APP],
  ['a row of a link page', (address) => call('openOwnersLink', address), BY_THE_APP],
  ['a row for the phone’s browser', (address) => openInnerWebsite(address, '', '', 'true'), ADDRESSES],
  ['a Foursquare row', openFourSquareField, ADDRESSES],
])('The address of %s reaches the phone’s program for it', (_, open, heard) => {
  const phone = startPhone();
  for (const address of ADDRESSES) open(address);
  // A request carries its whole text in `name`, while a host method such as `openWebUrl` has the
  // address as its first argument.
  expect(phone.calls.map(({ name, args }) => args[0] ?? name)).toEqual(heard);
});
