import { lastSegment } from '../platform/addresses';
import { settings } from '../platform/settings';
import { pictureAt } from '../shell/look/screenValue';

/** The still picture of a video, as a background image; `default` is a small one. */
export const youtubeThumbnail = (address: string, size: Size): string =>
  pictureAt(youtubeStill(looseYoutubeId(address), size));

/** The address of that picture, by the video's id. */
export const youtubeStill = (id: string, size: Size): string =>
  `${settings.youtubeThumbnails}/vi/${encodeURIComponent(id)}/${size}.jpg`;

type Size = 'hqdefault' | 'default' | '0';

/** What may stand before the id, in the many forms of a video's address. */
const MARKERS = [/youtu.be\//, /v\//, /u\/\w\//, /embed\//, /watch\?v=/, /&v=/];
const AFTER_LAST_MARKER = new RegExp(`^.*(?:${MARKERS.map(({ source }) => source).join('|')})([^#&?]*)`);
const ID_LENGTH = 11;

/** The id of the video at that address, if it has one. */
export function youtubeId(url: string): string | undefined {
  const candidate = AFTER_LAST_MARKER.exec(url)?.[1];
  return candidate?.length === ID_LENGTH ? candidate : undefined;
}

/**
 * For an address that is known to be a video's: whatever stands in the id's place, of any length. That is the query of
 * the address that the browser shows, and the end of all the others.
 */
export function looseYoutubeId(address: string): string {
  const [path = '', query] = address.split(/[?#]/);
  return new URLSearchParams(query).get('v') ?? lastSegment(path);
}
