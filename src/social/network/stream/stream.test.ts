/*
 * Drives the home stream, its cards and the composer through the operations a tap would call,
 * against a simulated phone and service. Most tests open the app as a member, set up the next
 * replies with answer or phone.plan, call an operation, and then compare the screen with the
 * requests that were sent. Replies have to be planned before the call that uses them. Where a test
 * leaves a call without await, the overlap with the next step is what it examines.
 */
import { expect, test, vi } from 'vitest';
import { multipartFields } from '../../../../preview/service/handlers';
import { repliesIn } from '../../../../test/leftovers';
import { type Phone, until } from '../../../../test/phone';
import { answer, fill, openAsNora, seen, sent, wordsOf } from '../../../../test/rooms/network';
import { isBusy } from '../../../../test/screens';
import { all, byId, fieldValue } from '../../../platform/elements';
import { call } from '../../../platform/operations';
import { persistent } from '../../../platform/stores';

const STREAM = 'getLatestPostsJson';
/**
 * With one post to a page, the count is also the number of pages: page(3, ...) promises two more
 * after the first.
 */
const page = (count: number, ...data: object[]) => ({ count, pagesize: 1, data });
const cards = () => seen('.social-post').map((card) => card.id);
const hasMore = () => wordsOf('.ui-btn').includes('Show more');

test('Cards show what members wrote as text, with five comments at most', async () => {
  const phone = await openAsNora();
  // Were this parsed as markup, an image with the source x would stand in the page. The test looks
  // for one below and expects none.
  const evil = '<img src=x onerror="window.hacked=1">';
  const comments = Array.from({ length: 6 }, (_, id) => ({ id, username: evil, message: evil }));
  // The quote and bracket in the id would end a quoted argument early if the id were pasted into a
  // handler as it is. Six comments are one more than a card shows, so "View All" has to appear.
  const film = { id: "1');", post_type: 'video', video: 'v/1.mp4', count_like: 3, message: evil, comments };
  // The second post lacks a message and a like count and has a text where the comments belong. It
  // has to come out as an empty message and '0 Like'. A page size of 0 must not lead to a "Show
  // more" button.
  answer(phone, STREAM, {
    count: 9,
    pagesize: 0,
    data: [film, { id: 2, username: 'nora lindqvist', comments: '' }],
  });
  await call('latestsocial');
  expect(wordsOf('.social-message')).toEqual([evil, '']);
  expect(wordsOf('.social-actions > :first-child')).toEqual(['3 UnLike', '0 Like']);
  expect([seen('.social-comment').length, wordsOf('.social-post > .ui-btn')]).toEqual([5, ['View All']]);
  // The second post's author is written in small letters, and that isn't enough to get a delete
  // button.
  expect([seen('[id^=staticTextdelete], img[src=x]'), hasMore()]).toEqual([[], false]);
  expect(wordsOf('.social')[0]).not.toMatch(/undefined|null|NaN/);
  seen('.social-film')[0]?.click();
  expect(phone.calls.at(-1)?.args).toEqual([`http://${persistent.get('reseller')}/v/1.mp4`]);
});

test('"Show more" adds to the cards that are there, once each, and asks again for a page that failed', async () => {
  const phone = await openAsNora();
  answer(phone, STREAM, page(3, { id: 1 }));
  await call('latestsocial');
  // Kept to compare the element itself at the end: the first card must be the same node, not one
  // drawn again with the same id.
  const [first] = seen('.social-post');
  phone.plan({ method: STREAM, status: 500 });
  await call('pagechangelatest');
  // After the failure the card and the button are still there, and one toast tells of it.
  expect([cards(), hasMore(), all('.ui-toast').length]).toEqual([['1'], true, 1]);
  answer(phone, STREAM, page(3, { id: 2 }));
  await call('pagechangelatest');
  // The failed request didn't move the list on, so page 2 is asked for again instead of page 3.
  expect(sent(phone, STREAM).at(-1)).toBe('appId=7 userId=1001 filter= page=2');
  answer(phone, STREAM, page(3, { id: 3 }));
  await call('pagechangelatest');
  expect([cards(), hasMore(), seen('.social-post')[0] === first]).toEqual([['1', '2', '3'], false, true]);
});

test.each(['latestsocial', 'pagechangelatest'] as const)(
  '%s gives way to a screen asked for meanwhile',
  async (load) => {
    const phone = await openAsNora();
    answer(phone, 'userProfileJson', { user: { name: 'Slow' } }, 200);
    // Both start together, the stream first. Whichever reply comes last, the profile was asked for
    // last and has to be the screen that stays.
    await Promise.all([call(load), call('MYProfile')]);
    expect(wordsOf('h1')).toEqual(['Slow']);
  },
);

test('A deleted post stays away; a report marks the tapped control, though a comment has the same id', async () => {
  const phone = await openAsNora();
  // Post and comment share the id 7, so their report controls have the same element id and differ
  // only in class.
  answer(phone, STREAM, page(2, { id: 7, username: 'Nora Lindqvist', comments: [{ id: 7 }] }));
  await call('latestsocial');
  await call('reportcomment_social', 'staticText$$$7');
  expect(sent(phone, 'report')).toEqual(['userId=1001 appId=7 reportId=7 reportType=comment']);
  expect([seen('.report-comment.on').length, seen('.report-post.on').length]).toEqual([1, 0]);
  // The first question is answered with no and the second with yes, so the loop below expects the
  // card to survive one call and to be gone after the next.
  vi.spyOn(window, 'confirm').mockReturnValueOnce(false).mockReturnValueOnce(true);
  for (const left of [['7'], []]) {
    await call('deletepost_social', 'staticTextdelete$$$7');
    expect(cards()).toEqual(left);
  }
  // The rest has moved up.
  answer(phone, STREAM, page(1, { id: 8 }));
  // One card was dropped and a page holds one, so reading starts again at page 1 - 1 + 1 = 1. It
  // finds post 8 there, which asking for page 2 would have passed over.
  await call('pagechangelatest');
  expect([cards(), hasMore()]).toEqual([['8'], false]);
});

test('A delete or a report that is lost leaves the card as it was', async () => {
  const phone = await openAsNora();
  const [id] = cards();
  // Each method fails once with a 500. Neither may take the card away, mark the control or leave
  // the screen busy.
  for (const method of ['deletePostJson', 'report']) phone.plan({ method, status: 500 });
  await call('deletepost_social_delete', `staticTextdelete$$$${id}`);
  await call('reportpost_social', `staticText$$$${id}`);
  expect([cards()[0], seen('.report-post.on'), isBusy()]).toEqual([id, [], false]);
});

test('A status is sent once and as typed; after a failure it stays in its box', async () => {
  const phone = await openAsNora();
  fill('captionnnWallPost_social', '  ');
  await call('upload');
  expect(phone.dialogs()[0]).toContain('Please add text to upload !');
  // The leading space must survive, and ]]> would end a CDATA section early if it were sent
  // unchanged inside one.
  fill('captionnnWallPost_social', ' a ]]> & b');
  phone.plan({ method: 'savePostJson', status: 500 });
  await call('upload');
  expect(isBusy()).toBe(false);
  // Two taps at the same moment may send only one post. Together with the failed attempt that
  // makes the two requests counted below.
  await Promise.all([call('upload'), call('upload')]);
  // The new stream isn't there yet.
  await call('upload');
  expect(sent(phone, 'savePostJson')).toEqual(Array(2).fill('appId=7 userId=1001 message= a ]]> & b'));
  await until('the post', () => wordsOf('.social-message')[0] === 'a ]]> & b');
});

test('A status that arrives after the member has gone on leaves him where he is', async () => {
  const phone = await openAsNora();
  fill('captionnnWallPost_social', 'Hello');
  const posting = call('upload');
  // Not awaited, so the comment screen is asked for while the post is still on its way.
  call('commentpostpage', '1');
  await posting;
  await repliesIn();
  expect([sent(phone, 'savePostJson').length, seen('#socialComment').length]).toEqual([1, 1]);
});

const UPLOAD = 'socialnetwork/upload-video';
/**
 * Gives an empty text when nothing was uploaded, which lets a test state that no upload took
 * place.
 */
const uploadOf = (phone: Phone) => phone.received().find(({ method }) => method === UPLOAD)?.body ?? '';

test("The camera's photo is posted upright, whatever was picked elsewhere since", async () => {
  const phone = await openAsNora();
  phone.files.write('/upright.jpg', 'UPRIGHT');
  // The phone answers with another file than the camera's, and the content of that file is what
  // the upload must carry.
  phone.methods.CheckIamgeOrientation = () => 'file:///upright.jpg';
  call('captureSuccess2_social', [{ fullPath: '/raw.jpg' }]);
  // A picture chosen on another screen after the capture. It must not take the place of the one in
  // the composer.
  persistent.set('local_imageURI', 'file:///profile.jpg');
  // The missing caption stops this attempt before anything is sent, and the photo has to be there
  // for the next one.
  await call('upload');
  expect(phone.dialogs()[0]).toContain('Please add text to upload Image!');
  fill('captionnnWallPost_image_social', ' Look');
  await call('upload');
  expect(multipartFields(uploadOf(phone)).join(' ')).toBe('appId,7 userId,1001 caption, Look type,image');
  expect(uploadOf(phone)).toMatch(/filename="23456.jpg"\r\nContent-Type: text\/plain\r\n\r\nUPRIGHT/);
  await until('the status bar', () => phone.requests().includes('hidestatusbar:'));
});

test('The upload screen records ten seconds, and keeps a video that was refused', async () => {
  const phone = await openAsNora();
  call('capturepage');
  const recording = call('video_capture');
  expect(phone.calls.at(-1)).toMatchObject({ name: 'limitNextRecording', args: [10, true] });
  // A file field takes only a FileList, and a DataTransfer is the way for a script to make one.
  const [field, film] = [document.querySelector<HTMLInputElement>('input[type=file]')!, new DataTransfer()];
  film.items.add(new File(['FILM'], 'a.mp4'));
  field.files = film.files;
  field.dispatchEvent(new Event('change'));
  await recording;
  fill('captionnn', 'Ferry');
  // The request itself succeeds, but any reply other than 'success' counts as a refusal. Preview
  // and caption stay.
  phone.plan({ method: UPLOAD, body: 'too large' });
  await call('upload');
  expect(uploadOf(phone)).toMatch(/23456.mp4.*FILM/s);
  expect(phone.dialogs()[0]).toContain('Some Error try again!');
  expect([seen('#video_add').length, byId<HTMLTextAreaElement>('captionnn')?.value]).toEqual([1, 'Ferry']);
});

test('"Update Status" after a pick sends a status', async () => {
  const phone = await openAsNora();
  call('win_image_lib_social', 'images/logo.png');
  expect(seen('.sociel-active')[0]?.id).toBe('updatestatus_social');
  byId('updatestatus_social')?.click();
  fill('captionnnWallPost_social', 'Only words');
  await call('upload');
  // The picked image is left out altogether: one status goes out and no upload.
  expect([sent(phone, 'savePostJson').length, uploadOf(phone)]).toEqual([1, '']);
});

test('What the member writes and picks while the stream loads is there when it has come', async () => {
  const phone = await openAsNora();
  phone.files.write('/tea.jpg', 'TEA');
  const loading = call('pagechangelatest');
  call('win_image_lib_social', 'file:///tea.jpg');
  fill('captionnnWallPost_image_social', 'Half a tho');
  byId('captionnnWallPost_image_social')?.focus();
  await loading;
  // Only the button's place is replaced by the new cards, so the composer above keeps its text,
  // its picture and the focus.
  expect([cards().length > 5, document.activeElement?.id]).toEqual([true, 'captionnnWallPost_image_social']);
  await call('upload');
  expect(multipartFields(uploadOf(phone)).join(' ')).toContain('caption,Half a tho type,image');
});

test("A comma in a photo's address doesn't make two pictures of it", async () => {
  const phone = await openAsNora();
  call('openLargeImageSocial', 'a,b.jpg');
  expect(phone.calls.at(-1)?.args).toEqual([{ videoid: 0, videoInfo: 'a%2Cb.jpg' }]);
});

test('What is written while an earlier post is on its way stays, and is refused with a word until then', async () => {
  const phone = await openAsNora();
  fill('captionnnWallPost_social', 'First');
  // The reply is held until phone.release(), which keeps the first post under way while the second
  // is tried.
  phone.plan({ method: 'savePostJson', held: true });
  const posting = call('upload');
  await call('movidHome');
  fill('captionnnWallPost_social', 'Second');
  await call('upload');
  expect(phone.dialogs()[0]).toContain('still');
  phone.release();
  await posting;
  // The first post's success clears only its own draft, so 'Second' is still in the box, and it
  // was never sent.
  expect([fieldValue('captionnnWallPost_social'), sent(phone, 'savePostJson').length]).toEqual(['Second', 1]);
});

test('The stream is drawn anew after each of two quick likes', async () => {
  const phone = await openAsNora();
  const [one = '', other = ''] = cards();
  phone.plan({ method: 'likeUnlikeJson', delay: 0 });
  phone.plan({ method: 'likeUnlikeJson', delay: 150 });
  await Promise.all([one, other].map((id) => call('likeunlikepostpagewallpage', id)));
  // One request from opening the app and one for each like make three.
  await until('the third stream', () => sent(phone, STREAM).length === 3);
});
