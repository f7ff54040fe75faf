/*
 * Two searches run on one list; the first answer is held back until the second is drawn, and must
 * then leave the list alone.
 */
import { expect, test } from 'vitest';
import { startPhone, until } from '../../test/phone';
import { html } from '../platform/markup';
import { listPlaces, placeRow } from './placeSearch';

test('The answer to an earlier text doesn’t replace that to a later one', async () => {
  const phone = startPhone();
  const list = document.createElement('div');
  const search = (name: string) =>
    listPlaces({ name, list, row: (place) => placeRow(place, html``, ''), notFound: 'None', failed: 'Lost' });
  phone.plan({ method: 'v1/public/yql', held: true });
  const earlier = search('Dub');
  // Both searches go out in a settled order only if the first has arrived before the second
  // starts.
  await until('the first request', () => phone.received().length > 0);
  await search('lisb');
  phone.release();
  await earlier;
  expect(list.textContent.trim()).toBe('Lisbon, Portugal');
});
