/*
 * Runs the photo pages on a simulated phone and checks what the user sees and what the viewer is
 * handed. A test builds a definition, plans replies where it needs its own, opens the page and
 * taps through it. It then compares texts, the level of the screen, the last data for the viewer
 * and the addresses that were asked. Plans for one address are used up in the order in which they
 * were made, so that order is part of a test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { hurryTime } from '../../test/ownTime';
import { type Phone, startPhone, until } from '../../test/phone';
import { asked, element, handed, shown, tapOn, textsOf, untilShown } from '../../test/rooms/media';
import { leaveScreen } from '../platform/visits';
import { onBackKeyDown } from '../shell/navigation/backKey';
import { keepValues } from '../shell/navigation/keptValues';
import '.';
import { isBusy, level } from '../../test/screens';
import { photo_gallery } from './gallery';
import { customUploadedImages } from './photo/customAlbum';
import { showPicasaImages } from './photo/photoServices';

beforeEach(hurryTime);

/**
 * The plans are laid before the page opens, because an only source starts loading at once.
 */
function open(photoId: string, sources: string, plans: Record<string, unknown> = {}): Phone {
  const phone = startPhone({
    definition: element('photo indexval="0"', { photoId, photoShare: '1' }, sources),
  });
  for (const [method, body] of Object.entries(plans)) plan(phone, method, body);
  photo_gallery(0);
  return phone;
}

/** A number is a status. */
function plan(phone: Phone, method: string, body: unknown): void {
  // A string goes out untouched, so a test can send joined documents or a script; anything else is
  // sent as JSON.
  if (typeof body === 'number') phone.plan({ method, status: body });
  else phone.plan({ method, body: typeof body === 'string' ? body : JSON.stringify(body) });
}

/**
 * Waits for the end of the busy state as well as for the message, so the next tap does not meet a
 * screen that is still loading.
 */
async function dismiss(phone: Phone, message: string): Promise<void> {
  await until('the alert', () => phone.dialogs().join().includes(message) && !isBusy());
  phone.press('OK');
}

/**
 * The latest hand-over only, or undefined when there has been none.
 */
const viewed = (phone: Phone) => handed(phone, 'Photo').at(-1);
/**
 * The number serves as the album's index and as part of its name; the photos become its children
 * in the given order.
 */
const album = (n: number, ...photos: [image: string, title: string][]) =>
  element(
    `CustomAlbum indexval="${n}"`,
    { CustomName: `Album ${n}` },
    photos.map(([photoImage, photoTitle]) => element('photolist', { photoImage, photoTitle })).join(''),
  );

test("The owner's album hands over its pictures in forms that can't shift each other", async () => {
  // The viewer gets its pictures as a comma list, so the comma in the first name has to arrive as
  // %2C, or two pictures would look like three.
  const phone = open(
    'Custom,Other',
    album(0, ["Joe's a,b.png", 'Untitled'], ['c.png', '&lt;b>']) + album(1, ['one.png', '']),
  );
  // This album holds one picture, which opens without a screen of its own: the level stays 1.
  await tapOn('.quorvel-list', 1);
  expect([viewed(phone), level(), isBusy()]).toEqual([
    { videoid: 0, videoInfo: 'one.png', photoShare: '1' },
    1,
    false,
  ]);
  // The title 'Untitled' is left out, and the escaped one appears as the text <b> instead of
  // becoming an element.
  await tapOn('.quorvel-list', 0);
  expect([textsOf('.insta_photo, .customphoto-img'), level()]).toEqual([['2 Photos', '', '<b>'], 2]);
  await tapOn('.photo-img', 1);
  expect(viewed(phone)).toEqual({ videoid: 1, videoInfo: 'Joe%27s%20a%2Cb.png,c.png', photoShare: '1' });
});

test('The viewer learns that the owner allows no sharing', () => {
  const section = element('photo indexval="0"', { photoShare: '0' }, album(0, ['one.png', '']));
  const phone = startPhone({ definition: section });
  // Called without photo_gallery before it, so the section with photoShare has to be set by
  // customUploadedImages itself.
  customUploadedImages(0, 0);
  expect(viewed(phone)?.photoShare).toBe('0');
});

test('An only source is the first screen; a Picasa album with a one-letter name has that of its user', async () => {
  // The quotes around the album's name are dropped, which leaves the one letter a. The user's name
  // of 30 letters is cut to 27 in the heading but goes whole into the address.
  const phone = open('Picasa', element('Picasa', { PicasaUserName: 'u'.repeat(30), PicasaAlbumName: `"a'` }));
  await untilShown('.photo-img', 11);
  expect([textsOf('h3, .insta_photo'), level()]).toEqual([['u'.repeat(27), '11 Photos'], 1]);
  expect(asked(phone)).toEqual([`picasa/data/feed/api/user/${'u'.repeat(30)}/album/a`]);
});

const PROXY = 'mobile_api/instagram.php';
const INSTAGRAM = element('Instagram', {
  InstagramUserName: 'cafe',
  InstagramUserToken: 't',
  InstagramUserId: '7',
});
/**
 * The least that makes a post with a picture; captions, likes or comments are added by the caller.
 */
const post = (url: string, more = {}) => ({ images: { low_resolution: { url } }, ...more });

test('A further page of Instagram begins at position 20, also after one that failed', async () => {
  const account = { data: { counts: { media: 3, followed_by: 4, follows: 5 } } };
  const data = [
    post('a', { caption: { text: 'Hot, fresh' }, likes: { count: 2 } }),
    post('b', { caption: null }),
  ];
  // Two documents in one reply, the account before the posts. The reader takes the last one as the
  // posts.
  const first = `${JSON.stringify(account)}like$$$@$$$&&${JSON.stringify({ data, pagination: { next_url: 'n?a&b' } })}`;
  const phone = open('Instagram', INSTAGRAM, { [PROXY]: first });
  await untilShown('.photo-img', 2);
  // The account of another photo page, which is called off.
  const giveBack = keepValues('photo');
  // Its token u and id 8 must leave no trace: the last request below still has to carry userid=7
  // and token t.
  const other = showPicasaImages('Instagram', 'bar', '', 'u', '8');
  leaveScreen();
  await other;
  giveBack();
  // The first tap on the button meets the failure and the second gets the page, which must still
  // begin at 20.
  plan(phone, PROXY, 500);
  plan(phone, PROXY, { data: [post('c', { comments: { count: 1 } })] });
  await tapOn('.show-more');
  await dismiss(phone, 'Album is empty');
  await tapOn('.show-more');
  await tapOn('.photo-img', 2);
  // The first page fills positions 0 and 1 and the next starts at 20, so 19 commas lie between b
  // and c. The third tile is therefore picture 20.
  const gap = ','.repeat(19);
  expect(viewed(phone)).toEqual({
    videoid: 20,
    videoInfo: `a,b${gap}c`,
    pictext: `Hot fresh,${gap}`,
    piclikes: `2 likes,0 likes${gap}0 likes`,
    piccomments: `0 comments,0 comments${gap}1 comments`,
    photoShare: '1',
  });
  // The last page names no next one, so the button is gone and only the three counts are left.
  expect(textsOf('.insta_photo, .show-more')).toEqual(['3 Photos', '4 Followed By', '5 Follows']);
  expect(asked(phone).at(-1)).toBe(`${PROXY}?userid=7&InstagramUserToken=t&page=1&next=n?a&b`);
});

test('An Instagram account that fails to come is an empty album', async () => {
  // A failed first page still draws a screen with zeros, where a failed further page brings an
  // alert.
  open('Instagram', INSTAGRAM, { [PROXY]: 500 });
  await untilShown('.insta_photo', 3);
  expect(textsOf('.insta_photo, .photo-img, .show-more')).toEqual(['0 Photos', '0 Followed By', '0 Follows']);
});

/**
 * The parts between the underscores show up below as the id in the address, the heading and the
 * number of photos.
 */
const FACEBOOK = element('FacebookAlbum', { FacebookAlbumName: '1001___cafe___31' });
const PINTEREST = element('Pinterest', { PinterestUserName: 'cafe' });

test('A Facebook album grows by pages and hands over full sizes; the pins after it are only their own', async () => {
  const phone = open('FacebookAlbum,Pinterest', FACEBOOK + PINTEREST);
  await tapOn('.quorvel-list');
  await tapOn('.show-more');
  await untilShown('.photo-img', 31);
  expect([textsOf('h3, .insta_photo, .show-more'), level()]).toEqual([['cafe', '31 Photos'], 2]);
  await tapOn('.photo-img');
  // Each of the 31 addresses must be the full size, those of the second page included.
  expect(String(viewed(phone)?.videoInfo).match(/\?large/g)).toHaveLength(31);
  expect(asked(phone)).toEqual(['graph/1001/photos?access_token=app|key', 'graph/1001/photos?after=25']);

  onBackKeyDown();
  await tapOn('.quorvel-list', 1);
  await untilShown('.photo-img', 8);
  await tapOn('.photo-img', 3);
  // No photoShare, captions or likes may be left over from the Facebook album that was open
  // before.
  expect(Object.keys(viewed(phone) ?? {})).toEqual(['videoid', 'videoInfo']);
  expect([viewed(phone)?.videoid, textsOf('.insta_photo')]).toEqual(['3', ['8 Pins']]);
});

test("A further page's address carries the token, and so is never asked in the clear", async () => {
  const first = {
    data: [{ picture: 'a.png' }],
    paging: { next: 'http://127.0.0.1:1/photos?access_token=t' },
  };
  const phone = open('FacebookAlbum', FACEBOOK, { 'outside/graph/1001/photos': first });
  // Spying on the request object itself shows the address exactly as it is finally opened, with
  // its scheme.
  const opened = vi.spyOn(XMLHttpRequest.prototype, 'open');
  await tapOn('.show-more');
  // The request to this address fails, which ends the wait with the usual alert.
  await dismiss(phone, 'Album is empty');
  expect(opened.mock.calls.map(([, address]) => address)).toContain(
    'https://127.0.0.1:1/photos?access_token=t',
  );
  // Puts the real method back for the tests that follow.
  opened.mockRestore();
});

// One reply arrives but holds an error instead of photos, the other is a plain 404. Both must end
// in the same alert.
test.each([
  ['outside/graph/1001/photos', 0, { error: {} }],
  ['outside/pinterest/v3/pidgets/users/cafe/pins/', 1, 404],
])('When %s fails the menu stays', async (path, row, reply) => {
  const phone = open('FacebookAlbum,Pinterest', FACEBOOK + PINTEREST, { [path]: reply });
  await tapOn('.quorvel-list', row);
  await dismiss(phone, 'Album is empty');
  // Level 1 is the menu, so no empty album has been put on top of it.
  expect(level()).toBe(1);
});

const FLICKR = 'outside/flickr';
/**
 * The id is quoted on purpose: it has to reach Flickr as 42.
 */
const account = (FlickrUserName = 'quorvelcafe') =>
  element('Flickr', { FlickrUserName, FlickrUserId: "'42'" });

test('The photostream goes on with the page after the last one drawn, and its tab shows that again', async () => {
  const phone = open('Flickr', account());
  await untilShown('.photo-img', 50);
  // This answers the look-up without a user, so the id 42 of the definition steps in; the 500 then
  // hits the page of photos.
  plan(phone, FLICKR, { stat: 'ok' });
  plan(phone, FLICKR, 500);
  await tapOn('.show-more');
  await dismiss(phone, 'Unable to load Photos !');
  await tapOn('.show-more');
  // The second page replaces the 50 pictures of the first, and being the last it has no button.
  await untilShown('.photo-img', 12);
  expect(shown('.show-more')).toEqual([]);
  // Keeps only the requests for photos. Page 2 appears twice, because the failed attempt must not
  // advance the count.
  const pages = asked(phone).flatMap((request) => /user_id=.*&page=\d/.exec(request) ?? []);
  expect(pages).toEqual(
    ['4711@N01&per_page=50&page=1', '42&per_page=50&page=2', '4711@N01&per_page=50&page=2'].map(
      (q) => `user_id=${q}`,
    ),
  );

  // The second tab lists the sets, and a set opens one level deeper while its own tab is marked.
  await tapOn('.flickr-tab > *', 1);
  await tapOn('.flickr-set', 1);
  await untilShown('.photo-img', 6);
  expect([textsOf('h2, .pic_count, .active'), level()]).toEqual([
    ['In the cup', '6 Photos', 'View_All_Sets'],
    2,
  ]);
  // The tab leads back to level 1 and to the page drawn last, so the viewer gets 12 pictures and
  // not 62.
  await tapOn('.flickr-tab > *', 0);
  await tapOn('.photo-img', 11);
  expect([String(viewed(phone)?.videoInfo).split(',').length, level()]).toEqual([12, 1]);
});

test('A cover is read and never run; a set without one keeps its tile, and a lost one ends the wait', async () => {
  const phone = open('Flickr', account());
  await untilShown('.photo-img', 50);
  const sets = {
    photosets: { photoset: ['a', 'b'].map((id) => ({ id, photos: 3, title: { _content: `${id}'s` } })) },
  };
  // The script comes in place of the first cover. Had it run, the page would be gone; instead
  // loading fails and the mark returns to the tab whose screen stayed.
  for (const reply of [sets, 'document.body.remove()']) plan(phone, FLICKR, reply);
  await tapOn('.flickr-tab > *', 1);
  await dismiss(phone, 'Unable to load Photos !');
  expect(textsOf('[aria-selected="true"]')).toEqual(['Photostream']);

  // The list, then a cover reply without photos for set a, then one wrapped in a function call for
  // set b.
  for (const reply of [
    sets,
    { photoset: { photo: [] } },
    'jsonFlickrApi({"photoset":{"photo":[{"url_s":"b.png"}]}});',
  ]) {
    plan(phone, FLICKR, reply);
  }
  await tapOn('.flickr-tab > *', 1);
  await untilShown('.flickr-set', 2);
  // The apostrophe of a's is dropped from the title, and a tile without a cover has no image
  // element, hence undefined.
  const tiles = shown('.flickr-set').map((tile) => [
    tile.textContent,
    tile.querySelector('img')?.getAttribute('src'),
  ]);
  expect(tiles).toEqual([
    ['asPhoto:3', undefined],
    ['bsPhoto:3', 'b.png'],
  ]);
});

test('A user whom Flickr does not know is told, and the overlay goes', async () => {
  // This message goes through window.alert directly, so it is replaced here to be observed.
  const alert = vi.spyOn(window, 'alert').mockImplementation(() => {});
  open('Flickr', account('nobody'));
  // The overlay is hidden only after the alert returns, so both are waited for.
  await until('the end', () => alert.mock.calls.length > 0 && !isBusy());
  expect(alert).toHaveBeenCalledWith('failed to upload photos');
});

test('An album that comes after the user has left is not drawn', async () => {
  open('', '');
  const loading = showPicasaImages('Pinterest', 'cafe', '');
  onBackKeyDown();
  // Awaiting the load to its end gives a late drawing the chance to show up.
  await loading;
  expect([document.querySelector('.photo-img'), isBusy()]).toEqual([null, false]);
});
