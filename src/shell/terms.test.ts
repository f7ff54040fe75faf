/*
 * Starts the app on a simulated phone with a terms section in its definition and checks what
 * stands on the screen before and after the terms are accepted. The first test moves the timers on
 * by hand between its steps.
 */
import { expect, test, vi } from 'vitest';
import { startHome, titles } from '../../test/home';
import { persistent } from '../platform/stores';

/**
 * The text page stands ahead of the terms, yet the first test expects the terms' own words alone
 * on the page.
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
  vi.advanceTimersByTime(100);
  expect([page(), titles('#app_navigation_matrix')]).toEqual([null, 'AB']);
  expect(persistent.get('tncvisibilestatus')).toBe('1');
  expect(document.querySelector<HTMLElement>('.quorvel-loader')?.hidden).toBe(true);
});

test('On the slide menu the page below the terms stays for the host and for timers', () => {
  startHome('AB', { layout: 'slidemenu' }, { sections: terms('Be kind') });
  const badge = document.getElementById('supValueChange') as HTMLElement;
  // The badge is in the document but takes no height, while the page with the terms has one.
  expect([badge.offsetHeight, page()?.offsetHeight]).toEqual([0, expect.any(Number)]);
  expect(page()?.closest('[hidden]')).toBeNull();
  page()?.querySelector('a')?.click();
  expect([page(), document.querySelector<HTMLElement>('header')?.hidden]).toEqual([null, false]);
});
