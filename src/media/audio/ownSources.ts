/** The owner's playlists and radio stations: all that the player needs stands in the app definition. */
import { elementsIn, sectionIn, textIn } from '../../platform/definition';
import { expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { pageSection } from '../../shell/pageTypes';
import { state } from '../../shell/state';
import { listingAudio, named } from './audioKeys';
import { chooseSound } from './loadTracks';
import { playAudio, shortDetail, shortTitle, trackList } from './player';

declare module '../../platform/operations' {
  interface Operations {
    custom: typeof custom;
    customRadio: typeof customRadio;
  }
}

/** Plays a playlist of an audio page, or the one track of a listing. */
export function custom(indexval: number, position = 0): void {
  // Nothing is loaded here, but the choice still has to be recorded: a podcast that is still on
  // its way would otherwise start over this playlist.
  chooseSound();
  const address = listingAudio();
  if (address !== null) {
    // The cover is null here, whereas a playlist without one sends an empty string.
    return playAudio({ type: 'custom', url: trackList([{ text: 'no', address }]), imageurl: null });
  }
  const playlist = sectionIn(pageSection('audio', indexval), 'custom', position);
  // The brackets are written even when the description is empty, as in "Short ()".
  const tracks = elementsIn(playlist, 'customTrack').map((track) => ({
    text: `${shortTitle(textIn(track, 'audioTrackName'))} (${shortDetail(textIn(track, 'audioTrackDescription'))})`,
    address: textIn(track, 'audioTrackUrl1'),
  }));
  const imageurl = named(textIn(playlist, 'audioCustomBgImage'), '');
  playAudio({ type: 'custom', url: trackList(tracks), imageurl });
}

function customRadio(indexval: number, name: string, cover: string, position: number): void {
  const station = elementsIn(pageSection('audio', indexval), 'customRadio')[position];
  // Leaves before `chooseSound`, so a station that is not found does not cancel a sound that is
  // still loading.
  if (!station) return;
  chooseSound();
  // The name and cover come from the tapped link, the stream from the definition. The address
  // needs its closing comma even for one stream, and `appName` carries a second field after the
  // separator.
  playAudio({
    type: 'customRadio',
    plsTypeValue: state.plsType,
    url: `${textIn(station, 'radiorssFeedurl')},`,
    imageurl: cover,
    channalNameValue: name,
    appName: `${persistent.get('AppName') ?? ''}#####${textIn(station, 'disableAutoalbum')}`,
  });
}

expose({ custom, customRadio });
