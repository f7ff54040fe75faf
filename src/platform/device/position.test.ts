/*
 * Replaces the device's position request by answers of its own, to see how `devicePosition`
 * settles on a find, a refusal and silence.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { devicePosition } from './position';

afterEach(() => vi.restoreAllMocks());

const device = (answer: Geolocation['getCurrentPosition']) =>
  vi.spyOn(navigator.geolocation, 'getCurrentPosition').mockImplementation(answer);

test('The position is answered once; a refusal and a silent device are failures', async () => {
  const coords = { latitude: 30.04, longitude: 31.23 } as GeolocationCoordinates;
  device((found) => found({ coords, timestamp: 0 } as GeolocationPosition));
  expect(await devicePosition()).toBe(coords);
  device((_, refused) => refused?.({ code: 1, message: 'refused' } as GeolocationPositionError));
  await expect(devicePosition()).rejects.toMatchObject({ code: 1 });
  // This device calls neither callback, so the 20 ms given below, not the default 15 seconds, end
  // the wait.
  device(() => {});
  await expect(devicePosition(20)).rejects.toThrow('no position');
});
