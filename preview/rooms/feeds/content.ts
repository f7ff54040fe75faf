/** What the demo app's event services, feeds and blogs tell. */
export interface Piece {
  /**
   * The blog service makes the link from it, in lower case with hyphens for spaces: 'A lighter
   * roast for the winter' ends as a-lighter-roast-for-the-winter.
   */
  title: string;
  /**
   * The event and blog answers set it between paragraph tags as it stands, so it has to be valid
   * inside HTML.
   */
  words: string;
  /** A name in `pictures/demo`, or nothing. */
  picture: string;
}

/**
 * The list of past events leaves out the first of these, so it takes at least two for that list to
 * show anything.
 */
export const workshops: Piece[] = [
  {
    title: 'Latte art for beginners',
    words: 'Two hours at our machine. You leave with a heart and a tulip.',
    picture: 'flat-white',
  },
  {
    title: 'Sourdough from scratch',
    words: 'Take home a loaf and a jar of our starter.',
    picture: 'sourdough',
  },
  { title: 'Tasting the new harvest', words: 'Six coffees side by side with the roaster.', picture: '' },
];

export const happenings: Piece[] = [
  {
    title: 'Lantern parade of the boats',
    words: 'Forty boats leave the old basin at dusk.',
    picture: 'harbour-boat',
  },
  {
    title: 'Open night at the lighthouse',
    words: 'Climb all 112 steps with the keeper.',
    picture: 'harbour-lighthouse',
  },
];

export const concerts: Piece[] = [
  {
    title: 'Slackwater Trio on the terrace',
    words: 'Sea songs and slow jazz. Blankets are on us.',
    picture: '',
  },
];

/**
 * Newest first: each place down is two days older, and the place is also the number in the item's
 * link.
 */
export const notices: Piece[] = [
  {
    title: 'The ferry runs late on Fridays',
    words: 'The last crossing now leaves the north pier at midnight.',
    picture: 'harbour-boat',
  },
  {
    title: 'Fish market moves indoors',
    words: 'The stalls stand in the net loft until spring.',
    picture: '',
  },
  { title: 'Swing bridge closed on Sunday', words: 'Walkers take the way along the lock.', picture: '' },
];

/**
 * The blog service and the diary feed both tell these, the first one as the newest.
 */
export const posts: Piece[] = [
  {
    title: 'Why our croissants take three days',
    words: 'Cold butter and patience do most of the work.',
    picture: 'croissant',
  },
  {
    title: 'A lighter roast for the winter',
    words: 'The new beans taste of plums. We keep out of their way.',
    picture: '',
  },
  {
    title: 'The quay at six in the morning',
    words: 'Drawn while the ovens were warming up.',
    picture: 'harbour-quay',
  },
];
