/*
 * Plays a video address from the page in a viewer, with controls and starting by itself.
 */
import type { StandInHost } from '../../../host';
import { openViewer } from '../../../host/viewers';

export function install(host: StandInHost): void {
  host.methods.liveVideoPlayMethodSocial = (src: string) =>
    openViewer(
      'Video player',
      Object.assign(document.createElement('video'), { src, controls: true, autoplay: true }),
    );
}
