/** The requests to Flickr. */

import { queryOf } from '../../platform/addresses';
import { settings } from '../../platform/settings';
import { fetchPaddedJson } from '../../platform/web';
import { expectList } from '../requests';

/**
 * Both fields are optional, so the caller has to check stat and be ready for a reply without an
 * id.
 */
export interface UserReply {
  stat?: string;
  user?: { id?: string };
}

export interface FlickrSet {
  id: string;
  /** How many there are. */
  photos?: number | string;
  title?: { _content?: string };
}

/** A page of the photostream, or the list of sets. */
export interface FlickrReply {
  photos?: { page?: number | string; pages?: number | string; total?: number | string; photo?: Photo[] };
  photosets?: { photoset?: FlickrSet[] };
}

type Photo = { url_m?: string; url_s?: string };
type SetReply = { photoset?: { photo?: Photo[] } };

/** The name around a reply, where Flickr wraps it for a script. */
const CALLBACK = 'jsonFlickrApi';

/**
 * An unknown name still brings a reply, with the failure noted in its stat.
 */
export const findUser = (username: string): Promise<UserReply> =>
  ask({ ...calling('people.findByUsername'), username, format: 'json', nojsoncallback: 1 });

/**
 * Pages count from 1 and hold 50 photos, so page 2 brings numbers 51 to 100.
 */
export const photostreamPage = (user_id: string, page: number): Promise<FlickrReply> =>
  ask({
    ...calling('people.getPublicPhotos'),
    user_id,
    per_page: 50,
    page,
    format: 'json',
    extras: 'url_m',
    nojsoncallback: CALLBACK,
  });

/**
 * Brings no covers that the screen reads; those are fetched set by set through coverOf.
 */
export const setsOf = (user_id: string): Promise<FlickrReply> =>
  ask({
    ...calling('photosets.getList'),
    user_id,
    format: 'json',
    primary_photo_extras: 'url_m',
    nojsoncallback: CALLBACK,
  });

/** Empty for a set without photos. */
export async function coverOf(photoset_id: string): Promise<string> {
  const query = { photoset_id, extras: 'url_s', format: 'json', jsoncallback: CALLBACK };
  const reply = await ask<SetReply>({ ...calling('photosets.getPhotos'), ...query });
  // The first photo of the set serves as its cover, in the small size.
  return reply.photoset?.photo?.[0]?.url_s ?? '';
}

/**
 * Asks for a single page of up to 500 pictures. One without the wanted size stays as undefined, so
 * the order and the positions are kept.
 */
export async function picturesOf(photoset_id: string): Promise<(string | undefined)[]> {
  const { method, api_key } = calling('photosets.getPhotos');
  const query = { format: 'json', method, photoset_id, per_page: 500, page: 1, extras: 'url_m', api_key };
  const reply = await ask<SetReply>({ ...query, nojsoncallback: CALLBACK });
  return expectList(reply.photoset?.photo).map((photo) => photo.url_m);
}

/**
 * Completes the method's name and adds the key: 'photosets.getList' becomes
 * 'flickr.photosets.getList'.
 */
const calling = (method: string) => ({ method: `flickr.${method}`, api_key: settings.flickrApiKey });

/**
 * The type of the reply is the caller's word and is not checked here, which is why the fields that
 * are read may be absent.
 */
const ask = <Reply>(query: Record<string, string | number>): Promise<Reply> =>
  fetchPaddedJson(`${settings.flickrApi}?${queryOf(query)}`, { asGiven: true });
