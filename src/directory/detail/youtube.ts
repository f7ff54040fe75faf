/*
 * Offers the YouTube id parser and the playing of a video to other code as operations; a video
 * opens on its watch page through `showServicePage`.
 */
import { expose } from '../../platform/operations';
import { settings } from '../../platform/settings';
import { checkNetworkConnection } from '../../shell/alerts';
import { youtubeId } from '../../ui/youtube';
import { showServicePage } from './actions';

declare module '../../platform/operations' {
  interface Operations {
    youtube_parser: typeof youtube_parser;
    playYoutubeSongFromService: typeof playYoutubeSongFromService;
  }
}

export const youtube_parser = youtubeId;

/**
 * Without a connection no page is opened.
 */
function playYoutubeSongFromService(videoId: string): void {
  if (checkNetworkConnection()) showServicePage(`https://${settings.youtubeSiteHost}/watch?v=${videoId}`);
}

expose({ youtube_parser, playYoutubeSongFromService });
