/** The answer gives that object and all within it their present contents back. In place: their methods hold on to them. */
export function snapshotOf(root: object): () => void {
  const undos = new Map<object, () => void>();
  const visit = (value: unknown): void => {
    if (typeof value !== 'object' || !value || undos.has(value) || ArrayBuffer.isView(value)) return;
    const [parts, undo] = contentsOf(value);
    // Noted before its parts are visited, so a cycle ends here and a shared object is copied once.
    undos.set(value, undo);
    parts.forEach(visit);
  };
  visit(root);
  return () => {
    // Each undo refills only its own object, one level deep, so their order doesn't matter.
    for (const undo of undos.values()) undo();
  };
}

function contentsOf(value: object): [parts: unknown[], undo: () => void] {
  if (Array.isArray(value)) {
    const items = [...value];
    return [items, () => value.splice(0, value.length, ...items)];
  }
  if (value instanceof Map || value instanceof Set) {
    // A Set gives pairs of [item, item], so one loop can refill either kind.
    const entries = [...value.entries()];
    const undo = () => {
      value.clear();
      for (const [key, item] of entries) value instanceof Map ? value.set(key, item) : value.add(item);
    };
    return [entries.flat(), undo];
  }
  const members = { ...value };
  const undo = () => {
    // Assigning alone would keep later additions: { a: 1 } grown to { a: 2, b: 3 } would end as {
    // a: 1, b: 3 }.
    for (const key of Object.keys(value)) Reflect.deleteProperty(value, key);
    Object.assign(value, members);
  };
  return [Object.values(members), undo];
}
