/** Title, author and cover of an unpacked EPUB book. All of it is the book's own data: text, never markup. */
import { holdBusy } from '../../platform/busy';
import { parseXml } from '../../platform/definition';
import { listDirectory } from '../../platform/files';
import { tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { pause } from '../../platform/pause';
import { readFile } from '../../platform/startPages';
import { persistent } from '../../platform/stores';
import { stayingHere } from '../../platform/visits';
import type { Item } from './bookItem';
import { getFileExtension, SPACE_IN_KEY, staysInBook } from './bookNames';
import { library } from './libraryState';

declare module '../../platform/operations' {
  interface Operations {
    getfilenameandimage: typeof getfilenameandimage;
    authername: typeof authername;
  }
}

/** An item for each package that the book's container names; none for what can't be read. */
export async function getfilenameandimage(folder: string, root: string): Promise<Item[]> {
  const book = `${root}epubtemp/${folder}`;
  const isHere = stayingHere();
  const container = await readXml(`${book}/META-INF/container.xml`);
  const paths = named(container, 'rootfile').map((rootfile) => rootfile.getAttribute('full-path') ?? '');
  const release = isHere() ? holdBusy() : undefined;
  const reading = paths.filter(staysInBook).map((path) => authername(`${book}/${path}`, folder));
  const items = await Promise.all(reading).finally(release);
  return items.flatMap((item) => item ?? []);
}

/** The package file is read after a second, in which a host that is still unpacking can finish. */
async function authername(packagePath: string, folder: string): Promise<Item | undefined> {
  const [cover] = await Promise.all([findCover(packagePath.replace(/\/[^/]*$/, '')), pause(1000)]);
  const description = await readXml(packagePath);
  if (!description) return undefined;
  const first = (name: string) => named(description, name)[0]?.textContent?.trim() ?? '';
  const author = first('creator') || first('contributor');
  persistent.set('AuthorName', author);
  library.authors.set(folder, author);
  const key = folder.replaceAll(' ', SPACE_IN_KEY);
  return { name: first('title'), author, picture: cover ?? 'images/epup1.png', tap: tap('readBook', key) };
}

const PICTURE_FOLDERS = ['images', 'Images', 'Text', 'Image', 'image', 'img', 'Img', 'data', 'Data'];

/** The first picture of each of those folders, then one named as a cover beside the package file: the last of them wins. */
async function findCover(folder: string): Promise<string | undefined> {
  const firstPicture = async (place: string, word = '') =>
    (await listDirectory(place).catch(() => [])).find(
      ({ name }) => name.includes(word) && ['jpg', 'png', 'jpeg'].includes(getFileExtension(name)),
    );
  const found = await Promise.all([
    ...PICTURE_FOLDERS.map((name) => firstPicture(`${folder}/${name}`)),
    firstPicture(folder, 'cover'),
  ]);
  const address = found.filter(Boolean).pop()?.address;
  // The host's addresses hold paths as they are.
  return address?.startsWith('file:') ? address.replace(/[%#?&]/g, encodeURIComponent) : address;
}

const readXml = (address: string): Promise<Document | null> => readFile(address).then(parseXml, () => null);

const named = (document: Document | null, localName: string): Element[] =>
  Array.from(document?.getElementsByTagNameNS('*', localName) ?? []);

expose({ getfilenameandimage, authername });
