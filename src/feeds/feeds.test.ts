/*
 * Runs the feed and blog pages against a simulated phone and checks what ends up on screen, in
 * alerts and in calls to the host. A test starts its phone first, plans the answers by method,
 * then calls the page function and waits for the result. Screens are read back by their class
 * names, and `level` tells how deep the navigation went. The last tables need no phone: they check
 * the functions that shorten and clean markup directly, with exact expected strings.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { loadStyles, startPhone, until } from '../../test/phone';
import { expectAlert, level, noticed, sent, shown, tapShown } from '../../test/screens';
import { serviceAddress } from '../platform/service';
import { type Settings, settings } from '../platform/settings';
import { persistent } from '../platform/stores';
import { beginPage } from '../shell/navigation/way';
import { getBlog, getBlogData } from './blog';
import { addHttpInLink, itemDescription, postMarkup, postText } from './descriptions';
import { formatted } from './outside';
import { getRSSFeed, newRssPage } from './rss';

/**
 * Without arguments this gives a channel that has no items, which the test of empty feeds relies
 * on.
 */
const feedOf = (...items: string[]) =>
  `<rss><channel>${items.map((item) => `<item>${item}</item>`).join('')}</channel></rss>`;

/**
 * The address is escaped as XML demands; the request for the posts must carry it decoded once,
 * with a plain `&`.
 */
const BLOGS = `<Blog indexval="0"><blog_id>tumbler</blog_id>
<tumblerIndex><tumbler>http://b.example/?a&amp;b</tumbler></tumblerIndex></Blog>`;

/**
 * The settings are one object shared by all modules, so they are changed in place: a new object
 * would not reach the code under test.
 */
function useSettings(changes: Partial<Settings>): void {
  const before = { ...settings };
  // The setting lists in these tests name the app `app`, and the app's id is looked up in them.
  persistent.set('applicationID', 'app');
  Object.assign(settings, changes);
  // Registered with the runner and not written at a test's end, so the old values also return when
  // an expectation fails. `void` drops the object that `Object.assign` returns.
  onTestFinished(() => void Object.assign(settings, before));
}

test('the items of an only feed are shared, played and opened', async () => {
  const phone = startPhone({
    definition: '<Rss indexval="0"><rssFieldrow><link>outside/feeds/notices.xml</link></rssFieldrow></Rss>',
  });
  // One link of each sort: blank, script, video, and a website whose apostrophe would end a
  // carelessly quoted tap handler.
  const links = [' ', 'javascript:alert(1)', 'yt:video:abc', `http://a.example/it's`];
  const description = '<description><![CDATA[<a href="sms:1" onclick="x()">Read</a>]]></description>';
  phone.plan({
    method: 'outside/feeds/notices.xml',
    body: feedOf(...links.map((link) => `<link>${link}</link>${description}`)),
  });
  getRSSFeed(0);
  await tapShown('.share-icon', 2);
  // Level 1 shows that a page with one feed displays its items without a list between. The link in
  // the description has become the bare word, without address or handler.
  expect([level(), shown('.rssContent')[0]?.innerHTML]).toEqual([1, 'Read']);
  // All four items are tapped, but only two calls follow: the blank link has no tap, and the
  // script is no website, so `openOutside` drops it.
  for (const position of [0, 1, 2, 3]) await tapShown('.rssContent', position);
  expect(phone.calls.map(({ name }) => name).join()).toMatch(
    /^removewebsite:,shareLink,YouTube\S*?,showhttp:\/\/a.example\/it's@@@@@true$/,
  );
  expect(JSON.stringify(phone.calls)).toContain('{"videoid":"abc","videoInfo":""}');
});

// An empty channel and a body that is no feed at all end in the same notice.
test.each([feedOf(), 'Not found'])('a feed without entries says so: %s', async (body) => {
  const phone = startPhone();
  phone.plan({ method: 'outside/feeds/diary.xml', body });
  await newRssPage(serviceAddress('/outside/feeds/diary.xml'));
  expect(await noticed()).toBe('Data not found.');
});

test('a blog’s post without a link has a screen of its own', async () => {
  const phone = startPhone({ definition: BLOGS });
  const posts = [
    {
      title: '',
      authur: 'Nora',
      desc: 'x'.repeat(600),
      contentImg: '<img src="//localhost:1/p.png" onerror="x()">',
    },
    { title: '<b style="position:fixed">T&#119;o</b>', smalldesc: null, desc: 'Long', link: 'b.example/2' },
  ];
  phone.plan({ method: 'blogService', answer: JSON.stringify(posts) });
  getBlog(0);
  await until('the posts', () => shown('.review_page').length > 0);
  // The 600 letters of the first post are cut to 500 and follow the author directly, as the title
  // is empty. In the second title `&#119;` is decoded to `w`, and its tags leave no text behind.
  expect(shown('.review_page').map((row) => row.textContent)).toEqual([`Nora${'x'.repeat(500)}`, 'Two']);
  // A `position:fixed` that survived could lay a stranger's title over the whole app.
  expect(shown('.review_page [style]')).toEqual([]);
  expect(sent(phone, 'blogService')).toEqual([
    { type: 'tumbler', link: 'http://b.example/?a&b', isMedia: '1' },
  ]);
  // The first post has no link, so its tap goes one level deeper, to a screen that shows its
  // picture with a full address and without the error handler.
  await tapShown('.review_page');
  expect([shown('.post-picture')[0]?.innerHTML, level()]).toEqual([
    '<img src="http://localhost:1/p.png" loading="lazy">',
    2,
  ]);
});

test('The items of a feed lie above its list, also after another page’s only feed was down', async () => {
  const row = '<rssFieldrow><link>outside/feeds/notices.xml</link></rssFieldrow>';
  const phone = startPhone({
    definition: `<Rss indexval="0">${row}${row}</Rss><Rss indexval="1">${row}</Rss>`,
  });
  getRSSFeed(0);
  await until('the list', () => shown('.audio_list').length === 2);
  // This failure has to be used up by the second page's feed, since the tap on the list below asks
  // for the same address and must get items.
  phone.plan({ method: 'outside/feeds/notices.xml', status: 500 });
  beginPage({ place: '1' });
  getRSSFeed(1);
  await noticed();
  await tapShown('.audio_list');
  await until('the items', () => shown('.rssContent').length > 0);
  // The list is level 1 and the items are level 2; the feed that failed in between must not have
  // added or removed a level.
  expect(level()).toBe(2);
});

test('No item of a feed is higher than a screen, whatever it holds', async () => {
  const phone = startPhone();
  // The height of a card follows from the app's own style sheets, so measuring without them would
  // prove nothing.
  await loadStyles('structure', 'newUiCSS', 'appTheme', 'appPages');
  const tall = '&lt;table height="30000000"&gt;&lt;tr&gt;&lt;td&gt;a&lt;/table&gt;';
  // Both parts are too tall on purpose: a title of 15,000 characters, and a table that asks for 30
  // million pixels.
  phone.plan({
    method: 'outside/feeds/notices.xml',
    body: feedOf(`<title>${'Tide '.repeat(3000)}</title><description>${tall}</description>`),
  });
  await newRssPage('outside/feeds/notices.xml');
  await until('the item', () => shown('.rssContent')[0]);
  expect(shown('.feed-list .card')[0]!.clientHeight).toBeLessThan(900);
});

test('Without a network a blog raises its alert, and the page stays', async () => {
  const phone = startPhone({ definition: BLOGS });
  // Only the first reading of `onLine` says offline; later ones get the real value again.
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValueOnce(false);
  await getBlogData('http://b.example', 'tumbler');
  expect([phone.dialogs().length, phone.calls]).toEqual([1, []]);
});

// All three answers end in the same alert, but only the server error also asks the user to try
// later.
test.each([
  [{ body: 'error' }, false],
  [{ answer: 'none' }, false],
  [{ status: 500 }, true],
])('the blog service answers %o', async (reply, asksToWait) => {
  const phone = startPhone({ definition: BLOGS });
  phone.plan({ method: 'blogService', ...reply });
  await getBlogData('http://b.example', 'tumbler');
  expect(phone.dialogs().join().includes('after some time')).toBe(asksToWait);
  await expectAlert(phone, 'Data not found.');
});

// The first case reads a fixed feed whatever the blog's address is; the second adds `/feed/` to
// that address. They also differ in markup: the fixed feed loses its `<b>`, the site's feed keeps
// it.
test.each([
  [
    { blogFixedFeeds: { app: 'outside/feeds/diary.xml' }, blogReaderApps: ['app'] },
    'outside/feeds/diary.xml',
    '&lt;u&gt;a',
  ],
  [{ blogSiteFeedApps: ['app'] }, 'outside/site/feed/', '<b>&lt;u&gt;a</b>'],
])('a blog is read from its feed with %o', async (changes, method, markup) => {
  const phone = startPhone();
  useSettings(changes);
  // The escaped `<u>` must stay visible text in both cases: decoding it once too often would turn
  // it into an element.
  phone.plan({ method, body: feedOf('<description><![CDATA[<b>&#60;u&#62;a</b>]]></description>') });
  await getBlogData('outside/site', 'wordpress');
  expect([shown('.feed-text')[0]?.innerHTML, shown('.ui-tappable')]).toEqual([markup, []]);
});

// Here no fixed feed is set, so the blog goes to the host's reader too, and its address is
// exchanged through the map first.
test('some apps hand their feeds to the host', async () => {
  const phone = startPhone();
  useSettings({ rssReaderApps: ['app'], blogReaderApps: ['app'], blogReaderAddressMap: { site: 'mapped' } });
  await newRssPage('feed');
  await getBlogData('site', 'wordpress');
  expect(phone.calls.map(({ name, args }) => `${name} ${args}`)).toEqual([
    'openRssReader feed',
    'openRssReader mapped',
  ]);
});

/**
 * Longer than each of the limits below, so that every cut shows.
 */
const LONG = 'b'.repeat(1200);

// Limits count text and not markup: the picture's 1200-letter address survives while the words
// stop at 150. A post gets 500 characters in all, so `a` in the first paragraph leaves 499 for the
// second. Of nine pictures four remain.
test.each([
  [itemDescription, '<div id="marker-1"><div class="a">b</div></div>', '<p>b</p>'],
  [itemDescription, '<img src="a">b', '<img src="a">b'],
  [
    itemDescription,
    `<style>${LONG}</style><p><img src="${LONG}"></p><p>${LONG}</p><p>c`,
    `<p><img src="${LONG}"></p><p>${'b'.repeat(150)}</p>`,
  ],
  [itemDescription, '<img src="a">'.repeat(9), '<img src="a">'.repeat(4)],
  [postMarkup, `<p>a</p><p>${LONG}</p>`, `<p>a</p><p>${'b'.repeat(499)}</p>`],
  [postText, `&lt;P&gt;a&nbsp;&amp;${'b'.repeat(600)}`, `a&${'b'.repeat(498)}`],
  [addHttpInLink, '<img src="https://a.example">', '<img src="https://a.example">'],
  [addHttpInLink, ' ', ''],
])('short form %#', (shorten, content, expected) => {
  expect(shorten(content)).toBe(expected);
});

// The player itself stays, and only its `autoplay` is taken away.
test('a stranger’s pictures come from the web, and his sounds wait for a tap', () => {
  expect(formatted('<img src="//a.example/p.png"><audio autoplay></audio>').toString()).toBe(
    '<img src="http://a.example/p.png" loading="lazy"><audio></audio>',
  );
});
