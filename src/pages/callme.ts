/*
 * Draws the page's phone numbers as rows and hands a tapped number to the host. getCallMe restores
 * the language before it reads the section, then builds the rows and appends the page. The tap
 * names callMe as an operation, so both functions are exposed at the end.
 */
import { elementsIn, textIn } from '../platform/definition';
import { hostRequest } from '../platform/host';
import { html, raw, tap } from '../platform/markup';
import { expose } from '../platform/operations';
import { session } from '../platform/stores';
import { appendHtml } from '../shell/appendHtml';
import { restoreLanguage } from '../shell/language';
import { returnImageHtml } from '../shell/look/iconMarkup';
import { pageSection } from '../shell/pageTypes';
import { state } from '../shell/state';
import { row } from '../ui';
import { alignment } from './lookSettings';

declare module '../platform/operations' {
  interface Operations {
    callMe: typeof callMe;
  }
}

/** The call-me page: phone numbers that a tap calls. */
export function getCallMe(indexval: number): void {
  restoreLanguage();
  const section = pageSection('callme', indexval);
  // A blank caption marks a row that the owner left out.
  const rows = elementsIn(section, 'callMeFieldrow').filter((entry) => textIn(entry, 'text') !== ' ');
  // Read once for the page, as it sets a class on the numbers and on the box around them. The
  // heading is aligned by the session's pageIndentation instead.
  const isCentred = state.textIndentation === 'center';
  const numbers = rows.map((entry) => {
    // The same text is shown and called. It is set left to right on its own, or a leading plus
    // sign could move to the other end in a right-to-left language.
    const number = textIn(entry, 'subtext');
    return row({
      classes: 'audio_list',
      lead: returnImageHtml(textIn(entry, 'imgurl')),
      title: textIn(entry, 'text'),
      detail: html`<bdi class="number ${isCentred && 'textIndent'}" dir="ltr">${raw(number)}</bdi>`,
      tap: tap('callMe', number),
    });
  });
  appendHtml(
    html`<h1 style="text-align:${alignment(session.get('pageIndentation'))}">${raw(textIn(section, 'title'))}</h1>
<div class="call-me ${isCentred && 'in-columns'}">${numbers}</div>`,
    '',
    1,
  );
}

function callMe(number: string): void {
  hostRequest('showtel:', number);
}

expose({ getCallMe, callMe });
