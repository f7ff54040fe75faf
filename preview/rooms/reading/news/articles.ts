/** The Harbour Post, the neighbourhood paper of the demo app. */
export interface Article {
  /**
   * The service compares it as a string: comments point to it through their newsId, the ferry
   * timetable hangs on '101', and getBookMarkedNews looks for it in a list split at commas. So it
   * must be unique and hold no comma.
   */
  id: string;
  /**
   * A key of CATEGORIES in service.ts. An article with '2' or '3' turns up under that category and
   * also under '1', which takes in the whole paper. The list for '4' is a single feed address and
   * is not taken from here.
   */
  category: string;
  /**
   * Part of what a search reads. Its Arabic twin is looked up by this exact text, so rewording a
   * heading without the same change to the twin's key loses the Arabic match.
   */
  heading: string;
  /**
   * The service passes it on as it stands and does not sort by it. Comments added later are dated
   * in the same form, day and month without a year.
   */
  date: string;
  /**
   * inFull puts a blank in front when it sends this, so the text needs none of its own.
   */
  place: string;
  /**
   * The first picture stands for the article in lists and search results. The full article sends
   * them all, in this order, each with its caption as the summary. The list may be empty: the
   * image address in a list is then a single blank.
   */
  pictures: [name: string, caption: string][];
  /** Paragraphs; one that begins with ">" is a quotation. */
  story: string[];
}

/**
 * Nothing sorts this list, so its order is the order of the paper: the newest first, and a new
 * article belongs at the top. pageOf cuts it into pages of seven. With ten articles, page 1 of the
 * latest news holds 101 to 107, page 2 holds 108 to 110 and page 3 is empty. Categories '2' and
 * '3' have five articles each and fit on one page. One more article at the top would push 107 on
 * to page 2.
 */
export const articles: Article[] = [
  {
    id: '101',
    category: '2',
    heading: 'The night ferry is back after eleven years',
    date: '25 December',
    place: 'North Quay',
    pictures: [
      ['paper/ferry', 'The Marguerite on her first crossing.'],
      ['paper/quay', 'The new landing stage at North Quay.'],
    ],
    story: [
      'At ten past eleven on Friday the Marguerite left North Quay with forty passengers, two bicycles and a cello. It was the first late crossing since the old boat was sold, and half the quarter came down in coats and slippers to wave her off.',
      'The new boat runs on batteries and makes so little noise that the crew ring a hand bell before she moves. The crossing takes twelve minutes. For nurses at the island clinic it replaces a bus ride of nearly an hour.',
      '>You can hear the water again. I had forgotten that it makes a sound.',
      'So says Ines Marlow, who steered the old ferry for nineteen years and came out of retirement to train the new crew. The council has paid for one winter. If sixty people a night use the boat by March, it stays.',
    ],
  },
  {
    id: '102',
    category: '3',
    heading: 'Saturday market grows by a whole street',
    date: '25 December',
    place: 'Market Square',
    pictures: [['paper/market', 'Saturday, shortly before eight.']],
    story: [
      'From January the stalls will run on past the fountain and down Cooper Lane. Fourteen traders move off the waiting list, among them a cheesemaker, a knife grinder and two sisters who sell nothing but apples.',
      'The lane closes to cars from six until two. Shopkeepers who feared for their deliveries have been lent a cargo bicycle, and three of them have already asked to keep it.',
    ],
  },
  {
    id: '103',
    category: '2',
    heading: 'Lighthouse opens its 112 steps to visitors',
    date: '24 December',
    place: 'The Point',
    pictures: [['paper/lighthouse', 'The light has burned since 1874.']],
    story: [
      'Volunteers have spent three summers scraping rust from the spiral stair. On Sundays they will now take eight people at a time up to the lamp room, where the keeper’s logbook still lies open at its last page.',
      'The climb is free. Bring a jacket, and mind your head at step ninety.',
    ],
  },
  {
    id: '104',
    category: '3',
    heading: 'Up at three with the baker of Rope Walk',
    date: '23 December',
    place: 'Rope Walk',
    pictures: [['sourdough', 'Thirty-six hours from flour to crust.']],
    story: [
      'The starter is older than the apprentice and gets fed first. By four the ovens are hot, and by five the first fishermen are knocking at the back door with the exact change.',
      'There is no secret, the baker says, only a clock. A loaf that is hurried tastes of the hurry.',
    ],
  },
  {
    id: '105',
    category: '2',
    heading: 'A thousand lanterns for the longest night',
    date: '22 December',
    place: 'North Quay',
    pictures: [['paper/lanterns', 'Last year’s lanterns over the inner basin.']],
    story: [
      'The primary school folded six hundred of them and the rowing club hung the rest. At seven the street lamps went out, and for one hour the harbour was lit by paper and candle alone.',
      'The lanterns stay up until the new year, wind permitting.',
    ],
  },
  {
    id: '106',
    category: '2',
    heading: 'Youngest crew wins the winter regatta by a length',
    date: '20 December',
    place: 'The Point',
    pictures: [['paper/regatta', 'The last turn before the harbour wall.']],
    story: [
      'Their boat was borrowed and their sail was patched with a piece of awning. But when the wind dropped at the last buoy, the three sixteen-year-olds were the only ones who knew about the current under the wall.',
    ],
  },
  {
    id: '107',
    category: '3',
    heading: 'Coffee that crossed the ocean under sail',
    date: '19 December',
    place: 'Rope Walk',
    pictures: [['flat-white', 'The first cup of the new roast.']],
    story: [
      'Twenty sacks spent seven weeks in the hold of a schooner and were carried up from the quay by handcart. The café roasts them on Tuesdays for as long as they last.',
    ],
  },
  {
    id: '108',
    category: '2',
    heading: 'The old warehouses get their colours back',
    date: '17 December',
    place: 'North Quay',
    pictures: [['paper/quay', 'The gables after their first coat.']],
    story: [
      'Under nine layers of grey the painters found ochre, rust and sea green. Skippers once told the houses apart by them, and the owners have agreed to bring each one back.',
    ],
  },
  {
    id: '109',
    category: '3',
    heading: 'One pot, one table: the Monday soup turns ten',
    date: '14 December',
    place: 'Market Square',
    pictures: [['goods/soup', 'Served with bread, and seconds.']],
    story: [
      'It began with the vegetables that the market had left over. Today ninety neighbours sit down together every week, pay what they like and wash their own bowls.',
    ],
  },
  {
    id: '110',
    category: '3',
    heading: 'We tasted every cinnamon bun in the quarter',
    date: '12 December',
    place: 'Rope Walk',
    pictures: [['goods/cinnamon-bun', 'The winner, shortly before it was eaten.']],
    story: [
      'Five judges, eleven buns and one pot of tea. The winner had cardamom in the dough and a dark, sticky underside. The judges did not want lunch.',
    ],
  },
];

/** What the coastguard’s feed says. */
export const coastNotes = [
  [
    'Spring tide on Sunday: the low path will be under water',
    'High water is at 14:20. Walkers should take the cliff path between noon and five.',
    'paper/lighthouse',
  ],
  [
    'Seal pups on the north beach',
    'Please keep your distance and keep dogs on a lead. Their mothers are close by.',
    'paper/quay',
  ],
  [
    'New buoys mark the channel',
    'The sandbank has moved forty metres to the east since the autumn storms.',
    'paper/regatta',
  ],
] as const;
