/*
 * Sends users and guests down the roads of the demo's pages and expects no faults. The pages are
 * split into groups that run side by side, each on a phone of its own, while the pages within a
 * group share that phone and take turns. `tryRoads` returns the faults and the requests met on the
 * way.
 */
import { afterAll, beforeAll, describe, expect, test } from 'vitest';
import { type BuiltPhone, usePhones } from './phone/builtPhone';
import { FAR_REQUESTS, startsOfGuest, startsOfUser } from './walk/detours';
import { pagesOf } from './walk/pages';
import { tryRoads } from './walk/roads';
import { startWalker } from './walk/walker';

usePhones();

/** These have a phone each: the types with the most roads, and the chat, whose stand-in never stops asking. */
const BIG = ['ecommerce', 'foodordering', 'news', 'services', 'socialnetwork', 'socialwall', 'chatroom'];
const { '': plain = [], ...ofScripts } = pagesOf;
/**
 * Pages without a start for guests are dropped, as there would be nothing to try on them.
 */
const ofGuests = (pages: typeof plain) => pages.filter((page) => startsOfGuest(page).length > 0);
const phones = [
  ...BIG.map((big) => ({ who: 'user', script: '', pages: plain.filter(({ type }) => type === big) })),
  { who: 'user', script: '', pages: plain.filter(({ type }) => !BIG.includes(type)) },
  ...Object.entries(ofScripts).map(([script, pages]) => ({ who: 'user', script, pages })),
  ...['', 'magento'].map((script) => ({ who: 'guest', script, pages: ofGuests(pagesOf[script] ?? []) })),
];

describe.concurrent.each(phones)('A bad day of a $who $script', ({ who, script, pages }) => {
  const isGuest = who === 'guest';
  /** The older variants have screens of their own, and their payments have a table of their own. */
  const isOlder = script !== '' && script !== 'magento';
  let phone: BuiltPhone;
  beforeAll(async () => {
    phone = await startWalker({ script, isGuest });
  }, 300_000);
  // The phone is undefined when its start has failed, and closing must not hide that error.
  afterAll(() => phone?.close(), 300_000);

  test.for(pages)('$type ($name)', { concurrent: false, timeout: 1_800_000 }, async (page) => {
    const starts = isGuest ? startsOfGuest(page) : startsOfUser(page);
    // The older variants try only the first start, to a depth of 3; all others try every start
    // without a limit.
    const { faults, asked } = isOlder
      ? await tryRoads(phone, starts.slice(0, 1), { isGuest, depth: 3 })
      : await tryRoads(phone, starts, { isGuest, depth: Infinity });
    expect(faults).toEqual([]);
    // Proves that the roads reached far enough. A page type without an entry has an empty list,
    // which any result satisfies.
    if (!isOlder) expect(asked).toEqual(expect.arrayContaining(FAR_REQUESTS[`${who} ${page.type}`] ?? []));
  });
});
