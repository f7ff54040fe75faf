import { activePage } from '../platform/pages';

/** Draws the shown screen again, with more on it or after a change, and leaves the reader where he had scrolled to. */
export function keepingPlace(draw: () => void): void {
  const page = activePage();
  const place = page?.scrollTop ?? 0;
  draw();
  if (page === activePage()) page?.scrollTo(0, place);
}
