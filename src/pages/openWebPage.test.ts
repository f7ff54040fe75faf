import { expect, test, vi } from 'vitest';
import { startPhone } from '../../test/phone';
import { activePage, showPage } from '../platform/pages';
import { persistent, session } from '../platform/stores';
import { closeWebsite } from '../shell/navigation/closeWebsite';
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
  openWebPage(link, 1);
  expect(phone.requests()).toEqual([request]);
});

test.each([
  ['list', 'http://files.pdf.example/a'],
  ['bottom', 'http://a.example/menu.pdf@@@@@'],
])('On layout %s the PDF %s opens in the reader, and the page behind it stays', (layout, link) => {
  const phone = startPhone();
  persistent.set('layout', layout);
  showPage('page2');
  openWebPage(link, 2);
  expect(phone.calls).toMatchObject([{ name: 'goToPdfReader', args: [link, 'NO'] }]);
  expect([activePage()?.id, session.get('pageLevel')]).toEqual(['page2', null]);
});

test('The page that a closed website left empty awaits nobody who returns from another app', () => {
  startPhone();
  showPage('page2');
  openWebPage('http://a.example', 1);
  expect(activePage()?.id).toBe('page8');
  // The next tab opens a PDF in another app, or finds no connection.
  closeWebsite();
  expect(activePage()?.id).toBe('page2');
});

test.each([
  [1, false, ['1', 'page8']],
  ['3', false, ['3', 'page8']],
  ['', false, ['2', 'page8']],
  [0, false, ['2', 'page8']],
  [1, true, ['4', 'page5']],
])('Level %s, with a Dailymotion video %s, is recorded for the back key', (level, video, recorded) => {
  startPhone();
  state.isDailymotionVideoPlaying = video;
  openWebPage('http://a.example', level);
  expect([session.get('pageLevel'), activePage()?.id]).toEqual(recorded);
});

test.each([
  ['none', 'fullscreenwesite', null],
  ['text', 'bottom', 'showheader'],
])('The only page of an app with the header bar %s is announced once', (bar, later, mark) => {
  const phone = startPhone();
  persistent.set('layout', 'bottom');
  session.set('navigationBarType', bar);
  session.set('singlePageId', 'true');
  openWebPage('http://a.example', 1);
  openWebPage('http://b.example', 1);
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
