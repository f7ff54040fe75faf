import { text } from '../../catalogue/quorvel_language';
import { html, type Markup, on, tap } from '../../platform/markup';
import { keptText } from '../../platform/stores';
import { amountLine, card, heading, iconButton, row, searchBar } from '../../ui';
import { toolScreen } from '../toolScreen';

/** The report that is stored now. Its labels are English in every language. */
export function reportScreen(): Markup {
  const search = iconButton({
    icon: 'icon-search',
    label: text.search_education,
    tap: tap('openSearchPage'),
  });
  const wind = `${compassPoint(keptText('WindDirection'))} ${keptText('WindSpeed')}${keptText('WindUnit')}`;
  const details = [
    amountLine('High:', keptText('currentHigh')),
    amountLine('Low:', keptText('currentLow')),
    amountLine('Humidity:', keptText('currentHumidity')),
    amountLine('Windy:', wind),
    amountLine('Sunrise:', keptText('sunrise')),
    amountLine('Sunset:', keptText('sunset')),
  ];
  return toolScreen(
    'wheater-search',
    html`<div class="weather-main"><div class="ui-line"><span class="quiet ui-grow" dir="auto">${keptText('buildDate')}</span>${search}</div>
<div class="weather-now">${heading(keptText('cityName').toUpperCase())}<div dir="auto">${keptText('currentText')}</div>
<b dir="ltr">${keptText('weatherTemp')}<sup>o</sup>${keptText('weatherUnit')}</b><img src="${keptText('weatherIcon')}" alt=""></div>
${card(details, { attributes: html`dir="ltr"` })}</div>`,
  );
}

export const searchScreen = (): Markup =>
  toolScreen('wheater-search', [
    searchBar({
      id: 'weatherLocation',
      placeholder: 'city,state,country',
      // Words that are pasted, spoken or taken from the keyboard's suggestions come without a key.
      attributes: html`size="50" ${on('input', 'searchClick')}`,
      submit: on('submit', 'searchClick'),
    }),
    row({
      classes: 'current-loaction',
      icon: 'icon-location-arrow',
      title: 'current location',
      tap: tap('getCurrentWeather'),
    }),
    html`<div id="weatherList"></div><div id="weatherReport"></div>`,
  ]);

/** Each point with the last degree that belongs to it. */
const POINTS = [
  [22, 'N'],
  [67, 'NE'],
  [112, 'E'],
  [157, 'SE'],
  [202, 'S'],
  [248, 'SW'],
  [291, 'W'],
  [336, 'NW'],
  [360, 'N'],
] as const;

/** What is no direction stays as it is. */
export function compassPoint(direction: string): string {
  const degrees = Number.parseInt(direction, 10);
  return POINTS.find(([last]) => degrees >= 0 && degrees <= last)?.[1] ?? direction;
}
