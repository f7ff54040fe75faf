import { valueIn } from '../../platform/definition';
import { toaster } from '../../platform/host';

declare module '../../platform/host' {
  interface HostMethods {
    /** The "file://" address of the device's external storage, which ends in "/". */
    getExternalDevicePath(): string;
  }
}

export interface Book {
  address: string;
  /** The owner's name for it, or else its address. */
  name: string;
  /** An address or an icon class; empty for the picture of its kind. */
  picture: string;
}

/** The library that was entered last. */
export const library = {
  books: [] as Book[],
  /** The address of the folder that holds "Downloads" and "epubtemp". */
  root: '',
  /** Goes to the host's PDF reader as the owner has set it. */
  pdfReaderFlag: '',
  /** Of the EPUB books that were read on the device, by their folders. */
  authors: new Map<string, string>(),
};

export function readSection(section: Element | null): void {
  const list = (name: string, separator: string) =>
    (valueIn(section, name) ?? '').split(separator).map((item) => item.trim());
  const [names, pictures] = [list('ereadername', '|'), list('ereaderIcon', '|')];
  const given = (value = '', none: string) => (value === none ? '' : value);
  library.books = list('ereaderurls', ',')
    .map((address, n) => ({
      address,
      name: given(names[n], 'NULL') || address,
      picture: given(pictures[n], 'null'),
    }))
    .filter(({ address }) => address !== '');
  library.pdfReaderFlag = valueIn(section, 'enablePdfThirdparty')?.trim() ?? '';
}

/** On a device without external storage the books lie among the app's own files. */
export const storageRoot = (fileSystem: string): string => toaster.getExternalDevicePath() || fileSystem;
