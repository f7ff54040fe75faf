/*
 * Gives one element a broken picture, then a good one, and waits for its visibility to follow.
 */
import { test } from 'vitest';
import { until } from '../../test/phone';
import './missingPictures';

test('A picture that is missing leaves its place empty, until another one is there', async () => {
  // The empty `alt` matters: a picture with a text there would stay visible.
  document.body.innerHTML = '<img src="data:," alt="">';
  const picture = document.querySelector('img') as HTMLImageElement;
  await until('the empty place', () => picture.style.visibility === 'hidden');
  picture.src = 'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" width="1" height="1"/>';
  await until('the picture', () => picture.style.visibility === '');
});
