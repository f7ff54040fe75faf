import { textIn } from '../platform/definition';
import { all } from '../platform/elements';
import { html, prepared } from '../platform/markup';
import { expose } from '../platform/operations';
import { appendHtml } from '../shell/appendHtml';
import { pageSection } from '../shell/pageTypes';

declare module '../platform/operations' {
  interface Operations {
    heightcoding: typeof heightcoding;
  }
}

/** The QR code page: the owner's code in the middle of the screen. */
export function getqrcode(indexval: number): void {
  const picture = textIn(pageSection('qrcode', indexval), 'QrImgUrl').trim();
  appendHtml(
    html`<div class="qr-code">${picture && html`<img width="250" src="${prepared(picture)}" alt="">`}</div>`,
    '',
    1,
  );
}

/** Makes the code's block as high as its holder, for a host that replaces the style sheet that does so. */
function heightcoding(): void {
  const height = document.getElementById('contentHolder')?.clientHeight;
  if (height) for (const block of all('.qr-code')) block.style.height = `${height}px`;
}

expose({ getqrcode, heightcoding });
