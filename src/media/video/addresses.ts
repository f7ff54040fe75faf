/** Videos that are known by nothing but an address or a code. */
import { openWebPage } from '../../pages/openWebPage';
import { isStream } from '../../platform/addresses';
import { hostRequest, toaster } from '../../platform/host';
import { expose } from '../../platform/operations';
import { settings } from '../../platform/settings';
import { persistent } from '../../platform/stores';
import { checkNetworkConnection } from '../../shell/alerts';
import { handToDeviceApp, playLive, playsInApp } from './playback';
import { openVimeoList } from './vimeo';

declare module '../../platform/operations' {
  interface Operations {
    openRssVideo: typeof openRssVideo;
    ustream_view: typeof ustream_view;
    ooyalaview: typeof ooyalaview;
  }
}

declare module '../../platform/host' {
  interface HostMethods {
    openOoyalaVideoPlayer(pcode: string, embedcode: string): void;
  }
}

/** What marks a film's address, anywhere in it. The two lists differ: a stream source with "rtsp" in its path is a web page. */
const IN_STREAMS = /\.(mp4|m3u8|ogg|mov|3gp)/;
const IN_LISTS = /\.(mp4|m3u8|ogg|mov|3gp)|rtsp|mpg/;

/** Plays a video of a feed or of the owner's list. */
export function openRssVideo(url: string): void {
  if (IN_LISTS.test(url)) playLive(url);
  else if (isApp(settings.videoUrlCheckAppId) && !url.includes('http://')) window.alert('Url not supported.');
  else if (playsInApp()) (isStream(url) ? playLive : openWebPage)(url);
  else handToDeviceApp(url);
}

/** Opens a source that is an address: a list of Vimeo, a stream, or a web page. */
export async function ustream_view(address: string, index: number, sourceType: string): Promise<void> {
  hostRequest('removewebsite:');
  if (!checkNetworkConnection()) return;
  if (sourceType === 'vimeo') return openVimeoList(address, index);
  const isFilm = isStream(address) || IN_STREAMS.test(address);
  if (sourceType === 'm3u8' ? !address.includes(settings.youtubeSiteHost) : isFilm) playLive(address);
  else openWebPage(address);
}

function ooyalaview(pcode: string, embedcode: string): void {
  toaster.openOoyalaVideoPlayer(pcode, embedcode);
}

/** Whether a setting names this app; an empty one names none. */
export const isApp = (id: string): boolean => id !== '' && id === persistent.get('applicationID');

expose({ openRssVideo, ustream_view, ooyalaview });
