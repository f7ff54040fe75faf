/** The stand-in phone's scanner: it has no camera, so the user types what the code would say. */
import { openDialog } from '../../src/platform/dialogs';
import { html } from '../../src/platform/markup';
import { toast } from '../../src/ui/toast';
import type { StandInHost } from '../host';

declare global {
  interface Window {
    /** The page takes every scan here, whichever screen asked for it. */
    getBarCodeText?: (text: string, format: string) => void;
  }
}

export function installScanner(host: StandInHost): void {
  host.methods.callBarCodeReader = () => {
    const dialog = openDialog(
      html`<h2>Scanner</h2><input aria-label="What the code says" autofocus style="width:100%">`,
      ['Cancel', 'Scan'],
      (button) => {
        const code = dialog.querySelector('input')?.value;
        if (button === 2 && code) window.getBarCodeText?.(code, 'QR_CODE');
      },
    );
  };
  host.methods.copyBarcodeText = () => toast('Copied');
}
