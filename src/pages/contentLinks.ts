import { webAddress, withoutFlag } from '../platform/addresses';
import { all } from '../platform/elements';
import { activePage } from '../platform/pages';
import { openTheWebsite } from '../shell/pageHelpers';
import { openProgram } from './openProgram';

/**
 * Plain links in the markup of app owners, feeds and other users, wherever they stand: the host opens them. If the web
 * view followed one itself, the website would take the app's place.
 */
function openContentLink(event: MouseEvent): void {
  const element = event.target instanceof Element ? event.target.closest('a, area') : null;
  const link = (element?.getAttribute('href') ?? element?.getAttribute('xlink:href'))?.trim();
  // Only the app owner's own markup can hold a script: `clean` lets none through.
  if (link === undefined || event.defaultPrevented || /^javascript:/i.test(link)) return;
  event.preventDefault();
  if (link === '' || link.startsWith('#')) return scrollToAnchor(link.slice(1));
  const address = withoutFlag(link);
  if (!openProgram(address)) openTheWebsite(webAddress(address));
}

function scrollToAnchor(name: string): void {
  if (!name) return;
  const anchor = CSS.escape(name);
  all(`#${anchor}, a[name="${anchor}"]`, activePage() ?? document)[0]?.scrollIntoView();
}

/** What a tap opens must not depend on who else listens: whoever stops the event on its way leaves the link to us first. */
function watchOver(event: MouseEvent): void {
  for (const name of ['stopPropagation', 'stopImmediatePropagation'] as const) {
    const stop = event[name];
    event[name] = () => {
      openContentLink(event);
      stop.call(event);
    };
  }
}

window.addEventListener('click', watchOver, true);
document.addEventListener('click', openContentLink);
