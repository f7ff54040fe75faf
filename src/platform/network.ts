/** The kind of connection that the device reports; "none" is the only one that means offline. */
export function connectionType(): string {
  if (!navigator.onLine) return 'none';
  return (navigator as { connection?: { type?: string } }).connection?.type ?? 'unknown';
}
