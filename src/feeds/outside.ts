/** All that these pages show is a stranger's: it runs no script, and reaches the host as no command. */
import { openWebPage } from '../pages/openWebPage';
import { webAddress, websiteOf } from '../platform/addresses';
import { clean } from '../platform/cleaning';
import { all } from '../platform/elements';
import { type Markup, raw } from '../platform/markup';
import { parse } from '../platform/nesting';

/** Opens a stranger's link, if it is a website. */
export function openOutside(link: string): void {
  const address = websiteOf(link);
  if (address) openWebPage(address);
}

/** Cleaned markup whose links have lost their addresses. `reroute` may give one a tap, or its address back. */
export function formatted(
  markup: string,
  reroute?: (link: Element, address: string, n: number) => void,
): Markup {
  const body = parse(clean(markup).toString());
  all('a', body).forEach((link, n) => {
    const address = link.getAttribute('href')?.trim() ?? '';
    for (const name of link.getAttributeNames()) link.removeAttribute(name);
    reroute?.(link, address, n);
  });
  for (const image of all('img', body)) {
    image.setAttribute('loading', 'lazy');
    // The app's pages are files, where an address that begins with "//" would be a file too.
    const address = image.getAttribute('src');
    if (address?.startsWith('//')) image.setAttribute('src', webAddress(address));
  }
  return raw(body.innerHTML);
}

/** Cleaned markup for a row that is tapped as a whole: its links are plain words. */
export const withoutLinks = (markup: string): Markup =>
  formatted(markup, (link) => link.replaceWith(...link.childNodes));
