/*
 * Holds the shapes of the directory's data and the content it starts with. Places point to
 * categories and reviews point to places, by ids that are compared as text. The guide state clones
 * places and reviews for a world, so changes made there don't reach these arrays. Categories
 * aren't cloned: the directory's writers read them from here directly.
 */
import { demoPicture } from '../../demoPicture';

/** The harbour guide as the stand-in service begins with it. */
export interface Category {
  /**
   * Compared strictly with the category of a place and the parent of another category, so it has
   * to stay a string.
   */
  id: string;
  /**
   * Sent as categoryName in the list of categories, and as catName or parentCatName when owners
   * get their own listings.
   */
  name: string;
  /**
   * An address made by demoPicture, which the service sends as catIcon.
   */
  picture: string;
  /**
   * The id of the category above, or an empty string for a main one. Keep the tree two levels
   * deep: categoryRecord counts the places of a category and of those directly below it, but goes
   * no further.
   */
  parent: string;
}

/**
 * Its lists must be there even when empty, because the writers in records join and map them
 * without a check.
 */
export interface Place {
  /**
   * Has to be unique: bookmarks, visits, reviews and deletion find the place by it. New listings
   * are numbered from 901, so starting places should stay clear of those numbers.
   */
  id: string;
  /**
   * Names one category only. A place in 11 is counted under its parent 1, but in the list of 1 it
   * isn't among the places, as placesIn compares the id exactly.
   */
  category: string;
  /**
   * A text search looks through header, summary and detail together.
   */
  header: string;
  /**
   * Goes into list records and owner records alike, next to the full detail.
   */
  summary: string;
  /**
   * Plain text like the header. Words that occur just here are enough for a search to find the
   * place.
   */
  detail: string;
  /**
   * Shown as serAddressFull, but not part of what a text search looks through.
   */
  address: string;
  /**
   * Decimal degrees as text. They are written into the records unchanged and become numbers only
   * when a search measures distance.
   */
  latitude: string;
  /**
   * Negative values lie west of Greenwich, as in all the places below.
   */
  longitude: string;
  /**
   * The first is the image in lists, and without any the writer falls back to a no-image picture.
   * Joined with commas in a record, so an address must not contain one.
   */
  pictures: string[];
  /**
   * Each number becomes a call element of its own, and an empty list writes none.
   */
  phones: string[];
  /**
   * Written as one email element each, after the phones.
   */
  emails: string[];
  /**
   * Full addresses with their scheme, each written as the externalLink of a url element.
   */
  sites: string[];
  /** The user who sent it in. */
  owner?: string;
  /**
   * Without one, list records say NO and getDirectoryCouponDetail answers with a sentence instead
   * of JSON.
   */
  coupon?: string;
  /** The label of its document. */
  document?: string;
  /** The id of the form builder's page that it opens. */
  formPage?: string;
  /** Further elements of its record. */
  more?: Record<string, string>;
}

/**
 * Has no id of its own. Reviews are told apart by their place and shown in the order of the array.
 */
export interface Review {
  /**
   * The id of the reviewed place. ratingOf and the list of reviews both filter by it.
   */
  place: string;
  /**
   * The name as the reviewer gave it, which isn't looked up in the profiles.
   */
  name: string;
  /**
   * Empty when the reviewer had no stored profile at the time of sending.
   */
  picture: string;
  /**
   * A number, since ratingOf adds the stars up: 5 and 4 give 4.5.
   */
  stars: number;
  /**
   * Becomes reviewText in the reply.
   */
  text: string;
}

/**
 * The order here is the order in which the app gets them. 11 has a parent, so the main list has
 * five entries, and the first counts five places: three of its own and two from 11.
 */
export const categories: Category[] = [
  { id: '1', name: 'Eat and drink', picture: demoPicture('harbour-fish'), parent: '' },
  { id: '11', name: 'Pubs with music', picture: demoPicture('harbour-pub'), parent: '1' },
  { id: '2', name: 'On the water', picture: demoPicture('harbour-boat'), parent: '' },
  { id: '3', name: 'Shops and makers', picture: demoPicture('harbour-books'), parent: '' },
  { id: '4', name: 'Worth a walk', picture: demoPicture('harbour-lighthouse'), parent: '' },
  { id: '5', name: 'A bed for the night', picture: demoPicture('harbour-inn'), parent: '' },
];

/**
 * Lists keep this order, and a listing that is sent in or changed goes to the end. The ids begin
 * with the number of their category for the reader's sake only; the code goes by the category
 * field.
 */
export const places: Place[] = [
  {
    id: '101',
    category: '1',
    header: 'The Salt Plate',
    summary: 'Whatever the boats brought in this morning, grilled over charcoal.',
    detail:
      'Twelve tables above the fish market. The menu is chalked up at noon and wiped out dish by dish. Come early for the mackerel.',
    address: '3 Fishmarket Lane',
    latitude: '53.2699',
    longitude: '-9.0545',
    pictures: [demoPicture('harbour-fish'), demoPicture('harbour-quay')],
    phones: ['+353 91 555 101'],
    emails: ['hello@saltplate.example'],
    sites: ['https://saltplate.example'],
    coupon: 'MACKEREL10',
    document: 'Menu of the week',
    more: { openTableId: '4711', openTableLabel: 'Book a table online' },
  },
  {
    id: '102',
    category: '1',
    header: 'Quorvel Café',
    summary: 'Our own oven, our own roast, and the best window on the harbour.',
    detail:
      'We made this guide, so we may as well be in it. Breakfast is served until two, and cakes can be ordered a day ahead.',
    address: '12 Harbour Street',
    latitude: '53.2690',
    longitude: '-9.0510',
    pictures: [demoPicture('shop-front'), demoPicture('breakfast'), demoPicture('carrot-cake')],
    phones: ['+353 91 555 102'],
    emails: [],
    sites: [],
    coupon: 'GUIDE5',
    formPage: 'formbuilder_1_1',
  },
  {
    id: '103',
    category: '1',
    header: 'Oyster Shed',
    summary: 'Half a dozen oysters and brown bread at the end of the pier.',
    detail: 'No chairs, no bookings, no better view. Open when the flag is up.',
    address: 'Pier Head, Kinvara',
    latitude: '53.1392',
    longitude: '-8.9378',
    pictures: [demoPicture('harbour-quay')],
    phones: ['+353 91 555 103'],
    emails: [],
    sites: [],
  },
  {
    id: '111',
    category: '11',
    header: 'The Drowned Bell',
    summary: 'Fiddles every night from nine, and a turf fire all year.',
    detail:
      'The oldest door on the quay. Musicians sit by the fire and anyone who can keep time may join them.',
    address: '7 Quay Street',
    latitude: '53.2707',
    longitude: '-9.0540',
    pictures: [demoPicture('harbour-pub')],
    phones: ['+353 91 555 111'],
    emails: [],
    sites: [],
    more: {
      customTrackUrl: 'https://drownedbell.example/session.mp3',
      customPlayListName: 'Last night at the Bell',
      customTrackUrlImage: 'images/demo/harbour-pub.png',
    },
  },
  {
    id: '112',
    category: '11',
    header: 'Pilot’s Rest',
    summary: 'Sea songs on Thursdays and chowder every day.',
    detail: 'Where the harbour pilots wait for the tide. Quiet in the afternoon and anything but after dark.',
    address: '21 Dock Road',
    latitude: '53.2703',
    longitude: '-9.0497',
    pictures: [demoPicture('harbour-quay'), demoPicture('harbour-pub')],
    phones: ['+353 91 555 112'],
    emails: [],
    sites: [],
  },
  {
    id: '201',
    category: '2',
    header: 'Red Sail Trips',
    summary: 'Two hours on the bay in a hundred-year-old turf boat.',
    detail:
      'Haul on a rope or just hold your tea. We sail at ten, two and six when the weather lets us, with eight guests at most.',
    address: 'Berth 4, Old Dock',
    latitude: '53.2684',
    longitude: '-9.0523',
    pictures: [demoPicture('harbour-boat'), demoPicture('harbour-lighthouse')],
    phones: ['+353 91 555 201'],
    emails: ['hello@redsail.example'],
    sites: ['https://redsail.example'],
    coupon: 'SUNSET15',
    document: 'Sailing times',
    more: { youtubeUrl: 'https://www.youtube.com/watch?v=redSailTrip', dirCouponLabel: 'SUNSET15' },
  },
  {
    id: '202',
    category: '2',
    header: 'Seal Bay Kayaks',
    summary: 'Paddle out to the seals with a guide. Beginners are welcome.',
    detail: 'We bring the boats, the dry suits and hot chocolate. You bring a towel.',
    address: 'The Slipway, Oranmore',
    latitude: '53.2686',
    longitude: '-8.9294',
    pictures: [demoPicture('harbour-kayak')],
    phones: ['+353 91 555 202'],
    emails: ['hello@sealbay.example'],
    sites: ['https://sealbay.example'],
  },
  {
    id: '301',
    category: '3',
    header: 'Tidemark Books',
    summary: 'Three floors of new and old books, sea charts and one cat.',
    detail: 'Ask at the counter for anything out of print. Readings are on the first Friday of the month.',
    address: '9 Middle Street',
    latitude: '53.2716',
    longitude: '-9.0522',
    pictures: [demoPicture('harbour-books')],
    phones: ['+353 91 555 301'],
    emails: ['hello@tidemark.example'],
    sites: ['https://tidemark.example'],
  },
  {
    id: '302',
    category: '3',
    header: 'Island Wool',
    summary: 'Jumpers knitted by hand on the islands, each with its knitter’s name.',
    detail: 'We also mend. Bring your old jumper and it will see another twenty winters.',
    address: '2 Church Square',
    latitude: '53.2724',
    longitude: '-9.0476',
    pictures: [demoPicture('harbour-wool')],
    phones: ['+353 91 555 302'],
    emails: [],
    sites: [],
    coupon: 'WARM20',
  },
  {
    id: '401',
    category: '4',
    header: 'Gull Rock Light',
    summary: 'A causeway, a lighthouse and the whole bay at sunset.',
    detail: 'Twenty minutes on foot from the café. Mind the tide table at the gate, for the causeway floods.',
    address: 'Gull Rock Causeway',
    latitude: '53.2545',
    longitude: '-9.0528',
    pictures: [demoPicture('harbour-lighthouse')],
    phones: [],
    emails: [],
    sites: [],
  },
  {
    id: '402',
    category: '4',
    header: 'The Painted Quay',
    summary: 'The row of houses that is on every postcard.',
    detail:
      'The fishermen painted their houses with what was left over from the boats. The light is best in the morning.',
    address: 'Long Quay',
    latitude: '53.2681',
    longitude: '-9.0532',
    pictures: [demoPicture('harbour-quay')],
    phones: [],
    emails: [],
    sites: [],
  },
  {
    id: '501',
    category: '5',
    header: 'Harbourmaster’s House',
    summary: 'Six quiet rooms with blue shutters, and our bread at breakfast.',
    detail:
      'The harbourmaster lived here until 1968. His telescope is still on the landing, and guests may use it.',
    address: '1 Lookout Hill',
    latitude: '53.2748',
    longitude: '-9.0431',
    pictures: [demoPicture('harbour-inn'), demoPicture('breakfast')],
    phones: ['+353 91 555 501'],
    emails: ['hello@harbourmaster.example'],
    sites: ['https://harbourmaster.example'],
  },
];

/**
 * Written as short rows of place, name, person number, stars and text, then turned into reviews.
 * The number picks the portrait, so 3 gives person-3. The const assertion keeps each column's own
 * type; without it, stars would be typed as text or number.
 */
export const reviews: Review[] = (
  [
    ['101', 'Aoife', 3, 5, 'The best mackerel I have had ashore.'],
    ['101', 'Jonas', 2, 4, 'Loud and cramped and worth it.'],
    ['102', 'Priya', 4, 5, 'I plan my walks so that they end here.'],
    ['103', 'Jonas', 2, 3, 'Lovely oysters, but bring a coat.'],
    ['111', 'Aoife', 3, 5, 'We stayed until they put the chairs up.'],
    ['112', 'Priya', 4, 4, 'Ask for more bread with the chowder.'],
    ['201', 'Priya', 4, 5, 'Dolphins on the way out and tea on the way home.'],
    ['202', 'Jonas', 2, 4, 'A seal followed us for half an hour.'],
    ['301', 'Aoife', 3, 5, 'The cat recommended a very good atlas.'],
    ['401', 'Priya', 4, 4, 'Windy and wonderful.'],
    ['402', 'Jonas', 2, 4, 'Go before the coaches come.'],
    ['501', 'Aoife', 3, 5, 'I slept through a gale.'],
  ] as const
).map(([place, name, person, stars, text]) => ({
  place,
  name,
  picture: demoPicture(`person-${person}`),
  stars,
  text,
}));
