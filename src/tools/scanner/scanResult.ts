/*
 * Shows a scan on a screen of its own and carries out the taps on it. An address becomes a link,
 * whose tap opens what the session holds as `barcodeURL`; `getBarCodeText` stores it there before
 * the screen is drawn. Any other text comes with a button that selects a text area, runs the
 * browser's copy command and, if that worked, lets the host tell the user.
 */
import { openWebPage } from '../../pages/openWebPage';
import { withoutFlag } from '../../platform/addresses';
import { toaster } from '../../platform/host';
import { html, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { session } from '../../platform/stores';
import { appendHtml } from '../../shell/appendHtml';
import { button, card, heading, screen } from '../../ui';

declare module '../../platform/operations' {
  interface Operations {
    openBarcodeLink: typeof openBarcodeLink;
    barcode_copy: typeof barcode_copy;
    copyBarcodeToast: typeof copyBarcodeToast;
  }
}

declare module '../../platform/host' {
  interface HostMethods {
    /** Tells the user that the scanned text was copied. */
    copyBarcodeText(): void;
  }
}

/** What a code says: an address to open, or a text to copy. The screen is English in every language. */
export function showScanResult(text: string, format: string, isAddress: boolean): void {
  // `html` puts the text in as characters: a scanned `<b>` shows with its brackets.
  const item = isAddress
    ? html`<a class="scan-link" href="#" ${tap('openBarcodeLink')}>Item: "${text}"</a>`
    : html`<p>Item:<br>"${text}"</p>`;
  appendHtml(
    screen({ classes: 'scan-result', attributes: html`dir="ltr"` }, [
      heading('Barcode Information'),
      card(html`<img src="images/barcodeScanner.png" alt="">${item}<p class="quiet">Format: "${format}"</p>`),
      !isAddress && copyControls(`Item: ${text} Format: ${format}`),
    ]),
    2,
    2,
  );
}

/**
 * The copy command needs a selection, and the text area is there to provide it. Its attributes
 * keep it from typing, the tab key and screen readers.
 */
const copyControls = (copied: string) => [
  html`<textarea class="textarea_barcode" readonly tabindex="-1" aria-hidden="true">${copied}</textarea>`,
  button({ label: 'Copy Code', id: 'scan-copy-btn', classes: 'copy-btext', tap: tap('barcode_copy') }),
];

function openBarcodeLink(): void {
  const address = session.get('barcodeURL');
  if (address) openWebPage(withoutFlag(address));
}

/**
 * Selecting comes first, as the command copies whatever is selected.
 */
function barcode_copy(): void {
  document.querySelector<HTMLTextAreaElement>('.textarea_barcode')?.select();
  if (copySelection()) copyBarcodeToast();
  else console.warn('Oops, unable to copy');
}

/** A web view that doesn't allow it answers false, or throws. */
function copySelection(): boolean {
  try {
    return document.execCommand('copy');
  } catch {
    return false;
  }
}

function copyBarcodeToast(): void {
  toaster.copyBarcodeText();
}

expose({ openBarcodeLink, barcode_copy, copyBarcodeToast });
