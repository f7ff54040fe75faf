/** Fetches the albums of the photo services, page by page. */
import { text } from '../../catalogue/quorvel_language';
import { askProxy, proxyAddress } from '../../pages/profiles/socialProxy';
import { queryOf } from '../../platform/addresses';
import { expose } from '../../platform/operations';
import { pause } from '../../platform/pause';
import { settings } from '../../platform/settings';
import { fetchText } from '../../platform/web';
import { alertPopUp, checkNetworkConnection } from '../../shell/alerts';
import { loadScreen } from '../../shell/loadScreen';
import { nextLevel } from '../../shell/navigation/way';
import { askOutside } from '../requests';
import { type AlbumPage, albumPage, type FacebookPhotos } from './albumPages';
import { openPhotostream } from './flickr';
import { gallery, type PhotoSource } from './galleryState';
import { PicasaScreen, PicasaScreen1, type Pins, showAlbumWith } from './serviceAlbum';

declare module '../../platform/operations' {
  interface Operations {
    showPicasaImages: typeof showPicasaImages;
    showmorePhoto: typeof showmorePhoto;
  }
}

/** Opens a source of any of the services; the last two values are Instagram's. */
export async function showPicasaImages(
  kind: PhotoSource,
  userName: string,
  albumName: string,
  token = '',
  userId = '',
): Promise<void> {
  gallery.typegallery = kind;
  if (!checkNetworkConnection()) return;
  gallery.showMore = 0;
  gallery.level = nextLevel('#contentHolder2');
  gallery.prevNoOfImages = 0;
  // Not into the same object: an album of another photo page still asks by it.
  gallery.instagram = { ...gallery.instagram, token, userId };
  if (kind === 'Flickr') await openPhotostream(userName, 1);
  else if (kind === 'Facebook') await openFacebookAlbum(albumName);
  else if (kind === 'Pinterest') await openPins(userName);
  else await openAlbum(kind, userName, albumName);
}

/** A request that fails shows as an empty album. */
function openAlbum(kind: 'Picasa' | 'Instagram', userName: string, albumName: string): Promise<boolean> {
  const address =
    kind === 'Picasa'
      ? `${settings.picasaApi}/data/feed/api/user/${userName}/album/${albumName}`
      : instagramAddress();
  return loadAlbum(
    () => pause(100).then(() => askProxy(address)),
    (reply) => PicasaScreen(reply, kind, albumName.length < 2 ? userName : albumName),
  );
}

function openFacebookAlbum(album: string): Promise<boolean> {
  const [id = '', userName = '', total = ''] = album.split('___');
  gallery.totalImagesForFacebook = total;
  const query = queryOf({ access_token: settings.facebookAppAccessToken });
  return loadAlbum(
    () => askOutside<FacebookPhotos>(`${settings.facebookGraphApi}/${id}/photos?${query}`),
    (reply) => PicasaScreen(reply, 'FacebookAlbum', userName),
  );
}

const openPins = (userName: string): Promise<boolean> =>
  loadAlbum(
    () => askOutside<Pins>(`${settings.pinterestApi}/v3/pidgets/users/${userName}/pins/`),
    (reply) => PicasaScreen1(reply, userName),
  );

/** How many positions a page takes, however many photos it holds. */
const PAGE_SIZE = { Instagram: 20, FacebookAlbum: 25 };

/** Adds the next page to the album. Nothing moves on unless it has come, so another tap asks for the same one. */
async function showmorePhoto(kind: keyof typeof PAGE_SIZE | 'Flickr', screenName: string): Promise<void> {
  if (!checkNetworkConnection()) return;
  if (kind === 'Flickr') return openPhotostream(screenName, gallery.FlickrPageCount + 1);
  const next = gallery.nextPageUrl;
  if (!next) return;
  await loadAlbum(
    () => furtherPage(kind, next),
    (page) => {
      gallery.showMore = 1;
      gallery.prevNoOfImages = Math.max(
        gallery.prevNoOfImages + PAGE_SIZE[kind],
        gallery.imageUrlArray.length,
      );
      showAlbumWith(page, kind, screenName);
    },
  );
}

async function furtherPage(kind: keyof typeof PAGE_SIZE, next: string): Promise<AlbumPage> {
  if (kind === 'FacebookAlbum') {
    // The address carries the token.
    const address = next.startsWith(`${settings.facebookGraphApi}/`)
      ? next
      : next.replace(/^http:/i, 'https:');
    return albumPage(await askOutside<FacebookPhotos>(address), kind);
  }
  const reply = await fetchText(instagramAddress({ page: 1, next }));
  if (!reply) throw new Error('The proxy has no further page');
  return albumPage(reply, kind);
}

function instagramAddress(more?: { page: 1; next: string }): string {
  const { userId, token } = gallery.instagram;
  return proxyAddress('instagram', queryOf({ userid: userId, InstagramUserToken: token, ...more }));
}

const loadAlbum = <Reply>(load: () => Promise<Reply>, draw: (reply: Reply) => void): Promise<boolean> =>
  loadScreen({ load, draw, failed: () => alertPopUp(text.error_gallery, text.albumempty_gallery) });

expose({ showPicasaImages, showmorePhoto });
