import { jsonIn } from '../../platform/json';
import { call, type OperationName } from '../../platform/operations';
import { whenSecretsOpen } from '../../platform/protectedStore';
import { loadStartPage, querySt, type StartPage } from '../../platform/startPages';
import { persistent, session } from '../../platform/stores';
import { state } from '../state';
import { noteUse } from './inUse';

declare module '../../platform/stores' {
  interface SessionKeys {
    /** What the host has reported to a start page that then went on to another one: a JSON list of calls. */
    handedOn: string;
  }
}

/** An operation, with the texts that the host has passed to it. */
type Callback = readonly [name: OperationName, ...texts: string[]];

const waiting: { step: () => void; again: Callback | undefined }[] = [];
const unfinished = new Set<Callback>();
let isLeaving = false;

/**
 * For host callbacks that need the app definition or the protected store: a host that was ended during a payment reports
 * its result right at the next start, before either is there. In a running app the step runs at once. Where the start
 * goes on to another start page, the step ends with this one, and that page makes the call `again` in its place.
 */
export function afterStart(step: () => void, again?: Callback): void {
  noteUse();
  if (state.masterData && !isLeaving) return whenSecretsOpen(step);
  waiting.push({ step, again });
  if (isLeaving) handOnWaiting();
}

/**
 * For a host callback that is done only some time after the start, such as the opening of a notification's page: a start
 * page that loads before then makes the call `again`. The answer ends that.
 */
export function untilDone(again: Callback): () => void {
  unfinished.add(again);
  if (isLeaving) handOnWaiting();
  return () => void unfinished.delete(again);
}

/** Leaves this start page for another one, or for itself. What the host has asked for and didn't get goes along. */
export function changeStartPage(page: StartPage): void {
  handOnWaiting();
  const wasBeaconAnswered = querySt('appid') && persistent.get('fromNotification') === 'null';
  loadStartPage(page, wasBeaconAnswered ? '' : location.search);
}

function handOnWaiting(): void {
  isLeaving = true;
  const calls = [...waiting.splice(0).flatMap(({ again }) => (again ? [again] : [])), ...unfinished];
  unfinished.clear();
  if (calls.length > 0) session.set('handedOn', JSON.stringify([...handedOn(), ...calls]));
}

/** Empties the session, but for what still has to be done in it. */
export function renewSession(): void {
  const calls = session.get('handedOn');
  session.clear();
  if (calls) session.set('handedOn', calls);
}

/** The first screen is drawn. */
export function markStarted(): void {
  const calls = handedOn();
  session.remove('handedOn');
  isLeaving = false;
  for (const [name, ...args] of calls) call(name, ...(args as never));
  for (const { step } of waiting.splice(0)) whenSecretsOpen(step);
}

const handedOn = (): Callback[] => jsonIn(session.get('handedOn') ?? '') ?? [];
