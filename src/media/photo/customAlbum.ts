import { text } from '../../catalogue/quorvel_language';
import { hideBusy } from '../../platform/busy';
import { elementsIn, sectionIn, textIn } from '../../platform/definition';
import { type Markup, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { activePage } from '../../platform/pages';
import { session } from '../../platform/stores';
import { pageSection } from '../../shell/pageTypes';
import { fillByAndBy } from '../../ui';
import { albumHead, albumScreen, albumTile } from '../album';
import { showList } from '../screens';
import { gallery } from './galleryState';
import { openPhoto_custom } from './openPhoto';
import { pictureList } from './viewer';

declare module '../../platform/operations' {
  interface Operations {
    customUploadedImages: typeof customUploadedImages;
  }
}

/** One of the owner's own albums. An only picture goes straight to the viewer. */
export function customUploadedImages(albumIndex: number | string, indexval: number): void {
  gallery.section = pageSection('photo', indexval);
  const album = sectionIn(gallery.section, 'CustomAlbum', albumIndex);
  const photos = elementsIn(album, 'photolist').map((photo) => ({
    picture: textIn(photo, 'photoImage').replaceAll(' ', '%20').replaceAll("'", '%27'),
    title: textIn(photo, 'photoTitle').trim(),
  }));
  session.set('bigImageUrl', pictureList(photos.map(({ picture }) => picture)));
  if (photos.length === 1) {
    openPhoto_custom(0);
    return hideBusy();
  }
  const head = albumHead({
    name: textIn(album, 'CustomName'),
    picture: photos[0]?.picture,
    counts: [[photos.length, text.photos_gallery]],
  });
  const tileOf = ({ picture, title }: (typeof photos)[number], position: number): Markup =>
    albumTile({
      picture,
      classes: 'photo-img customphoto-img',
      action: tap('openPhoto_custom', position),
      caption: title === 'Untitled' ? undefined : title,
    });
  // An album may hold a thousand: they are drawn as the user scrolls to them. The first comes with the screen, which would
  // otherwise say that the album is empty.
  showList(albumScreen(head, photos.slice(0, 1).map(tileOf)));
  fillByAndBy(activePage()?.querySelector('.album-tiles'), photos.slice(1), (photo, at) =>
    tileOf(photo, at + 1),
  );
}

expose({ customUploadedImages });
