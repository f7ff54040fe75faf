/** Which rows a list has, and in which order. */
import { textIn } from '../../platform/definition';
import { jsonListIn } from '../../platform/json';
import type { Listing } from '../listings/listing';

/** Marks a filter that works on the list in view, where any other asks the service. */
export const IN_LIST = 'internalSearch';

export interface ListFilter {
  /** Above 0 the filter is by distance, else by rating. */
  maximum: number;
  ratings: number[];
}

/** NaN where none can be told. */
type Measure = (latitude: string, longitude: string) => number;

export interface Measured {
  listing: Listing;
  distance: number;
}

export const readFilter = (maxDist: string | null, ratings: string | null): ListFilter => ({
  maximum: Number(maxDist) || 0,
  ratings: (ratings ?? '').split(',').map(Number.parseFloat),
});

export const passes = ({ listing, distance }: Measured, { maximum, ratings }: ListFilter): boolean =>
  maximum > 0 ? distance <= maximum : ratings.includes(listing.rating);

/** A listing at the latitude 0 has no position. */
export const measure = (listing: Listing, distanceTo: Measure): Measured => ({
  listing,
  distance: listing.hasPosition ? distanceTo(...listing.position) : Number.NaN,
});

/** Sorts rows: those without a distance come last; equal ones keep their order. */
export function nearestFirst(rows: readonly Measured[]): Measured[] {
  const far = ({ distance }: Measured) => (Number.isNaN(distance) ? Number.MAX_VALUE : distance);
  return [...rows].sort((one, other) => far(one) - far(other));
}

/** How many listings of a subcategory pass. Its record tells id, position and rating of each, the rating unrounded. */
export function countPassing(subcategory: Element, filter: ListFilter, distanceTo: Measure): number {
  return detailsOf(subcategory).filter((entry) => {
    const [, latitude = '', longitude = '', rating = ''] = entry.split(',');
    return filter.maximum > 0
      ? distanceTo(latitude, longitude) <= filter.maximum
      : filter.ratings.some((chosen) => chosen === Number.parseFloat(rating));
  }).length;
}

function detailsOf(subcategory: Element): string[] {
  return jsonListIn(textIn(subcategory, 'catDetails'), (entry) => typeof entry === 'string');
}
