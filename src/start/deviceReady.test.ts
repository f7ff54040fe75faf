/*
 * Checks the start of the app: which beacon is remembered from the page's address, and that
 * starting twice does no harm to handlers or device id. Both tests call onDeviceReady directly on
 * a simulated phone.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { smallDefinition } from '../../test/definition';
import { startPhone } from '../../test/phone';
import { call } from '../platform/operations';
import { persistent } from '../platform/stores';
import './deviceReady';

/** The page's address with this query, until the test ends. */
function openedWith(query: string): void {
  // The address outlives a test, so it is put back even when an expectation fails.
  const before = location.href;
  history.replaceState(null, '', query);
  onTestFinished(() => history.replaceState(null, '', before));
}

// The value is kept undecoded and ends at a further equals sign. An empty value or a name in other
// letter case gives the text "null".
test.each([
  ['?appid=B9@@1@@2&from=beacon', 'B9@@1@@2'],
  ['?from=a&appid=B9%201=more', 'B9%201'],
  ['?appid=', 'null'],
  ['?AppId=B9', 'null'],
])('Opened with %s, the app remembers the beacon %s', (query, beacon) => {
  startPhone({ definition: smallDefinition() });
  openedWith(query);
  call('onDeviceReady');
  expect(persistent.get('fromNotification')).toBe(beacon);
});

test('A second start adds no second handler and keeps the device’s id', () => {
  const [handleOrientationForViews, onBackKey] = [vi.fn(), vi.fn()];
  const phone = startPhone({ definition: smallDefinition() });
  // Leaving the app stands for the back key here, so a doubled handler would be counted twice.
  phone.methods.exitApp = onBackKey;
  Object.assign(window, { handleOrientationForViews });
  call('onDeviceReady');
  const id = persistent.get('deviceUUID');
  call('onDeviceReady');
  window.dispatchEvent(new Event('orientationchange'));
  document.dispatchEvent(new Event('backbutton'));
  expect(handleOrientationForViews).toHaveBeenCalledTimes(1);
  expect(onBackKey).toHaveBeenCalledTimes(1);
  expect(id).toMatch(/^\w{32}$/);
  expect(persistent.get('deviceUUID')).toBe(id);
});
