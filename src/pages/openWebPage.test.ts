import { expect, test, vi } from 'vitest';
import { startPhone, until } from '../../test/phone';
import { html } from '../platform/markup';
import { activePage, showPage } from '../platform/pages';
import { persistent, session } from '../platform/stores';
import { appendHtml } from '../shell/appendHtml';
import { onBackKeyDown } from '../shell/navigation/backKey';
import { closeWebsite } from '../shell/navigation/closeWebsite';
import { holderOf } from '../shell/navigation/screens';
import { beginPage, nextLevel } from '../shell/navigation/way';
import { state } from '../shell/state';
import { openWebPage } from './openWebPage';

const FLAG = '@@@@@true';

test.each([
  ['list', 'www.book.example/a', `showhttp://www.book.example/a${FLAG}`],
  ['list', 'https://a.example/x?y=1#z', `showhttps://a.example/x?y=1#z${FLAG}`],
  ['list', 'a.example/?from=http', `showhttp://a.example/?from=http${FLAG}`],
  ['list', 'HTTPS://A.EXAMPLE/Menu', `showhttps://A.EXAMPLE/Menu${FLAG}`],
  ['list', 'tel:+19005550100#http', `showhttp://tel:+19005550100#http${FLAG}`],
  ['list', 'javascript:alert(1)//http', `showhttp://javascript:alert(1)//http${FLAG}`],
  ['list', 'mailto:a@b.example', `showhttp://mailto:a@b.example${FLAG}`],
  ['list', 'mailto://a@b.example', 'showmailto:a@b.example'],
  ['bottom', 'mailto://a@b.example', 'showmailto:a@b.example'],
  ['bottom', 'www.book.example/a', 'bottomhttp://www.book.example/a'],
  ['bottom', 'http://files.pdf.example/a', 'bottomhttp://files.pdf.example/a'],
])('Layout %s hands %s to the host as %s', (layout, link, request) => {
  const phone = startPhone();
  persistent.set('layout', layout);
  openWebPage(link);
  expect(phone.requests()).toEqual([request]);
});

test.each([
  ['list', 'http://files.pdf.example/a'],
  ['bottom', 'http://a.example/menu.pdf@@@@@'],
])('On layout %s the PDF %s opens in the reader, and the page behind it stays', (layout, link) => {
  const phone = startPhone();
  persistent.set('layout', layout);
  showPage('page2');
  openWebPage(link);
  expect(phone.calls).toMatchObject([{ name: 'goToPdfReader', args: [link, 'NO'] }]);
  expect([activePage()?.id, session.get('pageLevel')]).toEqual(['page2', null]);
});

test('The page that a closed website left empty awaits nobody who returns', async () => {
  startPhone();
  appendHtml(html`An album`, '', 1);
  beginPage({ place: '1' });
  openWebPage('http://a.example');
  expect(activePage()?.id).toBe('page8');
  // The next tab opens a PDF in another app, or finds no connection.
  closeWebsite();
  expect(activePage()?.id).toBe('page2');
  appendHtml(html`A picture`, 3, nextLevel('#contentHolder3'));
  onBackKeyDown();
  await until('the album', () => activePage()?.id === 'page2');
});

test.each([
  ['as a page of its own', 0, false, ['1', 'page8'], 'page1'],
  ['from a page’s first screen', 1, false, ['2', 'page8'], 'page2'],
  ['from a screen further on', 3, false, ['4', 'page8'], 'page4'],
  ['for a Dailymotion video in a list', 2, true, ['3', 'page5'], 'page3'],
])('The back key returns from a website opened %s', async (_, screens, isVideo, recorded, page) => {
  startPhone();
  showPage('page1');
  for (let level = 1; level <= screens; level++) appendHtml(html`…`, holderOf(level), level);
  state.isDailymotionVideoPlaying = isVideo;
  openWebPage('http://a.example');
  expect([session.get('pageLevel'), activePage()?.id]).toEqual(recorded);
  // A link on that site leads to another one.
  openWebPage('http://b.example');
  onBackKeyDown();
  await until(page, () => activePage()?.id === page);
});

test.each([
  ['none', 'fullscreenwesite', null],
  ['text', 'bottom', 'showheader'],
])('The only page of an app with the header bar %s is announced once', (bar, later, mark) => {
  const phone = startPhone();
  persistent.set('layout', 'bottom');
  session.set('navigationBarType', bar);
  session.set('singlePageId', 'true');
  openWebPage('http://a.example');
  openWebPage('http://b.example');
  const first = `fullscreenwesitesinglePageId${mark ? 'forheaderbottom' : ''}`;
  expect(phone.requests()).toEqual([`${first}http://a.example`, `${later}http://b.example`]);
  expect(persistent.get('showheader')).toBe(mark);
});

test('The ads give way to the first website, and the slide menu hears of each one', () => {
  vi.useFakeTimers();
  const phone = startPhone();
  state.mobileADS = true;
  state.navigationCheck = 'YES';
  persistent.set('layout', 'slidemenu');
  openWebPage('http://a.example');
  expect(phone.calls.map((call) => [call.name, ...call.args])).toEqual([
    ['showAndHideAdView', false],
    ['showhttp://a.example'],
  ]);
  vi.advanceTimersByTime(1000);
  vi.useRealTimers();
  expect([phone.requests().at(-1), state.mobileADS]).toEqual(['slidemenuissue:zeroindex', false]);
});
