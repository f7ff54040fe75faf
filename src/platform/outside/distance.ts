export interface Position {
  latitude: number;
  longitude: number;
}

export const KILOMETRES_PER_MILE = 1.609344;

/** The great-circle distance in statute miles. */
export function milesBetween(from: Position, to: Position): number {
  const radians = (degrees: number) => (degrees * Math.PI) / 180;
  const [a, b] = [radians(from.latitude), radians(to.latitude)];
  const across = radians(from.longitude - to.longitude);
  const cosine = Math.sin(a) * Math.sin(b) + Math.cos(a) * Math.cos(b) * Math.cos(across);
  // Rounding can take the cosine of two equal places just beyond 1, which has no angle.
  return ((Math.acos(Math.max(-1, Math.min(1, cosine))) * 180) / Math.PI) * 60 * 1.1515;
}
