import { afterAll, beforeAll, describe, expect, test } from 'vitest';
import { type BuiltPhone, usePhones } from './phone/builtPhone';
import { badDays } from './walk/days';
import { pagesOf } from './walk/pages';
import { nameOf, roadsFrom, startWalker, walk } from './walk/walker';

usePhones();

/** These have a phone each: the types with the most roads, and the chat, whose stand-in never stops asking. */
const BIG = ['ecommerce', 'foodordering', 'news', 'services', 'socialnetwork', 'socialwall', 'chatroom'];
const { '': plain = [], ...ofScripts } = pagesOf;
const phones = [
  { script: '', pages: plain.filter(({ type }) => !BIG.includes(type)) },
  ...BIG.map((big) => ({ script: '', pages: plain.filter(({ type }) => type === big) })),
  ...Object.entries(ofScripts).map(([script, pages]) => ({ script, pages })),
];

describe.concurrent.each(phones)('A bad day $script', ({ script, pages }) => {
  let phone: BuiltPhone;
  beforeAll(async () => {
    phone = await startWalker({ script });
  }, 300_000);
  afterAll(() => phone?.close(), 300_000);

  test.for(pages)('$type ($name)', { concurrent: false, timeout: 1_200_000 }, async ({ entry }) => {
    const { roads, faults } = await roadsFrom(phone, entry);
    for (const { road, asksService } of roads) {
      for (const day of badDays.filter(({ isOffline }) => asksService || isOffline)) {
        const walked = await walk(phone, road, day);
        faults.push(...walked.faults.map((fault) => `${nameOf(road)}, ${day.name}: ${fault}`));
      }
    }
    expect(faults).toEqual([]);
  });
});
