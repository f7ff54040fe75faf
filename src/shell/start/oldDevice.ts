import { toaster } from '../../platform/host';

declare module '../../platform/host' {
  interface HostMethods {
    /** The version of the phone's operating system. */
    getDeviceInformation(): string;
  }
}

/** The style sheets place lists differently on phones of this version. */
export function markOldDevice(): void {
  try {
    if (toaster.getDeviceInformation() === '4.1.2') document.body.classList.add('device-old');
  } catch (error) {
    console.warn('The host does not tell its version', error);
  }
}
