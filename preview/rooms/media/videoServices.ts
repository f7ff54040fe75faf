/*
 * Answers for the video services, from the films in `content.ts`. `films` makes a range of them,
 * and the handlers reshape it into the JSON or feed that their service sends, with pages where the
 * service has them. Ids such as `film3` carry the film's number, so a later request for a still or
 * a single video finds the same film again through `filmNamed`. The stills are drawn from SVG
 * files when first asked for and then kept in memory.
 */
import { readFileSync } from 'node:fs';
import { Resvg } from '@resvg/resvg-js';
import { html } from '../../../src/platform/markup';
import { withServedPictures } from '../../demoPicture';
import type { PathHandler, ServiceMethod } from '../../service/handlers';
import { filmAt, filmNamed, numbered } from './content';

/**
 * Includes `from` and leaves out `to`: `films(0, 5)` gives films 0 to 4.
 */
const films = (from: number, to: number) => numbered(from, to, filmAt);
const MEDIA = html`xmlns:media="http://search.yahoo.com/mrss/"`;

const youtubeData: PathHandler = (_body, _world, query, path) => {
  // A channel lookup yields the id of its uploads list. An unknown name gets an empty list, not an
  // error.
  if (path.endsWith('channels')) {
    const isKnown = query.get('forUsername') === 'quorvelcafe';
    return JSON.stringify({
      items: isKnown ? [{ contentDetails: { relatedPlaylists: { uploads: 'UUcafe' } } }] : [],
    });
  }
  const items = films(0, 5).map(({ id: videoId, title, day }) => {
    const snippet = { title, publishedAt: day };
    // A search result has the video's id at the top, a playlist entry has it inside the snippet.
    // The path's ending decides which form is sent.
    return path.endsWith('search')
      ? { id: { videoId }, snippet }
      : { snippet: { ...snippet, resourceId: { videoId } } };
  });
  return JSON.stringify({ items });
};

/** Fifty-four videos, fifty to a page. */
const youtubeFeed: PathHandler = (_body, _world, query) => {
  // `start-index` counts from 1 and the films from 0. Without it the feed starts at film 0; with
  // 51 it starts at film 50 and holds the last four.
  const from = Number(query.get('start-index') ?? 1) - 1;
  const entries = films(from, Math.min(54, from + 50)).map(
    ({ id, title, about, day }) =>
      html`<entry><id>tag:youtube.com,2008:video:${id}</id><title>${title}</title><published>${day}</published>
<updated>${day}</updated><media:description>${about}</media:description></entry>`,
  );
  return html`<feed xmlns="http://www.w3.org/2005/Atom" ${MEDIA}>${entries}</feed>`.toString();
};

/**
 * Finished pictures by the name of their still. Films share six stills, so the map holds at most
 * six entries however many films are asked for.
 */
const stills = new Map<string, Buffer>();

const youtubeStill: PathHandler = (_body, _world, _query, path) => {
  // The file name is cut off first, because `filmNamed` takes the last number it finds: in
  // `outside/stills/film2/0.jpg` that would be the 0 of the file and not the 2 of the film.
  const { still } = filmNamed(path.slice(0, path.lastIndexOf('/')));
  // The same buffer is handed out on later requests, so whoever receives it must leave it
  // unchanged.
  const drawn = stills.get(still) ?? draw(still);
  stills.set(still, drawn);
  return drawn;
};

/**
 * The path is relative, so the process has to run from the folder that holds `pictures`. System
 * fonts stay out, which keeps the drawing the same whatever fonts a machine has. A missing file
 * throws.
 */
const draw = (name: string): Buffer =>
  new Resvg(readFileSync(`pictures/demo/${name}.svg`, 'utf8'), { font: { loadSystemFonts: false } })
    .render()
    .asPng();

/**
 * Lists films 1 to 5. The list position n starts at 0, so n + 1 is the film's own number and the
 * address leads back to the same film. An address from elsewhere gets a plain sentence that is not
 * JSON.
 */
export const getVimeoJson: ServiceMethod = ({ url = '' }) =>
  url.includes('vimeo.com')
    ? JSON.stringify(
        films(1, 6).map(({ title, about, date, picture }, n) => ({
          title,
          url: `https://vimeo.com/${n + 1}`,
          description: about,
          dateCreated: date,
          imgsrc: picture,
        })),
      )
    : 'no data found';

/**
 * Films 2 to 6. The feed is turned into a string before its picture addresses are handled, as
 * `withServedPictures` is given the finished text.
 */
const videoFeed: PathHandler = (_body, world) =>
  withServedPictures(
    html`<rss version="2.0" ${MEDIA}><channel>${films(2, 7).map(
      ({ id, title, date, picture }) =>
        html`<item><title>${title}</title><pubDate>${date}</pubDate><media:thumbnail url="${picture}"/>
<media:content url="https://films.quorvel.example/${id}.mp4"/></item>`,
    )}</channel></rss>`.toString(),
    world,
  );

/**
 * Nine films, then five more. As with the photos, the presence of `after` chooses the second page,
 * whatever its value.
 */
const facebookVideos: PathHandler = (_body, _world, query) => {
  const isFirst = !query.has('after');
  const data = (isFirst ? films(0, 9) : films(9, 14)).map(({ id, picture }) => ({ id, picture }));
  // The cursor names the last film of the first page. The second page has empty paging, which
  // leaves nothing to continue with.
  return JSON.stringify({ data, paging: isFirst ? { next: 'more', cursors: { after: 'film8' } } : {} });
};

/** Two short pages. */
const dailymotion: PathHandler = (_body, _world, query, path) => {
  const video = ({ id, title, about, picture }: ReturnType<typeof filmAt>) => ({
    id,
    title,
    description: about,
    thumbnail_large_url: picture,
  });
  // A path that does not end in `/videos` asks for a single video, named by the last number in the
  // path.
  if (!path.endsWith('/videos')) return JSON.stringify(video(filmNamed(path)));
  const page = Number(query.get('page'));
  // Four films to a page, counted from 1: page 1 holds films 0 to 3 and page 2 holds 4 to 7, where
  // `has_more` turns false.
  return JSON.stringify({ page, has_more: page < 2, list: films(page * 4 - 4, page * 4).map(video) });
};

/**
 * The Graph entries build on one another: the name `quorvelcafe` gives the id 2002, and that id is
 * part of the path for its videos. Change both together.
 */
export const videoPaths: Record<string, PathHandler> = {
  'outside/youtube/youtube/v3/*': youtubeData,
  'outside/youtube/feeds/*': youtubeFeed,
  'outside/stills/*': youtubeStill,
  'outside/films.xml': videoFeed,
  'outside/graph/oauth/access_token': () => JSON.stringify({ access_token: 'app|token' }),
  'outside/graph/quorvelcafe': () => JSON.stringify({ id: '2002' }),
  'outside/graph/2002/videos': facebookVideos,
  'outside/dailymotion/*': dailymotion,
};
