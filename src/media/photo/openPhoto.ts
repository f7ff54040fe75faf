/** What a tap on a tile hands to the host's viewer. */
import { textIn } from '../../platform/definition';
import { expose } from '../../platform/operations';
import { session } from '../../platform/stores';
import { plugins } from '../../shell/host/plugins';
import { gallery } from './galleryState';
import type { PhotoViewerArgs } from './viewer';

declare module '../../platform/operations' {
  interface Operations {
    openPhoto_custom: typeof openPhoto_custom;
    openPhoto: typeof openPhoto;
    openPhotos: typeof openPhotos;
  }
}

/** A picture of one of the owner's own albums. */
export function openPhoto_custom(position: number): void {
  showAlbum(position);
}

/** A picture of a photo service. */
function openPhoto(position: number): void {
  if (gallery.typegallery !== 'Instagram') return showAlbum(position);
  showAlbum(position, {
    pictext: session.get('textcomment'),
    piclikes: session.get('likeArray'),
    piccomments: session.get('commentsArray'),
  });
}

/** A pin. */
function openPhotos(position: string, _address?: string): void {
  plugins.photo.show({ videoid: position, videoInfo: session.get('Imageurl') ?? '' });
}

function showAlbum(videoid: number, texts?: Partial<PhotoViewerArgs>): void {
  const photoShare = textIn(gallery.section, 'photoShare');
  plugins.photo.show({ videoid, videoInfo: session.get('bigImageUrl') ?? '', ...texts, photoShare });
}

expose({ openPhoto_custom, openPhoto, openPhotos });
