/*
 * Draws the testimonials of a section in the layout that the owner chose, or in a plain form if he
 * chose none. The dressed page takes its colours, fonts and backgrounds from the section, whereas
 * the plain one ignores them; both build their cards with `drawCard`. Layout 4 also becomes a
 * carousel, which is started on the finished list a little later.
 */
import { elementsIn, textIn } from '../platform/definition';
import { byId } from '../platform/elements';
import { html, type Markup, prepared, raw } from '../platform/markup';
import { expose } from '../platform/operations';
import { startCarousel } from '../platform/widgets/carousel';
import { appendHtml } from '../shell/appendHtml';
import { isRightToLeft } from '../shell/language';
import { dynamicCSS } from '../shell/look/fonts';
import { pageSection } from '../shell/pageTypes';
import { dressed, ownPage, textLook } from './lookSettings';

/** The testimonial page: what customers say, in one of four layouts or in a plain one. */
export function getTestimonial(indexval: number): void {
  dynamicCSS('testimonial');
  const section = pageSection('testimonial', indexval);
  const layout = textIn(section, 'testimonialLayout').trim();
  const records = elementsIn(section, 'testimonialRecord');
  appendHtml(layout ? dressedPage(section, layout, records) : plainPage(records), '', 1);
  // The list is looked up now and not when the time is over, so the carousel can't start on
  // another page's list with the same id.
  if (layout === '4') setTimeout(startSlides, 600, byId('testimonials'));
}

function startSlides(list: HTMLElement | null): void {
  // Within the 600 ms the user may have left, and the list is then no longer in the document.
  if (!list?.isConnected) return;
  startCarousel(list, { speed: 300, dots: 300, loneDot: true, rightToLeft: isRightToLeft() });
}

function dressedPage(section: Element | null, layout: string, records: Element[]): Markup {
  // The alignment is parted from the rest: it goes on each comment alone, while the other text
  // settings apply to the whole page and so reach the names too.
  const { align, ...text } = textLook(section, 'testimonialComment');
  // Handed over as CSS variables, so the style sheet of each layout decides where the colours are
  // used.
  const styles = {
    '--card': textIn(section, 'testimonialcommentBgColor').trim(),
    '--quote': textIn(section, 'testimonialIcon').trim(),
    '--border': textIn(section, 'testimonialborderColor').trim(),
  };
  const [comment, name] = [dressed({ align }), dressed(textLook(section, 'testimonialName'))];
  // The look of comment and name is the same for all the records, so it is worked out once above
  // and passed to each card.
  const cards = records.map((record) => drawCard(record, textIn(record, 'image').trim(), comment, name));
  return ownPage(
    section,
    { upright: 'testimonialBackground', sideways: 'testimonialIpadBackground' },
    { text, classes: `testimonials layout-${layout}`, styles },
    html`<div id="testimonials">${cards}</div>`,
  );
}

/** Without a layout none of the other settings counts, and no photo shows. */
const plainPage = (records: Element[]): Markup =>
  html`<div class="testimonials layout-1" style="--quote:#f00">${records.map((record) => drawCard(record, 'none'))}</div>`;

/**
 * An empty address and "none" both mean no photo. The plain page passes "none" to suppress photos,
 * and no look, which leaves the style sheet's own.
 */
function drawCard(record: Element, photo: string, comment?: Markup, name?: Markup): Markup {
  const hasPhoto = photo !== '' && photo !== 'none';
  // A false value prints nothing, so a card with a photo has an empty class. Comment and name go
  // in as raw markup, so tags in the owner's texts take effect.
  return html`<figure class="${!hasPhoto && 'no-photo'}">${hasPhoto && html`<img src="${prepared(photo)}" alt="">`}
<blockquote ${comment}>${raw(textIn(record, 'comment'))}</blockquote><figcaption ${name}>${raw(textIn(record, 'name'))}</figcaption></figure>`;
}

expose({ getTestimonial });
