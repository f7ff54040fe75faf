/*
 * Plays the reader of the newspaper on a simulated phone: taps, swipes, types and presses the back
 * key, then checks screens, stored values, dialogs and requests. `openPaper` resets the shared
 * `paper` state, fills the store and waits for the categories, so a test can start from a complete
 * front page. `phone.plan` sets a reply in advance and has to come before the request it is meant
 * for. Held replies wait for `phone.release`, which lets a test act while a request is under way.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { smallDefinition } from '../../test/definition';
import { repliesIn } from '../../test/leftovers';
import { hurryTime } from '../../test/ownTime';
import { loadStyles, type Phone, startPhone, until } from '../../test/phone';
import { element, shown, tapOn, textsOf, untilShown } from '../../test/rooms/media';
import { expectAlert, isBusy, level, sent, type } from '../../test/screens';
import '../accounts';
import { all, byId } from '../platform/elements';
import { call } from '../platform/operations';
import { pause } from '../platform/pause';
import { persistent } from '../platform/stores';
import { moveCarousel } from '../platform/widgets/carousel';
import { onBackKeyDown } from '../shell/navigation/backKey';
import { state } from '../shell/state';
import { getnews } from './news';
import { pagesAfter } from './news/paging';
import { inputsOf } from './news/reader/settingsPanel';
import { freshPaper, paper } from './news/state';

// The body outlives a test, and a class left by the one before would falsify the checks on it.
beforeEach(() => {
  hurryTime();
  document.body.classList.remove('news');
});

const NORA = 'nora@quorvel.example';

/**
 * Opens a paper whose settings can be overridden one by one, as `section` is spread last. Without
 * `user` the reader is a guest.
 */
async function openPaper(section: Record<string, string> = {}, user = ''): Promise<Phone> {
  const settings = {
    pageId: 'p1',
    commentsSetting: '1',
    listingShare: '1',
    commentsAutoAprroved: '1',
    ...section,
  };
  const phone = startPhone({
    definition: smallDefinition({ pageid: 'news' }, element('news indexval="0"', settings)),
  });
  // Filled in place, because the paper's modules share this one object. It has to happen before
  // `getnews` starts to use it.
  Object.assign(paper, freshPaper());
  persistent.set('applicationID', '7');
  persistent.set('newsOpen', 'true');
  if (user) persistent.set('fooduserid', user);
  await getnews(0);
  // The end of `getnews` doesn't promise the categories, so they are waited for.
  await until('the categories', () => paper.checkedArray.length > 0);
  return phone;
}

const rows = () => shown('.news-detail:first-child li');
const swipeTo = (position: number) => moveCarousel(byId('news-sliderD')!, position);
const untilRead = (id: string) => until(`${id} read`, () => paper.readUnread.includes(id));

/**
 * Puts a recorder in place of an operation on the global object, so that a test sees the call
 * without its effects. The stub goes when the test ends.
 */
function stub(operation: string) {
  const heard = vi.fn();
  vi.stubGlobal(operation, heard);
  onTestFinished(() => void vi.unstubAllGlobals());
  return heard;
}

test('Without a network a paper that opens says so once', async () => {
  const phone = startPhone({
    definition: smallDefinition({ pageid: 'news' }, element('news indexval="0"', {})),
  });
  persistent.set('fooduserid', NORA);
  // The browser says it is offline and the request fails as well. Two reasons for an alert must
  // still give a single dialog.
  const online = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  onTestFinished(() => online.mockRestore());
  phone.plan({ method: 'homeCategoryNews', status: 500 });
  await getnews(0);
  expect(phone.dialogs()).toHaveLength(1);
});

test('The tab bar stays until the paper is there', async () => {
  const phone = startPhone({
    definition: smallDefinition({ pageid: 'news' }, element('news indexval="0"', {})),
  });
  // Visibility depends on the real style sheets, so they have to be loaded first.
  await loadStyles('structure', 'appPages');
  byId('pgbody')?.insertAdjacentHTML('beforeend', '<footer class="bar">Tabs</footer>');
  const hasTabs = () => all('footer.bar')[0]?.checkVisibility();
  phone.plan({ method: 'homeCategoryNews', held: true });
  // Not awaited, because the reply is held: the next check looks at the time between the request
  // and its answer.
  const opened = getnews(0);
  expect(hasTabs()).toBe(true);
  phone.release();
  await opened;
  expect(hasTabs()).toBe(false);
});

test('Articles are read from the tapped one on, page after page, and stay read after a visit to the comments', async () => {
  const phone = await openPaper();
  await tapOn('.news-detail li', 2);
  await untilRead('103');
  await tapOn('.comments-btn');
  await untilShown('.user-comments', 1);
  onBackKeyDown();
  await untilShown('#news-sliderD', 1);
  await tapOn('.theme-btn');
  // Two matches are wanted, the button inside its toolbar and the article section, so both have
  // changed their theme.
  expect(shown('.news-toolbar.theme-on .theme-btn.on, .news-section.theme-on')).toHaveLength(2);
  await tapOn('.font-btn');
  all('.font-popup a')[2]?.click();
  swipeTo(6);
  byId('news-sliderD')?.dispatchEvent(new PointerEvent('pointerdown'));
  await untilShown('.news-page.news-large', 10);
  swipeTo(7);
  // Slides count from 0 and articles from 101, so positions 6 and 7 are 107 and 108. The ones that
  // were jumped over, 104 to 106, aren't marked as read.
  expect(persistent.get('nusk1')).toMatch(/,103,107,108$/);
  const story = textsOf('.news-detail[index="108"] .news-content p')[0]!;
  await tapOn('.share-btn');
  expect(phone.calls.at(-1)?.args[0]).toMatch(new RegExp(`Description: \\n${story}$`));
  // Each page was asked for once, so the way to the comments and back loaded nothing again. A
  // guest is sent as "null".
  expect(sent(phone, 'categoryNewsDetail').map(({ page, userId }) => `${page} ${userId}`)).toEqual([
    '1 null',
    '2 null',
  ]);

  await tapOn('.back-btn');
  await untilShown('.news-menu', 1);
  // A row without a background of its own counts as read here.
  const read = rows().filter((row) => row.style.background === '');
  expect(read.map((row) => row.getAttribute('index'))).toEqual(['103', '107']);
  onBackKeyDown();
  expect([level(), document.body.classList.contains('news'), all('.news-navs').length]).toEqual([
    0,
    false,
    0,
  ]);
});

test('A row of a later page opens its own article, also when the pager’s page lacks it', async () => {
  const phone = await openPaper();
  // Each tab grows once.
  for (const tab of [0, 0, 1]) await call('tempData', 1, String(tab + 1), shown('.news-detail')[tab]!);
  // One request for the opening and one for each of the two tabs make 3, so the repeated call for
  // tab 0 sent nothing.
  expect([rows().length, sent(phone, 'homeCategoryNews').length]).toEqual([10, 3]);
  // The pager gets no articles, so the heading below has to come from what the list already holds.
  phone.plan({ method: 'categoryNewsDetail', answer: 'news not available for this category/page' });
  rows()[8]?.click();
  await untilShown('.news-page', 1);
  expect(textsOf('.news-page h2')).toEqual(['One pot, one table: the Monday soup turns ten']);
});

test('A row that the pager’s first page has no room for opens its own article', async () => {
  const phone = await openPaper();
  const other = element('newsDetail', { id: '900', newsHeading: 'Another story' });
  // The pager's page holds only article 900. The tapped article 103 has to be shown, and alone.
  phone.plan({ method: 'categoryNewsDetail', answer: element('categoryNewsList', {}, other) });
  await tapOn('.news-detail li', 2);
  await untilShown('.news-page', 1);
  expect(shown('#news-sliderD > * > .news-detail').map((slide) => slide.getAttribute('index'))).toEqual([
    '103',
  ]);
});

test('A lost page is asked for again, while the numbers rise behind the last one', async () => {
  const asked: number[] = [];
  const next = pagesAfter(1, async (page) => {
    // `push` returns the new length, so the second request is the one that fails. Page 2 arrives,
    // 3 is lost and asked for again, and then 4 follows.
    if (asked.push(page) === 2) throw new Error('lost');
  });
  for (let times = 0; times < 4; times++) {
    next();
    // Lets the request settle, since a call during a running request is ignored.
    await pause(0);
  }
  expect(asked).toEqual([2, 3, 3, 4]);
});

test('No page is asked for while the one before it is under way, which it could overtake', () => {
  // This promise never settles, so the first request stays under way and the second call must ask
  // for nothing.
  const ask = vi.fn(() => new Promise(() => {}));
  const next = pagesAfter(1, ask);
  next();
  next();
  expect(ask.mock.calls).toEqual([[2]]);
});

// The film's key may stand first or later in the query, or in the path, and may be followed by
// other parameters. "&amp;" is how "&" is written inside the markup.
test.each([
  'https://www.youtube.com/watch?v=abcdefghijk',
  'https://www.youtube.com/watch?feature=share&amp;v=abcdefghijk&amp;t=5',
  'https://youtu.be/abcdefghijk?si=x',
])('The film at %s has its still picture, and plays', async (videoUrl) => {
  const phone = await openPaper();
  const article = element('newsDetail', { id: '1' }, element('newsMedia', { type: 'video', videoUrl }));
  call('openNewsDetailPage', '1', element('categoryNewsList', {}, article), 0, '1', 1);
  await tapOn('.video-icon');
  expect(shown('.news-film img')[0]?.getAttribute('src')).toContain('/vi/abcdefghijk/');
  // The closing quote matters: it shows that nothing such as "&t=5" is left behind the key.
  expect(JSON.stringify(phone.calls.at(-1))).toContain('abcdefghijk"');
});

test('Neither a lost feed nor a category that has gone alerts a reader who has left', async () => {
  const phone = await openPaper();
  // Both ways of telling the reader are watched, the global `alert` and the phone's dialogs.
  const alert = stub('alert');
  const slide = shown('.news-detail')[0]!;
  phone.plan({ method: 'outside/coast.xml', status: 500, held: true });
  phone.plan({ method: 'categoryNews', answer: 'catId(1) does not exists or status not active', held: true });
  await tapOn('.news-menu > *', 3);
  call('categoryNews_Next', 2, slide, '1');
  // Both requests have to be on their way before the reader leaves, or there would be no late
  // reply to check.
  await until('both', () => sent(phone, 'outside/coast.xml')[0] && sent(phone, 'categoryNews')[0]);
  await call('cmnt_header', '101', 'Another screen');
  phone.release();
  // Without this wait the check could pass before the late replies were handled.
  await repliesIn();
  expect([alert.mock.calls, phone.dialogs()]).toEqual([[], []]);
});

test('A drawer whose request is lost keeps the categories that came last, or else leads home', async () => {
  const phone = await openPaper();
  const entries = () => all('.news-navs .ui-menu-entry').map((entry) => entry.textContent);
  // The drawer has to be complete before its entries are noted for comparison.
  await repliesIn();
  const whole = entries();
  // Kept for all further requests, as both halves of the test need the categories to fail.
  phone.plan({ method: 'categoryListNews', status: 500, keep: true });
  await call('categoryNews', '1');
  await repliesIn();
  expect(entries()).toEqual(whole);

  // The remembered categories now belong to a different paper, so only the fixed entries may
  // appear.
  paper.pageId = 'another paper';
  state.PageID = ['news', 'textpage'];
  await call('news');
  expect(entries()).toEqual(['Home', 'Bookmark', 'Main Menu']);
  all('.news-navs .ui-menu-entry')[2]?.click();
  expect(document.body.classList.contains('news')).toBe(false);
});

test('A story that leaves a tag open doesn’t swallow the articles behind it', async () => {
  await openPaper();
  // An open table cell would take in all markup that follows, if the stories were joined as plain
  // text. The check therefore counts direct children of the track.
  const articles = ['1', '2'].map((id) =>
    element('newsDetail', { id, newsFullStory: '&lt;table>&lt;td>Tide' }),
  );
  call('openNewsDetailPage', '1', element('categoryNewsList', {}, articles.join('')), 0, '1', 1);
  expect(shown('.carousel-track > .news-detail')).toHaveLength(2);
});

test('A category’s list grows when it rests at its end', async () => {
  await openPaper();
  await call('categoryNews', '1');
  const slide = shown('.news-detail')[0]!;
  // A fixed height gives the slide something to scroll without any style sheet.
  slide.style.cssText = 'height:100px;overflow:auto';
  // The browser limits the value to the real end of the content.
  slide.scrollTop = 9999;
  await until('the second page', () => rows().length === 10);
});

test.each([
  ['nothing to show', { answer: 'no homepage category available' }],
  ['nonsense', { answer: '<html' }],
  ['an error', { status: 500 }],
])('A front page with %s leaves the app as it was, and says so', async (_case, reply) => {
  // Started without `openPaper`, which would itself store "newsOpen" as "true" and spoil the first
  // check.
  const phone = startPhone({ definition: smallDefinition() });
  phone.plan({ method: 'homeCategoryNews', ...reply });
  await getnews(0);
  expect(persistent.get('newsOpen')).not.toBe('true');
  expect([phone.dialogs().length, isBusy(), document.body.classList.contains('news')]).toEqual([
    1,
    false,
    false,
  ]);
});

test('A found article is bookmarked, listed among the bookmarks and taken off again', async () => {
  const phone = await openPaper();
  // "1034" contains "103", so a search for the number as a mere piece of text would take the
  // article for bookmarked already, or cut the wrong entry on removal.
  persistent.set('bookmark_store', '1034');
  const box = document.querySelector<HTMLInputElement>('.search_news')!;
  box.value = '<&>';
  box.form?.requestSubmit();
  await expectAlert(phone, 'No related news found.');
  box.value = 'lighthouse';
  box.form?.requestSubmit();
  await untilShown('.news-list li', 1);
  await tapOn('.news-list li');
  await untilRead('103');
  await tapOn('.share-btn');
  expect(phone.calls.at(-1)?.args).toEqual([
    expect.stringMatching(/^Heading: .*lighthouse.* \n Description: \n.*(?<!\s)$/is),
  ]);
  await tapOn('.bookmark-btn');
  // The stored record of read articles is still ",", although `paper.readUnread` already holds
  // 103.
  expect([persistent.get('bookmark_store'), persistent.get('nusk1')]).toEqual(['1034,103', ',']);

  await call('bookmarkList');
  await tapOn('.news-list li');
  await untilShown('.bookmark-btn.on', 1);
  // Taps until the button reacts. Only a button that is still marked is tapped, so a further round
  // can't set the bookmark again.
  await until('the button to answer', () => {
    shown('.bookmark-btn.on')[0]?.click();
    return persistent.get('bookmark_store') === '1034';
  });
});

test('A feed’s row opens its own feed, and nothing of it runs', async () => {
  const phone = await openPaper({ listingShare: '0' });
  // Three ways to run a script: an event handler, a link and a script element. Each contains
  // "ran", so one search of the result covers them all.
  const description =
    '<![CDATA[<img src="x" onerror="window.ran=1"><a href="javascript:ran=1">a</a><script>ran=1</script>]]>';
  const body = `<rss>${element('item', { title: '&lt;b&gt;Tide', description })}</rss>`;
  phone.plan({ method: 'outside/coast.xml', body, keep: true });
  await tapOn('.news-menu > *', 3);
  await untilShown('li.rss', 1);
  // The stored address changes after the list is drawn. The row must open the feed it came from,
  // not the one stored last.
  persistent.set('xml_rss', 'http://another.example/feed');
  await tapOn('li.rss');
  await untilShown('.news-page', 1);
  expect(textsOf('.news-page h2')).toEqual(['<b>Tide']);
  expect(shown('.news-content')[0]?.innerHTML).not.toContain('ran');
  expect(shown('.share-btn')[0]?.hidden).toBe(true);
});

test('A comment is sent once and whole, and comes back as plain text', async () => {
  const phone = await openPaper({ commentsAutoAprroved: '0' }, NORA);
  await call('show_getComment', '102');
  // Looks like markup and also contains "]]>", which would end a CDATA section early and cut the
  // comment.
  const words = '<img src=x> a]]>b';
  byId<HTMLTextAreaElement>('text')!.value = words;
  phone.plan({ method: 'addComment', status: 500 });
  await call('done_Post_Comment', '102');
  // After a failed sending the words are still in the field, so the reader needn't type them
  // again.
  expect(byId<HTMLTextAreaElement>('text')?.value).toBe(words);
  await Promise.all([call('done_Post_Comment', '102'), call('done_Post_Comment', '102')]);
  // The failed request and a single one for the two simultaneous calls make 2.
  expect(sent(phone, 'addComment')).toMatchObject(Array(2).fill({ newsId: '102', email: NORA }));
  expect(textsOf('.user-comments .ui-words')).toEqual([words]);
  expect(phone.dialogs().at(-1)).toContain('after admin approval');
});

test('A comment of thousands of lines, or such a name, hides no other comment', async () => {
  const phone = await openPaper();
  // Heights can only be measured with the real style sheets.
  await loadStyles('structure', 'newUiCSS', 'appTheme', 'appPages');
  const long = 'Fine.\n'.repeat(3000);
  const comment = element('commentDetail', { userName: long, comment: long, commentDate: '25 December' });
  phone.plan({ method: 'commentList', answer: `<commentList>${comment}</commentList>` });
  await call('cmnt_header', '102', 'Tide');
  expect(shown('.user-comments li')[0]?.clientHeight).toBeLessThan(500);
  expect(shown('.comment-header')[0]?.clientHeight).toBeLessThan(50);
});

test('Without a reader, writing a comment leads to the sign-in', async () => {
  const phone = await openPaper();
  const signIn = stub('loginInnerPages');
  await call('show_getComment', '102');
  // The sign-in comes before any request for comments, and the stored redirect notes where the
  // reader wanted to go.
  expect([signIn.mock.calls.length, persistent.get('login_redirect'), sent(phone, 'commentList')]).toEqual([
    1,
    'comment',
    [],
  ]);
});

test('Alert settings are checked, saved and shown again', async () => {
  const phone = await openPaper({}, NORA);
  await call('setting');
  // Tries to save and expects the newest dialog to name the reason. Each step then mends one
  // fault, so the next check comes into play.
  const refused = async (words: string) => {
    await call('set_settings');
    expect(phone.dialogs().at(-1)).toContain(words);
  };
  inputsOf('[value="4-5"]')[0]?.click();
  type({ perday: '4-5' });
  await refused('in digits');
  type({ perday: '12', txtTime1: '22:00' });
  await refused('select the checkbox');
  inputsOf('#do_not_disturb')[0]?.click();
  await refused('Enter End time');
  // With a start at 22:00 an end at 06:00 is refused: the end must be the later time of the same
  // day, as 23:30 is.
  type({ txtTime2: '06:00' });
  await refused('always greater');
  type({ txtTime2: '23:30' });
  inputsOf('.checkbox input')[1]?.click();
  await call('set_settings');
  // The comparison includes the length, so none of the refused attempts has sent anything.
  expect(sent(phone, 'addNotification')).toMatchObject([
    { alertReceive: '12', catIdsJson: '2', userEmail: NORA },
  ]);

  call('getNavs');
  await call('setting');
  // Time fields count only while enabled, so this also shows that the checkbox for quiet hours
  // came back ticked.
  expect(inputsOf(':is(#perday, [type="time"]:enabled)').map(({ value }) => value)).toEqual([
    '12',
    '22:00',
    '23:30',
  ]);
  expect(inputsOf('.list :checked').map(({ id }) => id)).toEqual(['alert_recieve1', '2']);
});

test('Alert settings that have not come are not taken for the saved ones', async () => {
  const phone = await openPaper({}, NORA);
  phone.plan({ method: 'notificationStatus', status: 500 });
  await call('setting');
  // The lost settings are told once. The one category ticked next is then all that is sent, with
  // nothing presented as saved before.
  expect(all('.ui-toast')).toHaveLength(1);
  inputsOf('.checkbox input')[0]?.click();
  await call('set_settings');
  expect(sent(phone, 'addNotification')).toMatchObject([{ catIdsJson: '1' }]);
});

test.each([
  ['the settings', 2, ['.settings']],
  ['a comment on an article', 3, ['.news-detail li', '.post-comment']],
])('A guest who declines to sign in for %s is back in the paper', async (_what, from, taps) => {
  await openPaper();
  for (const tap of taps) await tapOn(tap);
  await untilShown('.login-page', 1);
  onBackKeyDown();
  await untilShown('#news-home', 1);
  expect([level(), document.body.classList.contains('news')]).toEqual([from, true]);
  // One press from level 2 and two from level 3 end at 0, so the declined sign-in has left no
  // extra step behind.
  for (let steps = from; steps > 1; steps--) onBackKeyDown();
  expect([level(), persistent.get('newsOpen')]).toEqual([0, 'false']);
});

test('A save while the categories are unknown keeps the saved ones, or is refused', async () => {
  const phone = await openPaper({}, NORA);
  await repliesIn();
  const saved = element('settingDetail', { alertReceive: 'all', newsCatId: '2,3' });
  const openWithoutCategories = async (settings: { answer: string } | { status: number }) => {
    // With the list emptied and its request failing, no category is known when the settings open.
    paper.checkedArray = [];
    phone.plan({ method: 'categoryListNews', status: 500 });
    phone.plan({ method: 'notificationStatus', ...settings });
    await call('setting');
    await call('set_settings');
  };
  await openWithoutCategories({ status: 500 });
  await expectAlert(phone, 'Internet');
  await openWithoutCategories({ answer: element('notificationSetting', {}, saved) });
  // Only the second save was sent, with the categories "2,3" that the service had stored. The
  // first was refused, as neither source was there.
  expect(sent(phone, 'addNotification').map(({ catIdsJson }) => catIdsJson)).toEqual(['2,3']);
});

test('The paper’s own forms check a sign-up, and let in only who the service knows', async () => {
  const phone = await openPaper();
  const signIn = stub('login_firstpage');
  call('newsSignUpView');
  type({ fname: 'Ida', emailId: 'ida@x.example', pNo: '555', pass: 'a', cpass: 'b' });
  await call('addNewUser');
  await expectAlert(phone, 'match');
  type({ cpass: 'a' });
  // Only the second answer may lead to the sign-in, which is why one call is expected after two
  // attempts.
  for (const answer of ['exists', 'success_12']) {
    phone.plan({ method: 'customerRegistration', answer });
    await call('addNewUser');
  }
  expect([sent(phone, 'customerRegistration')[1], signIn.mock.calls.length]).toEqual([
    { appId: '7', email: 'ida@x.example', password: 'a', fname: 'Ida', lname: 'foodorder', phone: '555' },
    1,
  ]);

  const readers = [];
  for (const answer of ['NotExist', 'wrong password', '', '12']) {
    phone.plan({ method: 'customerLogin', answer });
    await call('checklogin1', 'ida@x.example', 'a');
    // Noted after each answer, so an early wrong entry couldn't be hidden by the last one. An
    // empty answer lets nobody in either.
    readers.push(persistent.get('user_id'));
  }
  expect(readers).toEqual([null, null, null, '12']);
});

test('After a logout nothing of the reader is left or comes back, and a closed paper asks for a sign-in', async () => {
  const phone = await openPaper({ autoLogin: 'YES' }, NORA);
  await until('the reader’s number', () => persistent.get('user_id') === '1001');
  const signInPage = stub('loginInnerPages');
  // The reply with the reader's number is held until after the logout. When it arrives late it
  // must not store the number again.
  phone.plan({ method: 'getUserIdNews', answer: '1001', held: true });
  const late = call('applogin_y');
  call('Logout');
  phone.press('Yes');
  // The closed paper asks for a sign-in once the logout is through, so the held reply is released
  // only after it.
  await until('the gate', () => signInPage.mock.calls.length > 0);
  phone.release();
  await late;
  expect([persistent.get('user_id'), persistent.get('newsuserid')]).toEqual([null, null]);
});
