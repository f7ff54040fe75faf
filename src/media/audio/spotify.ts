/*
 * Finds the albums of an artist, shows them as tiles and plays the previews of the album that is
 * tapped. The operation spotifyyy goes through albumsOf, which needs two requests, and then draws
 * with showAlbums. A tile carries only the album's id and names customsptify as its action, which
 * is why that function has to be exposed although nothing here calls it. Requests go through ask,
 * which puts the address of the service in front.
 */
import { text } from '../../catalogue/quorvel_language';
import { queryOf } from '../../platform/addresses';
import { tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { settings } from '../../platform/settings';
import { session } from '../../platform/stores';
import { loadScreen } from '../../shell/loadScreen';
import { toast } from '../../ui';
import { tellLost } from '../../ui/tellLost';
import { albumHead, albumScreen, albumTile } from '../album';
import { askOutside, expectList } from '../requests';
import { showAt } from '../screens';
import { loadTracks } from './loadTracks';
import { playAudio, trackList } from './player';

declare module '../../platform/operations' {
  interface Operations {
    spotifyyy: typeof spotifyyy;
    customsptify: typeof customsptify;
  }
}

/**
 * Serves both replies, the entries of a list and a single album, so what one of them may lack is
 * optional.
 */
interface Album {
  id: string;
  name?: string;
  images?: { url: string }[];
  tracks?: { items?: { name?: string; preview_url?: string | null }[] };
}

/** Shows an artist's albums of one kind. */
export async function spotifyyy(artist: string, kind: string): Promise<void> {
  // Both values are stored before the request, so they stay set when loading fails.
  session.set('spotifyrssFeedArtisttt', artist);
  session.set('spotifyTypeee', kind);
  await loadScreen({
    load: () => albumsOf(artist, kind),
    // An empty list brings a toast instead of a screen without tiles.
    draw: (albums) => (albums.length > 0 ? showAlbums(artist, albums) : toast(text.nodatafound_video)),
    failed: tellLost,
  });
}

async function albumsOf(artist: string, kind: string): Promise<Album[]> {
  const found = await ask<{ artists: { items: { id: string }[] } }>(
    `search?${queryOf({ q: artist, type: 'artist' })}`,
  );
  // Albums can only be asked for by the artist's id, so the name is searched first and the first
  // match is taken.
  const [first] = found.artists.items;
  // No match saves the second request and ends in the same toast as an artist without albums.
  if (!first) return [];
  const query = queryOf({ album_type: kind, limit: 50 });
  return expectList((await ask<{ items?: Album[] }>(`artists/${first.id}/albums?${query}`)).items);
}

function showAlbums(artist: string, albums: Album[]): void {
  // An album without a picture yields an empty array, which flatMap drops. Captions keep eight
  // characters: 'Greatest Hits' becomes 'Greatest'.
  const tiles = albums.flatMap(({ id, name = '', images }) => {
    const picture = images?.[0]?.url;
    return picture ? albumTile({ picture, action: tap('customsptify', id), caption: name.slice(0, 8) }) : [];
  });
  showAt(2, albumScreen(albumHead({ name: artist, counts: [[albums.length, 'Album']] }), tiles));
}

/** Plays the previews of an album's tracks. */
async function customsptify(albumId: string): Promise<void> {
  await loadTracks(
    () => ask<Album>(`albums/${albumId}`),
    (album) => {
      // A track without a preview keeps its place in the list, with the word 'null' as its
      // address.
      const tracks = expectList(album.tracks?.items).map(({ name = '', preview_url }) => ({
        text: name,
        address: preview_url ?? 'null',
      }));
      playAudio({ type: 'custom', url: trackList(tracks), imageurl: album.images?.[0]?.url });
    },
  );
}

const ask = <Reply>(path: string): Promise<Reply> => askOutside(`${settings.spotifyApi}/v1/${path}`);

expose({ spotifyyy, customsptify });
