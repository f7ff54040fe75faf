const byName = new Map<string, object>();
/** An element that has been drawn over takes its entry with it. */
const byElement = new WeakMap<Element, object>();

/**
 * For work of which only the one begun last counts, such as the loads of one list. Call it at the beginning, with the
 * work's name or the element that it fills; the answer tells whether no other has begun since.
 */
export function stayingLatest(what: string | Element): () => boolean {
  const own = {};
  if (typeof what === 'string') byName.set(what, own);
  else byElement.set(what, own);
  return () => (typeof what === 'string' ? byName.get(what) : byElement.get(what)) === own;
}
