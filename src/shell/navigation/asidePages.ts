/**
 * The start page has a fixed set of pages. One that a later screen needs is set aside with the earlier screen on it, and
 * comes back with the way back. Meanwhile it has no id, and `byId` finds none of its elements; a late reply still fills them.
 */
import { ASIDE, all } from '../../platform/elements';

export const isAside = (page: HTMLElement): boolean => page.hasAttribute(ASIDE);

/** An empty page takes the place of this one. */
export function setAside(page: HTMLElement): void {
  const fresh = document.createElement('div');
  const holder = document.createElement('div');
  fresh.className = 'page';
  holder.className = page.firstElementChild?.matches('.black') ? 'page-content black' : 'page-content';
  fresh.append(holder);
  page.before(fresh);
  handOver(page, fresh);
}

/** Gives the page its number again, which a later one may have. */
export function bringBack(page: HTMLElement, number: number): void {
  const later = document.getElementById(`page${number}`);
  // That one may still be sliding out.
  if (later && later !== page) handOver(later, page);
}

/** Removes the pages that no way leads back to. */
export function clearAside(kept: HTMLElement[]): void {
  for (const page of all(`[${ASIDE}]`)) if (!kept.includes(page)) page.remove();
}

/** Hands the ids of a page and its holder on to another page. */
function handOver(from: HTMLElement, to: HTMLElement): void {
  const pairs = [
    [from, to],
    [from.firstElementChild, to.firstElementChild],
  ] as const;
  for (const [giver, taker] of pairs) {
    if (giver && taker) taker.id = giver.id;
    giver?.removeAttribute('id');
  }
  from.setAttribute(ASIDE, '');
  to.removeAttribute(ASIDE);
}
