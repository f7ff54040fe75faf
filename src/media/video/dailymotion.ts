/*
 * Loads Dailymotion videos in pages of up to 50 and draws them as one growing list. The entry call
 * empties `videoState.htmlnewvideo`; each fetched page then adds its rows there, stores its number
 * and whether more follow, and redraws the whole list. The button under the list leads back
 * through the same path with the next page number. An entry of type "url" takes a shorter way that
 * fetches a single video. A tapped row opens the embedded player as a web page.
 */
import { text } from '../../catalogue/quorvel_language';
import { openWebPage } from '../../pages/openWebPage';
import { nativeAlert } from '../../platform/dialogs';
import { type Markup, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { settings } from '../../platform/settings';
import { whenLeft } from '../../platform/visits';
import { fetchJson } from '../../platform/web';
import { alertDismissed, checkNetworkConnection } from '../../shell/alerts';
import { loadScreen } from '../../shell/loadScreen';
import { state } from '../../shell/state';
import { toast } from '../../ui';
import { tellLost } from '../../ui/tellLost';
import { expectList } from '../requests';
import { loadFurther, showGrown, showList, showMoreButton } from '../screens';
import { still, videoList, videoRow } from './videoRow';
import { videoState } from './videoState';

declare module '../../platform/operations' {
  interface Operations {
    video_view_for_dailymotion: typeof video_view_for_dailymotion;
    CallDailymotionDATAnew: typeof CallDailymotionDATAnew;
    CallDailymotionDataForSpecific: typeof CallDailymotionDataForSpecific;
    CreateDailymotionScreenNew: typeof CreateDailymotionScreenNew;
    showMoreDailymotionVideos: typeof showMoreDailymotionVideos;
    playDailymotionSong: typeof playDailymotionSong;
  }
}

interface Video {
  id?: string;
  title?: string;
  description?: string;
  thumbnail_large_url?: string;
}

interface VideoPage {
  page?: number | string;
  has_more?: boolean;
  list?: Video[];
}

/** Opens a Dailymotion entry. By the type of list, the name is words, a user, a playlist or a video's address. */
export async function video_view_for_dailymotion(list: string, name: string, index: number): Promise<void> {
  // Must come before any loading: rows left from an earlier source would be mixed in, and the
  // first page would count as a further one.
  videoState.htmlnewvideo = [];
  if (!checkNetworkConnection()) return;
  if (list.toLowerCase() === 'url') {
    // The id is whatever follows the last slash, so "a/video/x12" asks for "x12"; a name without a
    // slash is used whole.
    const address = `${settings.dailymotionApi}/video/${name.split('/').at(-1)}?fields=${FIELDS}`;
    return CallDailymotionDataForSpecific(address, index, name);
  }
  await loadPage(1, name, index, list);
}

async function showMoreDailymotionVideos(name: string, index: number, _address: string, list: string) {
  // The flag belongs to the page loaded last, so a tap after the final page fetches nothing.
  if (!videoState.dailymotionCheckMorePage) return;
  // The stored page is text: "2" leads to 3, while an empty or unreadable value counts as 0 and
  // leads to 1.
  await loadPage((Number(videoState.dailymotionCurrentPage) || 0) + 1, name, index, list);
}

const FIELDS = 'id,title,description,thumbnail_large_url,thumbnail_url';
const MORE_FIELDS = 'tags,thumbnail_large_url,owner,description,id,title,thumbnail_url';

async function loadPage(page: number, name: string, index: number, list: string): Promise<void> {
  // The owner may have encoded the rest himself; these three would end the value or turn into blanks.
  const value = name.replace(/[&#+]/g, encodeURIComponent);
  // Every path here already holds a `?`, so page and limit can follow with `&`. A search for "R&B"
  // on page 2 gives `videos?search=R%26B&fields=…&page=2&limit=50`. A type outside these three
  // yields undefined and ends the call quietly.
  const path = new Map([
    ['search', `videos?search=${value}&fields=${MORE_FIELDS}`],
    ['user', `user/${value}/videos?fields=${FIELDS}`],
    ['playlist', `playlist/${value}/videos?fields=${MORE_FIELDS}`],
  ]).get(list.toLowerCase());
  if (!path) return;
  const address = `${settings.dailymotionApi}/${path}&page=${page}&limit=50`;
  await CallDailymotionDATAnew(address, index, name, list);
}

/** Fetches a page and adds its rows to those that are there. */
async function CallDailymotionDATAnew(address: string, index: number, name: string, list: string) {
  if (!checkNetworkConnection()) return;
  // Read before the fetch, because `draw` adds the new rows and the length would then no longer
  // tell a first page from a further one.
  const isFurther = videoState.htmlnewvideo.length > 0;
  await (isFurther ? loadFurther : loadScreen)({
    async load() {
      const reply = await fetchJson<VideoPage>(address);
      return { ...reply, rows: expectList(reply.list).map(rowOf) };
    },
    draw({ page, has_more, rows }) {
      videoState.dailymotionCurrentPage = String(page ?? '');
      // A reply without `has_more` ends the list. Page, flag and rows are all set before the
      // drawing call below, which reads them from the shared state.
      videoState.dailymotionCheckMorePage = has_more === true;
      videoState.htmlnewvideo.push(...rows);
      CreateDailymotionScreenNew(name, index, address, list, isFurther);
    },
    failed: tellLost,
  });
}

function CreateDailymotionScreenNew(
  name: string,
  index: number,
  address: string,
  list: string,
  isFurther = false,
): void {
  const rows = videoState.htmlnewvideo;
  // This counts all the rows so far, so an empty further page keeps the earlier list on screen and
  // an empty first page brings the alert.
  if (rows.length === 0) {
    return nativeAlert('Data not found on server !', 'Server does not return data', 'OK', alertDismissed);
  }
  // The button gets the name and type, from which the next address is built afresh; the address of
  // the page just loaded goes along unused by the handler.
  const more =
    videoState.dailymotionCheckMorePage &&
    showMoreButton(text.showmore_video, tap('showMoreDailymotionVideos', name, index, address, list));
  (isFurther ? showGrown : showList)(videoList(rows, more, 'htmlAppendId'));
}

/** Shows one video as a list of one row. */
async function CallDailymotionDataForSpecific(address: string, _index: number, _videoAddress: string) {
  if (!checkNetworkConnection()) return;
  await loadScreen({
    load: () => fetchJson<Video>(address),
    draw(video) {
      // Without an id there is nothing to play, so no row is stored and no list is drawn.
      if (!video.id) return toast(text.nodatafound_video);
      videoState.htmlnewvideo.push(rowOf(video));
      showList(videoList(videoState.htmlnewvideo, null, 'htmlAppendId'));
    },
    failed: tellLost,
  });
}

/** These videos always play in the website view. */
function playDailymotionSong(id: string, _title?: string): void {
  // Raised before the page opens, so that it already holds while `openWebPage` runs.
  state.isDailymotionVideoPlaying = true;
  openWebPage(`${settings.dailymotionSite}/embed/video/${id}`);
  // The user may also leave by a tab or the slide menu, and the next website is no video.
  whenLeft(() => {
    state.isDailymotionVideoPlaying = false;
  });
}

/**
 * No `shared` value is given, so these rows have no share icon; a video without a thumbnail simply
 * gets no picture.
 */
const rowOf = ({ id = '', title, description, thumbnail_large_url }: Video): Markup =>
  videoRow({
    picture: still(thumbnail_large_url),
    title,
    about: description,
    play: tap('playDailymotionSong', id),
  });

expose({
  video_view_for_dailymotion,
  CallDailymotionDATAnew,
  CallDailymotionDataForSpecific,
  CreateDailymotionScreenNew,
  showMoreDailymotionVideos,
  playDailymotionSong,
});
