import { type PluginContents, plugins } from '../../shell/host/plugins';

export type PhotoViewerArgs = PluginContents['photo'];

/** Shows pictures in the host's viewer, beginning at a position. */
export function showPictures(addresses: readonly string[], position = 0): void {
  plugins.photo.show({ videoid: position, videoInfo: pictureList(addresses) });
}

/** Addresses as the viewer reads them. A comma inside one would shift all later pictures; a gap stays an empty field. */
export const pictureList = (addresses: readonly (string | undefined)[]): string =>
  Array.from(addresses, (address) => address?.replaceAll(',', '%2C') ?? '').join(',');
