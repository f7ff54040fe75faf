import { expect, test } from 'vitest';
import { loadStyles, startPhone, until } from '../../../test/phone';
import { html } from '../../platform/markup';
import { askForBanner, banner } from './banner';

const pictureOf = (width: number, height: number) =>
  `data:image/svg+xml;base64,${btoa(`<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"/>`)}`;

/** Draws a banner that is 300 px wide, and answers its height before and after the picture has come. */
async function heights(address: string): Promise<number[]> {
  startPhone();
  await loadStyles('structure', 'newUiCSS', 'appTheme', 'appPages');
  const place = document.createElement('div');
  place.style.width = '300px';
  document.body.append(place);
  place.innerHTML = html`${banner(address)}`.toString();
  const before = place.offsetHeight;
  await until('the picture', () => place.querySelector('.loaded'));
  return [before, place.offsetHeight];
}

test.each([
  [300, 60, 60],
  [600, 600, 180],
])('The place of a picture of %i × %i is as high as the picture', async (width, height, kept) => {
  const address = pictureOf(width, height);
  await askForBanner(address)();
  expect(await heights(address)).toEqual([kept, kept]);
});

test('A picture that comes after its form moves nothing, and a lost one has no place', async () => {
  expect(await heights(pictureOf(300, 50))).toEqual([180, 180]);
  const lost = 'data:image/png;base64,AAAA';
  await askForBanner(lost)();
  expect(html`${banner(lost)}`.toString()).toBe('');
});
