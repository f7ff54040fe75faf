import { randomHex } from '../digits';
import { toaster } from '../host';
import { persistent } from '../stores';

declare module '../host' {
  interface HostMethods {
    /** The device's unique id, which stays the same when the app is installed again. */
    getDeviceUUID(): string;
  }
}

declare module '../stores' {
  interface PersistentKeys {
    /** The id by which services know this device again. */
    deviceUUID: string;
  }
}

/** The device's id. Where the host tells none, the app makes one, which the start keeps as `deviceUUID`. */
export const deviceId = (): string => toaster.getDeviceUUID() || persistent.get('deviceUUID') || randomHex();
