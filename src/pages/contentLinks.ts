import { openCall, openTheWebsite } from '../shell/pageHelpers';
import { openWebPage } from './openWebPage';

/**
 * Plain links in the markup of app owners, feeds and other users: the host opens them. If the web view followed one
 * itself, the website would take the app's place.
 */
function openContentLink(event: MouseEvent): void {
  const link = (event.target as Element).closest('.page a[href]')?.getAttribute('href')?.trim();
  if (!link || link.startsWith('#') || event.defaultPrevented) return;
  const [scheme = '', rest = ''] = wholeAddress(link).split(/:(.*)/s);
  const open = openers[scheme.toLowerCase()];
  if (!open) return;
  event.preventDefault();
  open(rest);
}

/** "www.quorvel.example" is a website, too. The web view would look for it among the app's own files. */
export const wholeAddress = (link: string): string =>
  /^[a-z]+:/i.test(link) ? link : `http://${link.replace(/^\/\//, '')}`;

/** By the scheme of an address. The web view itself knows what to do with others. */
const openers: Record<string, ((rest: string) => void) | undefined> = {
  http: (rest) => openTheWebsite(`http:${rest}`),
  https: (rest) => openTheWebsite(`https:${rest}`),
  mailto: (address) => openWebPage(`mailto://${address}`),
  tel: openCall,
};

document.addEventListener('click', openContentLink);
