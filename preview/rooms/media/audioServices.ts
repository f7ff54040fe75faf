import { html } from '../../../src/platform/markup';
import type { PathHandler } from '../../service/handlers';
import { filmAt, numbered, photoAt, TUNES, tune } from './content';

/**
 * A playlist address gets the tracks inside an object, any other address gets the bare list.
 */
const soundcloud: PathHandler = (_body, _world, _query, path) => {
  const tracks = TUNES.map((title, n) => ({
    title,
    description: '',
    artwork_url: photoAt(n),
    stream_url: tune(n),
  }));
  return JSON.stringify(path.includes('/playlists/') ? { tracks } : tracks);
};

/**
 * The stations use sounds 4 and 5, past the 0 to 3 that belong to the four tunes.
 */
const dirble: PathHandler = () =>
  JSON.stringify(['Harbour FM', 'Old Town Jazz'].map((name, n) => ({ name, streamurl: tune(n + 4) })));

/**
 * Three kinds of question are told apart by the end of the path: a search finds one fixed artist,
 * a path that ends in an album's id gets that album, and anything else gets the list of albums.
 */
const spotify: PathHandler = (_body, _world, _query, path) => {
  // Neighbouring albums share sounds, because the number is album plus track: track 3 of `album2`
  // plays sound 5, and so does track 2 of `album3`.
  const albums = ['Tides', 'Salt', 'Ferries', 'Lanterns', 'Dawn'].map((name, n) => ({
    id: `album${n}`,
    name,
    images: [{ url: photoAt(n * 2) }],
    tracks: { items: TUNES.map((title, track) => ({ name: title, preview_url: tune(n + track) })) },
  }));
  if (path.endsWith('/search')) return JSON.stringify({ artists: { items: [{ id: 'quaysiders' }] } });
  return JSON.stringify(albums.find(({ id }) => path.endsWith(id)) ?? { items: albums });
};

/**
 * Episode n pairs sound n with the title and date of film n + 1, so the four episodes use films 1
 * to 4.
 */
const podcast: PathHandler = () =>
  html`<rss version="2.0"><channel>${numbered(0, 4, (n) => {
    const { title, date } = filmAt(n + 1);
    return html`<item><title>${title} </title><pubDate>${date}</pubDate><enclosure url="${tune(n)}"/></item>`;
  })}</channel></rss>`.toString();

/**
 * Samples per second. A sample is one byte, so this is also the number of bytes per second, and
 * the header below uses it for both.
 */
const RATE = 8000;
/**
 * Pitches in hertz, from low to high.
 */
const SCALE = [262, 294, 330, 392, 440, 523];

/** Six seconds of plucked notes; each number has a tune of its own. */
const sound: PathHandler = (_body, _world, _query, path) => {
  // `outside/sounds/5.wav` gives 5. A path without digits gives 0, since `Number(null)` is 0.
  const number = Number(/\d+/.exec(path));
  const samples = Buffer.alloc(RATE * 6);
  for (let i = 0; i < samples.length; i++) {
    // Three notes to the second, so the six seconds hold beats 0 to 17.
    const beat = Math.floor((i * 3) / RATE);
    // Seconds since this note began. Sample 4000 is half a second in: beat 1, about 0.167 seconds
    // old.
    const since = i / RATE - beat / 3;
    // The product grows unevenly with the beat, and the remainder keeps it within the scale. For
    // sound 0, beats 0 to 3 give the places 0, 1, 4 and 1; for sound 1 they give 0, 2, 5 and 3.
    const pitch = SCALE[((beat * (beat + number + 2)) >> 1) % SCALE.length] as number;
    // Eight-bit WAV samples are unsigned with silence at 128, so a swing of 60 stays between 68
    // and 188 and fits the byte. The note fades to about a twentieth before the next one starts,
    // which keeps the joins soft.
    samples[i] = 128 + 60 * Math.exp(-9 * since) * Math.sin(2 * Math.PI * pitch * since);
  }
  // The dots hold places for the numbers written below. The header must stay 44 bytes long, or the
  // offsets no longer fit.
  const head = Buffer.from('RIFF....WAVEfmt ....................data....');
  // The keys are byte offsets into the header. Offset 4 takes the file size less the first eight
  // bytes, here 48036. Offsets 20 and 32 each pack two 16-bit fields, lower half first: format 1
  // (PCM) with one channel, then one byte per sample frame with eight bits per sample.
  const numbers = {
    4: 36 + samples.length,
    16: 16,
    20: 0x10001,
    24: RATE,
    28: RATE,
    32: 0x80001,
    40: samples.length,
  };
  // Object keys come back as strings, hence the `Number`. WAV stores its numbers with the lowest
  // byte first.
  for (const [at, value] of Object.entries(numbers)) head.writeUInt32LE(value, Number(at));
  return Buffer.concat([head, samples]);
};

export const audioPaths = {
  'outside/soundcloud/*': soundcloud,
  'outside/dirble/*': dirble,
  'outside/spotify/*': spotify,
  'outside/podcast.xml': podcast,
  'outside/sounds/*': sound,
};
