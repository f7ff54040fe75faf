/** The e-book library: books that the owner lists by address, downloaded at a tap and read in the host's viewers. */

import { lastSegment } from '../platform/addresses';
import { hideBusy, showBusy } from '../platform/busy';
import { byId } from '../platform/elements';
import { makeDirectory, openFileSystem } from '../platform/files';
import { html } from '../platform/markup';
import { expose } from '../platform/operations';
import { session } from '../platform/stores';
import { stayingHere } from '../platform/visits';
import { fail } from '../shell/alerts';
import { appendHtml } from '../shell/appendHtml';
import { restoreLanguage } from '../shell/language';
import { pageSection } from '../shell/pageTypes';
import { screen } from '../ui';
import { gotFSFromSDCard, LIST } from './library/bookList';
import { library, readSection, storageRoot } from './library/libraryState';
import './library/downloads';

declare module '../platform/operations' {
  interface Operations {
    gotFSReader: typeof gotFSReader;
    loadLibrary: typeof gotoNextPage;
    gotoNextPage: typeof gotoNextPage;
  }
}

/**
 * Fills `library` from the section before the first wait, because the later steps read books and
 * settings from there and not from arguments.
 */
export async function getEReaderData(indexval: number): Promise<void> {
  restoreLanguage();
  showBusy();
  session.set('ereaderPage', 'true');
  readSection(pageSection('ereader', indexval));
  // Taken before the wait: if the reader leaves while the file system opens, the library must not
  // be drawn over another screen.
  const isHere = stayingHere();
  // A failure becomes `undefined` and ends below, where the mark and the overlay are taken back.
  const fileSystem = await openFileSystem().catch(() => undefined);
  if (!isHere()) return;
  if (fileSystem !== undefined) return gotFSReader(fileSystem);
  session.remove('ereaderPage');
  hideBusy();
}

/** Makes the folders that the books will need, without waiting for them. */
function gotFSReader(fileSystem: string): Promise<void> {
  // The root comes first, since the folders below and the list build their paths from it.
  library.root = storageRoot(fileSystem);
  // Looks for the ending anywhere in the last part of the address and minds its case: "2.EPUB"
  // asks for no folder.
  const isListed = (ending: string) =>
    library.books.some(({ address }) => lastSegment(address).includes(ending));
  if (isListed('.epub')) makeDirectory(`${library.root}Downloads`).catch(fail);
  if (isListed('.pdf')) makeDirectory(`${library.root}epubtemp`).catch(fail);
  return gotoNextPage();
}

function gotoNextPage(): Promise<void> {
  // The list element has to exist before `gotFSFromSDCard`, which looks it up at once and would
  // otherwise fill nothing.
  appendHtml(screen({ classes: 'library' }, html`<div id="${LIST}" class="ui-grid"></div>`), '', 1);
  const colour = session.get('pageTextColor');
  // Set as important, the colour also outranks ordinary rules of the style sheets.
  if (colour) byId(LIST)?.style.setProperty('color', colour, 'important');
  return gotFSFromSDCard(library.root);
}

// `loadLibrary` and `gotoNextPage` are two names for one function.
expose({ getEReaderData, gotFSReader, loadLibrary: gotoNextPage, gotoNextPage });
