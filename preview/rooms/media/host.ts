/** The stand-in phone's photo viewer, audio player, video players and share sheet. */
import { type Content, html } from '../../../src/platform/markup';
import type { PluginContents } from '../../../src/shell/host/plugins';
import type { StandInHost } from '../../host';
import { note } from '../../host/phoneApps';
import { openViewer } from '../../host/viewers';
import { filmNamed } from './content';

/**
 * Puts the viewers in place of the phone's plugins and native methods. Films from any service end
 * up in `playFilms`, which shares `openPlayer` with the audio player; photos and shared text go to
 * the viewer directly.
 */
export function install(host: StandInHost): void {
  const plugin = <Given>(name: string, open: (content: Given) => void) => {
    // Only the first argument of the call is read. Success is reported after the viewer has
    // opened, so an error while opening keeps it from being reported.
    host.plugins[name] = (_service, _action, [content], success) => {
      open(content as Given);
      success();
    };
  };
  plugin('Photo', showPhotos);
  plugin('PlayerViewer', playTracks);
  plugin('YouTube', playYoutube);
  // The address serves as both id and title. Its last number picks the still: one that ends in
  // `live7.m3u8` loses the extension and gets film 7, which comes round to the sourdough picture.
  host.methods.liveVideoPlayMethod = (address: string) => playFilms('Video player', [[address, address]]);
  // The list shows provider and code together, while the code alone picks the still.
  host.methods.openOoyalaVideoPlayer = (provider: string, code: string) =>
    playFilms('Ooyala', [[code, `${provider} · ${code}`]]);
  host.methods.shareLink = (text: string) => openViewer('Share', note('Share with …', text));
}

/**
 * Handles requests of the form `playvimeo:12` and leaves others alone. Film 12 comes round to the
 * first one, so the title is "Pouring a heart".
 */
export function follow(request: string): void {
  const id = /^playvimeo:(.*)/.exec(request)?.[1];
  // The test is for undefined, not for an empty string: `playvimeo:` without an id still opens,
  // with film 0.
  if (id !== undefined) playFilms('Vimeo', [[id, filmNamed(id).title]]);
}

/** The pictures lie side by side, for swiping. */
function showPhotos({ videoid, videoInfo, pictext, piclikes, piccomments }: PluginContents['photo']): void {
  // Three comma-separated lists that run in step with the addresses: entry n of each belongs to
  // picture n. A missing list becomes an empty one.
  const texts = [pictext, piclikes, piccomments].map((list) => String(list ?? '').split(','));
  // An empty address keeps its place as a hidden figure. Dropping it would shift the pictures
  // after it away from their texts and from the position in `videoid`. Texts that are missing or
  // empty are left out of the caption, along with their separator.
  const strip = view(
    'display:flex;overflow-x:auto;scroll-snap-type:x mandatory',
    videoInfo.split(',').map(
      (address, n) =>
        html`<figure ${!address && html`hidden`} style="flex:0 0 100%;margin:0;scroll-snap-align:center;text-align:center">
<img loading="lazy" src="${address}" alt="" style="width:100%;height:calc(100% - 80px);object-fit:contain">
<figcaption>${texts
          .map((list) => list[n])
          .filter(Boolean)
          .join(' · ')}</figcaption></figure>`,
    ),
  );
  // The viewer opens before the scrolling, because an element has to be laid out in the page
  // before it can be scrolled to.
  openViewer('Photo', strip);
  // `videoid` is a position counted from 0. One that matches no picture leaves the strip at its
  // start.
  strip.children[Number(videoid)]?.scrollIntoView({ block: 'nearest', inline: 'center' });
}

function playTracks({
  url,
  type,
  imageurl,
  channalNameValue,
  enableautoplay,
}: PluginContents['playerplugin']): void {
  const tracks =
    type === 'customRadio' && !url.startsWith('@@--@@')
      ? [[channalNameValue, url.replace(/,$/, '')]]
      : url
          .split('@@--@@')
          .slice(1)
          .map((record) => record.split('#####'));
  // Artwork counts as a picture address if it has a dot in it. Otherwise the cover is the one
  // given for the whole list, or else the icon.
  const coverOf = (artwork = '') =>
    artwork.includes('.') ? artwork : imageurl || 'images/sound_Cradio_icon.png';
  const stage = html`<img alt="" style="display:block;width:60%;aspect-ratio:1;margin:8px auto 16px;border-radius:16px;object-fit:cover">
<audio controls style="display:block;width:calc(100% - 32px);margin:0 16px 16px"></audio>`;
  // `openPlayer` clicks the first row by itself, and this flag tells that click from the later
  // ones made by the user.
  let isFirst = true;
  openPlayer(
    'Audio player',
    stage,
    tracks.map(([text = '']) => text),
    (player, n) => {
      const audio = player.querySelector('audio') as HTMLAudioElement;
      (player.querySelector('img') as HTMLImageElement).src = coverOf(tracks[n]?.[2]);
      // The opening track starts by itself only if the content asks for it with yes, true or 1, in
      // any case. A track chosen afterwards starts at once.
      audio.autoplay = !isFirst || /^(yes|true|1)$/i.test(enableautoplay ?? '');
      audio.src = tracks[n]?.[1] ?? '';
      // Cleared after `autoplay` has been worked out; earlier, the opening track would start
      // unasked.
      isFirst = false;
    },
  );
}

/**
 * Takes either a ready list of entries or a single video, which is brought into the same
 * `id__title` form. A blank title falls back to the id.
 */
function playYoutube({ videoid, videoInfo, videoandvideoinfo }: PluginContents['youtube']): void {
  const list = Array.isArray(videoandvideoinfo)
    ? videoandvideoinfo
    : [`${videoid}__${videoInfo.trim() || videoid}`];
  // A timestamp at the end of an entry is cut to its day: `film1__A night in the
  // bakery2024-06-21T00:00:00.000Z` becomes the id `film1` and the text "A night in the bakery ·
  // 2024-06-21".
  playFilms(
    'YouTube',
    list.map((entry: string) => entry.replace(/(\d{4}-\d\d-\d\d)T.*/, ' · $1').split('__')),
  );
}

/** The preview has no films: the still of each drifts by instead. */
function playFilms(name: string, films: string[][]): void {
  // The frame hides its overflow, so the still can grow to 1.3 times its size without covering the
  // list below.
  const stage = html`<div style="overflow:hidden;margin-bottom:16px"><img alt="" style="display:block;width:100%;aspect-ratio:16/9;object-fit:cover"></div>`;
  openPlayer(
    name,
    stage,
    films.map(([, text = '']) => text),
    (player, n) => {
      const still = player.querySelector('img') as HTMLImageElement;
      // The picture goes by the last number in the id. An id without a number gets film 0.
      still.src = filmNamed(films[n]?.[0] ?? '').picture;
      still.animate(
        { transform: ['none', 'scale(1.3)'] },
        { duration: 8000, direction: 'alternate', iterations: Infinity },
      );
    },
  );
}

/** What plays, above the list to choose from. */
function openPlayer(
  name: string,
  stage: Content,
  titles: string[],
  play: (player: HTMLElement, n: number) => void,
) {
  // The stage and the rows are built once. `play` gets the whole player, so that it can find the
  // picture or audio element of its own stage and change it in place.
  const player = view('overflow-y:auto', [
    stage,
    titles.map(
      (title) =>
        html`<button type="button" dir="auto" style="display:block;width:100%;padding:14px 16px;border:0;color:inherit;font:inherit;text-align:start;overflow-wrap:anywhere">${title}</button>`,
    ),
  ]);
  // Rows stand in the order of `titles`, so a row's position is also the number handed to `play`.
  const rows = Array.from(player.querySelectorAll('button'));
  rows.forEach((row, n) => {
    row.onclick = () => {
      // Marks the chosen row and clears the others in one pass.
      for (const other of rows) other.style.background = other === row ? '#333' : 'none';
      play(player, n);
    };
  });
  openViewer(name, player);
  // Starts with the first entry, through the same handler as a tap. With an empty list nothing is
  // clicked and the stage stays as it was built.
  rows[0]?.click();
}

/**
 * Turns content into a live element. Handlers have to be attached to the result, as `openPlayer`
 * does, because the markup passes through a string on the way.
 */
function view(style: string, content: Content): HTMLElement {
  const element = document.createElement('div');
  element.style.cssText = style;
  element.innerHTML = html`${content}`.toString();
  return element;
}
