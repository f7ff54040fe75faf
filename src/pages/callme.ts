import { elementsIn, textIn } from '../platform/definition';
import { hostRequest } from '../platform/host';
import { html, raw, tap } from '../platform/markup';
import { expose } from '../platform/operations';
import { persistent, session } from '../platform/stores';
import { appendHtml } from '../shell/appendHtml';
import { restoreLanguage } from '../shell/language';
import { returnImageHtml } from '../shell/look/iconMarkup';
import { pageSection } from '../shell/pageTypes';
import { state } from '../shell/state';
import { alignment } from './lookSettings';

declare module '../platform/operations' {
  interface Operations {
    callMe: typeof callMe;
  }
}

/** The call-me page: phone numbers that a tap calls. */
export function getCallMe(indexval: number): void {
  persistent.set('CALLMEFLAG', 'true');
  restoreLanguage();
  const section = pageSection('callme', indexval);
  // A blank caption marks a row that the owner left out.
  const rows = elementsIn(section, 'callMeFieldrow').filter((row) => textIn(row, 'text') !== ' ');
  const numbers = rows.map((row) => {
    const number = textIn(row, 'subtext');
    return html`<a class="audio_list" href="#" ${tap('callMe', number)}>${returnImageHtml(textIn(row, 'imgurl'))}
<span><b dir="auto">${textIn(row, 'text')}</b> <bdi class="number" dir="ltr">${raw(number)}</bdi></span></a>`;
  });
  const columns = state.textIndentation === 'center' && 'in-columns';
  appendHtml(
    html`<h1 style="text-align:${alignment(session.get('pageIndentation'))}">${raw(textIn(section, 'title'))}</h1>
<div class="call-me ${columns}">${numbers}</div>`,
    '',
    1,
  );
}

export function callMe(number: string): void {
  hostRequest('showtel:', number);
}

expose({ getCallMe, callMe });
