import type { EventKind, EventRow } from './eventRows';

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** Descriptions and time zones of the list shown last, by position. */
    [description: `event_${number}`]: string;
    [zone: `timeZone_${number}`]: string;
    /** The websites that the description shown last links to, by the number of the link. */
    [link: `eventPageLink${number}`]: string;
  }
}

export const [UPCOMING, PAST] = [0, 2] as const;
export type EventTab = typeof UPCOMING | typeof PAST;

export const events = {
  /** The list shown last, and the kind of its source. */
  rows: [] as EventRow[],
  googleTabs: 'Eventful' as EventKind,
  /** Whose events the tabs ask for. */
  eventBriteOrganizerId: '',
  tabPressed: UPCOMING as EventTab,
};
