/*
 * Shows the videos of a Facebook page as an album that grows in place. Opening it takes three
 * requests in a row: a token, the page's id for the given name, and the first videos. The address
 * of that list is kept in a module variable, and the "more" button carries just the cursor, which
 * `fbnext` appends to the address. Tiles, count and button are found again by their element ids,
 * so these must match between first drawing and growth.
 */
import { text } from '../../catalogue/quorvel_language';
import { openWebPage } from '../../pages/openWebPage';
import { queryOf, withoutFlag } from '../../platform/addresses';
import { byId } from '../../platform/elements';
import { hostRequest } from '../../platform/host';
import { html, type Markup, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { settings } from '../../platform/settings';
import { fetchJson, fetchText } from '../../platform/web';
import { loadScreen } from '../../shell/loadScreen';
import { tellLost } from '../../ui/tellLost';
import { albumHead, albumScreen, albumTile } from '../album';
import { expectList } from '../requests';
import { loadFurther, showList, showMoreButton } from '../screens';
import { handToDeviceApp, playsInApp } from './playback';

declare module '../../platform/operations' {
  interface Operations {
    facebookVideosPage: typeof facebookVideosPage;
    fbnext: typeof fbnext;
    openfacebookVideo: typeof openfacebookVideo;
  }
}

declare module '../../platform/host' {
  interface HostRequests {
    /** End the audio player. */
    'exitmusicplayer:': true;
  }
}

/**
 * Everything but a video's id may be absent from the reply.
 */
interface Videos {
  data?: { id: string; picture?: string }[];
  paging?: { next?: string; cursors?: { after?: string } };
}

/** Where the shown videos come from. It carries the token, so it stays out of the markup and of the log. */
let videosAddress = '';

/** Shows the videos of a Facebook page. */
export async function facebookVideosPage(username: string): Promise<void> {
  await loadScreen({
    async load() {
      const token = await tokenPair();
      const { id } = await fetchJson<{ id?: string }>(graph(`${username}?fields=posts&${token}`));
      // Throwing here rejects the load, so no request is made for the videos of an undefined id.
      if (!id) throw new Error('Facebook has no such page');
      const address = graph(`${id}/videos?fields=picture&${token}`);
      return { address, ...(await videosAt(address)) };
    },
    draw({ address, tiles, more }) {
      // Set on drawing, not on loading, so a failed load leaves the address of the former list in
      // place.
      videosAddress = address;
      const count = html`<bdi id="count">${tiles.length}</bdi>`;
      const head = albumHead({ name: username, counts: [[count, text.videos_video]] });
      // With no further videos the button's wrapper is left out altogether, and `fbnext` then
      // finds no button to work with.
      showList(albumScreen(head, tiles, more && html`<div id="showMoreButton">${more}</div>`, 'next_video'));
    },
    failed: tellLost,
  });
}

/** Adds the videos that follow a cursor. */
async function fbnext(id: string, url = videosAddress): Promise<void> {
  const [block, button, count] = ['next_video', 'showMoreButton', 'count'].map((name) => byId(name));
  // All three are needed to show the result, so nothing is fetched once the album is gone from the
  // screen.
  if (!block || !button || !count) return;
  await loadFurther({
    // The address already has a query, hence `&`. Encoding keeps signs such as "=" inside the
    // value: "MTA=" becomes "MTA%3D".
    load: () => videosAt(`${url}&after=${encodeURIComponent(id)}`),
    draw({ tiles, more }) {
      block.insertAdjacentHTML('beforeend', tiles.join(''));
      // Counts the tiles really in the block, old and new: 25 there and 10 added show 35. The
      // block must therefore hold nothing but tiles.
      count.textContent = String(block.childElementCount);
      button.hidden = !more;
      // The old button carries the cursor just used; leaving it would load the same videos again.
      button.innerHTML = html`${more}`.toString();
    },
    failed: tellLost,
  });
}

function openfacebookVideo(link: string): void {
  if (playsInApp()) openWebPage(withoutFlag(link));
  else handToDeviceApp(link);
  setTimeout(() => hostRequest('exitmusicplayer:'), 100);
}

/** Facebook answers with the pair as it goes into a query, or with JSON. */
async function tokenPair(): Promise<string> {
  const query = queryOf({
    grant_type: 'client_credentials',
    client_id: settings.facebookVideoClientId,
    client_secret: settings.facebookVideoClientSecret,
  });
  const reply = (await fetchText(graph(`oauth/access_token?${query}`))).trim();
  // `{"access_token":"ab"}` becomes `access_token=ab`, and a quoted `"access_token=ab"` loses its
  // quotes. Any other answer, such as JSON without a token, fails the prefix check below.
  const token = reply.startsWith('{') && JSON.parse(reply).access_token;
  const pair = token ? queryOf({ access_token: token }) : reply.replaceAll('"', '');
  if (!pair.startsWith('access_token=')) throw new Error('Facebook gave no token');
  return pair;
}

async function videosAt(address: string): Promise<{ tiles: Markup[]; more?: Markup }> {
  const { data, paging } = await fetchJson<Videos>(address);
  const tiles = expectList(data).map(({ id, picture }) => {
    const link = `${settings.facebookSite}/video/embed?${queryOf({ video_id: id })}`;
    return albumTile({
      picture,
      name: text.video_ui,
      classes: 'photo-img playable',
      action: tap('openfacebookVideo', link),
    });
  });
  // Both are required: a last page can still have a cursor while `next` is missing.
  const cursor = paging?.next && paging.cursors?.after;
  return { tiles, more: cursor ? showMoreButton(text.showmore_video, tap('fbnext', cursor)) : undefined };
}

const graph = (path: string): string => `${settings.facebookGraphApi}/${path}`;

expose({ facebookVideosPage, fbnext, openfacebookVideo });
