/** Everything that sounds goes to the host's audio player from here: audio pages, listings, magazines. */
import { joinFields } from '../../platform/host';
import { persistent } from '../../platform/stores';
import { type PluginContents, plugins } from '../../shell/host/plugins';
import { state } from '../../shell/state';

interface Track {
  /** What the player shows. */
  text: string;
  address: string;
  /** The track's artwork; the player knows a fixed word for "none". */
  closing?: string;
}

/** Tracks as the player reads them. It unescapes nothing: a stranger's title must not bring an address or a track. */
export const trackList = (tracks: readonly Track[]): PlayerTrackList =>
  tracks
    .map(({ text, address, closing = 'velmora' }) => joinFields([text, address, closing], '#####'))
    .map((track) => joinFields(['', track], '@@--@@'))
    .join('');

/** A `trackList`, or the addresses of radio streams, each followed by a comma. */
type PlayerTrackList = string;

type Playing = Pick<PluginContents['playerplugin'], 'url' | 'type'> & Partial<PluginContents['playerplugin']>;

/**
 * Opens the player over the screen. The autoplay setting is that of the audio page opened last; without one, or with
 * `enableautoplay: undefined`, the field is left out.
 */
export function playAudio(playing: Playing): void {
  const { url, type, plsTypeValue = '', imageurl = '', channalNameValue = '' } = playing;
  const { appName = persistent.get('AppName') } = playing;
  const enableautoplay = 'enableautoplay' in playing ? playing.enableautoplay : state.enableAutoPlay;
  plugins.playerplugin.show({
    plsTypeValue,
    url,
    type,
    imageurl,
    channalNameValue,
    appName,
    ...(enableautoplay !== undefined && { enableautoplay }),
  });
}

/** As much of a track's title, and of what follows it, as the player has room for. */
export const shortTitle = (title?: string | null): string => (title ?? '').slice(0, 31);
export const shortDetail = (detail?: string | null): string => (detail ?? '').slice(0, 50);
