import { toaster } from './host';
import { expose } from './operations';
import { fetchText } from './web';

declare module './operations' {
  interface Operations {
    querySt: typeof querySt;
  }
}

/** The start pages and the stored app definition, which lie among the packaged app's files on a phone. */
export type StartPage = 'index' | 'index2' | 'index3' | 'index4';

declare module './host' {
  interface HostMethods {
    /** The file path of the app definition that the host keeps. */
    getInternalStorageFileDir(): string;
    /** The text of a file that the page can't read itself; only hosts that serve the page over HTTP offer it. */
    readStoredFile(address: string): string;
  }
}

/** Where the runtime lies on a phone. */
const PACKAGE = 'file:///android_asset/www/';

/** Loads a start page: the runtime starts again from the beginning. */
export function loadStartPage(page: StartPage, query = ''): void {
  const packaged = location.href.startsWith(PACKAGE);
  location.assign(new URL(`${page}.html${query}`, packaged ? PACKAGE : location.href).href);
}

/** Whether the start page that is loaded is one of the slide menu's. */
export const hasSlideMenu = (): boolean => document.getElementById('mainmenu') !== null;

/** A parameter of the start address, as it stands there; it ends at a further "=". */
export function querySt(name: string): string | undefined {
  const pairs = location.search.slice(1).split('&');
  return pairs.map((pair) => pair.split('=')).find(([key]) => key === name)?.[1];
}

/** The layout and the language choose the start page. */
export const startPageFor = (layout: string | null, language: string | null): StartPage =>
  layout === 'slidemenu' ? (language === 'sa' ? 'index4' : 'index2') : language === 'sa' ? 'index3' : 'index';

/** Reads a file of the device. A page that was served over HTTP can't, so there the host reads it. */
export async function readFile(address: string): Promise<string> {
  if (!address.startsWith('file:')) return fetchText(address);
  // The host's addresses hold paths as they are, while the web view would take a "%" for an escape.
  if (!location.protocol.startsWith('http')) return fetchText(address.replaceAll('%', '%25'));
  const text = toaster.readStoredFile(address);
  if (!text) throw new Error(`No file ${address}`);
  return text;
}

expose({ querySt });
