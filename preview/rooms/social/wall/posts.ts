/** What the stand-in wall keeps, and what it holds before anybody has posted. */

import { demoPicture } from '../../../demoPicture';
import { stateOf, type World } from '../../../world';

/** A post or a comment. People are known by their device ids. */
export interface Entry {
  /**
   * Posts and comments draw on one counter, so an id is unique across both kinds.
   */
  id: number;
  by: string;
  message: string;
  /**
   * The device ids of those who like it, each at most once.
   */
  likes: string[];
}

export interface WallPost extends Entry {
  type: string;
  file: string;
  comments: Entry[];
}

export interface Wall {
  /**
   * Keyed by device id. The demo people simply have their names as ids.
   */
  users: Record<string, { name: string; image: string }>;
  /** The newest first. */
  posts: WallPost[];
  /**
   * Has to stay above every id in use, as new entries take it and then raise it.
   */
  nextId: number;
}

/**
 * The page id is part of the key, so each page has a wall of its own.
 */
export const wallOf = (world: World, pageId = ''): Wall => stateOf(world, `wall ${pageId}`, demoWall);

const PEOPLE = ['Nora', 'Mara', 'Tomas', 'Layla', 'Sean'];

function demoWall(): Wall {
  let nextId = 1;
  // Likes come from the first people in the list other than the author: three likes for Tomas are
  // Nora, Mara and Layla. More than four aren't possible.
  const entry = (by: string, message: string, likes: number): Entry => ({
    id: nextId++,
    by,
    message,
    likes: PEOPLE.filter((name) => name !== by).slice(0, likes),
  });
  const post = (head: Entry, picture = '', comments: Entry[] = []): WallPost => ({
    ...head,
    type: picture ? 'image' : 'text',
    file: demoPicture(picture),
    comments,
  });
  // Arguments are evaluated from left to right, so a post gets its id before its comments: 1 and
  // 2, then 3 with 4 to 9, then 10 to 13. Ids rise down the list although the newest post is on
  // top, so age follows from the place and not from the id.
  const posts = [
    post(entry('Mara', 'First loaves of the day', 4), 'sourdough', [
      entry('Nora', 'I could smell them from the pier.', 2),
    ]),
    post(entry('Tomas', 'Who joins the harbour swim on Sunday? Coffee is on me afterwards.', 3), '', [
      entry('Layla', 'Count me in!', 1),
      entry('Sean', 'How cold is the water?', 0),
      entry('Tomas', 'Eleven degrees. Hence the coffee.', 3),
      entry('Nora', 'I will hold the towels.', 2),
      entry('Mara', 'We open early for you.', 4),
      entry('Sean', 'See you at eight then.', 0),
    ]),
    post(entry('Layla', 'My reward after the night shift', 2), 'flat-white'),
    post(entry('Sean', 'A blue scarf was left on the terrace. It waits at the counter.', 1)),
    post(entry('Nora', 'Still the best in town', 4), 'carrot-cake'),
    post(entry('Mara', 'Welcome to our wall. Say hello!', 3)),
  ];
  // Names and picture numbers are paired by place, so another name in `PEOPLE` needs a number here
  // too.
  const users = PEOPLE.map((name, at) => [
    name,
    { name, image: `images/demo/person-${[1, 3, 4, 5, 2][at]}.png` },
  ]);
  // `nextId` is copied as a number, here 14, so it may be read only after all entries are made.
  return { users: Object.fromEntries(users), posts, nextId };
}
