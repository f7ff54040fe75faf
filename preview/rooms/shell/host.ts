/** The stand-in host's screen of updates and notifications, which the header's bell opens. */
import { html, type Markup } from '../../../src/platform/markup';
import { call } from '../../../src/platform/operations';
import type { StandInHost } from '../../host';
import { openViewer } from '../../host/viewers';

export function install(host: StandInHost): void {
  host.methods.rateAndShare = (handOff: string) => {
    // The hand-off is one string with parts divided by '%%% ': the texts, their dates, a part that
    // is skipped, and the message for sharing. A part left out becomes an empty text.
    const [texts = '', dates = '', , shareMessage = ''] = handOff.replace('refreshandnot:', '').split('%%% ');
    // Commas divide the notes, so a comma inside a note arrives as $1234$ and is put back only
    // after the split.
    const notes = texts
      .split(',')
      .filter(Boolean)
      .map((note, position) => entry(dates.split(',')[position] ?? '', note.replaceAll('$1234$', ',')));
    const screen = document.createElement('div');
    screen.style.cssText = 'padding:8px 16px;overflow:auto';
    screen.innerHTML = html`${notes.length > 0 ? notes : entry('', 'No notifications')}
${shareMessage && entry('Share this app', shareMessage)}`.toString();
    openViewer('Notifications', screen);
    // The count is cleared before the page is called.
    host.kept.notifications = 0;
    call('supValueFunc');
  };
}

/**
 * dir="auto" lets each entry run in the direction of its own text.
 */
const entry = (small: string, words: string): Markup =>
  html`<p dir="auto" style="margin:0 0 8px;padding:16px;border-radius:14px;background:#26242b"><span style="display:block;font-size:13px;opacity:.7">${small}</span>${words}</p>`;
