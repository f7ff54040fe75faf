/*
 * Hurries through a part of the demo's entries in six frames, each on a phone of its own, and
 * expects `hurryAbout` to report nothing.
 */
import { expect, test } from 'vitest';
import { usePhones } from './phone/builtPhone';
import { hurryAbout } from './walk/haste';
import { startWalker } from './walk/walker';

usePhones();

const seeds = (process.env.SEEDS ?? '1').split(',').map(Number);

test.concurrent.each(
  seeds.flatMap((seed) => [
    { seed, layout: 'list' },
    { seed, layout: 'bottom', moreBottomScroll: 'YES' },
    { seed, layout: 'bottom' },
    { seed, layout: 'slidemenu' },
    { seed, layout: 'list', navigationBarType: 'none' },
    { seed, layout: 'bottom', navigationBarType: 'none' },
  ]),
)(
  'A hasty way back leaves no blank screen and no wrong header (%o)',
  { timeout: 900_000 },
  async ({ seed, ...changes }) => {
    const phone = await startWalker({ changes });
    // Takes every eighth entry: seed 1 gives 7, 15, 23 and so on. Eight seeds in a row, set as a
    // comma list in `SEEDS`, cover all entries.
    const entries = phone.entries.map((_, at) => at).filter((at) => (at + seed) % 8 === 0);
    expect(await hurryAbout(phone, entries, seed)).toEqual([]);
  },
);
