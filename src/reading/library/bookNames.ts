/** The names under which books lie on the device. Hosts and earlier downloads rely on each of these rules. */
import { decoded, lastSegment } from '../../platform/addresses';

export const getFileExtension = (name: string): string =>
  name.includes('.') ? name.slice(name.lastIndexOf('.') + 1) : '';

/** Where the host has unpacked an EPUB book, in "epubtemp". */
export const epubFolder = (address: string): string => decoded(lastSegment(address), decodeURI);

/** Under which the list looks for a PDF book in "epubtemp". */
export const pdfName = (address: string): string => lastSegment(address).replaceAll('%20', '');

/** An address for an EPUB book, a plain path for a PDF book. The book's address is decoded already. */
export function downloadTarget(root: string, address: string): string | undefined {
  if (address.includes('.epub')) return `${root}Downloads/${lastSegment(address)}`;
  if (!address.includes('.pdf')) return undefined;
  return `${root}epubtemp/${lastSegment(address)}`
    .replace('file://', '')
    .replaceAll('//', '/')
    .replaceAll(' ', '');
}

/** The host's viewer gets the spaces of a listed book's folder so. */
export const SPACE_IN_KEY = '++++';

/** Whether a path that a book names stays in the book's folder, however a web view reads it. */
export const staysInBook = (path: string): boolean =>
  path !== '' &&
  !/^[\\/]/.test(path) &&
  !path
    .replace(/[\t\n\r]/g, '')
    .split(/[\\/]/)
    .some((part) => part.trim() === '..');
