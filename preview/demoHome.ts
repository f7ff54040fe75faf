/**
 * The home of the demo app after its tabs: the page types in their order, the big modules first and the rest by kin.
 * Each has a picture of `pictures/demo` for each of its entries, for the layouts that show pictures.
 */
export const demoHome: Record<string, string[]> = {
  foodordering: ['goods/soup'],
  ecommerce: ['goods/beans-harbour'],
  services: ['harbour-lighthouse'],
  news: ['paper/regatta'],
  socialnetwork: ['person-2'],
  // For regulars
  loyalty: ['goods/espresso'],
  loyaltycard: ['goods/travel-cup'],
  coupon: ['goods/gift-box'],
  textpage: ['shop-front', 'goods/mug-clay'],
  // Company
  event: ['paper/lanterns'],
  socialwall: ['harbour-quay'],
  chatroom: ['person-3'],
  // To look at, to hear, to read and to learn
  photo: ['paper/market'],
  video: ['harbour-boat', 'paper/ferry'],
  audio: ['banner-3'],
  newsstand: ['paper/cover-summer', 'paper/cover-autumn'],
  ereader: ['harbour-books'],
  rss: ['paper/quay'],
  blog: ['goods/baguette'],
  cms: ['goods/filter-coffee'],
  editorpage: ['goods/cinnamon-bun'],
  codepage: ['sourdough'],
  quiz: ['goods/roasts', 'flat-white'],
  education: ['goods/hot-chocolate'],
  // The café, and what a guest asks of it
  about: ['person-1'],
  menu: ['croissant'],
  appointment: ['breakfast'],
  opentable: ['harbour-inn'],
  formbuilder: ['carrot-cake'],
  quote: ['goods/bagel'],
  scheduling: ['goods/stovetop-pot'],
  testimonial: ['person-4'],
  review: ['goods/avocado-toast'],
  survey: ['goods/granola'],
  donation: ['banner-2'],
  contact: ['banner-1'],
  map: ['street-map'],
  callme: ['person-5'],
  qrcode: ['wifi-code'],
  tools: ['barcode'],
  // Elsewhere
  social: ['harbour-pub'],
  facebook: ['goods/lemonade'],
  instagram: ['iced-tea'],
  twitter: ['harbour-fish'],
  googleplus: ['goods/mug-blue'],
  linkedin: ['goods/beans-guji'],
  foursquare: ['harbour-kayak'],
  website: ['goods/marmalade'],
  eecommerce: ['goods/canvas-bag'],
  religious: ['paper/lighthouse'],
  deeplink: ['harbour-wool'],
};

/** The picture of the entry with an identifier such as `quiz_1_2`. */
export function pictureOf(identifier: string): string {
  const [type = '', , number] = identifier.split('_');
  return `${demoHome[type]?.[Number(number) - 1] ?? 'goods/beans-night'}.png`;
}
