/*
 * Reads a small simulated service to its end through PostPages while posts are added or deleted in
 * between, and expects each post once, newest first.
 */
import { expect, test } from 'vitest';
import { PostPages } from './postPages';

/** A service with ten posts, the newest first, three to a page. */
async function reader() {
  const service = { posts: Array.from({ length: 10 }, (_, n) => String(10 - n)) };
  const load = async (page: number) => ({
    posts: service.posts.slice(page * 3 - 3, page * 3).map((id) => ({ id })),
    pages: Math.ceil(service.posts.length / 3),
  });
  const first = await load(1);
  const list = new PostPages(first, load);
  const read = first.posts.map(({ id }) => id);
  const more = async () => void read.push(...(await list.next()).map(({ id }) => id));
  return { service, list, read, more };
}

test.each([
  ['nothing has changed', []],
  ['others have posted a little', ['11']],
  ['others have posted more than a page', ['14', '13', '12', '11']],
])('Each post is read once, in its order, when %s', async (_, added) => {
  const { service, list, read, more } = await reader();
  // With four added, page 2 holds 11, 10 and 9. All of it is known or newer, so next() goes on to
  // page 3 and returns 7 and 6.
  service.posts.unshift(...added);
  while (list.hasMore) await more();
  expect(read.join()).toBe('10,9,8,7,6,5,4,3,2,1');
});

test.each([
  ['one post', ['9']],
  ['a whole page and one more', ['10', '9', '8', '7']],
])('None is passed over when %s was deleted after the second page', async (_, deleted) => {
  const { service, list, read, more } = await reader();
  await more();
  service.posts = service.posts.filter((id) => !deleted.includes(id));
  // Four deletions at three to a page set reading back two pages, so it starts again at page 1.
  for (const id of deleted) list.drop(id);
  while (list.hasMore) await more();
  expect(read.join()).toBe('10,9,8,7,6,5,4,3,2,1');
});
