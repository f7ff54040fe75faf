import { beforeEach, expect, test, vi } from 'vitest';
import { startPhone, until } from '../../test/phone';
import { all } from '../platform/elements';
import { activePage } from '../platform/pages';
import { session } from '../platform/stores';
import { leaveScreen } from '../platform/visits';
import { getmap } from './map';

const place = (latitude: string, address: string, more = '') =>
  `<MapRow><latitude>${latitude}</latitude><longitude>9</longitude><subtext>${address}</subtext>${more}</MapRow>`;
const page = (index: number, ...places: string[]) => `<map indexval="${index}">${places.join('')}</map>`;

beforeEach(() => {
  vi.spyOn(navigator.geolocation, 'getCurrentPosition').mockImplementation((success) =>
    success({ coords: { latitude: 1, longitude: 2 } } as GeolocationPosition),
  );
});

test('Several places are listed, each with its own icon and title, and each opens by itself', async () => {
  const second = place('2', ' ', '<text>Kiosk</text><innerimage>k.png</innerimage>');
  const phone = startPhone({
    definition: page(0, place('1', 'Lane 1, Town', '<innerimage>x</innerimage>'), second),
  });
  await getmap(0);
  const rows = all('.audio_list');
  const texts = (row: HTMLElement) =>
    Array.from(row.querySelectorAll('.ui-row-text > *'), (part) => part.textContent);
  expect(rows.map(texts)).toEqual([
    ['', 'Lane 1, Town'],
    ['Kiosk', 'no address'],
  ]);
  expect(rows.map((row) => row.firstElementChild?.tagName)).toEqual(['I', 'IMG']);
  for (const row of rows) row.click();
  expect(phone.calls).toMatchObject([
    { name: 'showDirectoryOnMap', args: ['mappagedir:1&&9&&Lane 1commaseprator Town'] },
    { name: 'showDirectoryOnMap', args: ['mappagedir:2&&9&&no address'] },
  ]);
  expect([session.get('pageLevel'), activePage()?.id]).toEqual(['1', 'page3']);
});

test('A single place shows on the map at once; the choice of an outside map stays for later pages', async () => {
  const outside = place('1', 'A', '<mapInThirdParty>1</mapInThirdParty>');
  const phone = startPhone({ definition: page(0, outside) + page(1, place('2', 'B')) + page(2) });
  await getmap(0);
  await getmap(1);
  await getmap(2);
  expect(phone.requests()).toEqual(['maplocation:1&&9&&A', 'maplocation:2&&9&&B', 'maplocation:&&&&']);
  expect(session.get('pageLevel')).toBe(null);
});

test('A device that never tells its position keeps nobody waiting for long', async () => {
  vi.useFakeTimers();
  vi.spyOn(navigator.geolocation, 'getCurrentPosition').mockImplementation(() => {});
  const phone = startPhone({ definition: page(0, place('1', 'A')) });
  const opening = getmap(0);
  await vi.advanceTimersByTimeAsync(5000);
  await opening;
  vi.useRealTimers();
  expect(phone.calls).toHaveLength(1);
  expect(document.querySelector<HTMLElement>('.quorvel-loader')?.hidden).toBe(true);
});

test('Nothing opens for a user who has left meanwhile', async () => {
  let answer: (() => void) | undefined;
  vi.spyOn(navigator.geolocation, 'getCurrentPosition').mockImplementation((success) => {
    answer = () => success({ coords: {} } as GeolocationPosition);
  });
  const phone = startPhone({ definition: page(0, place('1', 'A')) });
  const opening = getmap(0);
  await until('the request', () => answer);
  leaveScreen();
  answer?.();
  await opening;
  expect(phone.calls).toEqual([]);
});

test('Of two map pages the one that was tapped last shows its place, once', async () => {
  const phone = startPhone({ definition: page(0, place('1', 'A')) + page(1, place('2', 'B')) });
  const first = getmap(0);
  document.body.click();
  await Promise.all([first, getmap(1)]);
  expect(phone.calls.map(({ args }) => args[0])).toEqual(['mappagedir:2&&9&&B']);
});
