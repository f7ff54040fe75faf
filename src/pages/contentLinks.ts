import { openCall, openTheWebsite } from '../shell/pageHelpers';
import { openWebPage } from './openWebPage';

/**
 * Plain links in the markup of app owners, feeds and other users: the host opens them. If the web view followed one
 * itself, the website would take the app's place.
 */
function openContentLink(event: MouseEvent): void {
  const link = (event.target as Element).closest<HTMLAnchorElement>('.page a[href]');
  const [, scheme = '', rest = ''] =
    /^(https?|mailto|tel):(.+)/i.exec(link?.getAttribute('href') ?? '') ?? [];
  if (!link || !scheme || event.defaultPrevented) return;
  event.preventDefault();
  if (scheme.toLowerCase() === 'mailto') openWebPage(`mailto://${rest}`);
  else if (scheme.toLowerCase() === 'tel') openCall(rest);
  else openTheWebsite(link.href);
}

document.addEventListener('click', openContentLink);
