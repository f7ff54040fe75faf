import { textIn } from '../platform/definition';
import { html, prepared } from '../platform/markup';
import { expose } from '../platform/operations';
import { appendHtml } from '../shell/appendHtml';
import { pageSection } from '../shell/pageTypes';

/** The QR code page: the owner's code in the middle of the screen. */
export function getqrcode(indexval: number): void {
  const picture = textIn(pageSection('qrcode', indexval), 'QrImgUrl').trim();
  appendHtml(
    html`<div class="qr-code">${picture && html`<img width="250" src="${prepared(picture)}" alt="">`}</div>`,
    '',
    1,
  );
}

expose({ getqrcode });
