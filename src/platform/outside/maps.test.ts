/*
 * Runs the map functions against a simulated phone, on which a test plans a failing, silent or odd
 * answer just before the call that is to meet it. Drawing and geocoding turn failures into false
 * or null, whereas the place search rejects.
 */
import { expect, test } from 'vitest';
import { startPhone } from '../../../test/phone';
import { drawMap, geocode, milesBetween, placeAddress, searchPlaces } from './maps';

const harbour = { latitude: 53.269, longitude: -9.051 };

test('Distances follow the great circle, and equal places are 0 apart', () => {
  // One degree along the equator is 60 * 1.1515 = 69.09 miles.
  expect(milesBetween({ latitude: 0, longitude: 0 }, { latitude: 0, longitude: 1 })).toBeCloseTo(69.09);
  // Rounding differs with the latitude, so many are tried; a cosine above 1 would give NaN.
  for (let latitude = 0; latitude < 90; latitude += 0.37)
    expect(milesBetween({ latitude, longitude: 1 }, { latitude, longitude: 1 })).toBeCloseTo(0);
});

test('The geocoder answers a position, or null for an unknown address, a failure and silence', async () => {
  const phone = startPhone();
  expect(await geocode('1 Quay,Dublin', 20_000)).toEqual({ latitude: 53.3498, longitude: -6.2603 });
  expect(await geocode('Nowhere')).toBeNull();
  phone.plan({ method: 'maps/api/geocode/json', status: 500 });
  expect(await geocode('Dublin')).toBeNull();
  phone.plan({ method: 'maps/api/geocode/json', held: true });
  // The answer is held back, so the limit of 20 ms settles it.
  expect(await geocode('Dublin', 20)).toBeNull();
});

test('A script that failed is asked for again, one that loaded is not', async () => {
  const phone = startPhone();
  const box = document.createElement('div');
  phone.plan({ method: 'maps/api.js', status: 503 });
  expect(await drawMap(box, harbour, 18)).toBe(false);
  expect(await drawMap(box, harbour, 18)).toBe(true);
  expect(await drawMap(box, harbour, 20)).toBe(true);
  expect(box.querySelector('div')?.dataset).toMatchObject({ centre: '53.269,-9.051', zoom: '20' });
  // The failed request and its repeat; the third drawing reuses the kept promise.
  expect(phone.received()).toHaveLength(2);
});

test('The place search quotes the text and reads none, one and several places', async () => {
  const phone = startPhone();
  expect(await searchPlaces('a"b\\', new Date(2024, 0, 7, 9))).toEqual([]);
  // The day is that of the week: a Sunday in January at 9 gives 2024, 0, 0 and 9.
  expect(phone.received()[0]?.fields.slice(0, 2)).toEqual([
    ['q', 'select * from geo.places where text="a\\"b\\\\"'],
    ['rnd', '2024009'],
  ]);
  expect((await searchPlaces('lisb')).map(placeAddress)).toEqual(['Lisbon, Portugal']);
  expect(await searchPlaces('Dub')).toHaveLength(2);
  // A script that doesn't call the callback is a failure, not an empty list.
  phone.plan({ method: 'v1/public/yql', body: 'alert(1)' });
  await expect(searchPlaces('x')).rejects.toThrow();
});
