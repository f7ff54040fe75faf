import { type Content, html, type Markup, prepared } from '../../platform/markup';
import { pause } from '../../platform/pause';
import { picture } from '../../ui';

/**
 * The owner's picture above a form. Its place is as high as the picture will be, so that the fields stay where they are
 * when it comes.
 */
export function banner(address: string): Content {
  const { complete, naturalWidth: width = 0, naturalHeight: height = 0 } = asked.get(address) ?? {};
  const isLost = complete && width === 0;
  return address && !isLost && picture(address, { classes: 'form-banner', attributes: shape(width, height) });
}

/** Without a size the style sheet keeps the highest place. */
const shape = (width: number, height: number): Markup =>
  html`${width > 0 && html`style="aspect-ratio:${width}/${height}"`}`;

const asked = new Map<string, HTMLImageElement>();

/** A slow picture holds the form up no longer than this (ms). */
const LONGEST_WAIT = 500;

/**
 * Asks for the picture ahead of its form. The answer is for the time when all else is there: it waits until the size is
 * known, which the picture's first bytes tell.
 */
export function askForBanner(address: string): () => Promise<void> {
  const place = document.createElement('div');
  place.innerHTML = html`${address && html`<img alt="" src="${prepared(address)}">`}`.toString();
  const image = place.querySelector('img');
  if (image) asked.set(address, image);
  return async () => {
    const end = Date.now() + LONGEST_WAIT;
    while (image && !image.complete && image.naturalWidth === 0 && Date.now() < end) await pause(30);
  };
}
