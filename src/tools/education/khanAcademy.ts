/** Videos of Khan Academy, by category or by name. The host's YouTube player plays them. */
import { text } from '../../catalogue/quorvel_language';
import { hideBusy, showBusyFor } from '../../platform/busy';
import { fieldValue } from '../../platform/elements';
import { html, type Markup, on, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { settings } from '../../platform/settings';
import { fetchJson, fetchPaddedJson, RequestError } from '../../platform/web';
import { tellNoAnswer } from '../../shell/alerts';
import { plugins } from '../../shell/host/plugins';
import { loadScreen } from '../../shell/loadScreen';
import { button, card, picture, subheading } from '../../ui';
import { youtubeStill } from '../../ui/youtube';
import { educationState, showAid } from './aidScreen';

declare module '../../platform/operations' {
  interface Operations {
    KhanAcademy: typeof KhanAcademy;
    KhanList: typeof KhanList;
    SearchKhanVideos: typeof SearchKhanVideos;
    SearchVideos: typeof SearchVideos;
    KhanVideoPage: typeof KhanVideoPage;
    KhanSearchVideoPage: typeof KhanSearchVideoPage;
    KhanVideoDetailPage: typeof KhanVideoDetailPage;
    playKhanAcademyVideo: typeof playKhanAcademyVideo;
  }
}

interface Playlist {
  slug: string;
  translated_title: string;
}

interface Video {
  translated_title?: string;
  author_names?: string[];
  description?: string;
  download_urls?: { m3u8?: string } | null;
}

/**
 * The answer of the last successful load. `KhanList` draws from it, so it has to be filled first.
 */
let playlists: Playlist[] = [];
/**
 * Built by `KhanVideoPage` and drawn by `KhanVideoDetailPage`, which takes no arguments and so can
 * draw the last result again.
 */
let videoCards: Markup[] = [];

async function KhanAcademy(): Promise<void> {
  await loadScreen({
    load: () => fetchJson<Playlist[]>(apiAddress('playlists')),
    draw(reply) {
      // An answer such as null is valid JSON but no list. It is treated like a failed load, and
      // the earlier playlists are kept.
      if (!Array.isArray(reply)) return tellNoPlaylists();
      playlists = reply;
      KhanList();
    },
    failed: tellNoPlaylists,
  });
}

function tellNoPlaylists(): void {
  showBusyFor(1000);
  window.alert(text.pleaseconnecttointernet_education);
}

function KhanList(): void {
  const options = playlists.map(
    ({ slug, translated_title }) => html`<option value="${slug}">${translated_title}</option>`,
  );
  showAid(
    'khan-search',
    html`<form id="KhanForm" ${on('submit', 'SearchKhanVideos')}>
<select id="KhanSelect" aria-label="${text.selecategory_education}"><option value="">${text.selecategory_education}</option>${options}</select>
<div class="khan-or quiet">${text.or_education}</div>
<input id="search_KhanAcademyCat" type="search" enterkeyhint="search" placeholder="${text.enterthekeywordtosearch_education}">
${button({ label: text.search_education, icon: 'icon-search', submits: true })}</form>`,
  );
}

/** A typed name wins over the category. */
async function SearchKhanVideos(): Promise<void> {
  // Only the first space becomes a hyphen, since the pattern is a text: "Pouring a Heart" gives
  // "pouring-a heart". `apiAddress` encodes the space that is left.
  const name = fieldValue('search_KhanAcademyCat').toLowerCase().replace(' ', '-');
  const slug = fieldValue('KhanSelect');
  if (name) await SearchVideos(apiAddress('videos', name));
  else if (slug) await SearchVideos(apiAddress('topic', slug, 'videos'));
  else window.alert(text.pleasarch_education);
}

/**
 * Each segment is encoded by itself, so a slash in a typed name stays within its segment: "a/b"
 * becomes "a%2Fb".
 */
const apiAddress = (...segments: string[]): string =>
  `${settings.khanAcademyApi}/api/v1/${segments.map(encodeURIComponent).join('/')}`;

async function SearchVideos(address: string): Promise<void> {
  await loadScreen({
    // The service answers with a call to the named function around the JSON, hence the padded
    // fetch. The time in the name makes the address differ from one search to the next.
    load: () => fetchPaddedJson<Video | Video[] | null>(`${address}?callback=videos${Date.now()}`),
    // A category gives a list, a name gives one video. Null becomes an empty video, which has no
    // stream and so ends as no match.
    draw: (reply) => (Array.isArray(reply) ? KhanVideoPage(reply) : KhanSearchVideoPage(reply ?? {})),
    // An unknown name is answered with 404. Any other failure says nothing about the videos.
    failed: (error) =>
      error instanceof RequestError && error.status !== 404 ? tellNoAnswer() : tellNoMatch(),
  });
}

function KhanSearchVideoPage(video: Video): void {
  // A list of one passes through the same test for a stream as a whole category.
  KhanVideoPage([video]);
}

function KhanVideoPage(videos: Video[]): void {
  // `idOf` gives an empty text for a video without a stream, and the filter drops it.
  const playable = videos.filter(idOf);
  if (playable.length === 0) return tellNoMatch();
  // For "a/b/tea1.m3u8" the id is "tea1": the last part less its five-character ending. Ids and
  // cards must come from the same filtered list, because a card carries only its position and
  // `playKhanAcademyVideo` looks up the id by it.
  educationState.khanVideoIdList = playable.map(idOf);
  videoCards = playable.map(videoCard);
  KhanVideoDetailPage();
}

/** The stream is named after the video: "…/<id>.m3u8". */
const idOf = (video: Video): string => video?.download_urls?.m3u8?.split('/').at(-1)?.slice(0, -5) ?? '';

const videoCard = (video: Video, position: number): Markup =>
  card(
    [
      picture(youtubeStill(idOf(video), '0'), {
        shape: 'banner',
        fallback: 'icon-play',
      }),
      subheading(video.translated_title),
      html`<p class="quiet">${[video.author_names ?? []].flat().join(', ')}</p><p>${video.description}</p>`,
    ],
    { tap: tap('playKhanAcademyVideo', position) },
  );

function KhanVideoDetailPage(): void {
  showAid('khan-videos', videoCards);
  showBusyFor(1000);
}

function tellNoMatch(): void {
  // The busy sign goes first, because an alert holds up the script until it is closed.
  hideBusy();
  window.alert(`${text.nomatch_education}\n${text.pleasegain_education}`);
}

function playKhanAcademyVideo(position: number): void {
  const videoid = educationState.khanVideoIdList[position];
  // A position outside the list has no id, and the player isn't called.
  if (videoid) plugins.youtube.show({ videoid, videoInfo: '' });
}

expose({
  KhanAcademy,
  KhanList,
  SearchKhanVideos,
  SearchVideos,
  KhanVideoPage,
  KhanSearchVideoPage,
  KhanVideoDetailPage,
  playKhanAcademyVideo,
});
