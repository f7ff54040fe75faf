/*
 * Starts a simulated phone on a definition made of link rows and checks what `getdeeplink` makes
 * of them: a list of tiles, a link opened at once, or an alert. The outcome is read from the
 * document and from the calls and dialogs that the phone has recorded.
 */
import { expect, test } from 'vitest';
import { startPhone, until } from '../../../test/phone';
import { activePage } from '../../platform/pages';
import { persistent, session } from '../../platform/stores';
import { getdeeplink } from './deeplink';

const row = (device: string, name: string, link: string) =>
  `<deeplinkFieldrow><deeplinkDeviceType>${device}</deeplinkDeviceType><deeplinkAppName>${name}</deeplinkAppName>
<deeplinkAppLogo>icon-a</deeplinkAppLogo><deeplinkUrl>${link}</deeplinkUrl></deeplinkFieldrow>`;

const phoneWith = (...rows: string[]) =>
  startPhone({ definition: `<deeplink indexval="0">${rows.join('')}</deeplink>` });

test('Two links make a list, and a tap hands over the link as it is', async () => {
  // Both kinds of quote and an accented letter have to survive the tile's markup and come back
  // unchanged as the argument of the host call.
  const link = `maps://?q=Rosa's "café"`;
  const phone = phoneWith(row('Android', 'Maps', link), row('Android', 'Mail', 'mail://x'));
  getdeeplink(0);
  await until('the list', () => activePage());
  const rows = Array.from(document.querySelectorAll<HTMLElement>('.audio_list'));
  expect(rows.map((one) => one.innerText.trim())).toEqual(['Maps', 'Mail']);
  rows[0]?.click();
  expect(phone.calls.filter((call) => call.name === 'openDeepLinkURL')).toMatchObject([{ args: [link] }]);
});

test('The only link for this kind of phone opens at once', async () => {
  // The device type is compared to the letter, so "android" drops out along with "iPhone" and the
  // row of B is left as the only link.
  const phone = phoneWith(
    row('iPhone', 'A', 'a://'),
    row('Android', 'B', 'b://'),
    row('android', 'C', 'c://'),
  );
  getdeeplink(0);
  await until('the link', () => phone.calls.some((call) => call.args[0] === 'b://'));
  expect([activePage(), session.get('singlePage')]).toEqual([null, 'true']);
});

test('A page without links says so in the language of the app', () => {
  const phone = phoneWith();
  persistent.set('appLanguageCheck', 'sa');
  getdeeplink(0);
  expect(phone.dialogs()[0]).toMatch(/^تحذير\s+عميق ربط رابط يقم بإضافة!/);
});
