/** Numbers in the written forms that several rooms need. */

export const twoDigits = (number: number | string): string => String(number).padStart(2, '0');

/** How far the phone's time zone is from UTC at that moment, without a sign: "0530". */
export function zoneDigits(moment: Date): string {
  const minutes = Math.abs(moment.getTimezoneOffset());
  return twoDigits(Math.floor(minutes / 60)) + twoDigits(minutes % 60);
}

/** 32 hex digits that nobody can guess. */
export const randomHex = (): string =>
  Array.from(crypto.getRandomValues(new Uint8Array(16)), (byte) => twoDigits(byte.toString(16))).join('');
