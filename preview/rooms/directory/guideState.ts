import { stateOf, type World } from '../../world';
import { places, reviews } from './guide';

/** What the users of this phone have made of the guide. */
export const guideOf = (world: World) =>
  stateOf(world, 'directory', () => ({
    places: structuredClone(places),
    reviews: structuredClone(reviews),
    nextId: 901,
    /** Each as the user's address, a blank and the id of the place. */
    bookmarks: new Set<string>(),
    visits: {} as Record<string, number>,
    profiles: {} as Record<string, { name: string; address: string; profileImage: string }>,
    /** The pictures that users have sent, in Base64, by their file names. */
    pictures: {} as Record<string, string>,
  }));

/** The average of a place's stars; empty without reviews. */
export function ratingOf(world: World, place: string): { average: string; count: number } {
  const stars = guideOf(world).reviews.flatMap((review) => (review.place === place ? [review.stars] : []));
  const sum = stars.reduce((all, one) => all + one, 0);
  return { average: stars.length ? (sum / stars.length).toFixed(1) : '', count: stars.length };
}

/** Keeps a picture that the host has sent; its address. */
export function keepPicture(world: World, base64: string): string {
  const { pictures } = guideOf(world);
  const name = `picture-${Object.keys(pictures).length}.jpg`;
  pictures[name] = base64;
  return `http://${world.host}/media/services/${name}`;
}
