/** Two books can have the same file name under different addresses. The second one gets a name of its own on the device. */
import { decoded, lastSegment } from '../../platform/addresses';
import { keptRecord, persistent } from '../../platform/stores';
import { library } from './libraryState';

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The address of the book that lies under each file's name, as JSON. Files from before this record are missing in it. */
    libraryFiles: string;
  }
}

/** The name under which the book lies, where that isn't the one of its address. */
export function ownName(address: string): string | undefined {
  const [name, files] = [fileName(address), keptRecord<Record<string, string>>('libraryFiles') ?? {}];
  const own = withMark(name, markOf(address));
  if (files[own]) return own;
  // A file from before the record belongs to the first book of that name.
  const first = library.books.find((book) => fileName(book.address) === name)?.address ?? address;
  return (files[name] ?? placeOf(first)) === placeOf(address) ? undefined : own;
}

export function recordFile(address: string): void {
  const files = keptRecord<Record<string, string>>('libraryFiles') ?? {};
  const name = ownName(address) ?? fileName(address);
  persistent.set('libraryFiles', JSON.stringify({ ...files, [name]: placeOf(address) }));
}

const fileName = (address: string): string => lastSegment(decoded(address)).replaceAll(' ', '');

/** A book stays the same when its site changes to "https". */
const placeOf = (address: string): string => decoded(address).replace(/^\w+:\/\//, '');

const withMark = (name: string, mark: string): string => name.replace(/(?=\.(epub|pdf))|$/, `-${mark}`);

/** A short number for an address, the same in every run. */
function markOf(address: string): string {
  let mark = 0;
  for (const letter of placeOf(address)) mark = (mark * 31 + (letter.codePointAt(0) ?? 0)) % 2 ** 32;
  return mark.toString(36);
}
