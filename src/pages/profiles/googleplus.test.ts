/*
 * Runs the Google+ page against a simulated phone: a definition with profile rows goes in, the
 * proxy's answer is planned, and the drawn screen and the requests to the host are compared. An
 * answer has to be planned before the page asks for it, and as loading takes time, the tests wait
 * with until before they look at the screen. The last test hands its replies straight to
 * createGooglePlusScreen, without a request.
 */
import { expect, test } from 'vitest';
import { startPhone, until } from '../../../test/phone';
import { showBusy } from '../../platform/busy';
import { activePage } from '../../platform/pages';
import { session } from '../../platform/stores';
import '../../media/photo/openLargeImage';
import { shown, shownTexts } from '../../../test/screens';
import { createGooglePlusScreen, getgoogleplusPage } from './googleplus';

const JOINT = 'like$$$@$$$&&';
const profile = { image: { url: 'images/logo.png' }, displayName: 'Café', name: { givenName: 'Quo' } };
/**
 * The screen takes the two documents by position, so the profile has to stand before the joint and
 * the posts after it.
 */
const reply = (...items: unknown[]) => JSON.stringify(profile) + JOINT + JSON.stringify({ items });
const row = (address: string) => `<googleplusrow><gp_url>${address}</gp_url></googleplusrow>`;
const phoneWith = (...addresses: string[]) =>
  startPhone({ definition: `<Googleplus indexval="0">${addresses.map(row).join('')}</Googleplus>` });

test('The only profile opens at once with its posts', async () => {
  const phone = phoneWith('http://p.example/+Cafe+1');
  // The second post adds an empty image to this, so its picture has to come from fullImage. The
  // third has no image at all, so its title and address stay off the screen.
  const image = { displayName: 'Heading', content: 'Text', url: 'http://l.example' };
  const posts = [
    { title: '<b>Plain</b>', object: {} },
    {
      title: 'Title',
      object: { attachments: [{ ...image, image: {}, fullImage: { url: 'images/clock.png' } }] },
    },
    { title: 'Hidden', object: { attachments: [image] } },
  ];
  phone.plan({ method: 'mobile_api/gplus.php', body: reply(...posts) });
  getgoogleplusPage(0);
  await until('the profile', () => shown('.profile').length);
  expect([activePage()?.id, session.get('pageLevel')]).toEqual(['page2', '1']);
  expect(shownTexts('.profile h2')).toEqual(['Café @Quo']);
  expect(shownTexts('.feed-entry > div').map((text) => text.split(/\s+/))).toEqual([
    ['<b>Plain</b>'],
    ['Title', 'Heading', 'Text', 'http://l.example'],
    ['Heading', 'Text'],
  ]);
  for (const link of shown('.feed-entry a')) link.click();
  expect(phone.calls.map(({ name, args }) => [name, ...args])).toEqual([
    ['Photo', { videoid: 0, videoInfo: 'images/clock.png' }],
    ['showhttp://l.example@@@@@flase@@@@@true'],
  ]);
});

test('Of two profiles the one that was opened is followed', async () => {
  const phone = phoneWith('http://p.example/1', 'http://p.example/+Two');
  phone.plan({ method: 'mobile_api/gplus.php', body: reply() });
  getgoogleplusPage(0);
  await until('the list', () => shown('.tiles > a').length);
  shown('.tiles > a')[1]?.click();
  await until('the profile', () => shown('.profile').length);
  const asked = performance.getEntriesByType('resource').find(({ name }) => name.includes('Two'));
  // Encoding turns "/+Two" into "%2F%2BTwo", and userName then puts "@@$$" in place of "%2B".
  expect(asked?.name).toContain('/mobile_api/gplus.php?username=http%3A%2F%2Fp.example%2F@@$$Two&');
  expect(session.get('pageLevel')).toBe('2');
  shown('.profile .ui-btn')[0]?.click();
  await until('the follow page', () => phone.requests().length);
  // The follow page gets the address as the definition has it, not the form made for the proxy.
  expect(phone.requests()).toEqual(['showhttp://p.example/+Two@@@@@true']);
});

test.each([
  '',
  JSON.stringify(profile),
  `${JSON.stringify(profile)}${JOINT}<html>`,
  reply({ title: 'No object' }),
])('The incomplete reply %s changes nothing', (text) => {
  phoneWith();
  // The overlay is put up first, so that the last check proves that a failed reply takes it down.
  showBusy();
  createGooglePlusScreen(text, 0);
  expect(activePage()).toBe(null);
  expect(document.querySelector<HTMLElement>('.quorvel-loader')?.hidden).toBe(true);
});
