/** What albums look like, be they of photos, of records or of films: a head with counts, and square tiles. */

import { text } from '../catalogue/quorvel_language';
import { type Content, html, type Markup } from '../platform/markup';
import { avatar, emptyState, picture as lazyPicture } from '../ui';

interface AlbumHead {
  name: string;
  /** Each figure with its word. */
  counts: readonly (readonly [count: Content, word: string])[];
  picture?: string;
}

export const albumHead = ({ name, counts, picture }: AlbumHead): Markup =>
  html`<section><div class="instagram-user card">
${picture && avatar(picture, { classes: 'instagram-user-image' })}
<div class="instagram-user-details ${picture && 'instagram-user-inner-details'}"><h3><bdi>${name}</bdi></h3>
<div class="instagram_options">${counts.map(
    ([count, word]) => html`<div class="insta_photo">${count} <span>${word}</span></div>`,
  )}</div></div></div></section>`;

interface Tile {
  /** Without one the tile stays empty. */
  picture: string | undefined;
  action: Markup;
  caption?: Content;
  /** What screen readers call a tile without a caption; otherwise "Photo". */
  name?: string;
  classes?: string;
}

/** Pictures are elements, not backgrounds: of an album of hundreds only those in view are fetched. */
export const albumTile = ({
  picture,
  action,
  caption,
  name = text.photo_insta,
  classes = 'photo-img',
}: Tile): Markup =>
  html`<a class="${classes}" href="#" ${!caption && html`aria-label="${name}"`} ${action}>${lazyPicture(picture, { shape: 'square' })}${
    caption && html`<span class="caption"><span class="ui-clamp" dir="auto">${caption}</span></span>`
  }</a>`;

/** A tile for each position that holds a picture. */
export const pictureTiles = (
  pictures: readonly (string | undefined)[],
  open: (position: number, picture: string) => Markup,
): Markup[] =>
  pictures.flatMap((picture, at) => (picture ? albumTile({ picture, action: open(at, picture) }) : []));

export const albumScreen = (
  head: Markup,
  tiles: readonly Markup[],
  below?: Content,
  tilesId?: string,
): Markup =>
  html`<div class="album">${head}<div class="album-tiles" ${tilesId && html`id="${tilesId}"`}>${tiles}</div>
${tiles.length === 0 && emptyState({ icon: 'icon-pictures', text: text.albumempty_gallery })}
${below && html`<div class="page-text">${below}</div>`}</div>`;
