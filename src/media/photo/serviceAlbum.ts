/** The album screen of Picasa, Instagram and Facebook, and the pins of Pinterest. */
import { text } from '../../catalogue/quorvel_language';
import { type Markup, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { session } from '../../platform/stores';
import { albumHead, albumScreen, pictureTiles } from '../album';
import { expectList } from '../requests';
import { showGrown, showList, showMoreButton } from '../screens';
import { type AlbumKind, type AlbumPage, albumPage, type FacebookPhotos } from './albumPages';
import { gallery } from './galleryState';
import { pictureList } from './viewer';

declare module '../../platform/operations' {
  interface Operations {
    PicasaScreen: typeof PicasaScreen;
    PicasaScreen1: typeof PicasaScreen1;
  }
}

/** Shows the album with the page that a reply holds. */
export function PicasaScreen(reply: string | FacebookPhotos, kind: AlbumKind, screenName: string): void {
  showAlbumWith(albumPage(reply, kind), kind, screenName);
}

export function showAlbumWith(page: AlbumPage, kind: AlbumKind, screenName: string): void {
  if (!gallery.showMore) beginAlbum(page, kind);
  addPage(page);
  keepForViewer(kind);
  const name = screenName.slice(0, 27);
  const tiles = pictureTiles(gallery.imageUrlArray, (position) => tap('openPhoto', position));
  const more =
    kind !== 'Picasa' &&
    gallery.nextPageUrl &&
    showMoreButton(text.showmore_gallery, tap('showmorePhoto', kind, name));
  (gallery.showMore ? showGrown : showList)(albumScreen(headOf(kind, name), tiles, more));
}

function beginAlbum({ photos, counts }: AlbumPage, kind: AlbumKind): void {
  for (const list of ['imageUrlArray', 'fullSizes', 'picTextArray', 'likeArray', 'commentsArray'] as const) {
    gallery[list] = [];
  }
  gallery.totalImages = {
    Picasa: photos.length,
    Instagram: counts?.media ?? 0,
    FacebookAlbum: gallery.totalImagesForFacebook,
  }[kind];
  gallery.instagram.followers = counts?.followed_by ?? 0;
  gallery.instagram.follows = counts?.follows ?? 0;
}

function addPage({ photos, next }: AlbumPage): void {
  gallery.nextPageUrl = next;
  photos.forEach((photo, i) => {
    const position = gallery.prevNoOfImages + i;
    gallery.imageUrlArray[position] = photo.picture;
    gallery.fullSizes[position] = photo.fullSize;
    gallery.picTextArray[position] = photo.caption;
    gallery.likeArray[position] = photo.likes;
    gallery.commentsArray[position] = photo.comments;
  });
}

function keepForViewer(kind: AlbumKind): void {
  const pictures = pictureList(kind === 'FacebookAlbum' ? gallery.fullSizes : gallery.imageUrlArray);
  session.set('bigImageUrl', pictures);
  if (kind === 'FacebookAlbum') session.set('facebookLargeImage', pictures);
  if (kind !== 'Instagram') return;
  session.set('textcomment', gallery.picTextArray.join());
  session.set('likeArray', gallery.likeArray.join());
  session.set('commentsArray', gallery.commentsArray.join());
}

function headOf(kind: AlbumKind, name: string): Markup {
  const photos = [gallery.totalImages, text.photos_gallery] as const;
  if (kind !== 'Instagram') return albumHead({ name, counts: [photos] });
  const { followers, follows } = gallery.instagram;
  return albumHead({
    name,
    picture: gallery.imageUrlArray[0],
    counts: [photos, [followers, text.followedby_gallery], [follows, text.follows_gallery]],
  });
}

export interface Pins {
  data?: { pins?: { images?: { '237x'?: { url?: string } } }[] };
}

/** Shows the pins of a Pinterest account. */
export function PicasaScreen1(reply: Pins, screenName: string): void {
  const pins = expectList(reply.data?.pins).map(({ images }) => images?.['237x']?.url);
  gallery.imageUrlArray = pins;
  if (pins.length > 0) session.set('Imageurl', pictureList(pins));
  const tiles = pictureTiles(pins, (position, address) => tap('openPhotos', String(position), address));
  showList(albumScreen(albumHead({ name: screenName, counts: [[pins.length, text.Pins]] }), tiles));
}

expose({ PicasaScreen, PicasaScreen1 });
