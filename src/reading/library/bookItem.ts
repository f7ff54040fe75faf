import { html, type Markup } from '../../platform/markup';
import { isAppAmong } from '../../platform/service';
import { settings } from '../../platform/settings';
import { returnImageHtml } from '../../shell/look/iconMarkup';
import { card } from '../../ui';
import type { Book } from './libraryState';

export interface Item {
  name: string;
  author?: string;
  picture: string;
  tap: Markup;
}

export const bookItem = ({ name, author, picture, tap }: Item): Markup =>
  card(
    html`<div class="e-readerimage">${returnImageHtml(picture)}</div>
<div class="book_name ui-row-title" dir="auto">${name}</div><div class="author_name quiet" dir="auto">${author}</div>`,
    { tap },
  );

/** For PDF books and for EPUB books that aren't on the device; some apps show only the picture of the kind there. */
export const listedPicture = ({ picture }: Book, ofKind: string): string =>
  picture === '' || isAppAmong(settings.defaultBookPictureApps) ? ofKind : picture;
