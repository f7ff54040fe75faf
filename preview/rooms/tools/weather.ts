/** The stand-in place service. Every position lies in the harbour town, and each town has a weather of its own. */
import type { PathHandler } from '../../service/handlers';
import { PLACES, placeSearch } from '../maps/service';

/**
 * Tells the questions apart by the table named in their text; what names neither of the first two
 * counts as a question for weather.
 */
export const placeService: PathHandler = (body, world, query, path) => {
  const question = query.get('q') ?? '';
  if (question.includes('from geo.places ')) return placeSearch(body, world, query, path);
  // This reply holds no place, only the address at which to ask next.
  if (question.includes('from geo.placefinder '))
    return JSON.stringify({
      query: { diagnostics: { url: { content: `http://${world.host}/outside/placefinder` } } },
    });
  // The quotes belong to the match, so that an id isn't found within a longer one. An unknown id
  // gives -1 and thus null results.
  const at = PLACES.findIndex(({ woeid }) => question.includes(`"${woeid}"`));
  return JSON.stringify({
    query: { results: at < 0 ? null : { channel: channel(at, question.endsWith('u="c"')) } },
  });
};

/**
 * Names the first place whatever was asked.
 */
export const placeFinder: PathHandler = () =>
  `<ResultSet><Result><woeid>${PLACES[0]?.woeid}</woeid></Result></ResultSet>`;

const SKIES = [
  { code: '30', text: 'Partly cloudy' },
  { code: '11', text: 'Showers' },
  { code: '32', text: 'Sunny' },
  { code: '4', text: 'Thunderstorms' },
];

function channel(at: number, isMetric: boolean) {
  // The offset is added in Celsius, before any conversion. For the second place (`at` 1) the
  // present value is 14 + 2 = 16, or 60.8 rounded to 61 in Fahrenheit.
  const degrees = (more: number) => {
    const celsius = 14 + at * 2 + more;
    return String(isMetric ? celsius : Math.round(celsius * 1.8 + 32));
  };
  // The date loses its seconds, so 10:20:30 GMT becomes 10:20 GMT. The remainder keeps the wind
  // within the circle: the fourth place gets 390 % 360 = 30.
  return {
    lastBuildDate: new Date().toUTCString().replace(/:\d\d GMT/, ' GMT'),
    location: {
      city: PLACES[at]?.name,
      region: PLACES[at]?.admin1?.content,
      country: PLACES[at]?.country?.content,
    },
    units: isMetric ? { temperature: 'C', speed: 'km/h' } : { temperature: 'F', speed: 'mph' },
    wind: { speed: '18', direction: String((240 + at * 50) % 360) },
    atmosphere: { humidity: String(78 - at * 4) },
    astronomy: { sunrise: '6:52 am', sunset: '8:14 pm' },
    item: {
      condition: { ...SKIES[at % SKIES.length], temp: degrees(0) },
      forecast: [{ high: degrees(3), low: degrees(-5) }],
    },
  };
}
