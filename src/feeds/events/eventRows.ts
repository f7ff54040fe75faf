/** The replies of the event services, in one form. What an event lacks is the empty text. */
import { isRecord, memberAt, textAt } from '../../platform/json';

export type EventKind = 'Eventful' | 'Eventbrite' | 'Bandsintown';

export interface EventRow {
  imageUrl: string;
  /** Start and end as the service writes them. */
  eventTime: string;
  stopTime: string;
  title: string;
  latitude: string;
  longitude: string;
  eventUrl: string;
  venueAddress: string;
  cityName: string;
  /** A stranger's markup. */
  description: string;
  timeZone: string;
}

/** Throws on a reply that holds no list of events. */
export function eventRows(reply: unknown, kind: EventKind): EventRow[] {
  if (kind === 'Eventbrite' && reply === 'No Record found') return [];
  // Eventful writes a single result without a list around it.
  const found = kind === 'Eventful' ? memberAt(reply, 'events', 'event') : reply;
  const list = kind === 'Eventful' && found instanceof Object ? [found].flat() : found;
  if (!Array.isArray(list)) throw new Error(`The reply of ${kind} holds no events`);
  return list.filter(isRecord).map((event) => ({ ...common(event), ...READERS[kind](event) }));
}

const common = (event: unknown) => ({
  title: textAt(event, 'title'),
  description: textAt(event, 'description'),
  latitude: textAt(event, 'latitude'),
  longitude: textAt(event, 'longitude'),
  eventUrl: textAt(event, 'url'),
  stopTime: '',
  timeZone: '',
});

const READERS = {
  Eventful: (event: unknown) => ({
    imageUrl: textAt(event, 'image', 'medium', 'url') || 'images/eventfulEvent.png',
    eventTime: textAt(event, 'start_time'),
    stopTime: textAt(event, 'stop_time'),
    venueAddress: textAt(event, 'venue_address'),
    cityName: textAt(event, 'city_name'),
  }),
  Eventbrite: (event: unknown) => ({
    imageUrl: textAt(event, 'logo') || 'images/eventbriteEvent.png',
    eventTime: textAt(event, 'start_date'),
    stopTime: textAt(event, 'end_date'),
    timeZone: textAt(event, 'timezone'),
    venueAddress: textAt(event, 'address'),
    cityName: textAt(event, 'city'),
  }),
  Bandsintown: (event: unknown) => ({
    imageUrl: textAt([memberAt(event, 'artists')].flat()[0], 'image_url') || 'images/bandsintownEvent.png',
    eventTime: textAt(event, 'datetime'),
    venueAddress: textAt(event, 'formatted_location'),
    cityName: textAt(event, 'venue', 'city'),
    latitude: textAt(event, 'venue', 'latitude'),
    longitude: textAt(event, 'venue', 'longitude'),
    eventUrl: textAt(event, 'ticket_url').replaceAll('\\/', '/'),
  }),
};
