/** The guide's places and categories, as the directory service writes them. */

import { lastSegment } from '../../../src/platform/addresses';
import { type Content, html, type Markup, raw } from '../../../src/platform/markup';
import type { World } from '../../world';
import { type Category, categories, type Place } from './guide';
import { guideOf, ratingOf } from './guideState';

/** An element for each value that there is. */
export const elements = (values: Record<string, string | number | undefined>): Markup =>
  html`${Object.entries(values).map(([name, value]) => value !== undefined && html`<${raw(name)}>${value}</${raw(name)}>`)}`;

/** Listings as lists, searches and bookmarks have them. */
export const listReply = (world: World, places: Place[], user = '', subcategories: Category[] = []): string =>
  html`<directory>${subcategories.map((category) => subcategoryRecord(world, category))}${places.map(
    (place) => placeRecord(world, place, user),
  )}</directory>`.toString();

/** Listings as their owner gets them to change them. */
export const ownListReply = (world: World, places: Place[]): string =>
  html`<directory>${places.map((place, at) => ownRecord(world, place, at))}</directory>`.toString();

/**
 * Exact match only: places of subcategories aren't included, so callers that want them have to ask
 * for each.
 */
export const placesIn = (world: World, category: string): Place[] =>
  guideOf(world).places.filter((place) => place.category === category);

/**
 * An empty id gives the main categories, since their parent is empty. A list asked for without a
 * category therefore begins with them.
 */
export const subcategoriesOf = (id: string): Category[] => categories.filter(({ parent }) => parent === id);

/**
 * Counts a main category together with those directly below it. Category 1 starts with a total of
 * 5 and the listId 101|102|103|111|112.
 */
export function categoryRecord(world: World, { id, name, picture }: Category): Markup {
  const own = [id, ...subcategoriesOf(id).map((below) => below.id)].flatMap((one) => placesIn(world, one));
  return html`<catList>${elements({
    categoryName: name,
    catId: id,
    catIcon: picture,
    totalDirCat: own.length,
    sortByDirName: 'distance',
    listId: own.map((place) => place.id).join('|'),
  })}</catList>`;
}

function subcategoryRecord(world: World, { id, name, picture }: Category): Markup {
  const own = placesIn(world, id);
  // One comma-joined text for each place, with id, latitude, longitude and average, then the whole
  // as a JSON array. Without reviews the text ends in a comma.
  const details = own.map((place) =>
    [place.id, place.latitude, place.longitude, ratingOf(world, place.id).average].join(),
  );
  return html`<subCatrecord>${elements({
    categoryName: name,
    catId: id,
    catIcon: picture,
    totalList: own.length,
    sortByDirName: 'distance',
    catDetails: JSON.stringify(details),
  })}</subCatrecord>`;
}

function placeRecord(world: World, place: Place, user: string): Markup {
  // The name and description of the track are held back from lists; ownRecord writes them, so that
  // owners can change them.
  const { customTrackName: _name, customTrackDescription: _description, ...more } = place.more ?? {};
  // The further elements come last, so one of them replaces a standard element of the same name. A
  // missing formPage is undefined and leaves its element out. The bookmark is looked up by user,
  // blank and id, and written as 1 or 0.
  return html`<record>${elements({
    listId: place.id,
    header: place.header,
    summary: place.summary,
    detail: place.detail,
    image: place.pictures[0] ?? `http://${world.host}/images/no-image.jpg`,
    mediaImageUrl: place.pictures.join(),
    ...position(world, place),
    serAddressIcon: 'icon-location',
    dirCoupon: place.coupon ?? 'NO',
    formType: place.formPage ? 'formbuilder' : 'request',
    formBuilderPageId: place.formPage,
    bookmarkStatus: Number(guideOf(world).bookmarks.has(`${user} ${place.id}`)),
    ...more,
  })}${contacts(place)}${documentOf(world, place)}</record>`;
}

/**
 * Written for editing: it names the category and its parent, and leaves out coupon, bookmark and
 * icons. The indexval is the position in the owner's own list, from 0.
 */
function ownRecord(world: World, place: Place, at: number): Markup {
  const category = categories.find(({ id }) => id === place.category);
  // A main category has an empty parent, which matches no id, so both parent elements are written
  // empty. For place 111 the category is 11 and the parent 1.
  const parent = categories.find(({ id }) => id === category?.parent);
  // bodyImage holds the bare file names of the pictures. saveListing compares by the same last
  // segment when it decides which ones to keep.
  return html`<record indexval="${at}">${elements({
    listId: place.id,
    catId: category?.id,
    catName: category?.name,
    parentCatId: parent?.id ?? '',
    parentCatName: parent?.name ?? '',
    header: place.header,
    summary: place.summary,
    detail: place.detail,
    mediaImage: place.pictures.join(),
    bodyImage: place.pictures.map(lastSegment).join(),
    ...position(world, place),
    ...place.more,
  })}${contacts(place, false)}</record>`;
}

/**
 * Shared by list and owner records, so both show the same address and rating. Without reviews the
 * average is an empty text, which still gets its element, and the count is 0.
 */
function position(world: World, place: Place): Record<string, string | number> {
  const { average, count } = ratingOf(world, place.id);
  return {
    serAddressText: 'address',
    serAddressFull: place.address,
    serlatitude: place.latitude,
    serlongitude: place.longitude,
    dirRating: average,
    totalReview: count,
  };
}

/** Only lists tell the icons. */
const contacts = ({ phones, emails, sites }: Place, hasIcons = true): Markup[] => {
  // undefined rather than an empty text, because elements leaves out just what is undefined.
  const icon = (name: string) => (hasIcons ? name : undefined);
  return [
    ...phones.map(
      (callLink) =>
        html`<call>${elements({ callLink, callText: 'Front desk', callIcon: icon('icon-phone') })}</call>`,
    ),
    ...emails.map(
      (serEmailFull) =>
        html`<email>${elements({ serEmailFull, serEmailDataLabel: 'Write to us', serEmailIcon: icon('icon-mail') })}</email>`,
    ),
    ...sites.map(
      (externalLink) =>
        html`<url>${elements({ externalLink, externalDataLabel: 'Our website', externalIcon: icon('icon-globe') })}</url>`,
    ),
  ];
};

/**
 * Gives markup only for a place with a document label. The label differs by place, but the path is
 * the same page for all of them.
 */
const documentOf = ({ host }: World, { document }: Place): Content =>
  document &&
  html`<directoryDocs>${elements({ doclabel: document, docPath: `http://${host}/code_page_html/todays-bake.html` })}</directoryDocs>`;
