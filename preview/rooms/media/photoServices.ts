/*
 * Answers for the photo services, each in the shape of its own replies: a feed, JSON, or JSON
 * wrapped in a callback. The handlers pick a range of numbers and let `numbered` and `photoAt`
 * fill it, so the services show overlapping choices from one set of pictures. Ranges include their
 * start and leave out their end. Facebook and Flickr also split their photos into pages, which the
 * query chooses.
 */
import { html } from '../../../src/platform/markup';
import type { PathHandler } from '../../service/handlers';
import { numbered, photoAt } from './content';

/**
 * Eleven photos, numbers 2 to 12.
 */
const picasa: PathHandler = () =>
  html`<feed xmlns="http://www.w3.org/2005/Atom" xmlns:media="http://search.yahoo.com/mrss/">${numbered(
    2,
    13,
    (n) => html`<entry><media:group><media:content url="${photoAt(n)}"/></media:group></entry>`,
  )}</feed>`.toString();

/**
 * Eight pins, numbers 4 to 11.
 */
const pinterest: PathHandler = () =>
  JSON.stringify({ data: { pins: numbered(4, 12, (n) => ({ images: { '237x': { url: photoAt(n) } } })) } });

/** Thirty-one photos, in pages of twenty-five. */
const facebookPhotos: PathHandler = (_body, { host }, query, path) => {
  // Whether `after` is present decides the page; its value is not read.
  const isFirst = !query.has('after');
  const photo = (n: number) => ({ picture: photoAt(n), source: `${photoAt(n)}?large` });
  // The link to the second page is a full address with a version put in:
  // `outside/graph/1001/photos` becomes `outside/graph/v2.0/1001/photos`. The last page carries no
  // `paging`, so there is no further link to follow.
  const next = `http://${host}/${path.replace('graph/', 'graph/v2.0/')}?after=25`;
  return JSON.stringify(
    isFirst ? { data: numbered(0, 25, photo), paging: { next } } : { data: numbered(25, 31, photo) },
  );
};

/**
 * The id also sets where a set begins among the photos, so it has to stay a number. `photos` is
 * both the count shown in the list and the number of photos handed out.
 */
const SETS = [
  { id: '1', photos: 9, title: { _content: 'From the oven' } },
  { id: '2', photos: 6, title: { _content: 'In the cup' } },
  { id: '3', photos: 12, title: { _content: 'Our guests' } },
];

const flickr: PathHandler = (_body, _world, query) => {
  const photo = (n: number) => ({ url_m: photoAt(n), url_s: photoAt(n) });
  // Pages count from 1 and hold fifty: page 1 covers photos 0 to 49, page 2 covers 50 to 61. A
  // later page starts beyond the end and comes out empty.
  const from = (Number(query.get('page')) - 1) * 50;
  const set = SETS.find(({ id }) => id === query.get('photoset_id'));
  // Set 3 starts at photo 15 and runs to 26. For an unknown set this is NaN, which `numbered`
  // turns into an empty list.
  const first = Number(set?.id) * 5;
  // All the replies are built on each request and one is then picked by method name. Each entry
  // must therefore cope with a query that lacks its parameters.
  const replies: Record<string, object> = {
    'flickr.people.findByUsername':
      query.get('username') === 'quorvelcafe' ? { stat: 'ok', user: { id: '4711@N01' } } : { stat: 'fail' },
    'flickr.people.getPublicPhotos': {
      photos: {
        page: Number(query.get('page')),
        pages: 2,
        total: '62',
        photo: numbered(from, Math.min(62, from + 50), photo),
      },
    },
    'flickr.photosets.getList': { photosets: { photoset: SETS } },
    'flickr.photosets.getPhotos': { photoset: { photo: numbered(first, first + (set?.photos ?? 0), photo) } },
  };
  // An unknown or missing method gets the same failure reply as an unknown user.
  const reply = JSON.stringify(replies[query.get('method') ?? ''] ?? { stat: 'fail' });
  // With `jsoncallback` the reply is a script that calls the named function; without it, plain
  // JSON.
  return query.has('jsoncallback') ? `${query.get('jsoncallback')}(${reply})` : reply;
};

export const photoPaths = {
  'outside/picasa/*': picasa,
  'outside/pinterest/*': pinterest,
  'outside/graph/1001/photos': facebookPhotos,
  'outside/flickr': flickr,
};
