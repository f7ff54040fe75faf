/** The stand-in phone's camera, recorders, step counter, image editor and lamp. */
import { call } from '../../../src/platform/operations';
import type { StandInHost } from '../../host';
import { note } from '../../host/phoneApps';
import { openViewer } from '../../host/viewers';

export function install(host: StandInHost): void {
  // The position isn't returned: it arrives 200 ms later through a call of `setLatLong`, as two
  // strings.
  host.methods.getLatLongTools = () => setTimeout(() => call('setLatLong', '53.2707', '-9.0568'), 200);
  host.methods.Recorder = () => lookAt('Video recorder', 'shop-front', 'Recording', '0:07');
  host.methods.openImageEditor = () =>
    lookAt('Image editor', 'flat-white', 'Editing', 'Crop, turn, brighten');
  host.methods.startPedoMeter = () => openViewer('Step counter', note('Today', '4,218 steps'));
  host.methods.shareNotes = (message: string) => openViewer('Share', note('Share with …', message));
}

/**
 * Requests are compared whole, including the colon at the end; others pass without effect.
 */
export function follow(request: string): void {
  if (request === 'openSocialShare:') lookAt('Camera', 'harbour-quay', 'The camera is open', 'Smile!');
  if (request === 'soundRecorder:') openViewer('Sound recorder', note('Recording', '0:07'));
}

/**
 * `picture` is a file name in the demo images without its ending, laid behind the two lines of
 * text.
 */
function lookAt(name: string, picture: string, small: string, large: string): void {
  const view = note(small, large);
  view.style.background = `url(images/demo/${picture}.png) center / cover`;
  openViewer(name, view);
}
