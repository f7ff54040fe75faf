import { hostRequest, toaster } from '../platform/host';
import { expose } from '../platform/operations';
import { checkNetworkConnection } from '../shell/alerts';
import { state } from '../shell/state';

declare module '../platform/operations' {
  interface Operations {
    playVimeoVideo: typeof playVimeoVideo;
  }
}

declare module '../platform/host' {
  interface HostMethods {
    /** Opens an address in the app that it belongs to. */
    switchToNativeDeviceApp(address: string, flag: true): void;
  }
  interface HostRequests {
    /** Play a Vimeo video, by its id. */
    'playvimeo:': true;
  }
}

/** Plays a video in the phone's Vimeo app, or in the host's player where the owner's video page wants that. */
export function playVimeoVideo(link: string): void {
  if (!checkNetworkConnection()) return;
  if (state.openInNative !== 'NO') return toaster.switchToNativeDeviceApp(link, true);
  hostRequest('playvimeo:', link.split('/').at(link.includes('rss') ? -2 : -1));
}

expose({ playVimeoVideo });
