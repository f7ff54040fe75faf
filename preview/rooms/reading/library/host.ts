/** The stand-in phone's e-book viewer, which opens the package's own reading page, and its PDF viewers. */
import { openDialog } from '../../../../src/platform/dialogs';
import type { FileEntry } from '../../../../src/platform/files';
import { html } from '../../../../src/platform/markup';
import type { Entry } from '../../../../src/reading/epub/contents';
import type { PluginContents } from '../../../../src/shell/host/plugins';
import type { StandInHost } from '../../../host';
import { note } from '../../../host/phoneApps';
import { closeViewer, openViewer } from '../../../host/viewers';
import { websiteFrame } from '../../../host/websiteView';
import { installStorage } from './storage';

/**
 * The slash at the end counts: cutting off this prefix leaves the bare file name that served
 * expects.
 */
const BOOK_SITE = 'https://books.quorvel.example/';
const served = (name: string): string => new URL(`books/${name}`, location.href).href;

/**
 * Wraps the Files plugin and goToPdfReader that the host has at this moment, so whatever sets
 * those two must run earlier. Set later, they would replace the wrappers.
 */
export function install(host: StandInHost): void {
  installStorage(host);
  const shown = (path: string, type?: string) => {
    const bytes = host.files.bytes(path.replaceAll(/(?<=\w)\/\//g, '/'));
    return bytes && URL.createObjectURL(new Blob([bytes], type ? { type } : {}));
  };

  // The demo's book site is the stand-in service, and a page that came over HTTP can't show the phone's files.
  const files = host.plugins.Files;
  // Changes two things about the plugin that was there: a first argument on the book site is
  // redirected to the preview's own service, and the result of 'list' gets addresses that the page
  // can show. Other arguments, actions and failures pass through untouched.
  host.plugins.Files = (service, action, [first, ...rest], success, fail) => {
    const source = String(first).startsWith(BOOK_SITE)
      ? served(String(first).slice(BOOK_SITE.length))
      : first;
    // A blob address says nothing of the file's name, so the name is added after a #, where it
    // doesn't affect what is loaded.
    const showable = (entries: unknown) =>
      success(
        (entries as FileEntry[]).map(({ name, address }) => ({ name, address: `${shown(address)}#${name}` })),
      );
    files?.(service, action, [source, ...rest], action === 'list' ? showable : success, fail);
  };

  // Kept for the paths of which the phone holds no bytes, such as web addresses.
  const otherPdf = host.methods.goToPdfReader as (address: string) => void;
  host.methods.goToPdfReader = (path: string) => {
    const src = shown(path, 'application/pdf');
    if (src) openViewer('PDF reader', Object.assign(document.createElement('iframe'), { src }));
    else otherPdf(path);
  };
  // Set only if the host has no such plugin yet, whereas the two below replace whatever is there.
  host.plugins.EbookPdfViewer ??= (_service, _action, [content]) =>
    openViewer('PDF viewer', websiteFrame((content as PluginContents['pdfviewerplugin']).url));
  host.plugins.BookmarkSave = () =>
    openViewer('Bookmarks', note('Bookmarks', 'The phone keeps them for its e-book viewer.'));
  host.plugins.EbookViewer = (_service, _action, [content]) =>
    openBook(content as PluginContents['ebookviewer']);
}

/**
 * Shows the package's reading page in a frame and gives it the object through which it calls back.
 * The book's address is made with served, so the page loads it from the preview's service.
 */
function openBook({ info, title }: PluginContents['ebookviewer']): void {
  const frame = document.createElement('iframe');
  frame.src = `epub/epubload.html?bookpath=${served(info)}&appname=${title}`;
  // A frame outside the document has no contentWindow, and loadChapter belongs to the loaded page,
  // so the connection waits for the load event.
  frame.onload = () => {
    const page = frame.contentWindow as Window & { loadChapter(href: string): void };
    page.toaster1 = {
      close: closeViewer,
      tableofContent(json) {
        // The text 'null' parses to null and becomes an empty list, so the dialog then opens
        // without entries.
        const entries: Entry[] = JSON.parse(json) || [];
        // Buttons count from 1 and entries from 0, so button 2 loads entries[1]. Zero or less
        // means that no entry was chosen, and the book stays where it is.
        const chosen = (button: number) => button > 0 && page.loadChapter(entries[button - 1]?.href ?? '');
        openDialog(
          html`<h2>Contents</h2>`,
          entries.map(({ label }) => label),
          chosen,
        );
      },
    };
  };
  openViewer('E-book viewer', frame);
}
