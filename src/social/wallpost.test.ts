/*
 * Drives the community wall from entry to likes, comments and reports, through the operations and
 * taps a user would cause, against a simulated phone. A test starts the phone, plans the replies
 * that should differ from the usual ones, acts, and then checks the page, the dialogs, the stores
 * and the requests received. Plans have to be made before the call that uses them. The wall's mark
 * in localStorage decides whether an entry leads to the posts or to the profile screen.
 */
import { beforeEach, expect, test } from 'vitest';
import { multipartFields } from '../../preview/service/handlers';
import { hurryTime } from '../../test/ownTime';
import { loadStyles, type Phone, startPhone, until } from '../../test/phone';
import { isBusy, type } from '../../test/screens';
import { all, byId, fieldValue } from '../platform/elements';
import { call } from '../platform/operations';
import { persistent, session } from '../platform/stores';
import { leaveScreen } from '../platform/visits';
import { getWallPost } from './wallpost';

beforeEach(hurryTime);

const photo = () => URL.createObjectURL(new Blob(['photo']));
const posts = () => all('.shown .wall-post');
const sent = (phone: Phone, method: string) => phone.received().filter((one) => one.method === method);
/**
 * Fields of the latest request of that method, or an empty object when there was none.
 */
const lastFields = (phone: Phone, method: string) =>
  Object.fromEntries(sent(phone, method).at(-1)?.fields ?? []);
const reply = (response: object) => JSON.stringify({ response });

/**
 * Two walls are defined, A at index 0 and B at index 1. The device id has to be stored before an
 * entry, because devicetokenwall stops with a warning without one.
 */
function start(): Phone {
  const section = (id: string, at: number) =>
    `<socialwall indexval="${at}"><socialPageId>${id}</socialPageId></socialwall>`;
  const phone = startPhone({ definition: ['A', 'B'].map(section).join('') });
  persistent.set('deviceUUID', 'mine');
  persistent.set('applicationID', 'app');
  return phone;
}

async function onWall(list?: object): Promise<Phone> {
  const phone = start();
  // Any text under the wall's id counts as set up, so the entry goes to the posts and not to the
  // profile screen.
  localStorage.setItem('A', 'Done1');
  if (list) phone.plan({ method: 'getPosts', answer: reply(list) });
  await getWallPost(0);
  return phone;
}

test('A new device gives a picture and a name and accepts the agreement; a later profile needs none', async () => {
  const phone = start();
  await getWallPost(0);
  type({ userName_wallpost: ' Sam ' });
  await call('updateInfo_wallpost');
  expect(phone.dialogs().join()).toContain('Select image to upload');
  phone.press('OK');
  call('win_image_lib_wallpost', photo());
  await call('updateInfo_wallpost');
  // The first save carries a picture and goes out as a multipart form; the name arrives without
  // the blanks typed around it.
  const form = multipartFields(sent(phone, 'socialwall/set-user')[0]?.body ?? '');
  expect(form.join(' ')).toBe('appId,app deviceId,mine pageId,A name,Sam');
  // Saving the profile is not enough: the mark for wall A is still missing while the agreement is
  // on screen, and is written when it is accepted.
  expect([all('.agreement')[0]?.hidden, localStorage.getItem('A')]).toEqual([false, null]);
  await call('AcceptLicenceWall');
  expect([posts().length, localStorage.getItem('A')]).toEqual([4, 'Done1']);

  await call('editprofile_from_wall');
  // Editing removes the mark, so an edit that is broken off leads to the profile screen again at
  // the next entry.
  expect([session.get('pageLevel'), localStorage.getItem('A')]).toEqual(['2', null]);
  await call('updateInfo_wallpost');
  const [saved] = sent(phone, 'setUser');
  // No new picture was chosen, so the image field goes out empty and the address of the present
  // picture is not sent back as if it were one.
  expect(saved?.fields.join(' ')).toBe('appId,app deviceId,mine image, pageId,A name,Sam');
  expect(saved?.body).not.toContain('/services/');
  expect([session.get('pageLevel'), localStorage.getItem('A')]).toEqual(['1', 'Done2']);
});

test('A name that is left blank is warned of, unless the tap beside it has asked for something', async () => {
  const phone = start();
  await getWallPost(0);
  // Moves the focus as a tap would. An element that can take the focus is clicked; the body
  // cannot, so the name box is blurred by hand. Splicing the dialogs empties the list, so the next
  // call waits for a new dialog and not for the one already seen.
  const leaveFor = async (next: HTMLElement) => {
    byId('userName_wallpost')?.focus();
    next.focus();
    if (document.activeElement === next) next.click();
    else byId('userName_wallpost')?.blur();
    await until('the dialog', () => phone.dialogs().length > 0);
    return phone.dialogs().splice(0);
  };
  expect(await leaveFor(all('.shown .screen-picture')[0]!)).toEqual([
    expect.stringContaining('Select from where'),
  ]);
  phone.press('Cancel');
  expect(await leaveFor(document.body)).toEqual([expect.stringContaining('cannot be left blank')]);
});

test('A profile that the service refuses leads neither to the agreement nor to the posts', async () => {
  const phone = start();
  await getWallPost(0);
  type({ userName_wallpost: 'Sam' });
  call('win_image_lib_wallpost', photo());
  // The request itself succeeds; it is the word in its body that refuses the profile.
  phone.plan({ method: 'socialwall/set-user', body: 'no' });
  await call('updateInfo_wallpost');
  expect(phone.dialogs().join()).toContain('Some Error try again!');
  expect([all('.agreement')[0]?.hidden, localStorage.getItem('A'), posts()]).toEqual([true, null, []]);
});

// The last case asks for no certain dialog, since every text contains the empty one. Wall B is
// marked as set up, so that case gets past getUser and fails at the posts.
test.each([
  [{ method: 'getUser', answer: reply({ msg: 'Blocked User' }) }, 'You have been blocked!'],
  [{ method: 'getUser', answer: 'nonsense' }, 'Some Error try again!'],
  [{ method: 'getUser', status: 500 }, 'Some Error try again!'],
  [{ method: 'getPosts', status: 500 }, ''],
])('After a failed entry to another wall the one on screen takes the posts: %j', async (plan, message) => {
  const phone = await onWall();
  localStorage.setItem('B', 'Done2');
  phone.plan(plan);
  await getWallPost(1);
  expect([isBusy(), phone.dialogs().join()]).toEqual([false, expect.stringContaining(message)]);
  type({ captionnnWallPost: ' Tea & <b>cake</b> ' });
  // Two taps at once have to give a single savePost. It must name page A, because a failed entry
  // to B may change what was asked for last but not the wall on screen. The ampersand travels as
  // $$$ and is drawn as an ampersand again.
  await Promise.all([call('PostUpload'), call('PostUpload')]);
  expect(sent(phone, 'savePost').map(({ fields }) => fields.join(' '))).toEqual([
    'deviceId,mine appId,app pageId,A message,Tea $$$ <b>cake</b>',
  ]);
  expect(posts()[0]?.textContent).toContain('Tea & <b>cake</b>');
});

test('A lost page is asked for again, and the next one keeps the likes made so far', async () => {
  const phone = await onWall();
  expect(posts()[1]?.querySelectorAll('.wall-comment')).toHaveLength(5);
  expect(posts().map((post) => post.textContent?.includes('View All'))).toEqual([false, true, false, false]);
  const like = () => posts()[0]?.querySelector<HTMLElement>('.wall-like.on');
  all('.wall-like')[0]?.click();
  await until('the like', like);
  const [first] = posts();
  // A bare list has no response member, so postListIn throws and the page counts as lost. The
  // second openWall2 therefore asks for page 2 again, not page 3, and the 4 posts become 6.
  phone.plan({ method: 'getPosts', answer: '[]' });
  await call('openWall2');
  await call('openWall2');
  expect([lastFields(phone, 'getPosts').page, posts().length, like()?.textContent]).toEqual([
    '2',
    6,
    '5 Like',
  ]);
  // The new posts are added to those that stand there.
  expect(posts()[0]).toBe(first);
  expect(document.body.textContent).not.toContain('Show more');
});

// Two requests are involved: one saves, the other reads the list again. Only the second fails
// here, so an error message would invite the user to send the same thing twice.
test.each([
  ['a post', 'getPosts', () => call('PostUpload'), 'Done. It will show here later.'],
  ['a comment', 'getPostDetail', () => call('comment_wall_post', 3), 'Done. It will show here later.'],
  ['a like', 'getPostDetail', () => all('.shown .wall-like')[0]?.click(), undefined],
] as const)(
  'No failure is told of %s that was saved, though its list is lost',
  async (_, lost, send, notice) => {
    const phone = await onWall();
    // The comment and the like are made on the post's own page, so it is opened before the failure
    // is planned.
    if (lost === 'getPostDetail') await call('Postpage_wall', 3);
    type(lost === 'getPosts' ? { captionnnWallPost: 'Hello' } : { wall_comment: 'Hello' });
    phone.plan({ method: lost, status: 500 });
    // Opening the screen has already asked for this list once, so the wait below looks for one
    // request more than now.
    const before = sent(phone, lost).length;
    await send();
    // A click gives nothing to await, so the like is followed through the requests and the busy
    // sign.
    await until('the lost list', () => sent(phone, lost).length > before && !isBusy());
    expect(all('.ui-toast').map(({ textContent }) => textContent)).toEqual(notice ? [notice] : []);
    if (!notice) expect(all('.shown .wall-likers')[0]?.textContent).toBe('4 Like');
  },
);

test('The poll shows the bar for a new post, and a failed reload leaves it to be tapped again', async () => {
  const phone = await onWall();
  // Read as a pair: the bar that announces new posts, then the control for more posts, which stays
  // visible throughout.
  const hidden = () => ['wall_subheader', 'wall_load_more_text'].map((id) => byId(id)?.hidden);
  await call('checkupdate');
  expect(hidden()).toEqual([true, false]);
  // A count that differs from the one on screen brings up the bar; it comes as text and is read as
  // a number.
  phone.plan({ method: 'getPosts', answer: reply({ count: '7' }) });
  await call('checkupdate');
  phone.plan({ method: 'getPosts', status: 500 });
  await call('updateWall');
  // The failed reload must not hide the bar, or there would be nothing left to tap. The next call
  // succeeds and hides it.
  expect(hidden()).toEqual([false, false]);
  await call('updateWall');
  expect(hidden()).toEqual([true, false]);
});

test('Likes and reports change the control that was tapped, whoever shares its key', async () => {
  // The same post stands twice and its comment shares the id 7, so one key fits four controls. In
  // page order they are post, comment, post, comment, and index 3 is the second comment.
  const post = { postId: 7, liked: '0', count_like: 4, comments: [{ id: 7, liked: 1, count_like: 2 }] };
  const phone = await onWall({ count: 2, page: 1, data: [post, post] });
  expect(document.body.textContent).not.toMatch(/undefined|null|NaN/);
  // A word other than "liked" takes the like back: the tapped comment falls from 2 to 1, and its
  // twin at index 1 keeps 2.
  phone.plan({ method: 'saveCommentLike', answer: '{"msg":""}' });
  all('.wall-like')[3]?.click();
  all('.wall-report')[3]?.click();
  // Both comments start out liked, so one lit control left means that the tapped one has gone out.
  await until('both', () => all('.wall-report.on').length && all('.wall-like.on').length === 1);
  expect(all('.wall-like').map((like) => like.textContent)).toEqual(['4 Like', '2 Like', '4 Like', '1 Like']);
  expect(all('.wall-report').map((one) => one.matches('.on'))).toEqual([false, false, false, true]);
  expect(lastFields(phone, 'report')).toMatchObject({ reportId: '7', reportType: 'comment' });
  // The first three fields are skipped; what follows them must be the comment's id alone.
  expect(sent(phone, 'saveCommentLike')[0]?.fields.slice(3)).toEqual([['commentId', '7']]);
});

// The last two values tell what follows a refusal: the image panel stays open without a dialog,
// while the video panel closes with one.
test.each([
  ['image', 'win_lib_image_post_upload', 'image_add_wallPost', false, 0],
  ['video', 'win_lib_video_post_upload', 'video_add_wallpost', true, 1],
] as const)('A refused %s, and one that is taken', async (kind, picked, panel, isHidden, alerts) => {
  const phone = await onWall();
  phone.plan({ method: 'socialwall/savepostvideo', body: 'no' });
  call(picked, photo());
  type({ [`captionnnWallPost_${kind}`]: ' a & b ' });
  await call('PostUpload');
  expect([byId(panel)?.hidden, phone.dialogs().length, isBusy()]).toEqual([isHidden, alerts, false]);
  // The file is picked again but the caption is not typed again, so it has to outlast the refusal.
  // It is drawn with its outer blanks.
  call(picked, photo());
  await call('PostUpload');
  expect(posts()[0]?.querySelector('h3')?.textContent).toBe(' a & b ');
  // The address must be the one the service gave, not that of the local file that was picked.
  expect(
    posts()[0]
      ?.querySelector(kind === 'video' ? 'source' : 'h3 + * img')
      ?.getAttribute('src'),
  ).toContain('uploaded/');
});

test('A post of blank lines, and a comment of them, hide no wall; on its own page only the post is whole', async () => {
  // 5,000 line breaks make 5,001 lines, so even 10 pixels a line would pass 50,000 when nothing is
  // cut.
  const message = `x${'\n'.repeat(5000)}y`;
  const post = { postId: 7, message, comments: [{ id: 8, message }] };
  const phone = await onWall({ count: 1, page: 1, data: [post] });
  // Heights mean nothing here without the real styles, which do the cutting.
  await loadStyles('structure', 'newUiCSS', 'appTheme', 'appPages');
  expect(posts()[0]?.clientHeight).toBeLessThan(800);
  phone.plan({ method: 'getPostDetail', answer: reply({ data: post }) });
  await call('Postpage_wall', 7);
  expect(posts()[0]?.clientHeight).toBeGreaterThan(50_000);
  expect(all('.page.shown .wall-comment')[0]?.clientHeight).toBeLessThan(800);
});

test('Of a post only the names are bold', async () => {
  const people = { user: 'Ada', liked: '0', count_like: 4 };
  await onWall({ count: 1, page: 1, data: [{ ...people, postId: 7, comments: [{ ...people, id: 8 }] }] });
  await loadStyles('structure', 'newUiCSS', 'appTheme', 'appPages');
  const isBold = (part: Element) => Number(getComputedStyle(part).fontWeight) > 400;
  // Exactly two names are expected, that of the post and that of its comment; a bold count or
  // label in a bdi would add to the list.
  expect(all('.wall-post bdi').flatMap((part) => (isBold(part) ? part.textContent : []))).toEqual([
    'Ada',
    'Ada',
  ]);
});

test('A post without words is not sent', async () => {
  const phone = await onWall();
  type({ captionnnWallPost: '  ' });
  await call('PostUpload');
  expect([sent(phone, 'savePost').length, phone.dialogs().length]).toEqual([0, 1]);
});

test('A lost post stays in its box with a notice; one that arrives after the back key leaves it', async () => {
  const phone = await onWall();
  const box = byId<HTMLTextAreaElement>('captionnnWallPost')!;
  box.value = 'Hello';
  phone.plan({ method: 'savePost', status: 500 });
  await call('PostUpload');
  expect([box.value, all('.ui-toast').length, posts()[0]?.textContent?.includes('Hello')]).toEqual([
    'Hello',
    1,
    false,
  ]);
  // Not awaited, so the screen is left while the post is still under way. The box is emptied all
  // the same, and getPosts stays at the one request of the entry.
  const posting = call('PostUpload');
  leaveScreen();
  await posting;
  expect([box.value, sent(phone, 'getPosts').length]).toEqual(['', 1]);
});

test('The detail takes a comment as typed, keeps one that was lost, and tells who liked', async () => {
  const phone = await onWall();
  await call('Postpage_wall', 3);
  expect(all('.shown .wall-comment')).toHaveLength(6);
  type({ wall_comment: ' \n' });
  await call('comment_wall_post', 3);
  expect(phone.dialogs().join()).toContain('Plese enter comment!');
  phone.press('OK');
  type({ wall_comment: '  a & <b>  ' });
  // The first sending is lost and the second succeeds without new typing, which proves that the
  // box kept its text. Blanks, ampersand and tag go out unchanged.
  phone.plan({ method: 'saveComment', status: 500 });
  await call('comment_wall_post', 3);
  await call('comment_wall_post', 3);
  expect(lastFields(phone, 'saveComment').message).toBe('  a & <b>  ');
  expect([all('.shown .wall-comment').length, byId<HTMLInputElement>('wall_comment')?.value]).toEqual([
    7,
    '',
  ]);

  await call('like_post_wall_postpage', 3);
  const [likers] = all('.shown .wall-likers');
  // The list below has the like too: another tap there would take it away.
  expect([likers, ...all('.wall-list .wall-like.on')].map((like) => like?.textContent)).toEqual([
    '4 Like',
    '4 Like',
  ]);
  likers?.click();
  await until('the people', () => all('.shown .ui-row').length === 4);
  expect(session.get('pageLevel')).toBe('3');
  // This reply is read as a bare list, without a response around it, so an empty one means no
  // people and is not an error.
  phone.plan({ method: 'getPeoplePostLike', answer: '[]' });
  await call('getPeoplePostLike_postpage', 'postpage', 3);
  expect(all('.shown .ui-empty')[0]?.textContent).toBe('Nobody yet');
});

test('Of two quick likes on a post the second is drawn too', async () => {
  const phone = await onWall();
  await call('Postpage_wall', 3);
  // The replies are set 100 ms apart, so the first like is drawn before the second is answered.
  // Three requests for the detail are the opening and one after each like.
  phone.plan({ method: 'saveLike', delay: 0 });
  phone.plan({ method: 'saveLike', delay: 100 });
  await Promise.all([call('like_post_wall_postpage', 3), call('like_post_wall_postpage', 3)]);
  expect(sent(phone, 'getPostDetail')).toHaveLength(3);
});

test.each([
  ['like_post_wall_postpage', 'saveLike'],
  ['comment_wall_post', 'saveComment'],
] as const)('A post that was left is not drawn again after %s', async (send, method) => {
  const phone = await onWall();
  await call('Postpage_wall', 3);
  type({ wall_comment: 'Well said' });
  // Started without waiting, so the reply finds the post's page already left. The sending still
  // counts once, and the detail keeps to the one request that opened it.
  const sending = call(send, 3);
  leaveScreen();
  await sending;
  expect([sent(phone, method).length, sent(phone, 'getPostDetail').length]).toEqual([1, 1]);
});

// A draft belongs to one wall or one post: redrawing the same one must put it back, and opening
// another must start with an empty box.
test('What is being written outlasts more posts and a like, but goes to no other wall or post', async () => {
  await onWall();
  type({ captionnnWallPost: 'Half a tho' });
  await call('openWall2');
  await call('updateWall');
  expect(fieldValue('captionnnWallPost')).toBe('Half a tho');
  localStorage.setItem('B', 'Done2');
  await getWallPost(1);
  expect(fieldValue('captionnnWallPost')).toBe('');

  await getWallPost(0);
  await call('Postpage_wall', 3);
  type({ wall_comment: 'Well sa' });
  await call('like_post_wall_postpage', 3);
  expect(fieldValue('wall_comment')).toBe('Well sa');
  await call('Postpage_wall', 4);
  expect(fieldValue('wall_comment')).toBe('');
});

// Neither reply may change the count. "unliked" at 0 must not lead to -1, and a reply without a
// word makes isLikedIn throw, which shows one notice and leaves the 4.
test.each([
  [0, '{"msg":"unliked"}', 0],
  [4, '{}', 1],
])('A post with %i likes keeps them after the reply %s', async (count_like, answer, notices) => {
  const phone = await onWall({ count: 1, page: 1, data: [{ postId: 7, count_like }] });
  phone.plan({ method: 'saveLike', answer });
  await call('like_post_wall', 7);
  expect([all('.wall-like')[0]?.textContent, all('.ui-toast').length]).toEqual([
    `${count_like} Like`,
    notices,
  ]);
});
