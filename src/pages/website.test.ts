/*
 * Checks how websites are opened from a page's list, directly when there is only one, and by
 * address. The requests to the host are compared as text, since flags travel in the same string as
 * the address, parted by "@@@@@". The last test concerns the start of the app: what a former
 * single-website app has stored must not outlive a change of its pages.
 */
import { expect, test, vi } from 'vitest';
import { smallDefinition } from '../../test/definition';
import { startPhone, until } from '../../test/phone';
import { getIndexData } from '../home/getIndexData';
import { activePage } from '../platform/pages';
import { persistent, session } from '../platform/stores';
import { state } from '../shell/state';
import { getwebsite, openInnerWebsite } from './website';

/**
 * `flag` and `browser` are empty by default, which stands for a row whose owner set neither.
 */
const row = (address: string, flag = '', browser = '') =>
  `<websiteFieldrow><websitePageName>Site</websitePageName><websiteIconName>icon-globe</websiteIconName>
<websitePage>${address}</websitePage><inAppNavigation>${flag}</inAppNavigation>
<nativeOsBrowser>${browser}</nativeOsBrowser></websiteFieldrow>`;

const phoneWith = (...rows: string[]) =>
  startPhone({ definition: `<website indexval="1">${rows.join('')}</website>` });

test('A list of websites opens each one as its row says', async () => {
  const phone = phoneWith(row('http://a.example', 'YES'), row('http://b.example/x.pdf', '', 'true'));
  session.set('singlePage', 'true');
  getwebsite(1);
  // The list is not there as soon as `getwebsite` returns, so the tiles can be tapped only after
  // this.
  await until('the list', () => activePage());
  const tiles = Array.from(document.querySelectorAll<HTMLElement>('.devicehtc'));
  for (const tile of tiles) tile.click();
  // Requests for device information are left out because they say nothing about the websites. The
  // first row opens within the app with its flag; the second is marked for the system's browser
  // and goes there by another call.
  expect(phone.calls.filter((call) => call.name !== 'getDeviceInformation')).toMatchObject([
    { name: 'removeWebSite:' },
    { name: 'showhttp://a.example@@@@@YES@@@@@true' },
    { name: 'openWebUrl', args: ['http://b.example/x.pdf'] },
  ]);
  expect(session.get('pageLevel')).toBe('2');
});

test('The only website opens at once, and its flag stays for the addresses of other pages', async () => {
  const phone = phoneWith(row('http://a.example', 'NO'));
  getwebsite(1);
  // The website is the second request, so waiting for a single one would end too early.
  await until('the website', () => phone.requests().length > 1);
  expect(phone.requests()[1]).toBe('showhttp://a.example@@@@@NO');
  // Level 1 shows that no list was opened on the way, and the row's flag is left in the shared
  // state for later addresses.
  expect([session.get('pageLevel'), state.navigationCheck]).toEqual(['1', 'NO']);
});

test('Without a connection only the alert shows', () => {
  const phone = phoneWith(row('http://a.example', 'NO'));
  // Only the first look at the connection finds it gone; after that the real value counts again.
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValueOnce(false);
  getwebsite(1);
  expect(phone.dialogs()[0]).toContain('NO INTERNET CONNECTION');
  // The flag is still empty, so the page gave up before it took anything over from the row.
  expect(state.navigationCheck).toBe('');
});

test('An address of fewer than eight characters is refused', () => {
  const phone = phoneWith();
  openInnerWebsite('a.b.cde', '', '', 'true');
  openInnerWebsite('a.b.cdef', '', '', 'true');
  expect(phone.dialogs()).toEqual([expect.stringMatching(/^Error\s+Please enter correct web url\./)]);
  expect(phone.calls).toMatchObject([{ name: 'openWebUrl', args: ['http://a.b.cdef'] }]);
});

test('An app that was a single website and has more pages now is not ended by the back key', () => {
  startPhone({ definition: smallDefinition() });
  persistent.set('layout', 'bottom');
  persistent.set('showheader', 'showheader');
  // Names and ids are the same array here, which will do because the page's name serves as its id.
  state.PageName = state.PageID = ['website'];
  getIndexData();
  // With the website as the only page the stored value must survive the start; with a second page,
  // below, it has to be cleared.
  expect(persistent.get('showheader')).toBe('showheader');
  state.PageName = state.PageID = ['website', 'textpage'];
  getIndexData();
  expect(persistent.get('showheader')).toBe(null);
});
