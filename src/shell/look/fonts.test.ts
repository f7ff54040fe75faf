/*
 * Checks the switching of a module's style sheet and the loading of web fonts, with the network
 * state faked for the offline case.
 */
import { expect, test, vi } from 'vitest';
import { startPhone, until } from '../../../test/phone';
import { dynamicCSS, gFontsCheck, gFontsLoad } from './fonts';

test('A module style sheet applies from its switch on until the empty name', async () => {
  startPhone();
  const link = document.createElement('link');
  // `dynamicCSS` finds the link by this id and does nothing without it.
  link.id = 'dynamic';
  link.rel = 'stylesheet';
  document.body.append(link);
  dynamicCSS('structure');
  await until('the sheet', () => link.sheet);
  dynamicCSS('');
  expect(link.getAttribute('href')).toBe('');
  await until('the sheet to go', () => !link.sheet);
});

test('Web fonts give way to a shipped font while the device is offline', () => {
  expect(['dosis', 'arial'].map(gFontsCheck)).toEqual(['dosis', 'arial']);
  const online = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  expect(['dosis', 'arial'].map(gFontsCheck)).toEqual(['georgia', 'arial']);
  gFontsLoad();
  expect(document.getElementById('g-fonts')).toBeNull();
  // The next test needs the device online again, since `gFontsLoad` makes no link otherwise.
  online.mockRestore();
});

test('All web fonts are asked for by one link', () => {
  gFontsLoad();
  // The second call finds the link by its id and must not add another.
  gFontsLoad();
  const links = document.querySelectorAll('#g-fonts');
  expect(links).toHaveLength(1);
  expect(links[0]?.getAttribute('href')).toMatch(
    /^https:.*\/css\?family=Permanent\+Marker\|Lobster\|.*\|Courgette\|Seaweed\+Script$/,
  );
});
