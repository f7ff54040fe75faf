/** Whether a text is the complete address of a website. One that only holds "http" somewhere is not. */
export const isWebAddress = (text: string): boolean => /^https?:\/\//i.test(text);

/** The website that a text from outside names. Whatever it holds, the answer is an address of the web and no command. */
export function webAddress(text: string): string {
  const address = text.trim();
  if (!isWebAddress(address)) return `http://${address.replace(/^\/\//, '')}`;
  // Keyboards and printed codes write capitals, and the host knows a scheme only in small letters.
  return address.replace(/^\w+/, (scheme) => scheme.toLowerCase());
}

/** The owner's address, which can be that of another program of the phone. "www.quorvel.example" is a website, too. */
export const wholeAddress = (link: string): string =>
  !isWebAddress(link) && /^\s*[a-z][a-z\d+-]*:/i.test(link) ? link : webAddress(link);

/** For an address that is not the app owner's: the host reads what follows five of these signs as a flag of his. */
export const withoutFlag = (address: string): string => address.replace(/@{5,}/g, encodeURIComponent);

/** The website that a stranger's link names; empty for other schemes, and for a path whose site isn't known. */
export function websiteOf(link: string): string {
  // The host would read what follows five of these signs as a flag of the app owner.
  const address = link
    .replace(/\p{Cc}/gu, '')
    .replace(/@{5,}/g, '')
    .trim();
  const isNoWebsite = /^(?:$|[#?]|\/(?!\/)|[a-z][a-z\d+.-]*:(?!\d+(?:[/?#]|$)))/i.test(address);
  return isWebAddress(address) || !isNoWebsite ? webAddress(address) : '';
}

/** Whether it is a live stream's address, whose scheme no website has. */
export const isStream = (address: string): boolean =>
  /^\s*(?:rtsp|rtmp|rtp|mms|icy)[a-z]{0,2}:\/\//i.test(address);

/**
 * Where a stranger's film or sound plays, on the web or as a stream; empty for a file of the phone. The host's players
 * open whatever they get, also the app's own data.
 */
export function playableAddress(text: string): string {
  const address = text.trim();
  return isStream(address) ? withoutFlag(address) : websiteOf(address);
}

/** The same for a player that takes several addresses, parted by commas. A comma within an address would end it. */
export const playableList = (text: string): string =>
  text
    .split(/,(?=\s*[a-z][a-z\d+.-]*:)/i)
    .map((address) => playableAddress(address.replace(/[,\s]+$/, '')).replaceAll(',', '%2C'))
    .filter(Boolean)
    .join(',');

/** What follows the last slash of an address or a path. */
export const lastSegment = (path: string): string => path.slice(path.lastIndexOf('/') + 1);

/** A text with a stray "%" can't be decoded, and stays as it is. */
export function decoded(text: string, decode = decodeURIComponent): string {
  try {
    return decode(text);
  } catch {
    return text;
  }
}

/** The query of an address, without the "?". A blank becomes "%20", not "+". */
export const queryOf = (values: Record<string, string | number>): string =>
  Object.entries(values)
    .map(([name, value]) => `${name}=${encodeURIComponent(value)}`)
    .join('&');
