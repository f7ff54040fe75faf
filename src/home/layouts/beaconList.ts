import { elementsIn, textIn } from '../../platform/definition';
import { toaster } from '../../platform/host';
import { persistent } from '../../platform/stores';
import { state } from '../../shell/state';

declare module '../../platform/host' {
  interface HostMethods {
    /** Takes the beacons that the host has to watch for. */
    holdBeaconData(text: string): void;
  }
}

/** Hands the app's beacons to the host, unless a beacon or a notification has started the app. */
export function registerBeacons(): void {
  const beacons = elementsIn(elementsIn(state.masterData, 'quorbeacon')[0], 'couponBeacon');
  if (persistent.get('fromNotification') !== 'null' || beacons.length === 0) return;
  const list = `beaconcheck:${beacons.map(record).join('')}`;
  setTimeout(() => toaster.holdBeaconData(list), 2000);
}

function record(beacon: Element): string {
  const fields = ['uuid', 'major', 'minor', 'status', 'message'].map((name) => textIn(beacon, name));
  const notifyTime = textIn(beacon, 'notifyTime');
  return `${[...fields, ...(notifyTime ? [notifyTime] : [])].join('@@')},`;
}
