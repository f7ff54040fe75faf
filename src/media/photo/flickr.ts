/** A Flickr account: its photostream and its sets as two tabs of one screen, and a set one level deeper. */
import { text } from '../../catalogue/quorvel_language';
import { hideBusy } from '../../platform/busy';
import { type Content, html, type Markup, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { activePage } from '../../platform/pages';
import { session } from '../../platform/stores';
import { alertPopUp } from '../../shell/alerts';
import { loadScreen } from '../../shell/loadScreen';
import { markTab, type Tab, tabs } from '../../ui';
import { albumScreen, albumTile, pictureTiles } from '../album';
import { expectList } from '../requests';
import { showAt, showMoreButton } from '../screens';
import * as flickr from './flickrApi';
import { gallery, PHOTOSTREAM, SETS } from './galleryState';
import { pictureList } from './viewer';

declare module '../../platform/operations' {
  interface Operations {
    flickerScreenpre: typeof flickerScreenpre;
    flickerScreen: typeof flickerScreen;
    downloadCoverImage: typeof downloadCoverImage;
    getSets: typeof getSets;
    openSetsDetail: typeof openSetsDetail;
    getPhotoStream: typeof getPhotoStream;
  }
}

/** The page of the photostream that was drawn last, and the list of sets whose covers are being collected. */
let StreamData: flickr.FlickrReply = {};
/**
 * Kept so that flickerScreen can run again with the same list after each cover.
 */
let StreamData2: flickr.FlickrReply = {};
/**
 * Covers by the position of their set; a set without photos has an empty string.
 */
let setImagesArray: string[] = [];
/**
 * The number of covers collected so far, and thus also the position of the next set to ask for.
 */
let coverImageCounter = 0;

/**
 * Photos are asked for by id, so the name is looked up first. Each further page takes this way
 * again.
 */
export async function openPhotostream(userName: string, page: number): Promise<void> {
  await loadFlickr(
    () => flickr.findUser(userName),
    (reply) => {
      // Only the word 'fail' stops here; a reply without a stat goes on.
      if (reply.stat?.trim() !== 'fail') return flickerScreenpre(reply, userName, page);
      window.alert('failed to upload photos');
      hideBusy();
    },
  );
}

/** Loads a page of the user that the look-up has found. */
async function flickerScreenpre(reply: flickr.UserReply, userName: string, page: number): Promise<void> {
  // When the look-up names no user, the id from the page's definition is used.
  const userId = reply.user?.id ?? gallery.filckrId;
  await loadFlickr(
    () => flickr.photostreamPage(userId, page),
    (stream) => {
      gallery.flickrTabPressed = PHOTOSTREAM;
      showPhotostream(stream, userId, userName);
      // Counted only once the page is drawn. If page 2 is lost after page 1, the count is still 1
      // and page 2 can be asked for again.
      gallery.FlickrPageCount = page;
    },
  );
}

/** Draws a reply on the open tab. The sets wait for their covers, which are fetched one after the other. */
async function flickerScreen(reply: flickr.FlickrReply, userId: string, userName: string): Promise<void> {
  if (gallery.flickrTabPressed === PHOTOSTREAM) return showPhotostream(reply, userId, userName);
  const sets = expectList(reply.photosets?.photoset);
  StreamData2 = reply;
  // Held apart from the counter, so that a cover lands at the set it was asked for even if the
  // counter has moved meanwhile.
  const position = coverImageCounter;
  const uncovered = sets[position];
  if (!uncovered) return showSets(sets, userId, userName);
  await loadFlickr(
    () => flickr.coverOf(uncovered.id),
    (cover) => downloadCoverImage(position, cover, userName, userId),
  );
}

async function downloadCoverImage(position: number, cover: string, userName: string, userId: string) {
  // The user may have gone back to the photostream while a cover was on its way. Going on would
  // draw the list of sets as if it were photos, since flickerScreen goes by the open tab.
  if (gallery.flickrTabPressed !== SETS) return;
  setImagesArray[position] = cover;
  coverImageCounter++;
  await flickerScreen(StreamData2, userId, userName);
}

/**
 * The tab is switched before the request because flickerScreen reads it when the reply comes.
 * Covers and counter start over together, as the counter is the index into the covers.
 */
async function getSets(userId: string, userName: string): Promise<void> {
  gallery.flickrTabPressed = SETS;
  setImagesArray = [];
  coverImageCounter = 0;
  await loadFlickr(
    () => flickr.setsOf(userId),
    (reply) => flickerScreen(reply, userId, userName),
  );
}

/**
 * Draws the kept page again without a request.
 */
function getPhotoStream(userId: string, userName: string): void {
  gallery.flickrTabPressed = PHOTOSTREAM;
  showPhotostream(StreamData, userId, userName);
}

/**
 * Title and count come with the tap on the tile, so only the pictures have to be loaded. The set
 * is drawn one level up while gallery.level stays as it is, which lets both tabs lead back to the
 * account's own level.
 */
async function openSetsDetail(
  setId: string,
  title: string,
  count: number | string,
  userName: string,
  userId: string,
): Promise<void> {
  const choices = [streamTab(userId, userName), tab('View_All_Sets', true, tap('getSets', userId, userName))];
  await loadFlickr(
    () => flickr.picturesOf(setId),
    (pictures) =>
      showAt(gallery.level + 1, albumScreen(head(title, count, 'Photos', choices), photoTiles(pictures))),
  );
}

function showPhotostream(reply: flickr.FlickrReply, userId: string, userName: string): void {
  // A photo without this size stays in the list as undefined, so the positions still match the
  // reply.
  const pictures = expectList(reply.photos?.photo).map((photo) => photo.url_m);
  // Without a total the pictures at hand are the total, and no button for more appears.
  const total = reply.photos?.total ?? pictures.length;
  StreamData = reply;
  gallery.totalImages = total;
  const choices = [tab('Photostream', true), tab('Sets', false, tap('getSets', userId, userName))];
  // Missing numbers become NaN, which compares as false, so the totals alone decide then.
  const isLastPage = Number(reply.photos?.page) >= Number(reply.photos?.pages);
  // With 62 photos the first page holds 50 and is page 1 of 2, so the button shows. The second
  // holds 12, still fewer than 62, and only the check for the last page removes the button.
  const more =
    pictures.length < Number(total) &&
    !isLastPage &&
    showMoreButton(text.showmore_gallery, tap('showmorePhoto', 'Flickr', userName));
  showAt(gallery.level, albumScreen(head(userName, total, 'Photos', choices), photoTiles(pictures), more));
}

function showSets(sets: flickr.FlickrSet[], userId: string, userName: string): void {
  const setTotalImagesArray = sets.map(({ photos }) => photos ?? 0);
  const tiles = sets.map((set, position) => {
    // Apostrophes are dropped here for the caption as well as for the title handed to
    // openSetsDetail.
    const title = set.title?._content?.replaceAll("'", '') ?? '';
    const count = setTotalImagesArray[position] ?? 0;
    return albumTile({
      classes: 'flickr-set',
      picture: setImagesArray[position],
      caption: html`${title}<br>Photo:${count}`,
      action: tap('openSetsDetail', set.id, title, count, userName, userId),
    });
  });
  const choices = [streamTab(userId, userName), tab('Sets', true)];
  // Drawn at the same level as the photostream, since the two are tabs of one screen.
  showAt(gallery.level, albumScreen(head(userName, sets.length, 'Sets', choices), tiles, null, 'flickrSets'));
}

/** The tiles of a screen, whose pictures the viewer gets from now on. */
function photoTiles(pictures: (string | undefined)[]): Markup[] {
  // Both stores are filled from the same list in the same order, so the position in a tile's
  // action names the same picture in each.
  gallery.imageUrlArray = pictures;
  session.set('bigImageUrl', pictureList(pictures));
  return pictureTiles(pictures, (position) => tap('openPhoto', position));
}

/**
 * The selected tab is the first one with a class, and tab gives a class only to the open one. A
 * list of choices therefore needs one that is open.
 */
const head = (name: string, count: Content, word: string, choices: Tab[]): Markup =>
  html`<div class="album_header"><div class="card"><h2><bdi>${name}</bdi></h2>
<span class="pic_count" dir="ltr">${count} <span>${word}</span></span></div>
${tabs(choices, { classes: 'flickr-tab', segmented: true, selected: choices.findIndex(({ classes }) => classes) })}</div>`;

/**
 * An open tab may go without an action, as its screen is already there.
 */
const tab = (label: string, isOpen: boolean, action?: Markup): Tab => ({
  label,
  tap: action,
  classes: isOpen ? 'active' : undefined,
});

const streamTab = (userId: string, userName: string): Tab =>
  tab('Photostream', false, tap('getPhotoStream', userId, userName));

/**
 * Gives the requests of this screen one common way to fail, so callers only say what to load and
 * how to draw it.
 */
const loadFlickr = <Reply>(load: () => Promise<Reply>, draw: (reply: Reply) => unknown): Promise<boolean> =>
  loadScreen({
    load,
    draw,
    failed() {
      // A tab marks itself at the tap, but the screen has stayed.
      markTab(activePage()?.querySelector('.flickr-tab .active'));
      alertPopUp(text.serverresponse_gallery, text.unableloadphotos_gallery);
    },
  });

expose({ flickerScreenpre, flickerScreen, downloadCoverImage, getSets, openSetsDetail, getPhotoStream });
