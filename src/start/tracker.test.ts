/*
 * Runs the tracker with and without a host and reads what it hands to `sendBeacon`, which is
 * replaced so that nothing is sent.
 */
import { expect, test, vi } from 'vitest';
import { settings } from '../platform/settings';
import { persistent } from '../platform/stores';
import { startTracker } from './tracker';

test('The tracker counts the start and the links that lead out of the app', () => {
  const send = vi.spyOn(navigator, 'sendBeacon').mockReturnValue(true);
  persistent.set('trackerSiteId', '12');
  startTracker();
  expect(send).not.toHaveBeenCalled();

  settings.trackerHost = 'tracker.example';
  startTracker();
  document.body.innerHTML = '<a href="#">In</a><a href="https://a.example/b">Out</a>';
  // The click is still counted, but the test page doesn't move to the link's address.
  document.body.onclick = (event) => event.preventDefault();
  for (const link of document.querySelectorAll('a')) link.click();
  const sent = send.mock.calls.map(([address, form]) => [address, String(form)]);
  // Two events: the page view and the outer link. The "#" link stays on the page's own host.
  expect(sent.map(([address]) => address)).toEqual(Array(2).fill('http://tracker.example/track'));
  expect(sent[1]?.[1]).toBe('site=12&event=link&address=https%3A%2F%2Fa.example%2Fb');
});
