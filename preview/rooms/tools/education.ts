/** The stand-ins of the video lessons and of the thesaurus. */
import { html } from '../../../src/platform/markup';
import type { PathHandler } from '../../service/handlers';
import { filmAt, numbered } from '../media/content';

/**
 * `topicVideos` looks for the first slug in the path, so the two have to be changed together.
 */
const TOPICS = [
  { slug: 'kitchen-science', translated_title: 'Kitchen science' },
  { slug: 'small-business', translated_title: 'Running a small business' },
];

export const playlists: PathHandler = () => JSON.stringify(TOPICS);

const VIDEOS = numbered(0, 6, filmAt).map(({ id, title, about }) => ({
  translated_title: title,
  author_names: ['Mara Quill', 'Tom Harte'],
  description: about,
  download_urls: { m3u8: `https://lessons.example/streams/${id}.m3u8` },
}));

/**
 * Wraps the reply as a script that calls the function named in the query: with `callback=show` it
 * is `show([…]);`.
 */
const padded = (query: URLSearchParams, reply: unknown) =>
  `${query.get('callback')}(${JSON.stringify(reply)});`;
/**
 * Decoded, so that 'videos/night%20shift' gives 'night shift'.
 */
const lastSegment = (path: string) => decodeURIComponent(path.slice(path.lastIndexOf('/') + 1));

/**
 * The first three videos belong to the kitchen topic; any other topic gets the rest.
 */
export const topicVideos: PathHandler = (_body, _world, query, path) =>
  padded(query, path.includes('/kitchen-science/') ? VIDEOS.slice(0, 3) : VIDEOS.slice(3));

export const videoByName: PathHandler = (_body, _world, query, path) => {
  const name = lastSegment(path).replace('-', ' ');
  // Titles are lower-cased but the name isn't, so the path has to give it in lower case. A part of
  // the title is enough, the first match wins, and without one the callback receives null.
  return padded(query, VIDEOS.find((video) => video.translated_title.toLowerCase().includes(name)) ?? null);
};

/** The word, its meaning, a sentence and the words like it. */
const ENTRIES = [
  ['brew', 'to make a drink by steeping or boiling', 'we brew a fresh pot every hour', 'infuse, steep, make'],
  ['brew', 'to be about to begin', 'a storm is brewing over the bay', 'gather, loom, build'],
  ['harbour', 'sheltered water where boats lie', 'the ferry waits in the harbour', 'port, haven, anchorage'],
  ['warm', 'pleasantly high in temperature', 'the rolls are still warm', 'heated, toasty, mild'],
];

/**
 * Looks for the exact word. 'brew' has two meanings and gives two entries; a word that isn't known
 * gets the list of known words as suggestions instead.
 */
export const thesaurus: PathHandler = (_body, _world, _query, path) => {
  const entries = ENTRIES.filter(([word]) => word === lastSegment(path)).map(
    ([word, meaning, sentence, alike]) =>
      html`<entry id="${word}"><term><hw>${word}</hw></term><fl>noun</fl><sens><mc>${meaning}</mc><vi>${sentence}</vi><syn>${alike}</syn></sens></entry>`,
  );
  // The set removes repeats, or 'brew' would be suggested twice.
  const known = [...new Set(ENTRIES.map(([word]) => word))].map(
    (word) => html`<suggestion>${word}</suggestion>`,
  );
  // The handler replies with text, so the markup object is turned into a string at the end.
  return html`<entry_list>${entries.length > 0 ? entries : known}</entry_list>`.toString();
};
