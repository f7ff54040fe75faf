/** YouTube sources. Channels, users, searches and playlists have no list here: the host's player shows it. */

import { text } from '../../catalogue/quorvel_language';
import { queryOf } from '../../platform/addresses';
import { hideBusy, showBusy } from '../../platform/busy';
import { nativeAlert } from '../../platform/dialogs';
import { hostRequest } from '../../platform/host';
import { stayingLatest } from '../../platform/latest';
import { expose } from '../../platform/operations';
import { settings } from '../../platform/settings';
import { laterHere } from '../../platform/visits';
import { fetchJson } from '../../platform/web';
import { alertDismissed, checkNetworkConnection } from '../../shell/alerts';
import { loadScreen } from '../../shell/loadScreen';
import { tellLost } from '../../ui/tellLost';
import { expectList } from '../requests';
import { playYoutubeSong } from './playback';
import { videoState } from './videoState';
import { openOlderFeed, RESERVED } from './youtubeFeed';

declare module '../../platform/operations' {
  interface Operations {
    video_view: typeof video_view;
    CallYouTubeDATAnew: typeof CallYouTubeDATAnew;
    CreateYouTubeScreen_new: typeof CreateYouTubeScreen_new;
    CallYouTubeDATAuser: typeof CallYouTubeDATAuser;
    ParseYoutubeJson: typeof ParseYoutubeJson;
  }
}

interface Item {
  id?: { videoId?: string };
  snippet?: {
    title?: string;
    publishedAt?: string;
    resourceId?: { videoId?: string };
    thumbnails?: { default?: { url?: string } };
  };
  contentDetails?: { relatedPlaylists?: { uploads?: string } };
}

/** By the kind, the name is a channel's id, a user, a video's id or words to search for. With a blank it is words. */
export async function video_view(
  listKind: string,
  given: string,
  playlistId = '',
  _index?: number,
): Promise<void> {
  Object.assign(videoState, { videoList: [], playlistid_new_api: '', htmlnewvideo: [] });
  hostRequest('removewebsite:');
  if (!checkNetworkConnection()) return;
  const name = listKind === 'user' ? given.trim() : given;
  const search = name.includes(' ') ? keywordSearch(name) : undefined;
  const play = (address: string) => CallYouTubeDATAnew(address, name, listKind);
  switch (listKind) {
    case 'channel':
      return play(search ?? channelSearch(name));
    case 'user':
      return search ? play(search) : CallYouTubeDATAuser(userLookUp(name), name, listKind);
    case 'search':
      return play(keywordSearch(name));
    case 'playlist': {
      videoState.playlistid_new_api = playlistId;
      const address = playlistId.trim() ? playlistItems(playlistId) : search;
      return address ? play(address) : undefined;
    }
    case 'youtu.be':
    case 'watch':
      return ParseYoutubeJson('', name);
    case 'embed':
      return playYoutubeSong(name, 'embed');
    default:
      return openOlderFeed(name);
  }
}

const dataApi = (method: string, query: Record<string, string | number>): string => {
  const key = method === 'search' ? settings.youtubeSearchApiKey : settings.youtubeChannelPlaylistApiKey;
  return `${settings.youtubeDataApi}/youtube/v3/${method}?${queryOf({ ...query, key })}`;
};
const NEWEST = { maxResults: 50, order: 'date' };
const keywordSearch = (q: string) => dataApi('search', { part: 'snippet ', q, type: 'video ' });
const channelSearch = (channelId: string) =>
  dataApi('search', { channelId, mime: 'true', part: 'snippet', ...NEWEST });
const userLookUp = (forUsername: string) =>
  dataApi('channels', { part: 'contentDetails', ...NEWEST, forUsername });
const playlistItems = (playlistId: string) =>
  dataApi('playlistItems', { part: 'snippet', ...NEWEST, playlistId });

/** Plays the uploads of a user, or what a search for his name finds. */
async function CallYouTubeDATAuser(address: string, name: string, listKind: string): Promise<void> {
  let next: string | undefined;
  await loadItems(address, ([user]) => {
    const uploads = user?.contentDetails?.relatedPlaylists?.uploads ?? '';
    videoState.playlistid_new_api = uploads;
    next = uploads ? playlistItems(uploads) : keywordSearch(name);
  });
  if (next) await CallYouTubeDATAnew(next, name, listKind);
}

/** Fetches a list of videos and plays it, unless another has been asked for since. */
async function CallYouTubeDATAnew(address: string, name: string, listKind: string) {
  const isLatest = stayingLatest('YouTube list');
  const show = (items: Item[]) => isLatest() && CreateYouTubeScreen_new(address, name, listKind, items);
  await loadItems(address, show);
}

function CreateYouTubeScreen_new(_address: string, name: string, listKind: string, items: Item[] = []): void {
  const [first] = items;
  if (!first)
    return nativeAlert(text.datanotserver_video, text.serverdata_video, text.ok_video, alertDismissed);
  // The id stays as it is, which may hold underscores of its own.
  videoState.videoList = items.map((item) => `${idOf(item)}__${infoOf(item).replaceAll('__', ' ')}`);
  const id = idOf(first) || idInPicture(first);
  // Until the player is there: a tap would give the page in view its own settings back.
  showBusy();
  laterHere(() => playYoutubeSong(id, infoOf(first), name, listKind), 1000);
}

/** Plays the one video that the name is the id of. */
function ParseYoutubeJson(_address: string, name: string): void {
  showBusy();
  laterHere(() => {
    hideBusy();
    playYoutubeSong(name, '');
  }, 1000);
}

const loadItems = (address: string, draw: (items: Item[]) => unknown): Promise<boolean> =>
  loadScreen({
    load: async () => expectList((await fetchJson<{ items?: Item[] }>(address)).items),
    draw,
    failed: tellLost,
  });

const idOf = ({ id, snippet }: Item): string => id?.videoId ?? snippet?.resourceId?.videoId ?? '';

const idInPicture = ({ snippet }: Item): string =>
  snippet?.thumbnails?.default?.url?.replace(/^.*?\/vi\//, '').replace('/default.jpg', '') ?? '';

const infoOf = ({ snippet }: Item): string =>
  `${snippet?.title ?? ''}${snippet?.publishedAt ?? ''}`.replace(RESERVED, ' ');

expose({ video_view, CallYouTubeDATAnew, CreateYouTubeScreen_new, CallYouTubeDATAuser, ParseYoutubeJson });
