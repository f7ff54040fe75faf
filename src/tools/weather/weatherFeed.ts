/** What the weather tool asks of the place service: the place of a position, and the weather of a place. */
import { isWebAddress } from '../../platform/addresses';
import { elementsIn, textIn } from '../../platform/definition';
import { type Position, placeServiceAddress, quoted } from '../../platform/outside/maps';
import { persistent } from '../../platform/stores';
import { fetchDocument, fetchJson } from '../../platform/web';

type Report = ReturnType<typeof reportOf>;

declare module '../../platform/stores' {
  interface PersistentKeys extends Record<keyof Report, string> {
    /** The place whose weather was asked for last. */
    CurrentWID: string;
  }
}

/** The service's own reply lacks the id, but names the request in which it looked the position up. */
export async function placeIdAt({ latitude, longitude }: Position): Promise<string> {
  const q = `select * from geo.placefinder where text="${latitude},${longitude}" and gflags="R"`;
  const reply = await fetchJson<{ query: { diagnostics: { url: { content: string } } } }>(
    placeServiceAddress({ q, format: 'json', diagnostics: 'true', callback: '' }),
  );
  const finder = reply.query.diagnostics.url.content;
  if (!isWebAddress(finder)) throw new Error('The place finder has no address of the web');
  const results = elementsIn(await fetchDocument(finder), 'Result');
  const id = results.map((result) => textIn(result, 'woeid').trim()).find(Boolean);
  if (!id) throw new Error('No place lies at this position');
  return id;
}

export async function fetchReport(placeId: string, unit: 'c' | 'f'): Promise<Report> {
  const q = `select * from weather.forecast where woeid=${quoted(placeId)} and u="${unit}"`;
  const reply = await fetchJson<{ query: { results: { channel: Channel } } }>(
    placeServiceAddress({ q, format: 'json' }),
  );
  return reportOf(reply.query.results.channel);
}

export function keepReport(report: Report): void {
  for (const key of Object.keys(report) as (keyof Report)[]) persistent.set(key, String(report[key] ?? ''));
}

type Values = Partial<Record<string, string>>;

interface Channel
  extends Partial<Record<'location' | 'units' | 'wind' | 'atmosphere' | 'astronomy', Values>> {
  lastBuildDate?: string;
  item: { condition: Values; forecast?: Values[] };
}

const reportOf = ({ location, units, wind, atmosphere, astronomy, lastBuildDate, item }: Channel) => ({
  cityName: location?.city,
  currentCountry: location?.country,
  locationRegion: location?.region,
  shortCountryName: location?.countryCode,
  currentText: item.condition.text,
  weatherTemp: item.condition.temp,
  weatherUnit: units?.temperature,
  currentHigh: item.forecast?.[0]?.high,
  currentLow: item.forecast?.[0]?.low,
  currentHumidity: atmosphere?.humidity,
  WindSpeed: wind?.speed,
  WindUnit: units?.speed,
  WindDirection: wind?.direction,
  sunrise: astronomy?.sunrise,
  sunset: astronomy?.sunset,
  weatherIcon: pictureOf(Number(item.condition.code)),
  buildDate: lastBuildDate,
});

/** The service's codes of conditions, by the packaged picture that stands for them. All others are clouds. */
const SKIES = {
  storm: [0, 1, 2, 3, 4, 37, 38, 39, 45, 47],
  rain: [6, 8, 9, 10, 11, 12, 17, 35, 40],
  snow: [5, 7, 13, 14, 15, 16, 18, 41, 42, 43, 46],
  sun: [31, 32, 33, 34, 36],
};

const pictureOf = (code: number): string =>
  `images/weather/${Object.entries(SKIES).find(([, codes]) => codes.includes(code))?.[0] ?? 'cloud'}.png`;
