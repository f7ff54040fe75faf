/** Feeds name places of their own site in short, which the app's pages, being files, would look for on the phone. */
import { webAddress } from '../addresses';
import { parsedMarkup } from '../cleaning';
import { all } from '../elements';

/** The address to which those inside an element are relative: what the feed says there, or its own. */
export function baseOf(element: Element | null | undefined): string {
  if (!element) return '';
  const own = element.getAttribute('xml:base');
  return own === null ? baseOf(element.parentElement) : completeAddress(own, element.parentElement);
}

export function completeAddress(address: string, base: string | Element | null | undefined): string {
  const given = address.trim();
  if (!given || /^(?:[a-z][a-z\d+.-]*:|#)/i.test(given)) return given;
  if (/^(?:www\.|(?:[a-z\d-]+\.)+[a-z]+\/)/i.test(given)) return webAddress(given);
  try {
    return new URL(given, typeof base === 'string' ? base : baseOf(base)).href;
  } catch {
    return given;
  }
}

export function completeMarkup(markup: string, base: string): string {
  // Few feeds need it, and reading all markup once more takes time.
  if (!SHORT_ADDRESS.test(markup)) return markup;
  const body = parsedMarkup(markup);
  for (const name of ['src', 'href', 'poster']) {
    for (const element of all(`[${name}]`, body)) {
      element.setAttribute(name, completeAddress(element.getAttribute(name) ?? '', base));
    }
  }
  // The browser would prefer a picture's `srcset` to its own address.
  for (const element of all('[srcset]', body)) element.removeAttribute('srcset');
  return body.innerHTML;
}

const SHORT_ADDRESS = /\s(?:src|href|poster|srcset)\s*=\s*["']?(?![a-z][a-z\d+.-]*:|[#"'\s])/i;
