import { keepKeysWithPage, keepWithPage } from '../../shell/navigation/keptValues';

declare module '../../platform/stores' {
  interface SessionKeys {
    /** Comma lists for the viewer: the pictures of the album on screen, and what Instagram says of each. */
    bigImageUrl: string;
    textcomment: string;
    likeArray: string;
    commentsArray: string;
    /** The same for the full sizes of a Facebook album, and for pins. */
    facebookLargeImage: string;
    Imageurl: string;
  }
}

export type PhotoSource = 'Picasa' | 'Flickr' | 'Pinterest' | 'Instagram' | 'Facebook';

export const PHOTOSTREAM = 0;
export const SETS = 1;

/** By the position of the tile. Further pages begin at fixed positions, so there may be gaps. */
type ByPosition = (string | undefined)[];

/** What all photo pages share: the values of the album that was opened last on the page in view. */
export const gallery = {
  section: null as Element | null,
  typegallery: '' as PhotoSource | '',
  /** Where the open album or account stands. */
  level: 1,

  imageUrlArray: [] as ByPosition,
  fullSizes: [] as ByPosition,
  picTextArray: [] as ByPosition,
  likeArray: [] as ByPosition,
  commentsArray: [] as ByPosition,

  /** 1 once a further page of the album is read. */
  showMore: 0,
  /** The position at which the last page begins. */
  prevNoOfImages: 0,
  nextPageUrl: undefined as string | undefined,
  totalImages: 0 as number | string,
  /** Facebook doesn't count the album; the app definition does. */
  totalImagesForFacebook: '',
  instagram: { userId: '', token: '', followers: 0, follows: 0 },

  FlickrPageCount: 1,
  flickrTabPressed: PHOTOSTREAM,
  /** The Flickr user, for a look-up that names none. */
  filckrId: '',
};

keepWithPage(gallery);
keepKeysWithPage(
  'bigImageUrl',
  'textcomment',
  'likeArray',
  'commentsArray',
  'facebookLargeImage',
  'Imageurl',
);
