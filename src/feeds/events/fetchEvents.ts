import { text } from '../../catalogue/quorvel_language';
import { showBusyFor } from '../../platform/busy';
import { byId } from '../../platform/elements';
import { jsonIn, listIn, recordWith, textAt } from '../../platform/json';
import { stayingLatest } from '../../platform/latest';
import { expose } from '../../platform/operations';
import { askService } from '../../platform/service';
import { settings } from '../../platform/settings';
import { fetchJson } from '../../platform/web';
import { alertPopUp } from '../../shell/alerts';
import { loadScreen } from '../../shell/loadScreen';
import { markTab } from '../../ui';
import { tellLost } from '../../ui/tellLost';
import { ParseEventJson } from './eventList';
import type { EventKind } from './eventRows';
import { type EventTab, events, PAST, UPCOMING } from './eventState';

declare module '../../platform/operations' {
  interface Operations {
    eventinner: typeof eventinner;
    showFutureEventbrite: () => Promise<void>;
    showPastEventbrite: () => Promise<void>;
  }
}

/** Fetches the events of a source, by its address or, for Eventbrite, by the organizer's id. Songkick has none to fetch. */
async function eventinner(eventUrl: string, eventType: EventKind | 'Songkick'): Promise<void> {
  if (eventType === 'Songkick') return tellNoEvents();
  if (eventType === 'Eventbrite') return loadEventbrite(eventUrl, UPCOMING);
  await loadScreen({
    load: () => fetchJson<unknown>(eventUrl),
    draw: (reply) => (isEmpty(reply) ? tellNoEvents() : ParseEventJson(reply, eventType)),
    failed: giveUp,
  });
}

// Keywords and names go as the owner wrote them: some have encoded theirs already.
export const eventfulAddress = (keywords: string): string =>
  `${settings.eventfulApi}/json/events/search?app_key=${settings.eventfulAppKey}&keywords=${keywords}`;

export const bandsintownAddress = (artist: string): string =>
  `${settings.bandsintownApi}/artists/${artist}/events.json?api_version=2.0&app_id=${settings.bandsintownAppId}`;

const isEmpty = (reply: unknown): boolean =>
  Array.isArray(reply) ? reply.length === 0 : Number.parseFloat(textAt(reply, 'total_items')) === 0;

/** Organizer and tab are taken over with their events, so the marked tab always tells what the list holds. */
async function loadEventbrite(organizer: string, tab: EventTab): Promise<void> {
  const isLatest = stayingLatest('events');
  const fields = [
    ['orgid', organizer],
    ['type', tab === PAST ? 'past' : 'upcoming'],
  ] as const;
  await loadScreen({
    async load() {
      const reply = jsonIn(
        await askService({ service: 'utility-soap', method: 'appEventBrite_Json', fields }),
      );
      if (reply === 'No Record found') return reply;
      const list = listIn(reply, recordWith('title'));
      if (!list) throw new Error('The answer is no list of events');
      return list;
    },
    draw(reply) {
      if (!isLatest()) return;
      events.eventBriteOrganizerId = organizer;
      events.tabPressed = tab;
      return ParseEventJson(reply, 'Eventbrite');
    },
    failed(error) {
      markTab(byId(`eventTab${events.tabPressed}`));
      giveUp(error);
    },
  });
}

const tellNoEvents = (): void => alertPopUp(text.serverresponse_event, text.nodatafound_event);

/** The screen stays as it was; the overlay goes a second later. */
function giveUp(error: unknown): void {
  tellLost(error);
  showBusyFor(1000);
}

expose({
  eventinner,
  showFutureEventbrite: () => loadEventbrite(events.eventBriteOrganizerId, UPCOMING),
  showPastEventbrite: () => loadEventbrite(events.eventBriteOrganizerId, PAST),
});
