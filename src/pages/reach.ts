import { hostRequest, toaster } from '../platform/host';

declare module '../platform/host' {
  interface HostMethods {
    /** Calls somebody on Skype. */
    callSkype(id: string): void;
  }
}

/** Reaches somebody by mail, phone or Skype. Any other way does nothing. */
export function reach(way: string, address: string): void {
  if (way === 'email') hostRequest('showmailto:', address);
  if (way === 'phone') hostRequest('showtel:', address);
  if (way === 'skype') toaster.callSkype(address);
}
