/*
 * Starts one walker phone for the back key and one for the arrow, then takes each entry of
 * pagesOf[''] in turn and expects tryWaysBack to return an empty list for it.
 */
import { afterAll, beforeAll, describe, expect, test } from 'vitest';
import { type BuiltPhone, usePhones } from './phone/builtPhone';
import { pagesOf } from './walk/pages';
import { startWalker } from './walk/walker';
import { tryWaysBack } from './walk/wayBack';

usePhones();

/** Every entry is a tab of its own. */
const TABS = { layout: 'bottom', moreBottomScroll: 'YES' };

describe.concurrent.each(['key', 'arrow'] as const)(
  'From each screen that a tap has opened the %s returns',
  (way) => {
    let phone: BuiltPhone;
    beforeAll(async () => {
      phone = await startWalker({ changes: TABS });
    }, 300_000);
    afterAll(() => phone?.close(), 300_000);

    // The tests of one way share a single phone, so they run one after another although the
    // describe around them is concurrent.
    test.for(pagesOf[''] ?? [])(
      'on $type ($name)',
      { concurrent: false, timeout: 600_000 },
      async (entry) => {
        expect(await tryWaysBack(phone, entry, way)).toEqual([]);
      },
    );
  },
);
