/** The guide's places and categories, as the directory service writes them. */

import { lastSegment } from '../../../src/platform/addresses';
import { html, type Markup, raw } from '../../../src/platform/markup';
import type { World } from '../../world';
import { type Category, categories, type Place } from './guide';
import { guideOf, ratingOf } from './guideState';

/** An element for each value. */
export const elements = (values: Record<string, string | number | undefined>): Markup =>
  html`${Object.entries(values).map(([name, value]) => html`<${raw(name)}>${value}</${raw(name)}>`)}`;

export const listReply = (world: World, places: Place[], user = '', subcategories: Category[] = []): string =>
  html`<directory>${subcategories.map((category) => subcategoryRecord(world, category))}${places.map(
    (place, at) => placeRecord(world, place, at, user),
  )}</directory>`.toString();

export const placesIn = (world: World, category: string): Place[] =>
  guideOf(world).places.filter((place) => place.category === category);

export const subcategoriesOf = (id: string): Category[] => categories.filter(({ parent }) => parent === id);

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

function placeRecord(world: World, place: Place, at: number, user: string): Markup {
  const category = categories.find(({ id }) => id === place.category);
  const parent = categories.find(({ id }) => id === category?.parent);
  const { average, count } = ratingOf(world, place.id);
  return html`<record indexval="${at}">${elements({
    listId: place.id,
    catId: category?.id,
    catName: category?.name,
    parentCatId: parent?.id,
    parentCatName: parent?.name,
    header: place.header,
    summary: place.summary,
    detail: place.detail,
    image: place.pictures[0] ?? `http://${world.host}/images/no-image.jpg`,
    mediaImageUrl: place.pictures.join(),
    mediaImage: place.pictures.join(),
    bodyImage: place.pictures.map(lastSegment).join(),
    serAddressText: 'address',
    serAddressFull: place.address,
    serAddressIcon: 'icon-location',
    serlatitude: place.latitude,
    serlongitude: place.longitude,
    dirRating: average,
    totalReview: count,
    dirCoupon: place.coupon ?? 'NO',
    formType: place.formPage ? 'formbuilder' : 'request',
    formBuilderPageId: place.formPage,
    bookmarkStatus: Number(guideOf(world).bookmarks.has(`${user} ${place.id}`)),
    ...place.more,
  })}${contacts(world, place)}</record>`;
}

const contacts = ({ host }: World, { phones, emails, sites, document }: Place): Markup[] => [
  ...phones.map(
    (callLink) =>
      html`<call>${elements({ callLink, callText: 'Front desk', callIcon: 'icon-phone' })}</call>`,
  ),
  ...emails.map(
    (serEmailFull) =>
      html`<email>${elements({ serEmailFull, serEmailDataLabel: 'Write to us', serEmailIcon: 'icon-mail' })}</email>`,
  ),
  ...sites.map(
    (externalLink) =>
      html`<url>${elements({ externalLink, externalDataLabel: 'Our website', externalIcon: 'icon-globe' })}</url>`,
  ),
  html`${document && html`<directoryDocs>${elements({ doclabel: document, docPath: `http://${host}/code_page_html/todays-bake.html` })}</directoryDocs>`}`,
];
