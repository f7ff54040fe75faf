/*
 * Runs the Instagram page against a simulated phone whose proxy answers are planned beforehand.
 * One test walks the whole path from the grid through a second page of photos to a photo and its
 * comments, then opens the page afresh. The others cover replies that make no account and a
 * section that isn't there.
 */
import { expect, test } from 'vitest';
import { startPhone, until } from '../../../test/phone';
import { isBusy, shown, shownTexts } from '../../../test/screens';
import { activePage } from '../../platform/pages';
import { session } from '../../platform/stores';
import { getinstagram } from './instagram';

const PROXY = 'mobile_api/instagram.php';
const JOINT = 'like$$$@$$$&&';
const person = (full_name: string) => ({ full_name, profile_picture: 'images/logo.png' });
const profile = { data: { ...person('Café <b>'), counts: { media: 3, follows: 2, followed_by: 1 } } };
const photo = (likes: string[], comments: string[]) => ({
  images: { thumbnail: { url: 'images/logo.png' }, standard_resolution: { url: 'images/clock.png' } },
  likes: { count: likes.length, data: likes.map(person) },
  comments: { count: comments.length, data: comments.map((text) => ({ from: person('Bo'), text })) },
});
const page = (next_url: string | null, ...data: unknown[]) =>
  JSON.stringify({ data, pagination: { next_url } });

const phoneWith = (...replies: string[]) => {
  const phone = startPhone({
    definition: '<Instagram indexval="0"><InstagramUserId>cafe</InstagramUserId></Instagram>',
  });
  // The answers are used up in the order in which they are planned, one for each request.
  for (const body of replies) phone.plan({ method: PROXY, body });
  return phone;
};

test('Photos come page by page, and each one opens with its likes and comments', async () => {
  // This reply has a profile and two photos; its next address holds an "&", as a real query may.
  const first =
    JSON.stringify(profile) + JOINT + page('http://a.example/?b=1&c', photo([], []), photo([], []));
  phoneWith(first, page('', photo([], ['<i>Hi</i>', 'Yes'])), first);
  getinstagram(0);
  await until('two photos', () => shown('.photo-grid a').length === 2);
  expect(shownTexts('.figures p')).toEqual(['3 Photo', '2 follow', '1 Following']);
  // A box of 20 pixels that scrolls is needed here, or the page could not keep a scroll position
  // of 10 to compare later.
  activePage()!.style.cssText = 'display:block;height:20px;overflow:auto';
  activePage()!.scrollTop = 10;
  shown('.ui-btn')[0]?.click();
  await until('the third photo', () => shown('.photo-grid a').length === 3);
  expect([shown('.ui-btn').length, activePage()?.scrollTop]).toEqual([0, 10]);

  // The third photo is the first one of the second page, so its tap carries the numbers 0 and 1.
  shown('.photo-grid a')[2]?.click();
  expect(shownTexts('.photo-counts > *')).toEqual(['0 likes', '2 comments']);
  expect(shownTexts('.photo-counts > a')).toEqual(['2 comments']);
  shown('.photo-counts > a')[0]?.click();
  expect([shownTexts('.feed-entry p'), session.get('pageLevel')]).toEqual([['<i>Hi</i>', 'Yes'], '3']);

  // Opening the page again drops the three photos loaded so far, so two are left and not five.
  getinstagram(0);
  await until('the first page alone', () => shown('.photo-grid a').length === 2);
});

// The first two replies can't be parsed, the third has photos but no profile, and the fourth has
// both documents without their data.
test.each(['', 'Fatal error', page(null, photo([], [])), `{}${JOINT}{}`])(
  'The reply %s is no account, and the overlay goes',
  async (reply) => {
    const phone = phoneWith(reply);
    getinstagram(0);
    await until('the alert', () => phone.dialogs().length);
    expect(phone.dialogs()[0]).toMatch(/^Server does not return data\s+Data not found on server !/);
    expect([isBusy(), activePage()]).toEqual([false, null]);
  },
);

test('A page without a section shows nothing', () => {
  // Without a section the page stops before it loads, so neither the overlay nor a request may
  // appear.
  const phone = phoneWith();
  getinstagram(7);
  expect([isBusy(), phone.received()]).toEqual([false, []]);
});
