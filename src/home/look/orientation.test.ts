/*
 * Checks what the two orientation handlers do when the device is turned: the orientation they
 * record, the picture they put on the root element and the redrawing of the icon grid. A test
 * fakes the orientation with `turn` and then calls a handler directly, so no browser event is
 * involved. The handlers compare with the value that the session store kept from the call before,
 * so the order of turns within a test matters.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { type Phone, startPhone, until } from '../../../test/phone';
import { startHome } from '../../../test/rooms/home';
import { persistent, session } from '../../platform/stores';
import { state } from '../../shell/state';
import { setAppBackgroundColorOrImage } from './backgrounds';
import { handleOrientation, handleOrientationForViews } from './orientation';

const picture = () => document.documentElement.style.backgroundImage;

afterEach(() => {
  vi.restoreAllMocks();
  Reflect.deleteProperty(window, 'orientation');
  Reflect.deleteProperty(window, 'callOnOrientation');
  document.documentElement.removeAttribute('style');
});

/**
 * The first picture is for a phone held upright; the nested one is expected once `turn` reports
 * the landscape screen.
 */
const definition = `<appBackground>images/upright.png</appBackground><customBackgroundImage>
  <bg_1334_750>images/aside.png</bg_1334_750></customBackgroundImage>`;

function turn(phone: Phone, degrees: number): void {
  // Without `configurable`, a second turn in the same test would throw, and `afterEach` could not
  // delete the property.
  Object.defineProperty(window, 'orientation', { configurable: true, value: degrees });
  // 90 and -90 leave a remainder other than 0 and count as landscape; 0 and 180 leave 0 and count
  // as portrait.
  phone.methods.CheckDevice_Screen_AppBackground = () =>
    degrees % 180 ? 'Land_XHDPI_1280x720px' : 'Port_Default_PHONE';
}

test.each([
  ['index', handleOrientationForViews],
  ['index2', handleOrientation],
] as const)('A turn of the device brings the picture of the new orientation on %s', (page, handle) => {
  const phone = startPhone({ page, definition });
  setAppBackgroundColorOrImage();
  turn(phone, -90);
  handle();
  expect(picture()).toBe('url("images/aside.png")');
  expect(session.get('orientationstatus')).toBe('-90');

  // Offline, the splash picture of the orientation takes the place of the one from the definition.
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  turn(phone, 180);
  handle();
  expect(picture()).toBe('url("images/splash-portrait.png")');
  // Online again and without another turn, the same call brings the definition's picture: the
  // picture is fitted at each call, not only after a change.
  vi.restoreAllMocks();
  handle();
  expect(picture()).toBe('url("images/upright.png")');
});

test('A colour in landscape leaves the portrait picture in view', () => {
  // Only the part before the first comma is looked at. "#00ff00" has no dot, so it is not taken
  // for a picture and the earlier one stays.
  const phone = startPhone({ definition: definition.replace('images/aside.png', '#00ff00,#ff0000') });
  setAppBackgroundColorOrImage();
  turn(phone, 90);
  handleOrientationForViews();
  expect(picture()).toBe('url("images/upright.png")');
});

test('Before a definition is read, only the orientation is recorded', () => {
  // With no definition the handler returns right after storing the degrees, before it touches the
  // headers or the background.
  turn(startPhone(), 90);
  handleOrientationForViews();
  expect(session.get('orientationstatus')).toBe('90');
  expect(session.get('appBackground')).toBeNull();
});

test('Only a turn lays the icon grid out again, twice', async () => {
  const phone = startPhone({ definition });
  persistent.set('layout', 'matrix');
  // A sign-in that a page asked for has failed.
  persistent.set('userLoginStatus', 'false');
  const drawn = vi.fn();
  Object.assign(window, { callOnOrientation: drawn });
  turn(phone, 0);
  // The first call finds no earlier orientation and the second finds the same one, "0", so neither
  // counts as a turn.
  handleOrientationForViews();
  handleOrientationForViews();
  expect(drawn).not.toHaveBeenCalled();
  turn(phone, 90);
  handleOrientationForViews();
  expect(drawn).toHaveBeenCalledTimes(1);
  // The first drawing comes within the call, the second from a timer 100 ms later, so it has to be
  // awaited.
  await until('the second drawing', () => drawn.mock.calls.length > 1);
  expect(drawn).toHaveBeenCalledTimes(2);
});

test('A turn leaves the terms, which stand in the place of the icon grid until they are accepted', () => {
  const sections = '<Termcondition indexval="0"><content>Be kind</content></Termcondition>';
  const phone = startHome('AB', { layout: 'matrix' }, { sections });
  const drawn = vi.fn();
  Object.assign(window, { callOnOrientation: drawn });
  // The pass with 0 stores an orientation to compare with, so that 90 surely counts as a turn and
  // only the terms can hold the drawing back.
  for (const degrees of [0, 90]) {
    turn(phone, degrees);
    handleOrientationForViews();
  }
  expect(drawn).not.toHaveBeenCalled();
});

test('Rotating pictures take the landscape list, where there is one', () => {
  const phone = startPhone({ definition: '<appBackground>images/a.png,images/b.png</appBackground>' });
  setAppBackgroundColorOrImage();
  turn(phone, 90);
  handleOrientationForViews();
  expect(state.imagesforbackchange).toEqual(['images/a.png', 'images/b.png']);
  // Until this key is set, landscape has no list of its own and the upright one stays in use. The
  // next call takes the new list and shows its first picture, although the device has not turned
  // again.
  session.set('appIpadBackground', 'images/c.png,images/d.png');
  handleOrientationForViews();
  expect(state.imagesforbackchange).toEqual(['images/c.png', 'images/d.png']);
  expect(picture()).toBe('url("images/c.png")');
});
