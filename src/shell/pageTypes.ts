/*
 * Maps a page type to the section that holds its data and to the operation that opens it. The
 * table is the single source: the types for page names and entry names are derived from it, and
 * the check and the section lookup read it at run time. A word should pass isPageType before it is
 * used as a key. The table is shared and can grow while the app runs, so its content may go beyond
 * what the compiler knows.
 */
import { sectionIn } from '../platform/definition';
import type { OperationName } from '../platform/operations';
import { state } from './state';

/** The page types: the tag of their section in the app definition, and the operation that opens them. */
export const pageTypes = {
  about: { section: 'aboutUs', entry: 'getAboutUs' },
  contact: { section: 'contactUs', entry: 'getcontact' },
  audio: { section: 'audio', entry: 'getaudio' },
  event: { section: 'event', entry: 'geteventPage' },
  services: { section: 'services', entry: 'getService' },
  quote: { section: 'Request_Quote', entry: 'getquote' },
  instagram: { section: 'Instagram', entry: 'getinstagram' },
  facebook: { section: 'facebook', entry: 'getfacebookPage' },
  twitter: { section: 'TwitBlock', entry: 'gettwitterPage' },
  photo: { section: 'photo', entry: 'photo_gallery' },
  qrcode: { section: 'QR', entry: 'getqrcode' },
  editorpage: { section: 'editorPage', entry: 'geteditorpage' },
  map: { section: 'map', entry: 'getmap' },
  menu: { section: 'menu', entry: 'getmenu' },
  tools: { section: 'pocketTools', entry: 'gettools' },
  website: { section: 'website', entry: 'getwebsite' },
  social: { section: 'social', entry: 'getsocial' },
  textpage: { section: 'TextPage', entry: 'gettextpage' },
  codepage: { section: 'codePage', entry: 'getcodepage' },
  appointment: { section: 'appointment', entry: 'getApointment' },
  googleplus: { section: 'Googleplus', entry: 'getgoogleplusPage' },
  education: { section: 'Education', entry: 'geteducation' },
  loyaltycard: { section: 'loyaltyCard', entry: 'getloyaltycardPage' },
  survey: { section: 'Survey', entry: 'getsurvey' },
  blog: { section: 'Blog', entry: 'getBlog' },
  coupon: { section: 'coupon', entry: 'getcoupon' },
  video: { section: 'Video', entry: 'getvideo' },
  rss: { section: 'Rss', entry: 'getRSSFeed' },
  foodordering: { section: 'foodordering', entry: 'getFoodorderingData' },
  ecommerce: { section: 'ecommerce', entry: 'getEcommerceData' },
  ereader: { section: 'ereader', entry: 'getEReaderData' },
  testimonial: { section: 'testimonial', entry: 'getTestimonial' },
  opentable: { section: 'opentable', entry: 'getOpentable' },
  callme: { section: 'callMe', entry: 'getCallMe' },
  review: { section: 'review', entry: 'getreview' },
  linkedin: { section: 'linkedin', entry: 'getLinkedin' },
  magento: { section: 'magento', entry: 'getMagentoView' },
  chatroom: { section: 'chat', entry: 'getChat' },
  religious: { section: 'religious', entry: 'getreligious' },
  socialwall: { section: 'socialwall', entry: 'getWallPost' },
  loyalty: { section: 'loyalty', entry: 'startLoyaltyParsing' },
  quiz: { section: 'quiz', entry: 'getquiz' },
  formbuilder: { section: 'Formbuilder', entry: 'getForm' },
  newsstand: { section: 'newsstand', entry: 'newsstandPage' },
  // The social network has no section: it signs its users in itself.
  socialnetwork: { section: null, entry: 'getsocialapp' },
  donation: { section: 'donation', entry: 'getdonation' },
  eecommerce: { section: 'ecomm', entry: 'getEcommerceMultipleData' },
  cms: { section: 'cms', entry: 'getCmsMultipleData' },
  scheduling: { section: 'Scheduling', entry: 'getSchedulingMultipleData' },
  deeplink: { section: 'deeplink', entry: 'getdeeplink' },
  news: { section: 'news', entry: 'getnews' },
  foursquare: { section: 'foursquare', entry: 'getfoursquare' },
} as const;

/**
 * Derived from the table, so a new row there extends both types. Rows added at run time are not
 * part of them.
 */
export type PageType = keyof typeof pageTypes;
export type EntryFunction = (typeof pageTypes)[PageType]['entry'];

/**
 * Looks at own keys only, so an inherited name such as "toString" is no page type. Undefined, as
 * read from a position without an entry, gives false.
 */
export const isPageType = (word: string | undefined): word is PageType =>
  word !== undefined && Object.hasOwn(pageTypes, word);

/** For an extra script whose page type opens nothing without it. */
export function addPageType(type: string, page: { section: string; entry: OperationName }): void {
  // Changes the shared table in place, so isPageType accepts the type from this call on; before
  // it, the same word is refused. A type that already exists has its section and entry replaced.
  // The readonly of "as const" holds for the compiler and does not freeze the object.
  Object.assign(pageTypes, { [type]: page });
}

/** The section of a page; null when the app definition has none. */
export function pageSection(type: PageType, indexval: number | string): Element | null {
  // A type whose section is null, such as socialnetwork, returns that null at once and the
  // definition is not searched. For the others the tag and indexval together pick the element, for
  // example "TextPage" with 0.
  const { section } = pageTypes[type];
  return section && sectionIn(state.masterData, section, indexval);
}
