import { expose } from '../../platform/operations';
import { showPictures } from './viewer';

declare module '../../platform/operations' {
  interface Operations {
    openLargeImage: typeof openLargeImage;
  }
}

/** Shows a picture on the whole screen, in the host's photo viewer. */
function openLargeImage(address: string): void {
  showPictures([address]);
}

expose({ openLargeImage });
