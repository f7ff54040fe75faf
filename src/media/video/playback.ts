/** Every video of the app goes to a player from here. The video page opened last decides to which. */
import { playableAddress, webAddress } from '../../platform/addresses';
import { hideBusy } from '../../platform/busy';
import { hostRequest, toaster } from '../../platform/host';
import { expose } from '../../platform/operations';
import { settings } from '../../platform/settings';
import { checkNetworkConnection } from '../../shell/alerts';
import { plugins } from '../../shell/host/plugins';
import { state } from '../../shell/state';
import { videoState } from './videoState';

declare module '../../platform/operations' {
  interface Operations {
    playYoutubeSong: typeof playYoutubeSong;
    playVimeoVideo: typeof playVimeoVideo;
    /** For links in the owner's own markup. */
    playTube: typeof playTube;
    playVimeo: typeof playVimeoVideo;
  }
}

declare module '../../platform/host' {
  interface HostMethods {
    /** Opens an address in the app that it belongs to. */
    switchToNativeDeviceApp(address: string, flag: true): void;
    /** Plays a stream or a film's file; the host chooses its player by the two settings. */
    liveVideoPlayMethod(address: string, openInNative: string, openAutoPlay: string): void;
  }
  interface HostRequests {
    /** Play a Vimeo video, by its id. */
    'playvimeo:': true;
  }
}

/** With a channel the host's player also gets the list of the open source, to go on with. */
export function playYoutubeSong(
  videoId: string,
  videoInfo: string,
  channelId?: string,
  listKind?: string,
): void {
  if (checkNetworkConnection()) {
    const video = { videoid: videoId, videoInfo, autoPlay: state.openAutoPlay };
    if (!playsInApp()) handToDeviceApp(`${settings.youtubeMobileSite}/watch?v=${videoId}`);
    else if (channelId === undefined) plugins.youtube.show(video);
    else {
      plugins.youtube.show({
        ...video,
        dynamicchannelId: channelId,
        channellist: listKind,
        playlistkey: videoState.playlistid_new_api,
        videoandvideoinfo: videoState.videoList,
      });
    }
  }
  hideBusy();
}

function playVimeoVideo(link: string): void {
  if (!checkNetworkConnection()) return;
  if (playsInApp()) hostRequest('playvimeo:', link.split('/').at(link.includes('rss') ? -2 : -1));
  else handToDeviceApp(link);
}

export const playsInApp = (): boolean => state.openInNative === 'NO';

/** A live stream keeps its scheme. What is neither that nor a website becomes the address of one, and no command. */
export const handToDeviceApp = (address: string): void =>
  toaster.switchToNativeDeviceApp(playableAddress(address) || webAddress(address), true);

export const playLive = (address: string): void =>
  toaster.liveVideoPlayMethod(address, state.openInNative, state.openAutoPlay);

const playTube = (videoId: string): void => playYoutubeSong(videoId, ' ');

expose({ playYoutubeSong, playVimeoVideo, playTube, playVimeo: playVimeoVideo });
