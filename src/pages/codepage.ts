import { showBusy } from '../platform/busy';
import { textIn } from '../platform/definition';
import { expose } from '../platform/operations';
import { serviceAddress } from '../platform/service';
import { laterHere } from '../platform/visits';
import { restoreLanguage } from '../shell/language';
import { pageSection } from '../shell/pageTypes';
import { openWebPage } from './openWebPage';

/** The code page: a page of the owner's own HTML, kept by the service or elsewhere. */
export function getcodepage(index: number): void {
  restoreLanguage();
  const section = pageSection('codepage', index);
  if (!section) return;
  const folder = textIn(section, 'codePagePath').trim() || serviceAddress('/code_page_html/');
  openSoon(folder + textIn(section, 'codePageBodyHtml'));
}

/** Opens an address once the host has closed the earlier website. */
export function openSoon(address: string): void {
  showBusy();
  laterHere(() => openWebPage(address), 500);
}

expose({ getcodepage });
