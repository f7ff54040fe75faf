/** What may stand before the id, in the many forms of a video's address. */
const MARKERS = [/youtu.be\//, /v\//, /u\/\w\//, /embed\//, /watch\?v=/, /&v=/];
const AFTER_LAST_MARKER = new RegExp(`^.*(?:${MARKERS.map(({ source }) => source).join('|')})([^#&?]*)`);
const ID_LENGTH = 11;

/** The id of the video at that address, if it has one. */
export function youtubeId(url: string): string | undefined {
  const candidate = AFTER_LAST_MARKER.exec(url)?.[1];
  return candidate?.length === ID_LENGTH ? candidate : undefined;
}
