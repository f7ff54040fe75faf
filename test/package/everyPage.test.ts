/*
 * Walks through the built app entry by entry and expects no faults on the way. The pages are
 * grouped by script, and one phone, started before the group, serves all its pages in turn. The
 * list of pages is also held against the known page types, so that a new type without a demo page
 * fails here instead of going unvisited.
 */
import { afterAll, beforeAll, describe, expect, test } from 'vitest';
import { pageTypes } from '../../src/shell/pageTypes';
import { type BuiltPhone, usePhones } from './phone/builtPhone';
import { pagesOf } from './walk/pages';
import { startWalker, walk } from './walk/walker';

usePhones();

test('The demo app has a page of every type', () => {
  const types = Object.values(pagesOf)
    .flat()
    .map(({ type }) => type);
  expect(Object.keys(pageTypes).filter((type) => !types.includes(type))).toEqual([]);
});

describe.each([
  ...Object.keys(pagesOf).map((script) => ({ script, lang: 'en' })),
  { script: '', lang: 'sa' },
])('The built app, $lang $script', ({ script, lang }) => {
  let phone: BuiltPhone;
  beforeAll(async () => {
    phone = await startWalker({ script, changes: { lang } });
  }, 120_000);
  afterAll(() => phone?.close());

  test.each(pagesOf[script] ?? [])('opens $type ($name), and the back key leads home', async ({ entry }) => {
    expect((await walk(phone, [{ entry }])).faults).toEqual([]);
  });
});

test("The demo's feeds lie at the service: a relative address would name a file of the package", async () => {
  const phone = await startWalker();
  const entry = phone.entries.findIndex(({ type }) => type === 'rss');
  // The second step taps `newRssPage` on the page that the first has opened, and the text seen at
  // the end must hold the feed's entry.
  const { sight } = await walk(phone, [{ entry }, { tap: 'newRssPage', nth: 0 }]);
  expect(sight?.text).toContain('The ferry runs late on Fridays');
}, 120_000);
