/*
 * Runs the screens of the social network on a test phone, through operations and clicks, against
 * prepared replies of the service. Each test opens the app as Nora, then checks the words that are
 * shown or the requests that were sent. The last two follow Back: first that it passes the same
 * screens in reverse, then that a control on a screen returned to asks for that screen's own data
 * and not for that of a later one.
 */
import { expect, test } from 'vitest';
import { loadStyles, until } from '../../../../test/phone';
import { answer, fill, openAsNora, seen, sent, wordsOf } from '../../../../test/rooms/network';
import { fieldValue } from '../../../platform/elements';
import { call } from '../../../platform/operations';
import { pause } from '../../../platform/pause';

test('My Stream words each kind of activity, and a filter opens its first page', async () => {
  const phone = await openAsNora();
  const data = ['like', 'poke', 'follow'].map((stream_type) => ({
    stream_type,
    post: 'Tea',
    streamUser: 'Kim',
  }));
  answer(phone, 'mystreamJson', { count: 9, pagesize: 3, data });
  await call('pagechangemystream', '3');
  // Three records give two entries, since `poke` is no case in `activityBox`. Page 3 isn't the
  // first, hence "Like Post" and not "Likes Post".
  expect(wordsOf('.social-activity .quiet')).toEqual([
    'Like PostTea',
    "is now following KimView Kim's Profile",
  ]);
  fill('filtermystream', 'like');
  await call('changefiltermystream');
  // Index 1 is the second request; the first one asked for page 3. A new filter starts again at
  // page 1, as the old page number means nothing in the new list.
  expect(sent(phone, 'mystreamJson')[1]).toBe('appId=7 userId=1001 filter=like page=1');
  expect([fieldValue('filtermystream'), wordsOf('.social-activity')[0]]).toEqual([
    'like',
    expect.stringContaining('Likes Post'),
  ]);
});

test.each(['ltr', 'rtl'])('Members with endless names hide nothing of My Stream: %s', async (direction) => {
  const phone = await openAsNora();
  document.dir = direction;
  await loadStyles('structure', 'newUiCSS', 'appTheme', 'appPages');
  // 15,000 characters with a space after every fifth, so the text can wrap and would make a row
  // very tall if it weren't cut.
  const long = 'Nora '.repeat(3000);
  const data = ['like', 'comment', 'follow'].map((stream_type) => ({
    stream_type,
    from_name: long,
    show_flag: 1,
    from_country_flag: '/a.png',
    post: long,
    streamUser: long,
  }));
  answer(phone, 'mystreamJson', { count: 3, pagesize: 3, data });
  await call('mystream');
  // `like` and `comment` go through `aboutPost` and `follow` through `aboutMember`, so both forms
  // of the box have to stay below 400 pixels.
  expect(seen('.social-activity').map((box) => box.clientHeight < 400)).toEqual([true, true, true]);
});

test('The search finds people; back from one of them leads to its results', async () => {
  const phone = await openAsNora();
  // The field is still empty here, so the operation must return without asking. The single request
  // expected below proves it.
  await call('searchsocialfunction', 'searchsocialtext1');
  fill('searchsocialtext1', 'Mara');
  answer(phone, 'serachUserListJson', {
    user: { data: [{ userId: 502, name: 'Mara' }] },
    post: { data: null },
  });
  await call('searchsocialfunction', 'searchsocialtext1');
  expect(sent(phone, 'serachUserListJson')).toEqual(['appId=7 userId=1001 search=Mara page=1']);
  // Posts whose `data` is null leave a notice on the tab that is shown first. The people are on
  // the second tab, hence the click on index 1.
  expect(wordsOf('[role=tabpanel]')).toEqual(['No Posts found']);
  seen('[role=tab]')[1]?.click();
  seen('.social-person')[0]?.click();
  await until('the profile', () => seen('.social-profile').length > 0);
  call('onBackKeyDown');
  await until('the results', () => seen('.social-person').length > 0);
});

const back = async () => {
  // The operation's result isn't awaited; the pause gives the earlier screen time to come back
  // before it is read.
  call('onBackKeyDown');
  await pause(150);
};
const inView = () => seen('.social')[0]!.textContent;

test('Back returns through every screen that a tap has opened, and from the first one to the stream', async () => {
  const phone = await openAsNora({ layout: 'bottom' });
  const search = () => {
    fill('searchsocialtext1', 'a');
    return call('searchsocialfunction', 'searchsocialtext1');
  };
  // Each row is a way into the network, followed by the taps that go deeper from there.
  for (const [menu, ...taps] of [
    [() => call('mystream'), () => call('capturepage')],
    [() => call('mystream'), search, () => call('userProfile', '502')],
    [() => call('movidHome'), () => call('userProfile', '502'), () => call('followers', '502'), search],
  ]) {
    await menu?.();
    // Holds the text of each screen that was left. Every tap must lead to a text not met before,
    // or the comparison on the way back couldn't tell the screens apart. For stream, results,
    // profile it holds the stream and the results; reversed, Back must show the results first and
    // then the stream.
    const passed: string[] = [];
    for (const tap of taps) {
      passed.push(inView());
      await tap();
      expect(passed).not.toContain(inView());
    }
    for (const screen of passed.reverse()) {
      await back();
      expect(inView()).toBe(screen);
    }
  }
  expect(phone.calls.map(({ name }) => name)).not.toContain('exitApp');
});

/**
 * Three entries at one a page make three pages, so a pager is drawn although no entry comes with
 * the reply.
 */
const PAGED = { count: 3, pagesize: 1, data: [] };
const chosen = (list: string, value: string, changed: 'changefiltermystream' | 'changecountrytop100') => {
  fill(list, value);
  return call(changed);
};

// `open` leads to the screen under test. `detour` then opens others, among them the same kind with
// another member, kluster, page or filter, so a value remembered from the latest drawing would
// show up in the request.
test.each<
  [string, open: (() => unknown)[], detour: (() => unknown)[], tap: string, method: string, asked: string]
>([
  [
    'a profile',
    [() => call('userProfile', '505')],
    [() => call('userProfile', '502')],
    '.social-profile .ui-btn',
    'userProfileJson',
    'profileId=505',
  ],
  [
    'the posts of a kluster',
    [() => call('innerkluster', '1')],
    [() => call('userProfile', '502'), () => call('innerkluster', '2')],
    '.social-pager a',
    'klusterListJson',
    'klusterId=1 page=2',
  ],
  [
    'who to follow',
    [() => call('pagechangewhotofollow', '2')],
    [() => call('userProfile', '502'), () => call('whotofollow')],
    '.social-person .ui-btn',
    'featuredJson',
    'page=2',
  ],
  [
    'My Stream',
    [() => call('mystream'), () => chosen('filtermystream', 'like', 'changefiltermystream')],
    [
      () => call('userProfile', '502'),
      () => call('mystream'),
      () => chosen('filtermystream', 'post', 'changefiltermystream'),
    ],
    '.social-pager a',
    'mystreamJson',
    'filter=like page=2',
  ],
  [
    'the Top 100',
    [() => call('top100user')],
    [
      () => call('userProfile', '502'),
      () => call('top100user'),
      () => chosen('selectcountrytop100', '1', 'changecountrytop100'),
    ],
    '.social-pager a',
    'top100usersJson',
    'country= page=2',
  ],
])('Back on %s, a tap acts on what is shown there', async (_, open, detour, tap, method, asked) => {
  const phone = await openAsNora();
  for (const paged of ['klusterListJson', 'mystreamJson', 'top100usersJson'])
    for (let n = 0; n < 4; n++) answer(phone, paged, PAGED);
  for (const step of open) await step();
  // The element itself is kept, not its text. The loop below ends only when Back shows this very
  // element again; a newly drawn copy would not end it.
  const [screen] = seen('.social');
  for (const step of detour) await step();
  while (seen('.social')[0] !== screen) await back();
  // Counted before the click, so that the wait ends with a new request and `at(-1)` is the one
  // this tap has caused.
  const requests = sent(phone, method).length;
  seen(tap)[0]?.click();
  await until('the request', () => sent(phone, method).length > requests);
  expect(sent(phone, method).at(-1)).toContain(asked);
});
