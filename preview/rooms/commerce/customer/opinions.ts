/*
 * Keeps product reviews and wishlists. Reviews sit in one list in the world's state, shared by
 * food ordering and the shop and told apart by product id, while a wishlist is part of the
 * customer's profile. Adding to either changes that state in place, so the next list shows it. An
 * empty list is answered with a sentence instead of a document.
 */
import type { Service } from '../../../service/handlers';
import { documentOf, record } from '../../../service/xml';
import { stateOf, type World } from '../../../world';
import { productRecord } from '../catalogue/documents';
import { shop } from '../shopRange';
import { profileOf } from './customers';

/**
 * The rating is text as well, passed on as the request brought it.
 */
type Review = Record<'productId' | 'userName' | 'rating' | 'title' | 'review', string>;

/**
 * The list below is what the state starts from. Ids 101 and 122 are dishes, 201 and 211 articles
 * of the shop.
 */
const reviewsOf = (world: World) =>
  stateOf(world, 'product-reviews', (): Review[] => [
    {
      productId: '101',
      userName: 'Amira Haddad',
      rating: '5',
      title: 'My morning ritual',
      review: 'Silky milk and still hot when it reached the ferry office.',
    },
    {
      productId: '101',
      userName: 'Jonas Berg',
      rating: '4',
      title: 'Good with oat milk',
      review: 'Strong enough to taste the coffee. I wish the large one were larger.',
    },
    {
      productId: '122',
      userName: 'Amira Haddad',
      rating: '5',
      title: 'Not too sweet',
      review: 'Plenty of walnuts, and the slice is enough for two.',
    },
    {
      productId: '201',
      userName: 'Jonas Berg',
      rating: '5',
      title: 'Just like at the counter',
      review: 'Roasted two days before it came. Chocolate and hazelnut in the stovetop pot.',
    },
    {
      productId: '211',
      userName: 'Amira Haddad',
      rating: '4',
      title: 'Heavy in a good way',
      review: 'Keeps the coffee warm, and has survived a month in the dishwasher.',
    },
  ]);

/**
 * The two services differ only in the tag of a listed review.
 */
export const reviews = (tag: string): Service => ({
  addReview({ productId = '', email, rating = '', title = '', review = '' }, world) {
    // Put in front, so the latest review is listed first. The name is copied now, and a later
    // change of the profile doesn't alter it.
    reviewsOf(world).unshift({ productId, userName: profileOf(world, email).name, rating, title, review });
    return 'success';
  },
  reviewList({ productId }, world) {
    // The product's id serves only to filter; it is taken out before the record is written.
    const found = reviewsOf(world).filter((review) => review.productId === productId);
    return found.length > 0
      ? documentOf(
          world,
          found.map(({ productId: _, ...review }) => record(tag, review)),
        )
      : 'no reviews avalaible';
  },
});

export const wishlist: Service = {
  addWishlist({ productId = '', email, wishlistType }, world) {
    const profile = profileOf(world, email);
    // Removing first keeps the ids unique: adding "211" to 211, 203 gives 203, 211. Any type other
    // than "add" stops after the removal.
    profile.wishlist = profile.wishlist.filter((id) => id !== productId);
    if (wishlistType !== 'add') return 'removed';
    profile.wishlist.push(productId);
    return 'added';
  },
  wishList({ email }, world) {
    // Goes through the shop's range, so the list has the shop's order, not that of the wishes, and
    // an id the shop doesn't have is left out.
    const wished = shop.products.filter(({ id }) => profileOf(world, email).wishlist.includes(id));
    const records = wished.map((product) => productRecord('wishlistDetail', 'wishlist', shop, product));
    return records.length > 0 ? documentOf(world, records) : 'no wishlist available';
  },
};
