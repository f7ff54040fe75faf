/*
 * Follows the terms page from its first display to the accepting tap, in the tab layout and on the
 * slide menu, and measures it in a real browser, for which it loads the style sheet. Timers are
 * moved on by hand, so the delays of 1000 and 300 ms pass at once.
 */
import { expect, test, vi } from 'vitest';
import { page as screen } from 'vitest/browser';
import { startHome, titles } from '../../../test/rooms/home';
import { persistent } from '../../platform/stores';
import '../../../styles/home/terms.css';

/**
 * The text page comes first with a heading of its own, which must not end up above the terms.
 */
const terms = (text: string) =>
  `<TextPage><heading>Our story</heading></TextPage><Termcondition indexval="0"><heading>Terms</heading>
<content><![CDATA[${text}]]></content><acceptButton>Agree</acceptButton></Termcondition>`;
const page = () => document.getElementById('contentHolderTNC');

test('The home screen follows once the terms are accepted, and they never show again', () => {
  const phone = startHome('AB', {}, { sections: terms('<b>Be kind</b>') });
  expect(page()?.innerText.split(/\s*\n\s*/)).toEqual(['Terms', 'Be kind', 'Agree']);
  expect(document.querySelector('#app_navigation_matrix')).toBeNull();
  vi.advanceTimersByTime(1000);
  expect(phone.calls.map(({ name }) => name)).toContain('closeAdsLayout');

  page()?.querySelector('a')?.click();
  // The overlay stands during the 300 ms before the home screen is built, and catches a second
  // tap.
  expect(document.querySelector<HTMLElement>('.quorvel-loader')?.hidden).toBe(false);
  vi.advanceTimersByTime(300);
  expect([page(), titles('#app_navigation_matrix')]).toEqual([null, 'AB']);
  expect(persistent.get('tncvisibilestatus')).toBe('1');
  expect(document.querySelector<HTMLElement>('.quorvel-loader')?.hidden).toBe(true);
});

test('On the slide menu the page below the terms stays for the host and for timers', () => {
  startHome('AB', { layout: 'slidemenu' }, { sections: terms('Be kind') });
  const badge = document.getElementById('supValueChange') as HTMLElement;
  expect([badge.offsetHeight, page()?.offsetHeight]).toEqual([0, expect.any(Number)]);
  // The terms are added beside the elements they hide; inside one of them they would be invisible
  // too.
  expect(page()?.closest('[hidden]')).toBeNull();
  page()?.querySelector('a')?.click();
  // The header is back right after the tap, before the timer runs.
  expect([page(), document.querySelector<HTMLElement>('header')?.hidden]).toEqual([null, false]);
});

test('The button that accepts the terms stays on the screen when the phone is turned', async () => {
  // Ninety-nine paragraphs make the text longer than either screen height.
  startHome('AB', {}, { sections: terms('<p>Be kind</p>'.repeat(99)) });
  const end = () => page()?.querySelector('a')?.getBoundingClientRect().bottom;
  for (const [width, height] of [
    [390, 844],
    [844, 390],
  ] as const) {
    await screen.viewport(width, height);
    expect(end()).toBeLessThanOrEqual(height);
  }
  await screen.viewport(390, 844);
});
