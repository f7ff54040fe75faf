/** What the form of an own listing shows: the listing as the service has it, and what the user has sent since. */
import type { Listing } from '../listings/listing';
import { type Draft, draftAfter, type SentDraft } from './listingRules';

/** By the ids of the listings, which the service may still list as before. */
const awaited = new Map<string, SentDraft>();
/** What the service listed last of the listing in the open form; a new listing has none, and is not awaited. */
let listed: Draft;

export function draftOf(listing: Listing): Draft {
  listed = listedDraft(listing);
  const sent = awaited.get(listing.id);
  if (!sent) return listed;
  const draft = draftAfter(sent, listed);
  if (Object.values(draft).join() === Object.values(listed).join()) awaited.delete(listing.id);
  return draft;
}

export const draftToSend = (draft: Draft): SentDraft => ({ draft, listed });

export const awaitDraft = (listId: string, sent: SentDraft): unknown => awaited.set(listId, sent);

export const isAwaiting = (): boolean => awaited.size > 0;

const listedDraft = (listing: Listing): Draft => ({
  category: listing.field('catId'),
  heading: listing.field('header'),
  summary: listing.field('summary'),
  body: listing.field('detail'),
  address: listing.field('serAddressFull'),
  mapInApp: listing.field('mapThirdParty').trim() === '1',
  video: listing.field('youtubeUrl'),
  feed: listing.field('rssFeedUrl'),
  radio: listing.field('radioPlsUrl'),
  track: listing.field('customTrackUrl'),
  trackName: listing.field('customTrackName'),
  trackDescription: listing.field('customTrackDescription'),
  urls: listing.links,
  emails: listing.each('email', 'serEmailFull'),
  phones: listing.phones,
  pictures: listing.field('mediaImage').split(','),
});
