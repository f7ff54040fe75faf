import { pictureAt } from '../shell/look/screenValue';

/** The still picture of a video, as a background image; `default` is a small one. */
export const youtubeThumbnail = (address: string, size: 'hqdefault' | 'default'): string =>
  pictureAt(`https://img.youtube.com/vi/${encodeURIComponent(youtubeId(address))}/${size}.jpg`);

/** The id stands in the query of the address that the browser shows, and ends all the others. */
export function youtubeId(address: string): string {
  const [path = '', query] = address.split(/[?#]/);
  return new URLSearchParams(query).get('v') ?? path.slice(path.lastIndexOf('/') + 1);
}
