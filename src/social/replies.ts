/** For reading what the services and other phones send, where any value may be missing or of another type. */
export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Ids, counts and flags come as numbers or as texts. Anything else is the empty text. */
export const words = (value: unknown): string =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : '';
