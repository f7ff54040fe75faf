/*
 * Starts the app from a small XML definition and follows one round trip: home entry, text page,
 * back to the home. Timers are real here, so each step waits with until for the element it needs.
 */
import { expect, test } from 'vitest';
import { startPhone, until } from '../../test/phone';
import '../start/main';
import { loadData } from './code';

/**
 * The pageid names the page type, and indexval 0 marks the section that belongs to the entry.
 */
const definition = `<appData><servernamequor>x</servernamequor><reseller>y</reseller><appId>7</appId><appName>Shop</appName>
<version>1</version><lang>en</lang><layout>list</layout></appData>
<home><pageid>textpage</pageid><pageNewid>Story</pageNewid><iconName>icon-a</iconName><iconPath>p/</iconPath></home>
<TextPage indexval="0"><textFieldrow><heading>Hi</heading><body>There</body></textFieldrow></TextPage>`;

test('A tap on a home entry opens its page, and the back key returns to the home', async () => {
  const phone = startPhone({ definition });
  loadData();
  await until('the home entry', () => document.querySelector('#page1 .fixedList'));
  document.querySelector<HTMLElement>('#page1 .fixedList')?.click();
  await until('the text page', () => document.querySelector('#page2.shown'));
  expect(document.getElementById('contentHolder')?.innerText).toContain('There');
  // Opening a text page asks the host to remove a website and requests nothing else.
  expect(phone.requests()).toEqual(['removeWebSite:']);
  document.getElementById('mainback')?.click();
  await until('the home screen', () => document.querySelector('#page1.shown'));
});
