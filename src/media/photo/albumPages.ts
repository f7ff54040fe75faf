/** Reads a page of a Picasa, Instagram or Facebook album from its reply. One that lacks its photos is an error. */
import { documentsIn } from '../../pages/profiles/socialProxy';
import { elementsIn, parseXml } from '../../platform/definition';
import { expectList } from '../requests';

export type AlbumKind = 'Picasa' | 'Instagram' | 'FacebookAlbum';

export interface AlbumPage {
  /**
   * Each source fills what it has: Facebook adds the full size, Instagram the caption, likes and
   * comments, and Picasa only the picture.
   */
  photos: { picture?: string; fullSize?: string; caption?: string; likes?: string; comments?: string }[];
  next?: string;
  /** The first page of an Instagram account brings them. */
  counts?: { media?: number; followed_by?: number; follows?: number };
}

export interface FacebookPhotos {
  data?: { picture?: string; source?: string }[];
  paging?: { next?: string };
}

interface InstagramPosts {
  pagination?: { next_url?: string | null };
  data?: {
    images?: { low_resolution?: { url?: string } };
    caption?: { text?: string } | null;
    likes?: { count?: number };
    comments?: { count?: number };
  }[];
}

/**
 * An object has been parsed already and can only be Facebook's. The check for an empty reply comes
 * after the one for Facebook, so it gives an empty page for Picasa and Instagram alone.
 */
export function albumPage(reply: string | FacebookPhotos, kind: AlbumKind): AlbumPage {
  if (typeof reply !== 'string') return facebookPage(reply);
  if (kind === 'FacebookAlbum') return facebookPage(JSON.parse(reply));
  if (reply === '') return { photos: [] };
  return kind === 'Picasa' ? picasaPage(reply) : instagramPage(reply);
}

/**
 * Sets no next page, so such an album ends with its first reply.
 */
const picasaPage = (reply: string): AlbumPage => ({
  photos: elementsIn(parseXml(reply), 'media:content').map((photo) => ({
    picture: photo.getAttribute('url') ?? undefined,
  })),
});

/**
 * Where a photo has no source, its small picture stands in as the full size. The next address
 * loses its version: '/v2.0/1001/photos' becomes '/1001/photos'.
 */
const facebookPage = ({ data, paging }: FacebookPhotos): AlbumPage => ({
  photos: expectList(data).map(({ picture, source }) => ({ picture, fullSize: source ?? picture })),
  next: paging?.next?.replace('v2.0/', ''),
});

function instagramPage(reply: string): AlbumPage {
  const documents = documentsIn(reply);
  // The posts are taken off the end before the account is read from the front. A further page
  // holds one document only, so nothing is left for the account and counts stays undefined instead
  // of being read from the posts.
  const posts = documents.pop() as InstagramPosts | undefined;
  const account = documents[0] as { data?: Pick<AlbumPage, 'counts'> } | undefined;
  return {
    photos: expectList(posts?.data).map(({ images, caption, likes, comments }) => ({
      picture: images?.low_resolution?.url,
      // The viewer gets the captions as a comma list.
      caption: caption?.text?.replaceAll(',', '') ?? '',
      likes: `${likes?.count ?? 0} likes`,
      comments: `${comments?.count ?? 0} comments`,
    })),
    next: posts?.pagination?.next_url ?? undefined,
    counts: account?.data?.counts,
  };
}
