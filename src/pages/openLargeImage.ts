import { expose } from '../platform/operations';
import { plugins } from '../shell/host/plugins';

declare module '../platform/operations' {
  interface Operations {
    openLargeImage: typeof openLargeImage;
  }
}

/** Shows a picture on the whole screen, in the host's photo viewer. */
export function openLargeImage(address: string): void {
  plugins.photo.show({ videoid: 0, videoInfo: address });
}

expose({ openLargeImage });
