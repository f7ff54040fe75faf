import { toaster } from '../platform/host';
import { expose } from '../platform/operations';

declare module '../platform/operations' {
  interface Operations {
    shareRssLink: typeof shareRssLink;
  }
}

declare module '../platform/host' {
  interface HostMethods {
    /** Opens the phone's share sheet. */
    shareLink(text: string): void;
  }
}

/** Shares an address or a text: for videos, feed items and news articles. */
export function shareRssLink(text: string): void {
  toaster.shareLink(text);
}

expose({ shareRssLink });
