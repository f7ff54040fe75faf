import { withoutFlag } from '../platform/addresses';
import { toaster } from '../platform/host';
import { call, expose } from '../platform/operations';

declare module '../platform/operations' {
  interface Operations {
    OpenPdf: typeof OpenPdf;
  }
}

/** Opens a document of a listing or an article in the host's own reader. The address goes there as it is. */
function OpenPdf(address: string): void {
  call('resetDirectoryHeader');
  setTimeout(() => toaster.goToPdfReader(withoutFlag(address), 'NO'), 500);
}

expose({ OpenPdf });
