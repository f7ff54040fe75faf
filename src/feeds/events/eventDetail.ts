/*
 * Draws the screen of one event and handles the taps on it. Short values arrive as arguments of
 * the row's tap, while the description and the time zone are fetched from the persistent store by
 * the event's position. Links within the description are rewritten by reroute while the screen is
 * being built: it stores each website under a number, and openLinkFromEventDetail reads it back on
 * a tap.
 */
import { text } from '../../catalogue/quorvel_language';
import { websiteOf } from '../../platform/addresses';
import { hostRequest, joinFields } from '../../platform/host';
import { html, type Markup, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { keptText, persistent } from '../../platform/stores';
import { openScreen } from '../../shell/appendHtml';
import { actions, button, card, heading, picture, screen, subheading } from '../../ui';
import { formatted, openOutside } from '../outside';
import { dateLines } from './eventDates';
import type { EventKind } from './eventRows';

declare module '../../platform/operations' {
  interface Operations {
    eventdetail: typeof eventdetail;
    showEvent: typeof showEvent;
    showMap: typeof showMap;
    openLinkFromEventDetail: typeof openLinkFromEventDetail;
  }
}

/** One event. `description` is its position in the list, under which its description and time zone are stored. */
function eventdetail(
  imageUrl: string,
  eventTime: string,
  title: string,
  latitude: string,
  longitude: string,
  description: string,
  eventUrl: string,
  venueAddress: string,
  cityName: string,
  stopTime: string,
  eventType: EventKind,
): void {
  // A tap carries text, so the position is turned back into a number for the store's keys.
  const position = Number(description);
  // For kinds other than Eventbrite, dateLines ignores the zone, so a value left by an earlier
  // list does no harm.
  const [date, time] = dateLines(eventTime, stopTime, keptText(`timeZone_${position}`), eventType);
  const [site, map] = [
    tap('showEvent', eventUrl, eventType),
    tap('showMap', latitude, longitude, venueAddress, eventType),
  ];
  // A picture address that starts with "//" gets http:, as the app's pages are files. The ticket
  // button appears only if websiteOf accepts the event's address, and the card with the places
  // only if one of them is known.
  const detail = screen({ classes: 'event-detail' }, [
    picture(imageUrl.replace(/^\/\//, 'http://'), {
      shape: 'banner',
      classes: 'wide',
      fallback: 'icon-calendar',
    }),
    card(html`<div class="quiet"><bdi>${date}</bdi><br><bdi>${time}</bdi></div>${heading(title)}`, {
      classes: 'event-head',
    }),
    actions(
      websiteOf(eventUrl) && button({ label: text.eventee_event, icon: 'icon-ticket', tap: site }),
      button({ label: text.map_event, icon: 'icon-location', secondary: true, tap: map }),
    ),
    html`<div class="feed-text" dir="auto">${formatted(keptText(`event_${position}`), reroute)}</div>`,
    (cityName || venueAddress) && card([place('Location', cityName), place('Venue', venueAddress)]),
  ]);
  openScreen(detail);
}

/**
 * An empty value yields the empty text, so no subheading stands alone.
 */
const place = (name: string, value: string): Markup | '' => value && html`${subheading(name)}<p>${value}</p>`;

function reroute(link: Element, address: string, n: number): void {
  const website = websiteOf(address);
  // Such a link keeps a plain href and gets no entry in the store.
  if (/^(tel|mailto):/.test(address)) link.setAttribute('href', address);
  else if (website) {
    // Stored before the link can be tapped. A later description writes over the same numbers, so
    // an entry belongs to the description shown last.
    persistent.set(`eventPageLink${n}`, website);
    link.setAttribute('role', 'link');
    // Only the number enters the script, never the address, so quotes in a stranger's link can't
    // break out of it. The name has to match the one exposed below.
    link.setAttribute('onclick', `window.openLinkFromEventDetail(${n})`);
  }
}

function openLinkFromEventDetail(n: number): void {
  openOutside(keptText(`eventPageLink${n}`));
}

function showEvent(eventUrl: string, _eventType?: string): void {
  openOutside(eventUrl);
}

/** The host wants some name for the place. */
function showMap(latitude: string, longitude: string, venueAddress: string, _eventType?: string): void {
  // An empty address becomes "abc", as in 1&&2&&abc, so the third field is filled in any case.
  hostRequest('maplocation:', joinFields([latitude, longitude, venueAddress || 'abc'], '&&'));
}

expose({ eventdetail, showEvent, showMap, openLinkFromEventDetail });
