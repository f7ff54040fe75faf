/*
 * Draws the list of events and prepares what their detail screens read. ParseEventJson turns a
 * reply into rows, stores the long values by position, updates the shared events state and calls
 * eventinner_view, which draws from that state alone. For Eventbrite the list carries two tabs,
 * and tabPressed decides which is marked and how an empty list is worded. Each row hands its
 * values and its position to eventdetail.
 */
import { text } from '../../catalogue/quorvel_language';
import { html, type Markup, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { laterHere } from '../../platform/visits';
import { alertPopUp } from '../../shell/alerts';
import { openScreen } from '../../shell/appendHtml';
import { dateBadge, emptyState, foldedName, icon, row, screen, tabs } from '../../ui';
import { badgeOf, joined } from './eventDates';
import { type EventKind, type EventRow, eventRows } from './eventRows';
import { events, PAST, UPCOMING } from './eventState';

declare module '../../platform/operations' {
  interface Operations {
    ParseEventJson: typeof ParseEventJson;
    eventinner_view: typeof eventinner_view;
  }
}

/** Shows the events of a reply, and keeps for the detail what is too long to travel in a row's tap. */
export function ParseEventJson(reply: unknown, kind: EventKind): void {
  // Throws on a reply without a list before anything is stored, so the former rows and their
  // descriptions stay intact.
  const rows = eventRows(reply, kind);
  rows.forEach(({ description, timeZone }, position) => {
    // The key is the row's position in this very list, the same number that eventRow passes on.
    persistent.set(`event_${position}`, description);
    if (kind === 'Eventbrite') persistent.set(`timeZone_${position}`, timeZone);
  });
  // Rows and kind must both be set before eventinner_view runs, as it takes no arguments.
  events.rows = rows;
  events.googleTabs = kind;
  eventinner_view();
  // An empty Eventbrite list gets a message as well as the notice on the screen. Its wording is
  // chosen when the delay ends, from the tab that is pressed then.
  if (kind === 'Eventbrite' && rows.length === 0)
    laterHere(() => alertPopUp(text.eventee_event, noEvents()), 1500);
}

function eventinner_view(): void {
  const { rows, googleTabs } = events;
  const list = screen({ classes: 'event-list' }, [
    googleTabs === 'Eventbrite' && timeTabs(),
    rows.length > 0 ? rows.map(eventRow) : emptyState({ icon: 'icon-calendar', text: noEvents() }),
  ]);
  // A list already on the screen is replaced instead of covered, so changing tabs adds no level to
  // go back through.
  openScreen(list, { inPlaceOf: '.event-list' });
}

/**
 * PAST is 2 while its tab is the second one, so the value is translated to index 1 and can't serve
 * as the index itself.
 */
const timeTabs = (): Markup =>
  tabs(
    [
      { id: `eventTab${UPCOMING}`, label: text.upcomingevents_event, tap: tap('showFutureEventbrite') },
      { id: `eventTab${PAST}`, label: text.pastevents_event, tap: tap('showPastEventbrite') },
    ],
    { segmented: true, selected: events.tabPressed === PAST ? 1 : 0 },
  );

const noEvents = (): string =>
  events.tabPressed === PAST ? text.nopasteventfound_event : text.noupcomingeventfound_event;

/**
 * The arguments of the tap follow the order of eventdetail's parameters, with the position in the
 * place of the description. Apostrophes are taken out of the title for the tap only: "Nora's"
 * stays so in the row and becomes "Noras" in the detail. A missing venue or city leaves no stray
 * slash in the detail line.
 */
function eventRow(event: EventRow, position: number): Markup {
  const { imageUrl, eventTime, title, latitude, longitude, eventUrl, venueAddress, cityName, stopTime } =
    event;
  return row({
    lead: dateBadge(badgeOf(eventTime)),
    title,
    detail: foldedName(joined([venueAddress, cityName], '/')),
    end: html`<span class="event-signs">${icon('icon-ticket')}${icon('icon-location')}</span>`,
    tap: tap(
      'eventdetail',
      imageUrl,
      eventTime,
      title.replaceAll("'", ''),
      latitude,
      longitude,
      String(position),
      eventUrl,
      venueAddress,
      cityName,
      stopTime,
      events.googleTabs,
    ),
  });
}

expose({ ParseEventJson, eventinner_view });
