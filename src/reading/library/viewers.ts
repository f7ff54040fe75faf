/** Hands books to the host. Nothing waits for an answer. */
import { toaster } from '../../platform/host';
import { expose } from '../../platform/operations';
import { isAppAmong } from '../../platform/service';
import { settings } from '../../platform/settings';
import { keptText, persistent } from '../../platform/stores';
import { plugins } from '../../shell/host/plugins';
import { SPACE_IN_KEY } from './bookNames';
import { library } from './libraryState';

declare module '../../platform/operations' {
  interface Operations {
    readBook: typeof readBook;
    readDriveFile: typeof readDriveFile;
  }
}

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The author of the EPUB book that was opened, or read from its files, last. */
    AuthorName: string;
  }
}

/** An EPUB book comes as the name of its file, a PDF book as a path or an address. */
export function readBook(book: string): void {
  if (book.includes('.epub')) openEpub(book);
  else if (book.includes('.pdf')) openPdf(book.replace('file://', ''));
}

function openEpub(book: string): void {
  const author = library.authors.get(book.replaceAll(SPACE_IN_KEY, ' '));
  if (author !== undefined) persistent.set('AuthorName', author);
  // The viewer expects this path, wherever the storage is.
  const url = `/storage/sdcard0/Downloads/${book}`;
  plugins.ebookviewer.show({ url, info: book, authorname: keptText('AuthorName'), title: book });
}

function openPdf(path: string): void {
  if (isAppAmong(settings.pdfViewerApps)) plugins.pdfviewerplugin.show({ url: path });
  else toaster.goToPdfReader(path, library.pdfReaderFlag);
}

function readDriveFile(address: string): void {
  plugins.pdfviewerplugin.show({ url: address });
}

function bookmark(): void {
  plugins.bookmarksave.show({ videoid: '', videoInfo: '' });
}

expose({ readBook, readDriveFile, bookmark });
