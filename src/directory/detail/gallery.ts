/*
 * Draws a listing's pictures, film and sounds as a row of tiles, and later turns the row into a
 * carousel. `gallery` only returns markup; `startGallery` needs that markup in the page, because
 * it counts and moves real elements. The full-screen viewer takes its addresses from the tiles'
 * `data-picture`, so it needs no listing. Film and sound tiles hand their address to operations of
 * other modules.
 */
import { text } from '../../catalogue/quorvel_language';
import { playableList } from '../../platform/addresses';
import { all } from '../../platform/elements';
import { type Content, html, type Markup, tap, thisElement } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { session } from '../../platform/stores';
import { whenLeft } from '../../platform/visits';
import { moveCarousel, startCarousel } from '../../platform/widgets/carousel';
import { icon, iconButton, namedButton, picture } from '../../ui';
import type { Listing } from '../listings/listing';
import { isLeftOut, isSparing } from '../listings/pictures';
import { youtube_parser } from './youtube';

declare module '../../platform/operations' {
  interface Operations {
    openPhotoDir: typeof openPhotoDir;
  }
}

/** A listing's pictures, then its film and its sounds. Only the first tile is seen until `startGallery`. */
export function gallery(listing: Listing, ownPicture: string): Content {
  const media = listing.field('mediaImageUrl');
  // Empty entries are dropped, so "a.png,,b.png" gives two pictures. The listing's own picture is
  // used only when the field is blank.
  const pictures = media.trim() ? media.split(',').filter(Boolean) : [ownPicture];
  const tiles = [...pictures.filter((one) => !isLeftOut(one)).map(pictureTile), ...playingTiles(listing)];
  // Without tiles the result is false and no block is drawn, a case that `startGallery` allows
  // for.
  return tiles.length > 0 && html`<div class="directory-gallery ${isSparing() && 'no-image'}">${tiles}</div>`;
}

const pictureTile = (address: string): Markup =>
  html`<div data-picture="${address}" ${namedButton(text.photo_insta)} ${tap('openPhotoDir', thisElement)}>${picture(address, { shape: 'banner' })}</div>`;

/**
 * Has no `data-picture`, which is what keeps films and sounds out of the full-screen viewer.
 */
const playingTile = (label: string, artwork: string, play: Markup): Markup =>
  html`<div class="directory-playing" ${namedButton(label)} ${play}>${picture(artwork, { shape: 'banner' })}${icon('icon-play')}</div>`;

function playingTiles(listing: Listing): Markup[] {
  const tiles: Markup[] = [];
  const film = listing.field('youtubeUrl');
  if (film.trim()) {
    const id = youtube_parser(film);
    tiles.push(
      playingTile(
        text.video_dir,
        '',
        id ? tap('playYoutubeSongFromService', id) : tap('showServicePage', film),
      ),
    );
  }
  for (const [kind, field] of SOUNDS) {
    const address = playableList(listing.field(field));
    // An address that the player may not have gives no tile: a list of an rtsp and a file address
    // keeps the rtsp one, and a file address alone leaves nothing.
    if (!address) continue;
    const name = kind === 'custom' ? listing.field('customPlayListName') : '';
    // Drawing already stores the name; a tap on the tile stores it again from its own argument.
    if (kind === 'custom') session.set('customPlayListName', name);
    // The artwork lies in a field named after the sound's: `customTrackUrl` goes with
    // `customTrackUrlImage`.
    tiles.push(
      playingTile(
        text.audio_dir,
        listing.field(`${field}Image`),
        tap('playAudioFromService', kind, address, name),
      ),
    );
  }
  return tiles;
}

/**
 * The order here is the order of the tiles. The kinds are those that `playAudioFromService`
 * accepts.
 */
const SOUNDS = [
  ['custom', 'customTrackUrl'],
  ['soundrss', 'radioPlsUrl'],
  ['rssfeed', 'rssFeedUrl'],
] as const;

/** Several tiles become a carousel with arrows. A single one stays as it is, and a swipe over it is the pager's. */
export function startGallery(slide: HTMLElement): void {
  const [block] = all('.directory-gallery', slide);
  // Counted before the arrows are added, since they become children of the same block and would
  // raise the count by two.
  const count = block?.childElementCount ?? 0;
  if (!block || count < 2) return;
  let present = 0;
  // Uses `previous` and `next`, which are declared further down, so a call before that point would
  // throw. With three tiles, the first arrow hides at position 0 and the second at 2.
  const moved = (position: number) => {
    present = position;
    if (previous) previous.hidden = position === 0;
    if (next) next.hidden = position === count - 1;
  };
  startCarousel(block, { speed: 250, moved });
  block.insertAdjacentHTML('beforeend', arrows());
  // Only direct children are taken, in the order in which `arrows` writes them.
  const [previous, next] = all(':scope > button', block);
  previous?.addEventListener('click', () => moveCarousel(block, present - 1));
  next?.addEventListener('click', () => moveCarousel(block, present + 1));
  // Sets the arrows for the first tile, where there is nothing to go back to.
  moved(0);
}

const arrows = (): string =>
  html`${iconButton({ icon: 'icon-left-open', label: text.back_ui, classes: 'previous' })}
${iconButton({ icon: 'icon-right-open', label: text.images_dir, classes: 'next' })}`.toString();

/** Shows all pictures of a tile's gallery on the whole screen. As a dialog it keeps the back key for itself. */
function openPhotoDir(tile: HTMLElement): void {
  const tiles = all('[data-picture]', tile.closest('.directory-gallery') ?? tile);
  const viewer = document.createElement('dialog');
  viewer.className = 'directory-viewer';
  const pictures = tiles.map(({ dataset }) => html`<div><img src="${dataset.picture}" alt=""></div>`);
  viewer.innerHTML =
    html`<div>${pictures}</div>${iconButton({ icon: 'icon-cancel', label: text.close_ui })}`.toString();
  // Removal hangs on the close event, so the button, the back key and leaving the page all clear
  // the dialog away.
  viewer.onclose = () => viewer.remove();
  viewer.querySelector('button')?.addEventListener('click', () => viewer.close());
  document.body.append(viewer);
  // A dialog must be in the document before `showModal`, which otherwise throws.
  viewer.showModal();
  whenLeft(() => viewer.close());
  const [track] = all(':scope > div', viewer);
  // The start is counted among the pictures alone, the same list from which the viewer's slides
  // were made.
  if (track) startCarousel(track, { speed: 250, start: tiles.indexOf(tile) });
}

expose({ openPhotoDir });
