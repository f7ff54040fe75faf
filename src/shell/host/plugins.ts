import { hostPlugin } from '../../platform/host';

/** What the host's own viewers and players take; a field that is left out is not sent. */
export interface PluginContents {
  photo: {
    /** The position of the picture that is shown first. */
    videoid: number | string;
    /** The addresses of the pictures, joined by commas. */
    videoInfo: string;
    pictext?: unknown;
    piclikes?: unknown;
    piccomments?: unknown;
    photoShare?: string;
  };
  playerplugin: {
    /** The track list, or the address of one stream. */
    url: string;
    type: 'custom' | 'soundcloud' | 'drible' | 'customRadio';
    plsTypeValue: string;
    imageurl: string | null;
    channalNameValue: string;
    appName?: string | null;
    enableautoplay?: string;
  };
  youtube: {
    videoid: string;
    /** The video's text. */
    videoInfo: string;
    autoPlay?: unknown;
    dynamicchannelId?: string;
    channellist?: unknown;
    playlistkey?: string;
    videoandvideoinfo?: unknown;
  };
  ebookviewer: { url: string; info: string; authorname: string; title: string };
  pdfviewerplugin: { url: string };
  downloadunzip: { url: string; info: string };
  bookmarksave: { videoid: ''; videoInfo: '' };
  bookmarkdelete: { bookname: string };
}

/** The plugin service behind each entry of `plugins`. */
const services: Record<keyof PluginContents, string> = {
  photo: 'Photo',
  playerplugin: 'PlayerViewer',
  youtube: 'YouTube',
  ebookviewer: 'EbookViewer',
  pdfviewerplugin: 'EbookPdfViewer',
  downloadunzip: 'DownloadUnzip',
  bookmarksave: 'BookmarkSave',
  bookmarkdelete: 'BookMarkDelete',
};

type Step = (result?: unknown) => void;
type Plugins = {
  [Entry in keyof PluginContents]: {
    show(content: PluginContents[Entry], success?: Step, fail?: Step): void;
  };
};

declare global {
  interface Window {
    plugins?: Partial<Plugins>;
  }
}

/** Opens a viewer or player of the host: `plugins.photo.show({ … })`. A host may have put its own entries there. */
export const plugins = register(window.plugins ?? {});
window.plugins = plugins;

function register(registry: Partial<Plugins>): Plugins {
  for (const [entry, service] of Object.entries(services)) {
    const show = (content: unknown, success?: Step, fail?: Step) =>
      hostPlugin(service, '', [content], success, fail);
    registry[entry as keyof Plugins] ??= { show };
  }
  return registry as Plugins;
}
