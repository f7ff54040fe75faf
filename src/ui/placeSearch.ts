import { html, type Markup } from '../platform/markup';
import { type Place, placeAddress, searchPlaces } from '../platform/outside/maps';
import { emptyState, row } from './blocks';

export interface PlaceSearch {
  /** What was typed. Nothing empties the list. */
  name: string;
  list: HTMLElement | null;
  /** Mostly a `placeRow`; nothing leaves the place out. */
  row(place: Place): Markup | undefined;
  notFound: string;
  failed: string;
}

/** The newest search of each list. */
const asked = new WeakMap<Element, PlaceSearch>();

/** Lists the places of a name while it is typed. The answer to an earlier text never replaces that to a later one. */
export async function listPlaces(search: PlaceSearch): Promise<void> {
  const { name, list, notFound, failed } = search;
  if (!list) return;
  asked.set(list, search);
  list.replaceChildren();
  if (name === '') return;
  const content = await searchPlaces(name).then(
    (places) =>
      places.length ? places.map(search.row) : emptyState({ icon: 'icon-location', text: notFound }),
    () => emptyState({ icon: 'icon-attention', text: failed }),
  );
  if (asked.get(list) === search) list.innerHTML = html`${content}`.toString();
}

export const placeRow = (place: Place, tap: Markup, tooltip: string): Markup =>
  row({
    icon: 'icon-location',
    title: html`${placeAddress(place)}`,
    tap,
    attributes: html`title="${tooltip}"`,
  });
