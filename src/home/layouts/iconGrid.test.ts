import { expect, onTestFinished, test } from 'vitest';
import { loadStyles } from '../../../test/phone';
import { startHome, titles } from '../../../test/rooms/home';
import { session } from '../../platform/stores';
import { state } from '../../shell/state';
import { callOnOrientation } from './iconGrid';

const letters = (count: number) => 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmn'.slice(0, count);

async function startGrid(entries: number, settings = {}): Promise<void> {
  startHome(letters(entries), { layout: 'matrix', ...settings });
  await loadStyles('structure', 'newUiCSS');
}

/** How many entries each page holds, on a screen of that height whose sample entry is 82 px high. */
function pages(height: number): number[] {
  Object.assign(document.body.style, { height: `${height}px`, minHeight: 0 });
  onTestFinished(() => document.body.removeAttribute('style'));
  Object.assign((document.querySelector('#iconDiv a') as HTMLElement).style, {
    height: '82px',
    minHeight: 0,
  });
  callOnOrientation();
  return Array.from(document.querySelectorAll('#matrixBox .item'), (page) => page.childElementCount);
}

test.each<[number, number, { hidden?: true; ads?: true }, number[]]>([
  [40, 700, {}, [18, 18, 4]],
  [36, 700, {}, [18, 18]],
  [40, 650, { hidden: true }, [18, 18, 4]],
  [40, 700, { ads: true }, [15, 15, 10]],
  [4, 150, {}, []],
])('%i entries on a screen of %i px %o', async (count, height, { hidden, ads }, sizes) => {
  await startGrid(count);
  if (hidden) session.set('hideHeaderBar', 'true');
  state.mobileADS = Boolean(ads);
  expect(pages(height)).toEqual(sizes);
});

test.each(['en', 'sa'])('The first page is in view, in the language %s', async (lang) => {
  await startGrid(40, { lang });
  pages(700);
  const place = (title: string) => {
    const entry = Array.from(document.querySelectorAll('#matrixBox a')).find((a) => a.textContent === title);
    return Math.floor((entry?.getBoundingClientRect().left ?? 0) / window.innerWidth);
  };
  expect(titles('#matrixBox')).toHaveLength(40);
  expect([place('A'), place('S')]).toEqual(lang === 'sa' ? [0, -1] : [0, 1]);
  const dots = Array.from(document.querySelectorAll('.carousel-dots button'), (dot) => dot.className);
  expect(dots).toEqual(lang === 'sa' ? ['', '', 'active'] : ['active', '', '']);
});

test.each(['en', 'sa'])(
  'The tiles beside a long name are as high as its own, in the language %s',
  async (lang) => {
    await startGrid(2, { lang });
    pages(300);
    const [long, short] = document.querySelectorAll('#matrixBox .item > a');
    long?.querySelector('span')?.append(' ميناء'.repeat(40));
    const [place, other] = [long, short].map((tile) => tile?.getBoundingClientRect());
    expect(place?.height).toBeGreaterThan(100);
    expect([other?.top, other?.height]).toEqual([place?.top, place?.height]);
  },
);
