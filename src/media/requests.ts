import { fetchFeed } from '../platform/outside/feedDocument';
import { settings } from '../platform/settings';
import { fetchJson } from '../platform/web';

/** Asks another party's service. Some sign their addresses or refuse keys that they don't know, so nothing is added. */
export const askOutside = <Reply>(address: string): Promise<Reply> => fetchJson(address, { asGiven: true });

/** The feed of a podcast or of videos. The operator can lead a feed that has moved to its new place. */
export function fetchMediaFeed(address: string): Promise<Document> {
  const { feedOverrideMatch, feedOverrideAddress } = settings;
  const hasMoved = feedOverrideMatch !== '' && address.includes(feedOverrideMatch);
  return fetchFeed(hasMoved ? feedOverrideAddress : address, { asGiven: true });
}

/** A list that a reply has to hold; without it the reply counts as a failed request. */
export function expectList<Item>(list: Item[] | undefined): Item[] {
  if (!Array.isArray(list)) throw new Error('The reply holds no list');
  return list;
}
