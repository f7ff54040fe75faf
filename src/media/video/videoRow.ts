/** The row of every list of videos. */

import { text } from '../../catalogue/quorvel_language';
import { type Content, html, type Markup, tap } from '../../platform/markup';
import { card, emptyState, iconButton, picture as lazyPicture } from '../../ui';
import { videoState } from './videoState';

interface VideoRow {
  /** A `still`, or an icon. */
  picture: Content;
  title: string | undefined;
  about?: string;
  date?: string;
  play: Markup;
  /** What the share icon passes on; without it there is none. */
  shared?: string;
}

/** The whole row plays the video, except for the share icon at its end. */
export const videoRow = ({ picture, title, about, date, play, shared }: VideoRow): Markup =>
  card(
    html`${picture}<div class="ui-grow"><h3 class="ui-clamp" dir="auto">${title}</h3><p class="quiet ui-clamp" dir="auto">${about}</p>
${date && html`<time class="quiet"><bdi>${date}</bdi></time>`}</div>${shared !== undefined && shareIcon(shared)}`,
    { classes: 'video', tap: play },
  );

/** A video's picture; nothing for a video without one. */
export const still = (address: string | undefined): Content =>
  address && html`<span class="still playable">${lazyPicture(address, { fallback: 'icon-video' })}</span>`;

const shareIcon = (shared: string): Markup =>
  html`<span class="share-icon" style="display:${videoState.showShareIcon}">${iconButton({
    icon: 'icon-share',
    label: text.share_event,
    tap: tap('shareRssLink', shared),
  })}</span>`;

export const videoList = (rows: readonly Markup[], more?: Content, id?: string): Markup =>
  html`<div class="page-text videos" ${id && html`id="${id}"`}>${rows}${more}${
    rows.length === 0 && emptyState({ icon: 'icon-video', text: text.nodatafound_video })
  }</div>`;
