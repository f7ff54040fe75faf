/*
 * Sends the media services to paths under `outside/` on the preview's host. The names given to
 * `at` must match the keys in the path tables of the audio, photo and video files, which hold the
 * handlers.
 */
import type { RoomSettings } from '../../standInSettings';

export const settingsAt: RoomSettings = (host) => {
  const at = (service: string) => `http://${host}/outside/${service}`;
  // Both YouTube services share one base address. The rest of the path tells them apart:
  // `youtube/v3/` leads to the data handler and `feeds/` to the feed.
  return {
    soundCloudApi: at('soundcloud'),
    radioDirectoryApi: at('dirble'),
    spotifyApi: at('spotify'),
    picasaApi: at('picasa'),
    pinterestApi: at('pinterest'),
    flickrApi: at('flickr'),
    facebookGraphApi: at('graph'),
    youtubeDataApi: at('youtube'),
    youtubeFeedApi: at('youtube'),
    youtubeThumbnails: at('stills'),
    dailymotionApi: at('dailymotion'),
    soundCloudStreamClientId: 'stream-client',
    radioDirectoryApiKey: 'radio-key',
    flickrApiKey: 'flickr-key',
    facebookAppAccessToken: 'app|key',
    facebookVideoClientId: 'video-client',
    facebookVideoClientSecret: 'video-secret',
    youtubeSearchApiKey: 'search-key',
    youtubeChannelPlaylistApiKey: 'playlist-key',
  };
};
