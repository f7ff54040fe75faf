import { settings } from '../platform/settings';
import { pictureAt } from '../shell/look/screenValue';

/** The still picture of a video, as a background image; `default` is a small one. */
export const youtubeThumbnail = (address: string, size: Size): string =>
  pictureAt(youtubeStill(youtubeId(address), size));

/** The address of that picture, by the video's id. */
export const youtubeStill = (id: string, size: Size): string =>
  `${settings.youtubeThumbnails}/vi/${encodeURIComponent(id)}/${size}.jpg`;

type Size = 'hqdefault' | 'default';

/** The id stands in the query of the address that the browser shows, and ends all the others. */
export function youtubeId(address: string): string {
  const [path = '', query] = address.split(/[?#]/);
  return new URLSearchParams(query).get('v') ?? path.slice(path.lastIndexOf('/') + 1);
}
