/*
 * Runs the post and kluster screens against a simulated service, calling operations by name as
 * taps do. The tests check two sides: which requests went out, with their exact fields, and what
 * the screen then shows. Several hold a reply back or make it fail, to pin down that a change is
 * sent once, that a late reply does not move the member, and that a bad reply leaves the screen
 * alone.
 */
import { expect, test } from 'vitest';
import { until } from '../../../../test/phone';
import { answer, fill, openAsNora, seen, sent, wordsOf } from '../../../../test/rooms/network';
import { isBusy } from '../../../../test/screens';
import { fieldValue } from '../../../platform/elements';
import { call } from '../../../platform/operations';

test('A like and a comment are sent once, and the post is drawn again as the service has it', async () => {
  const phone = await openAsNora();
  await call('postpage', '1');
  // Both calls start before a reply is in. The second must be swallowed, or it would take back the
  // like of the first.
  await Promise.all([call('likeunlikepostpage', '1'), call('likeunlikepostpage', '1')]);
  expect(sent(phone, 'likeUnlikeJson')).toEqual(['postId=1 appId=7 userId=1001']);
  expect(wordsOf('[role=tabpanel]')).toEqual(['No comments on this postUnlikeComment']);
  // The action row holds the like button first and the comment button second, so index 1 opens the
  // comment form.
  seen('.ui-btn')[1]?.click();
  // One sign over the limit. Each emoji takes two units, so a cut by `length` would leave 100 of
  // them, not 200.
  fill('socialComment', '😀'.repeat(201));
  call('on_comment');
  expect([fieldValue('socialComment'), phone.dialogs().length]).toEqual(['😀'.repeat(200), 1]);
  // The tags and outer spaces must reach the service unchanged, and the tags must come back on
  // screen as words, not as bold type.
  fill('socialComment', ' <b>Yes</b> ');
  await call('Savecommentpostpage', '1');
  expect(sent(phone, 'saveCommentJson')).toEqual(['postId=1 appId=7 userId=1001 comment= <b>Yes</b> ']);
  expect(wordsOf('[role=tabpanel] .ui-row-title')).toEqual(['<b>Yes</b>']);
  call('onBackKeyDown');
  await until('the stream', () => seen('.composer').length > 0);
});

test('A saved comment is not sent again when its post fails to load', async () => {
  const phone = await openAsNora();
  call('commentpostpage', '1');
  fill('socialComment', 'Yes');
  // The comment itself is saved; it is the loading of the post afterwards that fails. The form
  // stays, and the second "Save" must find its field empty.
  phone.plan({ method: 'postdetailJson', status: 500 });
  await call('Savecommentpostpage', '1');
  await call('Savecommentpostpage', '1');
  expect(sent(phone, 'saveCommentJson')).toHaveLength(1);
});

test('A like on the page of a post is in the stream below, too, until it is taken back', async () => {
  await openAsNora();
  await call('pagechangelatest');
  const [id = ''] = seen('.social-post').map((card) => card.id);
  // The first round likes the post and raises 3 to 4; the second takes it back. Each time the card
  // in the stream has to follow the page of the post.
  for (const words of ['4 UnLike', '3 Like']) {
    await call('postpage', id);
    await call('likeunlikepostpage', id);
    call('onBackKeyDown');
    await until('the stream', () => wordsOf('.social-actions > :first-child')[0] === words);
  }
});

test('A like that arrives after the member has gone on leaves him where he is', async () => {
  const phone = await openAsNora();
  await call('postpage', '1');
  const liking = call('likeunlikepostpage', '1');
  // The form is opened while the like is still under way. Its reply must not replace the form with
  // the post.
  call('commentpostpage', '1');
  await liking;
  expect([sent(phone, 'likeUnlikeJson').length, seen('#socialComment').length]).toEqual([1, 1]);
});

// The number 0 and the text '0' have to work alike, as the reply is read into texts. Null must not
// count as permission.
test.each([
  [0, true],
  ['0', true],
  [1, false],
  [null, false],
])('ntfCommentCheck %j lets the member comment: %s', async (ntfCommentCheck, may) => {
  const phone = await openAsNora();
  answer(phone, 'postdetailJson', { id: 1, like: 0, ntfCommentCheck });
  await call('postpage', '1');
  // The same button is pressed in all four cases: it opens the form, or it brings up one dialog
  // and no form.
  seen('.ui-btn')[1]?.click();
  expect([seen('#socialComment').length, phone.dialogs().length]).toEqual(may ? [1, 0] : [0, 1]);
});

test("A card's like, and a post that is gone, load the stream from its first page", async () => {
  const phone = await openAsNora();
  await call('pagechangelatest');
  await call('likeunlikepostpagewallpage', seen('.social-post')[0]?.id ?? '');
  await until('the new count', () => wordsOf('.social-actions > :first-child')[0] === '4 Like');
  expect(seen('.social-post')).toHaveLength(5);
  // The service has no post 999, so the stream must open instead of an empty page.
  await call('postpage', '999');
  await until('the stream', () => sent(phone, 'getLatestPostsJson').length === 4);
});

// 25 klusters at 10 a page need three pages, 2.5 rounded up. Ten fit on one, which needs no pager,
// and a page size of 0 or a count that is no number must not produce one either.
test.each([
  [25, 10, 'Pages: 123'],
  [10, 10, undefined],
  [25, 0, undefined],
  ['x', 10, undefined],
])('%j klusters, %j a page: %j', async (count, pagesize, pager) => {
  const phone = await openAsNora();
  answer(phone, 'klusterJson', { count, pagesize, data: null });
  await call('klustersocial');
  expect([seen('#searchsocialtext3').length, wordsOf('.social-pager')[0]]).toEqual([1, pager]);
});

test("Only a later page of a kluster's posts names its number", async () => {
  const phone = await openAsNora();
  // Two posts at one a page give two pages. The poll has an attachment but no photo or video, so
  // it must show as a row without a thumbnail.
  answer(phone, 'klusterListJson', {
    count: 2,
    pagesize: 1,
    data: [{ id: 1, post_type: 'poll', attached: '1' }],
  });
  await call('innerkluster', '2');
  expect([seen('.social-post-row').length, seen('.thumb').length]).toEqual([1, 0]);
  seen('.social-pager a')[0]?.click();
  await until('the page', () => seen('#searchsocialtext6').length > 0);
  expect(sent(phone, 'klusterListJson')).toEqual([
    'appId=7 userId=1001 klusterId=2',
    'appId=7 userId=1001 klusterId=2 page=2',
  ]);
});

// A failed request, a text that can't be parsed, an array in place of an object and `data` that is
// no list are treated alike: the stream stays, the busy state ends and no dialog opens.
test.each([{ status: 500 }, { answer: 'no JSON' }, { answer: '[]' }, { answer: '{"data":"x"}' }])(
  'After the reply %j the screen stays as it was',
  async (reply) => {
    const phone = await openAsNora();
    phone.plan({ method: 'klusterJson', ...reply });
    await call('klustersocial');
    expect([seen('.composer').length, isBusy(), phone.dialogs()]).toEqual([1, false, []]);
  },
);
