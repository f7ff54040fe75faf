/**
 * The hosted real-time database of the chat rooms. Its client is the script of the setting `chatClientScript`, which
 * the start loads and nobody waits for. HOST.md says what it has to offer.
 */
interface RealtimeClient {
  reference(address: string): Reference;
}

/** A location in the database. */
export interface Reference {
  /** The location's address. */
  toString(): string;
  /** Hears of every child that is there, and of each later one. The answer, if there is one, ends that. */
  onChildAdded(added: (child: { value: unknown }) => void): (() => void) | undefined;
  /** Adds a child under a key of the database's own. */
  append(record: object): Promise<void> | undefined;
}

declare global {
  interface Window {
    quorvelRealtime?: RealtimeClient;
  }
}

/** Throws while there is no client. */
export function referenceTo(address: string): Reference {
  if (!window.quorvelRealtime) throw new Error('The client of the real-time database has not loaded');
  return window.quorvelRealtime.reference(address);
}

/** Hands over the value of each child until the answer is called, whether or not the client can end a subscription. */
export function subscribe(reference: Reference, added: (value: unknown) => void): () => void {
  let isWanted = true;
  const end = reference.onChildAdded((child) => isWanted && added(child.value));
  return () => {
    isWanted = false;
    if (typeof end === 'function') end();
  };
}

/** Rejects when the database refuses the record, however the client tells that. */
export const append = async (reference: Reference, record: object): Promise<void> => reference.append(record);
