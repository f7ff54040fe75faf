/*
 * Checks the reading of prices, options and media from product data, and the zoom of a picture
 * driven by pointer events. The first tests compare plain results. The last one sends events to a
 * real element, so gestures, zoom steps and the written transform are tested together.
 */
import { expect, test } from 'vitest';
import { parseXml } from '../../platform/definition';
import { offerPrice } from '../catalogue/products';
import { mainPicture, mediaIn, mediaSlide } from './media';
import { choiceOf, optionsIn } from './options';
import { hammerZoom } from './zoom';

const product = (content: string) => parseXml(`<product>${content}</product>`)!.documentElement;

// 21.50 less 25 per cent is 16.125, which is rounded to 16.13. Without an offer, or with a
// discount of 0 or none, the price comes back as it was written: "12.5", not "12.50". A comma can
// group thousands or mark the decimals.
test.each([
  ['20', true, '10', '18.00'],
  ['21.50', true, '25', '16.13'],
  ['12.5', true, '0', '12.5'],
  ['12.5', true, '', '12.5'],
  ['12.5', false, '10', '12.5'],
  ['', true, '10', ''],
  ['1,250.00', true, '10', '1125.00'],
  ['12,50 €', true, '10', '11.25'],
])('%s, on offer: %s, less %s per cent is %s', (price, offered, discount, expected) => {
  expect(offerPrice({ price, offered, discount })).toBe(expected);
});

test.each([
  ['m', '2', 'Box, 6 pcs,-2', -2],
  ['p', ' 1.50 ', 'Box, 6 pcs,+1.50', 1.5],
  ['', '5', 'Box, 6 pcs,+0', 0],
  ['p', '0.75', 'Box, 6 pcs,+0.75', 0.75],
  ['m', '.5', 'Box, 6 pcs,-.5', -0.5],
  ['', '0.5', 'Box, 6 pcs,+0', 0],
  ['p', '0.00', 'Box, 6 pcs', 0],
  ['m', '-3', 'Box, 6 pcs', 0],
  ['p', '', 'Box, 6 pcs,+', 0],
  ['p', 3, 'Box, 6 pcs,+3', 3],
  ['p', '€1,050.00', 'Box, 6 pcs,+€1,050.00', 1050],
])('A choice of type "%s" and price "%s" reads %s and adds %s', (row_pricetype, row_price, label, amount) => {
  expect(choiceOf({ row_title: 'Box, 6 pcs', row_price, row_pricetype })).toEqual({
    title: 'Box, 6 pcs',
    label,
    amount,
  });
});

test.each(['not JSON', '{}', '[null, 3]'])(
  'An option whose rows read %s has no choice, and is left out',
  (rows) => {
    // The title gives the option some text, so it passes the filter for blank options. It is the
    // lack of choices that drops it.
    const option = `<option><option_title>Size</option_title><option_row>${rows}</option_row></option>`;
    expect(optionsIn(product(`<customoptions>${option}</customoptions>`))).toEqual([]);
  },
);

test('Media: videos of an unknown kind have no slide, and without a mark there is no main picture', () => {
  const item = (address: string, type = '', videoType = '') =>
    `<option><productImage>${address}</productImage><type>${type}</type><videoType>${videoType}</videoType></option>`;
  const items = [
    item('a.png'),
    item('b.mp4', 'video', 'custom'),
    item('c', 'video', 'other'),
    item('https://video.example/watch?v=ID1&amp;t=5', 'video', 'youtube'),
    item('https://video.example/ID2', 'video', 'youtube'),
  ];
  const media = mediaIn(product(`<productImages>${items.join('')}</productImages>`), 'productImage');
  const slides = media.map((medium) => String(mediaSlide(medium, 'play_youtube_ecom')));
  // The pattern takes the first data attribute with its value, or the operation's name. Five items
  // give four entries, since the video of kind "other" has none.
  expect(slides.map((slide) => /data-\w+="(.*?)"|playCustomeVideo/.exec(slide)?.[0])).toEqual([
    'data-image="a.png"',
    'playCustomeVideo',
    'data-youtube="ID1"',
    'data-youtube="ID2"',
  ]);
  expect(mainPicture(media)).toBe('');
});

test('An enlarged picture follows the fingers within its limits', () => {
  const picture = document.body.appendChild(document.createElement('div'));
  picture.style.cssText = 'width:200px;height:100px';
  hammerZoom(picture);
  // The fixed time makes two taps in a row fall within the limit of a double tap.
  const finger = (type: string, pointerId: number, clientX: number) => {
    const event = new PointerEvent(`pointer${type}`, { pointerId, clientX });
    picture.dispatchEvent(Object.defineProperty(event, 'timeStamp', { value: 0 }));
  };
  const doubleTap = () => ['down', 'up', 'down', 'up'].map((type) => finger(type, 1, 0));
  // The fingers lie at equal distances on both sides of 0, so the middle ends where it began and
  // the scale is to / from: 9 for 10 to 90.
  const pinch = (from: number, to: number) => {
    for (const [type, reach] of [
      ['down', from],
      ['move', to],
      ['up', to],
    ] as const) {
      finger(type, 1, -reach);
      finger(type, 2, reach);
    }
  };
  const pan = () => ['down', 'move', 'up'].map((type, step) => finger(type, 1, step && 500));
  const seen = [doubleTap, pan, doubleTap, () => pinch(10, 90), () => pinch(90, 5)].map((gesture) => {
    gesture();
    return picture.style.transform;
  });
  // At scale 2 a width of 200 leaves (2 - 1) * 200 / 2 = 100 pixels to move, so the pan of 500
  // stops at 100. That offset outlasts the second double tap in `last`, and the pinch brings it
  // back. Scale 9 is cut to 4; then 4 * 5 / 90 is raised to 0.999, where no room to move is left.
  expect(seen).toEqual([
    'translate(0px, 0px) scale(2)',
    'translate(100px, 0px) scale(2)',
    '',
    'translate(100px, 0px) scale(4)',
    'translate(0px, 0px) scale(0.999)',
  ]);
});
