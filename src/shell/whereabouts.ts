import { activePage } from '../platform/pages';
import { session } from '../platform/stores';

/**
 * Remembers where the user is, before a request; the answer tells whether he is there still. A late reply draws no
 * screen over the page that he has gone to.
 */
export function stayingHere(): () => boolean {
  const before = place();
  return () => place() === before;
}

const place = (): string => [session.get('pageIndex'), session.get('pageLevel'), activePage()?.id].join();
