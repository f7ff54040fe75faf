/*
 * Ties the tools' service name and web paths to the code that answers them, without any logic of
 * its own. `services` leads to named methods, `paths` to one handler for each address.
 */
import { playlists, thesaurus, topicVideos, videoByName } from './education';
import { reminderSoap } from './reminder-soap';
import { calculator, colouringBook, currencyConverter, nearbyMap } from './toolPages';
import { placeFinder, placeService } from './weather';

export const services = { 'reminder-soap': reminderSoap };

/**
 * Handlers under a key with `*` read the rest of the path themselves, such as the word for the
 * thesaurus.
 */
export const paths = {
  'v1/public/yql': placeService,
  'outside/placefinder': placeFinder,
  'outside/khan/api/v1/playlists': playlists,
  'outside/khan/api/v1/topic/*': topicVideos,
  'outside/khan/api/v1/videos/*': videoByName,
  'outside/thesaurus/api/v1/references/thesaurus/xml/*': thesaurus,
  coloring_book: colouringBook,
  'cool-currency-converter/': currencyConverter,
  'outside/tools/calculator.html': calculator,
  'outside/tools/media/testapp/pokemap': nearbyMap,
};
