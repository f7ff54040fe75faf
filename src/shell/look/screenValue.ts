import { session } from '../../platform/stores';

declare module '../../platform/stores' {
  interface SessionKeys {
    /** The device's orientation in degrees, as text, at its last turn. */
    orientationstatus: string;
  }
}

/** Shorter texts are leftovers of an unset value, no addresses. */
const SHORTEST_ADDRESS = 10;

/**
 * The header image or background for this screen: the one made for its size, else the owner's landscape
 * or portrait one.
 */
export function screenValue(sized: string | null, portrait: string, landscape: string): string {
  const upright = ['0', '180'].includes(session.get('orientationstatus') ?? '');
  const value = sized || (upright ? portrait : landscape);
  return value.length < SHORTEST_ADDRESS ? portrait : value;
}

/** An address as a value of the style `background-image`. */
export const pictureAt = (address: string): string => `url(${JSON.stringify(address.trim())})`;
