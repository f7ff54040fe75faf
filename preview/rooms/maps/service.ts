/** The stand-in maps service and place search. They know the harbour town and a few places around it. */
import type { Place } from '../../../src/platform/outside/maps';
import type { PathHandler } from '../../service/handlers';

/** A map is a drawing with a pin. The geocoder asks the web service, so that a test can plan its answer there. */
const script: PathHandler = (_body, { host }, query) => `
window.google = { maps: {
  Map: function (box, { center, zoom }) {
    box.innerHTML = '<div style="height:100%;background:url(http://${host}/images/demo/street-map.png) center/cover"></div>';
    Object.assign(box.firstChild.dataset, { centre: center.lat + ',' + center.lng, zoom });
  },
  Marker: function () {},
  Geocoder: function () {
    this.geocode = ({ address }, answer) =>
      fetch('http://${host}/maps/api/geocode/json?address=' + encodeURIComponent(address))
        .then((reply) => reply.json())
        .then(({ results = [], status }) => answer(results.map(({ geometry: { location } }) =>
          ({ geometry: { location: { lat: () => location.lat, lng: () => location.lng } } })), status))
        .catch(() => answer(null, 'ERROR'));
  },
} };
window[${JSON.stringify(query.get('callback'))}]();`;

/** An address that names one of the other towns lies there, one with "nowhere" is unknown, any other is round the corner. */
const geocoder: PathHandler = (_body, _world, query) => {
  const address = (query.get('address') ?? '').toLowerCase();
  if (!/[\p{L}\d]/u.test(address) || address.includes('nowhere'))
    return JSON.stringify({ status: 'ZERO_RESULTS', results: [] });
  const town = TOWNS.slice(1).find(([name]) => address.includes(name.toLowerCase()));
  const location = town ? { lat: town[3], lng: town[4] } : { lat: 53.2741, lng: -9.0492 };
  return JSON.stringify({ status: 'OK', results: [{ geometry: { location } }] });
};

/** Answers a question for `geo.places` (the path is in `tools/service.ts`); a single place stands there without a list. */
export const placeSearch: PathHandler = (_body, _world, query) => {
  const typed = /text="(.*)"/.exec(query.get('q') ?? '')?.[1]?.replaceAll('\\', '') ?? '';
  const found = PLACES.filter(({ name }) => name.toLowerCase().includes(typed.trim().toLowerCase()));
  const results = found.length ? { place: found.length === 1 ? found[0] : found } : null;
  return `${query.get('callback') ?? ''}(${JSON.stringify({ query: { count: found.length, results } })});`;
};

const TOWNS = [
  ['Galway', 'Connacht', 'Ireland', 53.2707, -9.0568],
  ['Oranmore', 'Connacht', 'Ireland', 53.2686, -8.9294],
  ['Kinvara', 'Connacht', 'Ireland', 53.1392, -8.9378],
  ['Clifden', 'Connacht', 'Ireland', 53.4891, -10.0202],
  ['Dublin', 'Leinster', 'Ireland', 53.3498, -6.2603],
  ['Cork', 'Munster', 'Ireland', 51.8985, -8.4756],
  ['London', 'England', 'United Kingdom', 51.5072, -0.1276],
  ['Lisbon', '', 'Portugal', 38.7223, -9.1393],
  ['Dubai', '', 'United Arab Emirates', 25.2048, 55.2708],
] as const;

export const PLACES: Place[] = TOWNS.map(([name, region, country, latitude, longitude], at) => ({
  name,
  admin1: region ? { content: region } : null,
  country: { content: country },
  woeid: String(560_001 + at),
  centroid: { latitude: String(latitude), longitude: String(longitude) },
  timezone: { content: 'Europe/Dublin' },
}));

export const paths = {
  'maps/api.js': script,
  'maps/api/geocode/json': geocoder,
};
