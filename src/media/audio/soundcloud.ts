/*
 * Turns one SoundCloud entry of an audio page into a list of tracks and gives it to the player.
 * The operation soundcloud reads the ids from the page's section, builds the address and passes
 * loadTracks a request and a handler. The handler is parseXMLdel, which unwraps the reply and maps
 * each track to the player's fields. Whether a list of the user was asked for travels along as a
 * flag, since the two kinds of reply differ in shape.
 */
import { queryOf } from '../../platform/addresses';
import { sectionIn, textIn } from '../../platform/definition';
import { expose } from '../../platform/operations';
import { settings } from '../../platform/settings';
import { session } from '../../platform/stores';
import { pageSection } from '../../shell/pageTypes';
import { askOutside, expectList } from '../requests';
import { loadTracks } from './loadTracks';
import { playAudio, shortDetail, shortTitle, trackList } from './player';

declare module '../../platform/operations' {
  interface Operations {
    soundcloud: typeof soundcloud;
    parseXMLdel: typeof parseXMLdel;
  }
}

interface SoundCloudTrack {
  title?: string;
  description?: string | null;
  artwork_url?: string | null;
  stream_url?: string;
}
type Reply = SoundCloudTrack[] | { tracks?: SoundCloudTrack[] };

/** Two numbers in place of a playlist's id stand for lists of the user. */
const USER_LISTS = new Map([
  ['3', 'tracks'],
  ['2', 'favorites'],
]);

/** Plays a SoundCloud source of an audio page. */
export async function soundcloud(indexval: number, position: number): Promise<void> {
  const source = sectionIn(pageSection('audio', indexval), 'soundCloud', position);
  // Without such an entry on the page nothing is requested and nothing plays.
  if (!source) return;
  const id = textIn(source, 'soundCloudPlayListId');
  const userList = USER_LISTS.get(id);
  // Id '3' with user 77 gives /users/77/tracks, and id '512' gives /playlists/512.
  const path = userList ? `/users/${textIn(source, 'soundCloudUserId')}/${userList}` : `/playlists/${id}`;
  const query = queryOf({ client_id: textIn(source, 'soundCloudClientId') });
  await loadTracks(
    () => askOutside<Reply>(`${settings.soundCloudApi}${path}?${query}`),
    (reply) => parseXMLdel(reply, userList !== undefined),
  );
}

/** Hands the tracks of a reply to the player. Those of a user come as a bare list. */
function parseXMLdel(reply: Reply, isUserList: boolean): void {
  // A shape that does not fit the flag ends up as false, which becomes undefined on the next line.
  // An empty array is truthy and stays a list.
  const listed = Array.isArray(reply) ? isUserList && reply : !isUserList && reply.tracks;
  // Artwork ending in 'a-large.jpg' becomes 'a-t500x500.jpg'. A track without artwork gets the
  // word 'null', so the field is always a string.
  const tracks = expectList(listed || undefined).map((track) => ({
    text: shortTitle(track.title) + shortDetail(track.description),
    address: `${track.stream_url}?client_id=${settings.soundCloudStreamClientId}`,
    closing: track.artwork_url?.replace('large.jpg', 't500x500.jpg') ?? 'null',
  }));
  playAudio({ type: 'soundcloud', url: trackList(tracks), imageurl: session.get('soundcloud') });
}

expose({ soundcloud, parseXMLdel });
