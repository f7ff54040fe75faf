/*
 * Opens testimonial pages with different layouts and photos and checks what is drawn. `open` gives
 * one record per image address and always sets a quote colour and a background, so a test can tell
 * whether these settings were used or passed over.
 */
import { expect, test } from 'vitest';
import { startPhone, until } from '../../test/phone';
import { all } from '../platform/elements';
import { getTestimonial } from './testimonial';

const record = (image: string) =>
  `<testimonialRecord><image>${image}</image><comment>Good</comment><name>Ada</name></testimonialRecord>`;

const open = (layout: string, ...images: string[]) => {
  startPhone({
    definition: `<testimonial indexval="0"><testimonialLayout>${layout}</testimonialLayout><testimonialIcon>#00f</testimonialIcon>
<testimonialBackground>b.png</testimonialBackground>${images.map(record).join('')}</testimonial>`,
  });
  getTestimonial(0);
};

const quoteColour = () => all('.testimonials')[0]?.style.getPropertyValue('--quote');

// "none" stands for no photo, just as an empty address would, and marks the card with a class of
// its own.
test('Photos show where there are some', () => {
  open('2', 'a.png', 'none');
  expect(all('figure').map((card) => [card.className, card.querySelectorAll('img').length])).toEqual([
    ['', 1],
    ['no-photo', 0],
  ]);
  expect([quoteColour(), all('.page-photo').length]).toEqual(['#00f', 1]);
});

test('Without a layout no other setting counts', () => {
  // The colour #00f, the background and the photo are all set, yet the page must show the fixed
  // #f00 and no image.
  open('', 'a.png');
  expect([quoteColour(), all('img').length, all('.layout-1 .no-photo').length]).toEqual(['#f00', 0, 1]);
});

test('The slides have a dot each, also a single one', async () => {
  open('4', 'a.png');
  // The carousel starts some time after the page is drawn, so its dots have to be waited for.
  await until('the carousel', () => all('.carousel-dots button').length === 1);
});
