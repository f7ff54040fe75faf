/*
 * Answers lookups of social accounts with JSON built from the constants here, without reading or
 * changing the world. Tweets are found by user name, and photos come in two pages. The first photo
 * page and the posts each travel as two JSON documents in one string, the profile first and the
 * list second, with JOINT between them. A reader has to split at that mark before it parses either
 * half.
 */
import { demoPicture } from '../../demoPicture';
import type { PathHandler, ServiceMethod } from '../../service/handlers';

/** What other services know of the café: its tweets, photos and posts, as the service hands them on. */

const JOINT = 'like$$$@$$$&&';

/**
 * The key is the user name exactly as it is asked for. A tweet is a tuple of its text and, if it
 * has a photo, the name of a demo picture.
 */
const accounts: Record<
  string,
  { name: string; picture: string; tweets: [text: string, picture?: string][] }
> = {
  quorvelcafe: {
    name: 'Quorvel Café',
    picture: 'icon',
    tweets: [
      ['First rhubarb of the year. It went straight into the buns & they will not last past noon.'],
      ['Carrot cake is back. Yes, with the walnuts.', 'carrot-cake'],
      ['We open at 8 on Sunday: the clocks change, the bread does not care.'],
      ['Cold brew season. Ask for the one with orange peel.', 'iced-tea'],
    ],
  },
  marabakes: {
    name: 'Mara Quorvel',
    picture: 'person-1',
    tweets: [
      ['Day 3 with the new rye starter. It has a name now.'],
      ['Scored with a razor blade, baked at 250 °C, gone in an hour.', 'sourdough'],
    ],
  },
};

/**
 * Looks the account up and writes out its tweets as an array, each with the whole user inside it.
 * Without a username the lookup uses the empty string, which has no account.
 */
export const twitterUser: ServiceMethod = ({ username = '' }) => {
  const account = accounts[username];
  // An unknown name gets an empty object, while a known one gets an array, so the two answers
  // differ in shape.
  if (!account) return '{}';
  // One object serves all tweets of the account, and JSON.stringify writes it out again in each.
  // The counts are fixed figures, not taken from the list: the café shows 1204 statuses but has
  // four tweets here.
  const user = {
    name: account.name,
    screen_name: username,
    profile_image_url: demoPicture(account.picture),
    statuses_count: 1204,
    followers_count: 3870,
  };
  // A tweet without a photo gets an explicit null, because JSON.stringify would drop a key whose
  // value is undefined. The carrot cake tweet gets one media entry, the rhubarb tweet gets null.
  const tweets = account.tweets.map(([text, photo]) => ({
    text,
    user,
    extended_entities: photo ? { media: [{ media_url: demoPicture(photo) }] } : null,
  }));
  return JSON.stringify(tweets);
};

/**
 * These two stand in for everyone who likes or comments, and medium picks from them by position.
 */
const people = [
  { full_name: 'Ines Okafor', profile_picture: demoPicture('person-2') },
  { full_name: 'Mara Quorvel', profile_picture: demoPicture('person-1') },
];

/**
 * Each size name leads to the same picture, so nothing is scaled.
 */
const SIZES = ['thumbnail', 'low_resolution', 'standard_resolution'];

/**
 * Builds one photo entry. Any count of likes above zero lists both people, so 212 likes still come
 * with two names, and zero comes with an empty list. Commenters alternate by index: on the
 * croissant photo the first person asks and the second answers.
 */
const medium = (name: string, likes: number, ...comments: string[]) => ({
  images: Object.fromEntries(SIZES.map((size) => [size, { url: demoPicture(name) }])),
  likes: { count: likes, data: likes ? people : [] },
  comments: {
    count: comments.length,
    data: comments.map((text, i) => ({ from: people[i % 2], text })),
  },
});

/**
 * Nine photos, then three. The next_url in instagram speaks of 10 to 12, which fits these lengths,
 * so it needs a change when photos are added or removed.
 */
const photoPages = [
  [
    medium('croissant', 212, 'Are these the butter ones?', 'Always butter.'),
    medium('flat-white', 148, 'That heart!'),
    medium('breakfast', 96),
    medium('sourdough', 301, 'Saved me a loaf?', 'Behind the counter, with your name on it.'),
    medium('carrot-cake', 187),
    medium('iced-tea', 74),
    medium('banner-1', 0),
    medium('shop-front', 265, 'Home.'),
    medium('person-1', 119),
  ],
  [medium('banner-2', 88), medium('banner-3', 63, 'When is the next workshop?'), medium('street-map', 41)],
];

export const instagram: PathHandler = (_body, _world, query) => {
  // The mere presence of next in the query selects the second page. Its value isn't read, so there
  // can be no third page without a change here.
  const page = query.has('next') ? 1 : 0;
  // The first page carries a next_url and the last has an empty pagination object, which leaves a
  // reader no address to go on to.
  const photos = {
    data: photoPages[page],
    pagination: page === 0 ? { next_url: 'https://photos.quorvel.example/quorvelcafe?from=10&to=12' } : {},
  };
  // The second page is plain JSON with neither profile nor JOINT. Only the first request gets the
  // joined form.
  if (page > 0) return JSON.stringify(photos);
  // The number of photos is counted over both pages, 9 + 3 = 12, so it follows the list. The other
  // two are fixed.
  const counts = { media: photoPages.flat().length, follows: 214, followed_by: 5120 };
  const profile = { data: { full_name: 'Quorvel Café', profile_picture: demoPicture('icon'), counts } };
  return JSON.stringify(profile) + JOINT + JSON.stringify(photos);
};

export const googlePlus: PathHandler = () => {
  const profile = {
    displayName: 'Quorvel Café',
    name: { givenName: 'Quorvel' },
    tagline: 'Coffee, bread and a harbour view since 2014',
    image: { url: demoPicture('icon') },
  };
  // The three posts cover three shapes: an attachment with picture and link, a bare title whose
  // object is empty, and an attachment that has text but neither picture nor link. Keep one of
  // each when you edit them, or a shape goes unshown.
  const posts = {
    items: [
      {
        title: 'Bread class on Saturday',
        object: {
          attachments: [
            {
              displayName: 'Sourdough from scratch',
              content: 'Four hours, two loaves, one starter to take home. Six places are left.',
              image: { url: demoPicture('sourdough') },
              url: 'https://workshops.quorvel.example/sourdough',
            },
          ],
        },
      },
      { title: 'The terrace is open again. Blankets are in the basket by the door.', object: {} },
      {
        title: 'Journal',
        object: {
          attachments: [
            { displayName: 'The oven that came by boat', content: 'How we got two tons up the quay.' },
          ],
        },
      },
    ],
  };
  return JSON.stringify(profile) + JOINT + JSON.stringify(posts);
};
