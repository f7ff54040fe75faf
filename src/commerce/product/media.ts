/*
 * Turns the XML of a product into a list of media, and a medium into the markup of its slide. The
 * same list also gives the address of the picture for the cart line. A slide names the operation
 * that its tap calls: a picture needs pinchZoom, which is registered by the bare import of
 * './zoom', and a custom video needs playCustomeVideo, which is exposed at the end and hands the
 * address to the host.
 */
import { text } from '../../catalogue/quorvel_language';
import { elementsIn, textIn } from '../../platform/definition';
import { toaster } from '../../platform/host';
import { html, type Markup, tap, thisElement } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { icon, namedButton, picture } from '../../ui';
import { looseYoutubeId, youtubeStill } from '../../ui/youtube';
import './zoom';

declare module '../../platform/operations' {
  interface Operations {
    playCustomeVideo: typeof playCustomeVideo;
  }
}

declare module '../../platform/host' {
  interface HostMethods {
    /** Plays a product's own video. */
    playCustomeVideoFoodorder(address: string): void;
  }
}

export interface Medium {
  kind: 'picture' | 'custom' | 'youtube';
  address: string;
  isMain: boolean;
}

/** The pictures and videos of a product. Food ordering and the shop name their addresses differently. */
export function mediaIn(product: Element, addressField: 'productImage' | 'productImageMlt'): Medium[] {
  const [list] = elementsIn(product, 'productImages');
  // A list of nothing but white space counts as no list. The product's own picture then stands in
  // as the main one, so the result is not empty.
  if (!list?.textContent?.trim())
    return [{ kind: 'picture', address: textIn(product, 'productImage'), isMain: true }];
  return elementsIn(list, 'option').flatMap((item): Medium[] => {
    const medium = { address: textIn(item, addressField), isMain: textIn(item, 'mainImage') === '1' };
    if (textIn(item, 'type') !== 'video') return [{ kind: 'picture', ...medium }];
    const kind = textIn(item, 'videoType');
    // A video of another kind yields an empty list, which flatMap drops, so there can be fewer
    // media than options.
    return kind === 'custom' || kind === 'youtube' ? [{ kind, ...medium }] : [];
  });
}

/** The picture of the cart line; empty when none is marked. */
export const mainPicture = (media: readonly Medium[]): string =>
  media.filter((medium) => medium.isMain).at(-1)?.address ?? '';

export function mediaSlide(
  { kind, address }: Medium,
  playYoutube: 'play_youtube_food' | 'play_youtube_ecom',
): Markup {
  if (kind === 'picture') {
    // A blank address leaves the slide without a name and a tap, as there is nothing to enlarge.
    const zoom = address.trim() && html`${namedButton(text.photo_insta)} ${tap('pinchZoom', thisElement)}`;
    return html`<div data-image="${address}" ${zoom}>${picture(address)}</div>`;
  }
  const play = html`<span class="play-mark ${kind === 'custom' && 'no-still'}">${icon('icon-play')}</span>`;
  if (kind === 'custom') {
    return html`<div ${namedButton(text.video_dir)} ${tap('playCustomeVideo', address)}>${picture('', { fallback: 'icon-video' })}${play}</div>`;
  }
  const id = videoId(address.trim());
  return html`<div ${namedButton(text.video_dir)} data-youtube="${id}" ${tap(playYoutube, thisElement)}>${picture(youtubeStill(id, 'hqdefault'))}${play}</div>`;
}

/**
 * Keeps what stands before the first "=" of the id that was found; an id without one stays whole.
 */
const videoId = (address: string): string => looseYoutubeId(address).split('=')[0] ?? '';

function playCustomeVideo(address: string): void {
  toaster.playCustomeVideoFoodorder(address);
}

expose({ playCustomeVideo });
