/*
 * These tests drive the audio page and its sources on a simulated phone. Each one builds an app
 * definition with one audio section, opens it through `getaudio` or calls a source's own
 * operation, and then looks at what reached `PlayerViewer`, what is on screen and which outside
 * addresses were asked. Replies are planned before the operation that fetches them runs. Track
 * lists are compared as the raw string the player gets, so a change to a separator, a length limit
 * or a fallback word shows up here.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { type Phone, startPhone, until } from '../../test/phone';
import { asked, element, handed, shown, tapOn, textsOf, untilShown } from '../../test/rooms/media';
import { isBusy, level } from '../../test/screens';
import { settings } from '../platform/settings';
import { persistent, session } from '../platform/stores';
import { getaudio } from './audio';
import { dirbleListValue } from './audio/dirble';
import { custom } from './audio/ownSources';
import { rssfeed } from './audio/podcast';
import { soundcloud } from './audio/soundcloud';
import { spotifyyy } from './audio/spotify';

/**
 * The sources are markup placed inside the audio section. `AppName` is stored because `playAudio`
 * falls back to it when a source passes no `appName`.
 */
function start(audioId: string, sources: string): Phone {
  const phone = startPhone({
    definition: element('audio indexval="0"', { audioId, enableAutoPlay: 'YES' }, sources),
  });
  persistent.set('AppName', 'Café');
  return phone;
}

/**
 * Waits for at least `count` handovers and returns the newest. A test that plays twice must pass
 * 2, or the first handover would satisfy the wait at once.
 */
async function played(phone: Phone, count = 1) {
  await until('the player', () => handed(phone, 'PlayerViewer').length >= count);
  return handed(phone, 'PlayerViewer').at(-1);
}

/**
 * The single blanks stand for images left unset, so the icon falls back to the default picture and
 * the cover becomes empty. The kind is also part of the address, which tells the stations' streams
 * apart.
 */
const station = (name: string, plsType: string) =>
  element('customRadio', {
    radiorssPlaylist: name,
    radiorssFeedurl: `http://radio.example/${plsType}`,
    soundRadioRssInnerImage: ' ',
    playerSoundRadioRssInnerImage: ' ',
    plsType,
  });
/**
 * No playlist name is given, so the label falls back to "Sound Cloud". The number in the cover
 * shows which source wrote the shared `soundcloud` key last.
 */
const cloud = (n: number, id: string) =>
  element(`soundCloud indexval="${n}"`, {
    soundCloudPlayListId: id,
    soundCloudUserId: '9',
    soundCloudClientId: 'owner',
    soundCloudInnerImage: `cover${n}.png`,
  });
/**
 * The name has one letter, too short for `named`, so the row is labelled "RSS". The white space
 * around the address has to be trimmed before the fetch.
 */
const PODCAST = element('soundRss', {
  soundRssPlayList: 'x',
  soundRssFeedurl: '\n outside/podcast.xml ',
  palyerSoundrssInnerImage: 'pod.png',
});

// The words of `audioId` are not trimmed, so " soundCloud" with its leading blank matches no
// source, and neither does "constructor". That leaves one row, yet the menu still opens, because
// the whole setting is not a single word of `PLAY_AT_ONCE`. The directory gets its row even
// without an entry in the section.
test.each([
  ['soundRss,soundCloud', ['RSS', 'Sound Cloud']],
  ['soundRss, soundCloud,constructor', ['RSS']],
  ['dirble', ['Dirble']],
  ['beatPort,customradio', ['Beatport', 'Joes FM']],
  ['', []],
])('The kinds "%s" make the menu %j, and nothing plays', (kinds, labels) => {
  // The second element has no address and must give no row.
  const beatport = element('beatPort', { beatportUrl: 'beats.example' }) + element('beatPort');
  const phone = start(
    kinds,
    PODCAST + cloud(0, '3') + station("Joe's&lt;![CDATA[x]]&gt; FM", 'mp3') + beatport,
  );
  getaudio(0);
  expect([textsOf('.audio_list'), level(), handed(phone, 'PlayerViewer')]).toEqual([labels, 1, []]);
});

test('An only playlist plays without a menu, also after the directory has played something', async () => {
  const track = (audioTrackName: string, audioTrackDescription: string) =>
    element('customTrack', { audioTrackName, audioTrackDescription, audioTrackUrl1: 'a.mp3' });
  const tracks = track('n'.repeat(40), 'd'.repeat(60)) + track('Short', '');
  const phone = start('customPlayList', element('custom indexval="0"', { audioCustomBgImage: ' ' }, tracks));
  // With this flag `custom` ignores the page's playlist and plays `serviceAudioUrl` instead.
  session.set('fromServicePage', 'true');
  session.set('serviceAudioUrl', 'shop.mp3');
  custom(0);
  const common = { plsTypeValue: '', type: 'custom', channalNameValue: '', appName: 'Café' };
  // The strict comparison also proves that `enableautoplay` is absent, not merely undefined: no
  // audio page has set it yet. The null cover gets through because a default replaces only
  // undefined.
  expect(await played(phone)).toStrictEqual({
    ...common,
    url: '@@--@@no#####shop.mp3#####velmora',
    imageurl: null,
  });

  // Opening the page sets `fromServicePage` back to "false", so the same operation now reads the
  // playlist. Titles are cut to 31 characters and descriptions to 50, and the brackets stay even
  // around an empty description.
  getaudio(0);
  expect(await played(phone, 2)).toStrictEqual({
    ...common,
    url: `@@--@@${'n'.repeat(31)} (${'d'.repeat(50)})#####a.mp3#####velmora@@--@@Short ()#####a.mp3#####velmora`,
    imageurl: '',
    enableautoplay: 'YES',
  });
  expect(shown('.audio_list')).toEqual([]);
});

test('Each station plays its own stream, with the kind of the last one', async () => {
  const phone = start(
    'gaana,customradio',
    element('gaana') + station('"One"', 'mp3') + station('Two', 'pls'),
  );
  getaudio(0);
  // The `gaana` row has no image, so the first picture in the menu belongs to the first station.
  expect(shown('.audio_list img')[0]?.getAttribute('src')).toBe('images/sound_Cradio_icon.png');
  await tapOn('.audio_list', 1);
  // The first station is tapped, but `plsTypeValue` is "pls": making each row overwrites
  // `state.plsType`, and the second station came last. The part of `appName` after the separator
  // is empty because `disableAutoalbum` is not set.
  expect(await played(phone)).toMatchObject({
    type: 'customRadio',
    plsTypeValue: 'pls',
    url: 'http://radio.example/mp3,',
    imageurl: '',
    channalNameValue: '"One"',
    appName: 'Café#####',
  });
});

// The ids 3 and 2 select the user's tracks and favourites; the long id is taken as a playlist.
test.each([
  ['3', 'users/9/tracks'],
  ['2', 'users/9/favorites'],
  ['77001', 'playlists/77001'],
])('The SoundCloud list %s comes from %s', async (id, path) => {
  // Two sources make a menu instead of playing at once. Its second row leaves `cover1.png` as the
  // cover, also for the first source.
  const phone = start('soundCloud', cloud(0, id) + cloud(1, '3'));
  const tracks = [
    { title: 'One', description: 'Live', stream_url: 's1', artwork_url: 'a-large.jpg' },
    { title: 'Two', description: null, stream_url: 's2', artwork_url: null },
  ];
  // A playlist wraps its tracks in an object, while the two user lists are bare arrays.
  phone.plan({
    method: `outside/soundcloud/${path}`,
    body: JSON.stringify(id.length > 1 ? { tracks } : tracks),
  });
  getaudio(0);
  await tapOn('.audio_list');
  // Title and description are joined without a space, and "-large" in the artwork's address
  // becomes "-t500x500". Missing artwork goes out as the word "null". Streams carry another client
  // id than the request for the list.
  expect(await played(phone)).toMatchObject({
    type: 'soundcloud',
    imageurl: 'cover1.png',
    url: '@@--@@OneLive#####s1?client_id=stream-client#####a-t500x500.jpg@@--@@Two#####s2?client_id=stream-client#####null',
  });
  expect(asked(phone)).toEqual([`soundcloud/${path}?client_id=owner`]);
});

/**
 * Two of the four items can be played: one has no enclosure, and another points to a `file:`
 * address. Only the first has a date.
 */
const EPISODES = `<rss><channel><item><title>${'t'.repeat(40)}</title><pubDate>Monday</pubDate><enclosure url="http://a/1.mp3"/></item>
<item><title>Words only</title></item><item><title>No file of the web</title><enclosure url="file:///data/2.mp3"/></item><item><title>Last</title><enclosure url="http://a/3.mp3"/></item></channel></rss>`;

test.each([
  ['4711', 'Monday'],
  ['dateless', ''],
])('A podcast of the app %s plays the items that have a file', async (app, date) => {
  const phone = start('soundRss', PODCAST);
  persistent.set('applicationID', app);
  settings.podcastNoDateAppIds = ['dateless'];
  phone.plan({ method: 'outside/podcast.xml', body: EPISODES });
  getaudio(0);
  // The date follows the cut title directly, so 31 letters run straight into "Monday". An item
  // without a date adds nothing.
  expect(await played(phone)).toMatchObject({
    imageurl: 'pod.png',
    url: `@@--@@${'t'.repeat(31)}${date}#####http://a/1.mp3#####velmora@@--@@Last#####http://a/3.mp3#####velmora`,
  });
});

test("A listing's feed is fetched from where it has moved, and has no podcast's cover", async () => {
  const phone = start('soundRss', PODCAST);
  Object.assign(settings, { feedOverrideMatch: 'old.example', feedOverrideAddress: 'outside/podcast.xml' });
  // The settings object is shared, so the match is cleared again to keep the override from
  // redirecting feeds in later tests.
  onTestFinished(() => void Object.assign(settings, { feedOverrideMatch: '' }));
  // A cover left from an earlier podcast, which `rssfeed` must overwrite with an empty one.
  session.set('palyerSoundrssInnerImage', 'pod.png');
  session.set('fromServicePage', 'true');
  session.set('serviceAudioUrl', 'http://old.example/feed');
  await rssfeed(0);
  expect(await played(phone)).toMatchObject({ imageurl: '', url: expect.stringContaining('sounds/3.wav') });
});

test('Each entry of the radio directory is a list of its own', async () => {
  const phone = start('dirble', element('dirble', { RadioId: '1' }) + element('dirble', { RadioId: '2' }));
  await dirbleListValue(0);
  // The entries are fetched side by side, so the addresses are sorted before they are compared.
  expect(asked(phone).sort()).toEqual([1, 2].map((id) => `dirble/v1/stations/apikey/radio-key/id/${id}`));
  // Both lists arrive because the entries share one choice; a choice for each would let the later
  // entry silence the earlier.
  expect(handed(phone, 'PlayerViewer').map(({ type }) => type)).toEqual(['drible', 'drible']);
});

test("An artist's albums are counted, those with a picture shown, and a tapped one plays", async () => {
  const phone = start(
    'spotifyradio',
    element('customSpotify', { spotifyrssFeedArtist: 'A &amp; B', spotifyType: 'single' }),
  );
  // Both albums count towards "2 Album", but the one without an image gets no tile.
  const items = [
    { id: 'x', name: 'Bare', images: [] },
    { id: 'y', name: 'A very long name', images: [{ url: 'y.png' }] },
  ];
  const album = { images: [{ url: 'y.png' }], tracks: { items: [{ name: 'Mute', preview_url: null }] } };
  phone.plan({ method: 'outside/spotify/v1/artists/quaysiders/albums', body: JSON.stringify({ items }) });
  phone.plan({ method: 'outside/spotify/v1/albums/y', body: JSON.stringify(album) });
  getaudio(0);
  await tapOn('.audio_list');
  await untilShown('.photo-img', 1);
  // The tile's caption is cut to eight characters. The level is 2 because the albums open above
  // the menu: this source is not in `PLAY_AT_ONCE`, even with a single row.
  expect([textsOf('h3, .insta_photo, .photo-img'), level()]).toEqual([['A & B', '2 Album', 'A very l'], 2]);
  await tapOn('.photo-img');
  expect(await played(phone)).toMatchObject({
    type: 'custom',
    imageurl: 'y.png',
    url: '@@--@@Mute#####null#####velmora',
  });
  expect(asked(phone).slice(0, 2)).toEqual([
    'spotify/v1/search?q=A & B&type=artist',
    'spotify/v1/artists/quaysiders/albums?album_type=single&limit=50',
  ]);
});

test.each([
  ['soundcloud/playlists/5', '{}', () => soundcloud(0, 0)],
  ['podcast.xml', 'Moved', () => rssfeed(0, 0)],
  ['dirble/v1/stations/apikey/radio-key/id/', '{"error":1}', () => dirbleListValue(0)],
  ['spotify/v1/search', '{"artists":{"items":[]}}', () => spotifyyy('Nobody', 'album')],
])('A useless reply from %s leaves the page as it was, with a notice', async (path, body, open) => {
  // No kind is listed and `getaudio` is not called, so the level must still be 0 after the failed
  // load.
  const phone = start('', cloud(0, '5') + PODCAST + element('dirble'));
  phone.plan({ method: `outside/${path}`, body });
  await open();
  expect([handed(phone, 'PlayerViewer'), phone.dialogs(), isBusy(), level()]).toEqual([[], [], false, 0]);
  expect(document.querySelector('.ui-toast')).not.toBeNull();
});

test("A failed request leaves the radio directory's key out of the log", async () => {
  const phone = start('', element('dirble', { RadioId: '1' }));
  const warn = vi.spyOn(console, 'warn');
  phone.plan({ method: 'outside/dirble/v1/stations/apikey/radio-key/id/1', status: 500 });
  await dirbleListValue(0);
  // Exactly one warning with one argument is expected, so a second log line would fail the test as
  // well.
  expect(warn.mock.calls).toEqual([[expect.not.stringContaining('radio-key')]]);
});

test('Of the sounds that are slow to come only the one tapped last plays, once', async () => {
  const phone = start('soundRss', PODCAST + PODCAST.replace('podcast.xml', 'films.xml'));
  // The first feed is held back until `release`, so it arrives after the user has chosen something
  // else.
  phone.plan({ method: 'outside/podcast.xml', body: EPISODES, held: true });
  phone.plan({ method: 'outside/films.xml', body: EPISODES.replace('Last', 'Other'), keep: true });
  const first = rssfeed(0);
  // Both calls open the second podcast. The later one replaces the earlier, so its episodes reach
  // the player once and not twice.
  await Promise.all([rssfeed(0, 1), rssfeed(0, 1)]);
  // The late reply comes in now. `first` must still settle, but without playing.
  await phone.release();
  await first;
  expect(handed(phone, 'PlayerViewer')).toEqual([
    expect.objectContaining({ url: expect.stringContaining('Other') }),
  ]);
});
