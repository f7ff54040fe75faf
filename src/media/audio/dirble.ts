import { playableAddress } from '../../platform/addresses';
import { elementsIn, textIn } from '../../platform/definition';
import { expose } from '../../platform/operations';
import { settings } from '../../platform/settings';
import { pageSection } from '../../shell/pageTypes';
import { askOutside, expectList } from '../requests';
import { chooseSound, loadTracks } from './loadTracks';
import { playAudio, shortTitle, trackList } from './player';

declare module '../../platform/operations' {
  interface Operations {
    dirbleListValue: typeof dirbleListValue;
  }
}

interface Station {
  name?: string;
  streamurl: string;
}

/** Plays the stations that an audio page takes from the radio directory, a list for each entry. */
export async function dirbleListValue(indexval: number): Promise<void> {
  const isChosen = chooseSound();
  const entries = elementsIn(pageSection('audio', indexval), 'dirble');
  await Promise.all(entries.map((entry) => playStations(entry, isChosen)));
}

function playStations(entry: Element, isChosen: () => boolean): Promise<boolean> {
  // The entry's icon is the cover, unless it is a class of the icon font.
  const icon = textIn(entry, 'soundRadioInnerImage');
  const id = textIn(entry, 'RadioId');
  return loadTracks(
    () => stationsOf(id),
    (stations) =>
      playAudio({
        type: 'drible',
        url: trackList(
          stations.map(({ name, streamurl }) => ({
            text: shortTitle(name),
            address: playableAddress(streamurl),
          })),
        ),
        imageurl: icon.includes('.') ? icon : '',
      }),
    isChosen,
  );
}

async function stationsOf(id: string): Promise<Station[]> {
  const { radioDirectoryApi, radioDirectoryApiKey } = settings;
  const address = `${radioDirectoryApi}/v1/stations/apikey/${radioDirectoryApiKey}/id/${id}`;
  // The error of the request would bring its path into the log, and the key with it.
  return expectList(await askOutside<Station[]>(address).catch(() => undefined));
}

expose({ dirbleListValue });
