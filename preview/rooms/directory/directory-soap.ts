/*
 * Answers the directory's calls from the guide that guideOf keeps for a world. Replies are markup,
 * JSON or a plain word, and lists of places go through the writers in records. Reviews, visits,
 * bookmarks and deletions change that same guide, so the next list, rating or search already shows
 * them. A search first narrows the places with fits and then writes them like any other list.
 */
import { html } from '../../../src/platform/markup';
import { KILOMETRES_PER_MILE, milesBetween } from '../../../src/platform/outside/distance';
import { inArabic } from '../../arabicDemo';
import type { Service } from '../../service/handlers';
import type { World } from '../../world';
import { categories, type Place } from './guide';
import { guideOf, ratingOf } from './guideState';
import { categoryRecord, elements, listReply, ownListReply, placesIn, subcategoriesOf } from './records';

/** The directory service. Whatever users send in is published at once. */
export const directorySoap: Service = {
  // Main categories are those with an empty parent. Places of subcategories are counted by
  // categoryRecord, while serviceslist is the number of places in the whole guide.
  getCategoryListXml(_fields, world) {
    const main = categories.filter(({ parent }) => !parent).map((one) => categoryRecord(world, one));
    return html`<directory>${main}<serviceslist>${guideOf(world).places.length}</serviceslist></directory>`.toString();
  },

  getDirectoryListWithSubCategoryXmlNew: ({ catId = '', emailUser }, world) =>
    listReply(world, placesIn(world, catId), emailUser, subcategoriesOf(catId)),

  getDataListingSearchXml(search, world) {
    // An empty rating would split into one empty string in fits and so match the places without
    // reviews.
    if (search.serchType === 'ratting' && !search.rating) return 'rating missing';
    const found = guideOf(world).places.filter((place) => fits(place, search, world));
    return found.length ? listReply(world, found) : 'No Category available';
  },

  directoryReviewRatingXml({ dirId }, world) {
    const own = guideOf(world).reviews.filter(({ place }) => place === dirId);
    const reviews = own.map(
      ({ name, text, stars, picture }) =>
        html`<review>${elements({ name, email: 'guest@quorvel.example', reviewText: text, rating: stars, profileImg: picture, date: '2026-05-04' })}</review>`,
    );
    return own.length ? html`<reviewRating>${reviews}</reviewRating>`.toString() : 'No review available';
  },

  insertListingReviewMobile({ pageId = '', name = '', review = '', rating, email = '' }, world) {
    const { reviews, profiles } = guideOf(world);
    // The picture is looked up once, when the review is sent. A profile changed later leaves the
    // review as it is.
    const picture = profiles[email]?.profileImage ?? '';
    // Put in front, so that the newest review is listed first. ratingOf reads the same array, so
    // the average moves too.
    reviews.unshift({ place: pageId, name, picture, stars: Number(rating), text: review });
    return 'success';
  },

  getDirectoryCouponDetail({ dirId }, world) {
    const code = guideOf(world).places.find(({ id }) => id === dirId)?.coupon;
    return code ? JSON.stringify({ code }) : 'this directory has no coupon';
  },

  checkOnListing({ listId = '', type }, world) {
    const { visits } = guideOf(world);
    // The first call derives a starting count from the id: 101 leaves 27 when divided by 37, so an
    // add answers 28 and the next one 29. Other types store and answer the count without raising
    // it.
    visits[listId] = (visits[listId] ?? Number(listId) % 37) + (type === 'add' ? 1 : 0);
    return String(visits[listId]);
  },

  directoryBookMark({ userEmail, pageId, type }, world) {
    const { bookmarks, places } = guideOf(world);
    // One method both saves and lists: just the type bookmarkdata reads. Saving twice leaves one
    // bookmark, as they are kept in a set.
    if (type !== 'bookmarkdata') {
      bookmarks.add(`${userEmail} ${pageId}`);
      return 'success';
    }
    const saved = places.filter(({ id }) => bookmarks.has(`${userEmail} ${id}`));
    return saved.length ? listReply(world, saved, userEmail) : '<directory><record></record></directory>';
  },

  directoryDeleteBookMark({ userEmail, pageId }, world) {
    guideOf(world).bookmarks.delete(`${userEmail} ${pageId}`);
    return 'success';
  },

  directoryGetMobileAddList({ userEmail }, world) {
    // The places that the guide begins with have no owner; saveListing sets one.
    const own = guideOf(world).places.filter(({ owner }) => owner === userEmail);
    return ownListReply(world, own);
  },

  directoryPageDeleteMobile({ pageId }, world) {
    const guide = guideOf(world);
    // Reviews and bookmarks of the place stay behind, but a bookmark without its place drops out
    // of the list, which is filtered from the places.
    guide.places = guide.places.filter(({ id }) => id !== pageId);
    return 'success';
  },
};

/**
 * The text has to match in any search; rating or distance then narrows further. An empty text
 * matches every place.
 */
function fits(place: Place, search: Record<string, string>, world: World): boolean {
  const words = html`${elements({ header: place.header, summary: place.summary, detail: place.detail })}`;
  // Tags become blanks, so the last word of one field doesn't run into the first of the next. The
  // text from inArabic is appended, so that a search can match either wording.
  const known = `${words}${inArabic(String(words))}`.replace(/<.*?>/g, ' ').toLowerCase();
  if (!known.includes((search.searchText ?? '').trim().toLowerCase())) return false;
  // Compares the first digit of the average with the wanted ones: 4.5 is found by 4 but not by 5.
  if (search.serchType === 'ratting')
    return String(search.rating).split(',').includes(ratingOf(world, place.id).average.charAt(0));
  if (search.serchType !== 'distance') return true;
  const miles = milesBetween(positionOf(place), positionOf(search));
  // The range is in miles unless the type is KM: 2 miles are about 3.2 kilometres, so a range of 3
  // KM leaves the place out. A missing range becomes NaN and lets nothing through.
  return miles * (search.distanceType === 'KM' ? KILOMETRES_PER_MILE : 1) <= Number(search.maxRange);
}

const positionOf = ({ latitude, longitude }: { latitude?: string; longitude?: string }) => ({
  latitude: Number(latitude),
  longitude: Number(longitude),
});
