/** The tools that hand over to a screen of the host. */
import { text } from '../catalogue/quorvel_language';
import { showBusyFor } from '../platform/busy';
import { devicePosition } from '../platform/device/position';
import { hostRequest, joinFields, toaster } from '../platform/host';
import { expose } from '../platform/operations';
import { loadScreen } from '../shell/loadScreen';
import { canOpen } from '../shell/navigation/dispatcher';
import { toast } from '../ui';
import { toolsState } from './toolsState';
import { freeTheLamp } from './torch';

declare module '../platform/operations' {
  interface Operations {
    opencamera: typeof opencamera;
    videoRecorder: typeof videoRecorder;
    soundRecorder: typeof soundRecorder;
    getPedoMeter: typeof getPedoMeter;
    openImageEditor: typeof openImageEditor;
    mapScreen: typeof mapScreen;
    showMapPosition: typeof showMapPosition;
    setLatLong: typeof setLatLong;
    showPosition: typeof showPosition;
  }
}

/**
 * What this module asks of the host. `HostMethods` are called on `toaster`, `HostRequests` are
 * sent by name through `hostRequest`.
 */
declare module '../platform/host' {
  interface HostMethods {
    /** The host answers through `setLatLong`. */
    getLatLongTools(): void;
    /** Opens the video recorder. */
    Recorder(): void;
    startPedoMeter(): void;
    openImageEditor(code: 987): void;
  }
  interface HostRequests {
    /** Open the camera. */
    'openSocialShare:': true;
    'soundRecorder:': true;
  }
}

function opencamera(): void {
  freeTheLamp();
  // The request goes out in a later turn, at least 10 ms after `freeTheLamp` was called.
  setTimeout(() => hostRequest('openSocialShare:'), 10);
}

function videoRecorder(): void {
  freeTheLamp();
  setTimeout(() => toaster.Recorder(), 10);
}

function soundRecorder(): void {
  // Asked for at once: this one doesn't wait for the lamp.
  hostRequest('soundRecorder:');
}

function getPedoMeter(): void {
  toaster.startPedoMeter();
}

function openImageEditor(): void {
  // A single space is what counts as blank here. The id is tested first, so the user gets one
  // alert at most, and the editor opens only when neither test holds.
  if (toolsState.editorClientId === ' ') window.alert('Client Id can not be blank!');
  else if (toolsState.editorClientSecret === ' ') window.alert('Client Secret can not be blank!');
  else toaster.openImageEditor(987);
}

/** Shows where the device is, on the phone's map. */
async function mapScreen(): Promise<void> {
  if (!canOpen('map')) return;
  await loadScreen({
    // The coordinates are wrapped because `showMapPosition` takes them as the browser's
    // geolocation gives them, under `coords`.
    load: async () => ({ coords: await devicePosition() }),
    draw: showMapPosition,
    failed: () => toast(text.alert_unable_to_retrive_current_location_tools),
  });
}

function showMapPosition({ coords: { latitude, longitude } }: { coords: GeolocationCoordinates }): void {
  showBusyFor(100);
  // The position is kept in `toolsState` before the host is asked for the map.
  setLatLong(latitude, longitude);
  // The host wants an address behind the position, and this one has none.
  hostRequest('maplocation:', joinFields([latitude, longitude, 'abc'], '&&'));
}

function showPosition({ coords }: { coords: GeolocationCoordinates }): string {
  // The two numbers are joined by two dollar signs: 52.5 and 13.4 give "52.5$$13.4". The third
  // sign in the template only opens the next value.
  return `${coords.latitude}$$${coords.longitude}`;
}

/**
 * Called by the host with its answer to `getLatLongTools`, and by `showMapPosition`. Text and
 * numbers are both kept as they come, so a reader of `toolsState` may meet either.
 */
function setLatLong(latitude: string | number, longitude: string | number): void {
  Object.assign(toolsState, { latitude, longitude });
}

expose({
  opencamera,
  videoRecorder,
  soundRecorder,
  getPedoMeter,
  openImageEditor,
  mapScreen,
  showMapPosition,
  showPosition,
  setLatLong,
});
