import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { smallDefinition } from '../../test/definition';
import { hurryTime, pass } from '../../test/ownTime';
import { type Phone, startPhone, until } from '../../test/phone';
import { asked, element, handed, shown, tapOn, textsOf, untilShown } from '../../test/rooms/media';
import { settings } from '../platform/settings';
import { persistent } from '../platform/stores';
import { onBackKeyDown } from '../shell/navigation/backKey';
import { openPage } from '../shell/navigation/openPage';
import { startNow } from '../shell/start/getStarted';
import '../pages/textpage';
import '.';
import { isBusy, level } from '../../test/screens';
import { getvideo } from './video';
import { openRssVideo, ustream_view } from './video/addresses';
import { video_view_for_dailymotion } from './video/dailymotion';
import { facebookVideosPage } from './video/facebookVideos';
import { playYoutubeSong } from './video/playback';
import { video_view } from './video/youtube';

beforeEach(hurryTime);

/** Without sources the page is an empty menu, from which a test opens what it likes. */
function open(videoId = 'none', sources = '', own: Record<string, string> = {}): Phone {
  const values = { videoId, enableShare: '1', openInNativeBrowser: 'NO', openAutoPlay: 'YES', ...own };
  const phone = startPhone({ definition: element('Video indexval="0"', values, sources) });
  getvideo(0);
  return phone;
}

/** The last thing that the host was asked to show or play. */
function lastAsked(phone: Phone): unknown[] {
  const call = phone.calls.filter(({ name }) => name !== 'removewebsite:').at(-1);
  return call ? [call.name, ...call.args] : [];
}

const source = (tag: string, address: string) => element(tag, { [`${tag}Url`]: ` ${address} ` });
const VIMEO = source('vimeo', 'https://vimeo.com/cafe?a&amp;b');

test('The menu follows the order of the types, and a page without any says so', async () => {
  const sources = `${element('Youtube')}${element('ooyala', { ooyalaContentId: 'clip' })}${source('m3u8', 'x')}
${element('VimeoCat', { catName: "Joe's" })}${element('DailymotionCat', { catName: "Ann's" })}`;
  const phone = open('ooyala,m3u8,YouTube, m3u8,DailyMotionCat,VimeoCat', sources, {
    ooyalaApikey: 'code.secret',
  });
  expect(textsOf('.quorvel-list')).toEqual(['ooyala', 'm3u8', 'youtube', "Ann's", 'Joes']);
  await tapOn('.quorvel-list');
  expect(lastAsked(phone)).toEqual(['openOoyalaVideoPlayer', 'code', 'clip']);
  getvideo(1);
  expect(phone.dialogs().join()).toContain('Data not found !');
  expect(open(' ').dialogs().join()).toContain('Data not found !');
});

test('A category alone lists its films, also behind one that holds another', async () => {
  const films = (...names: string[]) =>
    names.map((youtubeCustomName) => element('Youtube', { youtubeCustomName })).join('');
  const category = (number: number, inner: string) =>
    element(`YoutubeCat indexval="${number}"`, { catName: `Folder ${number}` }, inner);
  open('YouTube,YouTubeCat', category(0, category(1, films('A', 'B'))) + category(2, films('C', 'D')));
  expect(textsOf('.quorvel-list')).toEqual(['Folder 0', 'Folder 2']);
  await tapOn('.quorvel-list', 1);
  expect(textsOf('.quorvel-list')).toEqual(['C', 'D']);
  open('YouTube', category(0, films('E', 'F')));
  expect(textsOf('.quorvel-list')).toEqual(['E', 'F']);
});

test("Other pages' videos go to the phone's app until a video page wants the host's players", () => {
  const phone = startPhone();
  playYoutubeSong('abc', ' ');
  expect(lastAsked(phone)).toEqual(['switchToNativeDeviceApp', 'https://m.youtube.com/watch?v=abc', true]);
  const later = open();
  playYoutubeSong('abc', ' ');
  expect(handed(later, 'YouTube')).toStrictEqual([{ videoid: 'abc', videoInfo: ' ', autoPlay: 'YES' }]);
});

test('Back on a text page, its films go by the video page that was opened since', async () => {
  const film = element('custom indexval="0"', {}, element('gallery', { customUrl: 'a.mp4' }));
  const films = element('Video indexval="0"', { videoId: 'custom', openInNativeBrowser: 'NO' }, film);
  const entries = { pageid: 'textpage,video', pageNewid: 'Story,Films', autoLoadFirstPage: 'NO' };
  const phone = startPhone({ definition: smallDefinition(entries, films) });
  startNow();
  openPage(0);
  await until('the text page', () => shown('.text-page')[0]);
  openPage(1);
  await until('the film', () => phone.calls.some(({ name }) => name === 'liveVideoPlayMethod'));
  shown('.text-page')[0]?.click();
  playYoutubeSong('abc', ' ');
  expect(handed(phone, 'YouTube')).toHaveLength(1);
});

const live = (address: string) => ['liveVideoPlayMethod', address, 'NO', 'YES'];
const web = (address: string) => [`show${address}@@@@@true`];

test.each([
  ['list', 'rtsp://a/b', live, 1],
  ['list', 'rtmp://a/b', live, 1],
  ['list', 'http://a/b.MP4', web, 2],
  ['ustream', 'RTMP://a/b', live, 1],
  ['ustream', 'http://a/b?f=.m3u8', live, 1],
  ['ustream', 'http://a/rtsp.mpg', web, 2],
  ['m3u8', 'http://a/live', live, 1],
  ['m3u8', 'https://www.youtube.com/live', web, 2],
])('From a %s, %s finds its player', async (from, address, expected, at) => {
  const phone = open();
  await (from === 'list' ? openRssVideo(address) : ustream_view(address, 0, from));
  expect([lastAsked(phone), level()]).toEqual([expected(address), at]);
});

test('The app that checks addresses refuses a secure page, but no film', () => {
  const phone = open('none', '', { openInNativeBrowser: 'no' });
  const alert = vi.spyOn(window, 'alert').mockImplementation(() => {});
  persistent.set('applicationID', 'strict');
  settings.videoUrlCheckAppId = 'strict';
  onTestFinished(() => void Object.assign(settings, { videoUrlCheckAppId: '' }));
  for (const address of ['https://a/page', 'https://a/b.mp4', 'http://a/page']) openRssVideo(address);
  expect(alert.mock.calls).toEqual([['Url not supported.']]);
  expect(phone.calls.slice(-2).map(({ name }) => name)).toEqual([
    'liveVideoPlayMethod',
    'switchToNativeDeviceApp',
  ]);
});

test.each(['javascript:alert(1)', 'intent://a#Intent;end', 'file:///sdcard/a'])(
  "A feed's address %s doesn't reach the phone's app",
  (address) => {
    const phone = open('none', '', { openInNativeBrowser: 'YES' });
    openRssVideo(address);
    expect(phone.calls.flatMap(({ args }) => args)).not.toContain(address);
  },
);

test.each([
  ['rtmp://a/live', 'rtmp://a/live'],
  [' mms://a/live ', 'mms://a/live'],
  ['a.example/live', 'http://a.example/live'],
])('The phone’s app gets "%s" as "%s"', (address, handedOver) => {
  const phone = open('none', '', { openInNativeBrowser: 'YES' });
  openRssVideo(address);
  expect(lastAsked(phone)).toEqual(['switchToNativeDeviceApp', handedOver, true]);
});

const uploads = (...addresses: string[]) =>
  element(
    'custom indexval="0"',
    {},
    addresses.map((customUrl) => element('gallery', { customUrl })).join(''),
  );

test.each([
  ['1', 'block'],
  [' ', 'none'],
  ['0', 'none'],
])('With the share setting "%s" the icon is %s; sharing plays nothing', async (enableShare, display) => {
  const phone = open('custom', uploads("it's.mp4", 'b.mp4'), { enableShare });
  await tapOn('.share-icon button');
  expect([lastAsked(phone), level()]).toEqual([['shareLink', "it's.mp4"], 1]);
  expect(shown('.share-icon')[0]?.style.display).toBe(display);
  await tapOn('.video', 1);
  expect(lastAsked(phone)).toEqual(live('b.mp4'));
});

const SEARCH = 'youtube/youtube/v3/search?';
const words = (q: string) => `${SEARCH}part=snippet &q=${q}&type=video &key=search-key`;
const user = (name: string) =>
  `youtube/youtube/v3/channels?part=contentDetails&maxResults=50&order=date&forUsername=${name}&key=playlist-key`;
const playlist = (id: string) =>
  `youtube/youtube/v3/playlistItems?part=snippet&maxResults=50&order=date&playlistId=${id}&key=playlist-key`;

test.each([
  [
    'channel',
    'UC1',
    '',
    [`${SEARCH}channelId=UC1&mime=true&part=snippet&maxResults=50&order=date&key=search-key`],
    '',
  ],
  ['channel', 'a & b', '', [words('a & b')], ''],
  ['user', ' quorvelcafe ', '', [user('quorvelcafe'), playlist('UUcafe')], 'UUcafe'],
  ['user', 'nobody', '', [user('nobody'), words('nobody')], ''],
  ['playlist', 'name', 'PL1', [playlist('PL1')], 'PL1'],
])(
  'The YouTube %s "%s" reaches the player with its whole list',
  async (kind, name, id, requests, playlistkey) => {
    const phone = open();
    await video_view(kind, name, id, 0);
    // A tap would give the page in view its own player back.
    expect(isBusy()).toBe(true);
    await until('the player', () => handed(phone, 'YouTube').length);
    const videoInfo = 'Pouring a heart2024-06-28T00 00 00 000Z';
    expect(asked(phone)).toEqual(requests);
    expect(handed(phone, 'YouTube')[0]).toEqual({
      videoid: 'film0',
      videoInfo,
      autoPlay: 'YES',
      dynamicchannelId: name.trim(),
      channellist: kind,
      playlistkey,
      videoandvideoinfo: [`film0__${videoInfo}`, ...Array(4).fill(expect.stringMatching(/^film\d__/))],
    });
  },
);

test.each([
  ['youtube/youtube/v3/search', '{"items":[]}', 1, () => video_view('search', 'x')],
  ['youtube/youtube/v3/search', '{"error":1}', 0, () => video_view('search', 'x')],
  ['youtube/feeds/api/users/x/subscriptions', '<feed/>', 1, () => video_view('', 'x')],
  ['youtube/feeds/api/users/x/subscriptions', '<html/>', 0, () => video_view('', 'x')],
  ['dailymotion/videos', '{"list":[]}', 1, () => video_view_for_dailymotion('search', 'x', 0)],
  ['graph/oauth/access_token', '{"error":1}', 0, () => facebookVideosPage('quorvelcafe')],
])('After %s has answered %s the menu stays, below %i alerts', async (path, body, alerts, load) => {
  const phone = open();
  phone.plan({ method: `outside/${path}`, body });
  await load();
  expect([phone.dialogs().length, asked(phone).length, isBusy(), level()]).toEqual([alerts, 1, false, 1]);
});

test.each(['search', 'watch'])('No player opens for a YouTube %s that the user has left', async (kind) => {
  const phone = open();
  await video_view(kind, 'film');
  onBackKeyDown();
  pass(1000);
  expect(handed(phone, 'YouTube')).toEqual([]);
});

test('A Dailymotion address that names no video gets a notice', async () => {
  const phone = open();
  phone.plan({ method: 'outside/dailymotion/video/x', body: '{"error":1}' });
  await video_view_for_dailymotion('url', 'https://a/video/x', 0);
  expect([document.querySelectorAll('.ui-toast').length, level()]).toEqual([1, 1]);
});

test("YouTube's older feed comes in pages that replace each other", async () => {
  const phone = open();
  await video_view('', 'cafe');
  await tapOn('.show-more');
  await untilShown('.video', 4);
  expect(asked(phone)).toContain('youtube/feeds/api/users/cafe/uploads?start-index=51&max-results=50&v=2');
  expect([shown('.show-more'), level()]).toEqual([[], 2]);
  await tapOn('.video');
  expect(handed(phone, 'YouTube')[0]).toMatchObject({
    videoid: 'film50',
    videoInfo: expect.not.stringContaining(':'),
  });
});

test('One press of the back key leads from a Vimeo list to the menu', async () => {
  const phone = open('Vimeo', VIMEO + VIMEO);
  phone.plan({ method: 'getVimeoJson', answer: 'no data found' });
  await tapOn('.quorvel-list');
  await until('the alert', () => phone.dialogs().join().includes('No data found'));
  phone.press('OK');
  await tapOn('.quorvel-list');
  await tapOn('.video', 1);
  expect([lastAsked(phone), level()]).toEqual([['playvimeo:2'], 2]);
  expect(phone.received()[0]?.fields[0]).toEqual(['url', 'https://vimeo.com/cafe?a&b']);
  onBackKeyDown();
  await untilShown('.quorvel-list', 2);
});

const dailymotion = (...entries: [listtype: string, dailymotionURL: string][]) =>
  element(
    'DailymotionCat indexval="0"',
    {},
    entries
      .map(([listtype, dailymotionURL]) => element('DailymotionVideoIndex', { listtype, dailymotionURL }))
      .join(''),
  );

test.each([
  ['Vimeo', VIMEO],
  ['YouTubeCat', element('YoutubeCat indexval="0"', {}, element('Youtube', { username: 'cafe' }))],
  ['DailyMotionCat', dailymotion(['url', 'https://a/video/film3'])],
])("The only list of a %s page is the page's first screen", async (type, sources) => {
  open(type, sources);
  await until('the list', () => shown('.video').length);
  expect(level()).toBe(1);
});

test('Back returns to the menu from each source, also after a category that had one entry', async () => {
  const phone = open(
    'YouTubeCat,Rss,m3u8,custom',
    `${element('YoutubeCat indexval="0"', {}, element('Youtube', { username: 'cafe' }))}${source('rssvideo', 'outside/films.xml')}
${source('m3u8', 'https://www.youtube.com/live')}${uploads('https://a.example/page')}`,
  );
  phone.plan({
    method: 'outside/films.xml',
    body: '<rss><item><title>A</title><guid>http://a</guid></item></rss>',
  });
  for (const at of [0, 1, 2, 3]) {
    await tapOn('.quorvel-list', at);
    await until('what it opens', () => shown('.quorvel-list').length === 0);
    expect(level()).toBe(2);
    onBackKeyDown();
    await untilShown('.quorvel-list', 4);
  }
});

test('A slow feed is listed when it comes; an item plays its second version, its first, or its id', async () => {
  const items = [
    '<media:content url="http://a.mp4"/><media:content url="http://b.mp4"/>',
    '<content url="http://c.mp4"/>',
    '<guid>d.mp4</guid>',
    '',
    '<guid>file:///data/keys.mp4</guid>',
    '<guid>http://e/page@@@@@false</guid>',
  ];
  const body = `<rss xmlns:media="m">${items.map((item) => `<item><title>&lt;i></title>${item}</item>`).join('')}</rss>`;
  const phone = open('Rss', source('rssvideo', 'outside/films.xml'));
  phone.plan({ method: 'outside/films.xml', body, delay: 1100 });
  await untilShown('.video', 4);
  expect([textsOf('h3')[0], level()]).toEqual(['<i>', 1]);
  for (const row of shown('.video')) row.click();
  const asked = phone.calls.slice(-4).map(({ name, args }) => args[0] ?? name);
  expect(asked).toEqual(['http://b.mp4', 'http://c.mp4', 'http://d.mp4', 'showhttp://e/pagefalse@@@@@true']);
});

test.each(['{"access_token":"tok"}', '"access_token=tok"'])(
  "With the token %s Facebook's videos are added once, and the token stays out of the page",
  async (body) => {
    const phone = open('Facebook', element('Facebook', { username: 'quorvelcafe' }));
    phone.plan({ method: 'outside/graph/oauth/access_token', body });
    await untilShown('.photo-img', 9);
    expect(document.body.innerHTML).not.toContain('access_token');
    await Promise.all([tapOn('.show-more'), tapOn('.show-more')]);
    await untilShown('.photo-img', 14);
    expect(textsOf('.insta_photo, .show-more')).toEqual(['14 VIDEOS']);
    expect(asked(phone).slice(3)).toEqual(['graph/2002/videos?fields=picture&access_token=tok&after=film8']);
    await tapOn('.photo-img');
    expect([lastAsked(phone), level()]).toEqual([
      web('https://www.facebook.com/video/embed?video_id=film0'),
      2,
    ]);
    await until('the music to end', () => phone.requests().includes('exitmusicplayer:'));
  },
);

test('A Dailymotion search keeps its words whole, grows once by a page, and its video returns to it', async () => {
  const phone = open('DailyMotionCat', dailymotion(['Search', 'Rock &amp; Roll+'], ['user', 'x']));
  await tapOn('.quorvel-list');
  await Promise.all([tapOn('.show-more'), tapOn('.show-more')]);
  await untilShown('.video', 8);
  const fields = 'fields=tags,thumbnail_large_url,owner,description,id,title,thumbnail_url';
  expect(asked(phone)).toEqual(
    [1, 2].map((n) => `dailymotion/videos?search=Rock & Roll+&${fields}&page=${n}&limit=50`),
  );
  expect(phone.received()[0]?.fields[0]).toEqual(['search', 'Rock & Roll+']);
  await tapOn('.video', 5);
  expect(lastAsked(phone)).toEqual(web('https://www.dailymotion.com/embed/video/film5'));
  onBackKeyDown();
  await untilShown('.video', 8);
  expect([shown('.show-more'), level()]).toEqual([[], 2]);
});
