/*
 * Checks small helpers that pages share: the connection check, icon markup, e-mail addresses and
 * the module menu. They are called directly, and their return values, dialogs or changes to the
 * document are compared.
 */
import { expect, test, vi } from 'vitest';
import { startPhone } from '../../test/phone';
import { showBusy } from '../platform/busy';
import { session } from '../platform/stores';
import { checkNetworkConnection } from './alerts';
import { checkEmail } from './checkEmail';
import { returnIconImageHtmlforslid, returnImageHtml } from './look/iconMarkup';
import { showEcomMenu } from './pageHelpers';

test('Without a connection the check says so, unless it is asked to be silent', () => {
  const phone = startPhone();
  const online = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  // The loader is put up first, so that the check can be seen to hide it along with its dialog.
  showBusy();
  expect([checkNetworkConnection('true'), phone.dialogs()]).toEqual([0, []]);
  expect(checkNetworkConnection()).toBe(0);
  expect(phone.dialogs()[0]).toMatch(/^NO INTERNET CONNECTION\s+You must be connected .*\s+OK$/);
  expect(document.querySelector<HTMLElement>('.quorvel-loader')?.hidden).toBe(true);
  online.mockRestore();
  expect(checkNetworkConnection()).toBe(1);
});

// An ampersand that is already escaped is not escaped twice, while a quote is escaped, so a value
// can't end the src attribute.
test.each([
  ['icon-a', '<i class="icon-a innerhideBorder" style="color:#123 !important"></i>'],
  ['p/a.png?x=1&amp;y=2', '<img class="innerhideBorder" src="p/a.png?x=1&amp;y=2" alt="">'],
  [
    'x.png" onerror="alert(1)',
    '<img class="innerhideBorder" src="x.png&quot; onerror=&quot;alert(1)" alt="">',
  ],
])('The icon of the value %s', (value, markup) => {
  session.set('pageIconColor', '#123');
  session.set('iconborderdisplayval', 'none');
  expect(returnImageHtml(value).toString()).toBe(markup);
  // The same markup without the border class: the icon keeps class "icon-a", and the image loses
  // its then empty class attribute.
  expect(returnIconImageHtmlforslid(value, '#123').toString()).toBe(
    markup.replace(/ ?innerhideBorder/, '').replace(' class=""', ''),
  );
});

test.each([
  ['a.b-c_d@mail.example.co', true],
  ['ann+food@x.org', true],
  ['a@b', false],
  ['a b@c.de', false],
  ['a@b.c', false],
])('%s is an e-mail address: %s', (address, valid) => expect(checkEmail(address)).toBe(valid));

test('Each tap on the menu button of a module opens or shuts its menu', () => {
  document.body.innerHTML = '<ul class="sub-menu" hidden></ul><form class="ecom-search"></form>';
  const hidden = () => Array.from(document.body.children, (part) => (part as HTMLElement).hidden);
  showEcomMenu();
  // The first value is the menu's, the second the search form's: one is hidden while the other
  // shows.
  expect(hidden()).toEqual([false, true]);
  showEcomMenu();
  expect(hidden()).toEqual([true, false]);
});
