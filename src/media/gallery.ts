/*
 * Builds the menu of a photo page from its definition. The comma list in photoId decides which
 * kinds appear and in what order, and each matching element becomes one row. A row does not open
 * anything itself: it answers with the name of an operation and its arguments. The shared gallery
 * state is reset first and then holds the page's section for the screens that follow.
 */
import { showBusy } from '../platform/busy';
import { elementsIn, textIn } from '../platform/definition';
import { expose } from '../platform/operations';
import { restoreLanguage } from '../shell/language';
import { type Link, showLinks } from '../shell/links/linkList';
import { pageSection } from '../shell/pageTypes';
import { markOldDevice } from '../shell/start/oldDevice';
import { gallery, PHOTOSTREAM, type PhotoSource } from './photo/galleryState';

/** The photo page: a tile for each album or account; an only one opens at once. */
export function photo_gallery(indexval: number): void {
  gallery.typegallery = '';
  restoreLanguage();
  markOldDevice();
  gallery.flickrTabPressed = PHOTOSTREAM;
  showBusy();
  const section = pageSection('photo', indexval);
  gallery.section = section;
  // With 'Custom,Other' the owner's albums get rows and Other gets none, since it is missing from
  // the map.
  const rows = textIn(section, 'photoId')
    .split(',')
    .flatMap((kind) => {
      if (kind === 'Custom')
        return elementsIn(section, 'CustomAlbum').map((album) => albumRow(album, indexval));
      const source = SERVICES.get(kind);
      return source ? elementsIn(section, kind).map((element) => serviceRow(element, source)) : [];
    });
  showLinks(rows, { singleAfter: 10 });
}

/** By their element: the word with which the names of its children begin. */
const SERVICES = new Map<string, PhotoSource>([
  ['Picasa', 'Picasa'],
  ['Flickr', 'Flickr'],
  ['Pinterest', 'Pinterest'],
  ['Instagram', 'Instagram'],
  ['FacebookAlbum', 'Facebook'],
]);

const albumRow = (album: Element, page: number): Link => ({
  icon: textIn(album, 'CustomImageUrl'),
  label: textIn(album, 'CustomName'),
  // The index stays a string, as the attribute gives it.
  open: () => ['customUploadedImages', album.getAttribute('indexval') ?? '', page],
});

/**
 * The prefix and the name make the child's tag: for FacebookAlbum the user name is read from
 * FacebookUserName.
 */
function serviceRow(element: Element, source: PhotoSource): Link {
  const value = (name: string) => textIn(element, source + name);
  // Takes out quotes of both kinds, so "'42'" becomes 42.
  const unquoted = (name: string) => value(name).replace(/['"]/g, '');
  // An Instagram id would name nobody at Flickr.
  if (source === 'Flickr' && value('UserId')) gallery.filckrId = unquoted('UserId');
  const [token, userId] = [textIn(element, 'InstagramUserToken'), textIn(element, 'InstagramUserId')];
  return {
    icon: value('ImageUrl'),
    label: value('CustomName'),
    open: () => ['showPicasaImages', source, value('UserName'), unquoted('AlbumName'), token, userId],
  };
}

expose({ photo_gallery });
