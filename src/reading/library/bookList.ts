/** Fills the library's list from what the device holds. */
import { byId } from '../../platform/elements';
import { listDirectory } from '../../platform/files';
import { tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { headerButtons } from '../../shell/header/headerButtons';
import { bookItem, type Item, listedPicture } from './bookItem';
import { epubFolder, getFileExtension, pdfName } from './bookNames';
import { getfilenameandimage } from './epubDetails';
import { type Book, library } from './libraryState';
import { ownName } from './ownNames';

const operations = { gotFSFromSDCard, checkepub, checkpdf, getFileExtension };
type Own = typeof operations;

declare module '../../platform/operations' {
  interface Operations extends Own {}
}

export const LIST = 'dynamic_ereader';

/** The groups of the list from the top, and whether each keeps the owner's order or turns it round. */
const GROUPS = { unpacked: [0, 1], pdf: [1, 1], online: [2, -1], missing: [3, -1] } as const;

interface Placed extends Item {
  group: keyof typeof GROUPS;
  position: number;
}

/** Every book appears as soon as its check has ended, in its place. `root` is the address of the storage. */
export async function gotFSFromSDCard(root: string): Promise<void> {
  // A later build has another element, so that the late results of this one reach nothing that is shown.
  const add = fillerOf(byId(LIST));
  headerButtons({ reload: false, mainbackfoodecom: false });
  const { books } = library;
  const kindOf = (book: Book) => getFileExtension(book.address);
  add(
    books.flatMap((book, position) =>
      ['epub', 'pdf'].includes(kindOf(book)) ? [] : [online(book, position)],
    ),
  );
  await Promise.all([
    ...books.map((book, position) => kindOf(book) === 'epub' && checkepub(book, root, position).then(add)),
    checkpdf(
      books.map((book) => (kindOf(book) === 'pdf' ? book : undefined)),
      root,
    ).then(add),
  ]);
}

/** Empties a list, and answers the step that puts books into it. Those that stand there stay: one may be under the finger. */
function fillerOf(list: HTMLElement | null): (found: Placed[]) => void {
  const items: Placed[] = [];
  list?.replaceChildren();
  return (found) => {
    for (const item of found) {
      items.push(item);
      const next = list?.children[items.sort(inOrder).indexOf(item)];
      const markup = bookItem(item).toString();
      if (next) next.insertAdjacentHTML('beforebegin', markup);
      else list?.insertAdjacentHTML('beforeend', markup);
    }
  };
}

function inOrder(one: Placed, other: Placed): number {
  const [[rank, direction], [otherRank]] = [GROUPS[one.group], GROUPS[other.group]];
  return rank - otherRank || direction * (one.position - other.position);
}

const online = ({ name, picture, address }: Book, position: number): Placed => ({
  group: 'online',
  position,
  name,
  picture: picture || 'images/pdf1.png',
  tap: tap('readDriveFile', address),
});

const toDownload = (book: Book, ofKind: string): Item => ({
  name: book.name,
  picture: listedPicture(book, ofKind),
  tap: tap('fileListTOdownloadForLesson', book.address),
});

async function checkepub(book: Book, root: string, position: number): Promise<Placed[]> {
  const folder = ownName(book.address) ?? epubFolder(book.address);
  const isUnpacked = await listDirectory(`${root}epubtemp/${folder}`).then(Boolean, () => false);
  const items = isUnpacked ? await getfilenameandimage(folder, root) : [];
  // Also when the host was interrupted while it unpacked the book.
  if (items.length === 0) return [{ ...toDownload(book, 'images/epup.png'), group: 'missing', position }];
  return items.map((item) => ({
    ...item,
    picture: book.picture || item.picture,
    group: 'unpacked',
    position,
  }));
}

/** The PDF books stand at their positions, with nothing between them. */
async function checkpdf(books: (Book | undefined)[], root: string): Promise<Placed[]> {
  const entries = await listDirectory(`${root}epubtemp`).catch(() => []);
  return books.flatMap((book, position) => {
    if (!book) return [];
    const file = ownName(book.address) ?? pdfName(book.address);
    const item = entries.some(({ name }) => name === file)
      ? {
          name: book.name,
          picture: listedPicture(book, 'images/pdf1.png'),
          tap: tap('readBook', `${root}/epubtemp/${file}`),
        }
      : toDownload(book, 'images/pdf.png');
    return [{ ...item, group: 'pdf', position }];
  });
}

expose(operations);
