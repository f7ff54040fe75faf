/**
 * Web analytics, for operators who name a tracker host: each start counts as one page view, and links that lead out
 * of the app are counted. An event is posted to the host's path /track as a form with the fields `site`, `event`
 * ("view" or "link") and `address`.
 */
import { settings } from '../platform/settings';
import { persistent } from '../platform/stores';

/** The app comes first (ms). */
const DELAY = 6000;

export function startTracker(): void {
  if (!settings.trackerHost) return;
  send('view', location.href);
  document.addEventListener('click', ({ target }) => {
    const link = (target as Element).closest<HTMLAnchorElement>('a[href]');
    if (link?.protocol.startsWith('http') && link.host !== location.host) send('link', link.href);
  });
}

function send(event: 'view' | 'link', address: string): void {
  const scheme = location.protocol === 'https:' ? 'https' : 'http';
  const site = persistent.get('trackerSiteId') ?? '';
  navigator.sendBeacon(
    `${scheme}://${settings.trackerHost}/track`,
    new URLSearchParams({ site, event, address }),
  );
}

setTimeout(startTracker, DELAY);
