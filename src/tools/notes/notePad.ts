/** The notes as the device keeps them, and the handles by which the screens name one. */
import { keepForGood, keptRecord, persistent } from '../../platform/stores';
import { getMonthLoyalty } from '../../shell/monthNames';

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** A `NotePad` as JSON. */
    totalNote: string;
    /** The id of the next note; "0" while there is none. */
    notesCount: string;
  }
}

export interface Note {
  message: string;
  id: number;
}

/** By the day of writing ("2024-3-5"), in the order of saving. */
type NotePad = Record<string, Note[]>;

export const readNotes = (): NotePad => keptRecord<NotePad>('totalNote') ?? {};

const keep = (pad: NotePad): boolean => keepForGood('totalNote', JSON.stringify(pad));

export const hasNotes = (): boolean => Number(persistent.get('notesCount')) > 0;

/** False when the store is full. */
export function addNote(message: string, now = new Date()): boolean {
  const pad = readNotes();
  const day = dayOf(now);
  const id = Number.parseInt(persistent.get('notesCount') ?? '', 10) || 0;
  pad[day] = [...(pad[day] ?? []), { message, id }];
  // The count goes first: a note that is kept without it would share its id with the next one.
  if (keepForGood('notesCount', String(id + 1)) && keep(pad)) return true;
  persistent.set('notesCount', String(id));
  return false;
}

export const noteOf = (handle: string): Note | undefined => find(handle).note;

/** False when the store is full, or the note is gone. */
export function changeNote(handle: string, message: string): boolean {
  const { pad, note } = find(handle);
  if (!note) return false;
  note.message = message;
  return keep(pad);
}

export function removeNote(handle: string): void {
  const { pad, day, note } = find(handle);
  const others = pad[day]?.filter((other) => other !== note) ?? [];
  if (others.length > 0) pad[day] = others;
  else delete pad[day];
  keep(pad);
  if (Object.keys(pad).length === 0) persistent.set('notesCount', '0');
}

const SEPARATOR = '@@##@@';

export const handleOf = (day: string, { id, message }: Note): string =>
  [id, day, message].join(SEPARATOR).replaceAll(' ', '@!!@#').replaceAll('\n', '####@@####');

/** A message may hold the signs of a handle, so only id and day are taken from it. */
function find(handle: string) {
  const [id, day = ''] = handle.split(SEPARATOR, 2);
  const pad = readNotes();
  return { pad, day, note: pad[day]?.find((note) => String(note.id) === id) };
}

const dayOf = (date: Date): string => [date.getFullYear(), date.getMonth() + 1, date.getDate()].join('-');

/** The heading of a day: "5-Mar-2024". */
export function dateFormate(dateKey: string): string {
  const [year, month, day] = dateKey.split('-');
  return [day, getMonthLoyalty(month), year].join('-');
}

/** Today, as "2024-Mar-5" or "5-Mar-2024". */
export function dateReturn(yearFirst: boolean): string {
  const today = dateFormate(dayOf(new Date()));
  return yearFirst ? today.split('-').reverse().join('-') : today;
}
