import { jsonListIn } from '../../platform/json';
import { call, type OperationName } from '../../platform/operations';
import { whenSecretsOpen } from '../../platform/protectedStore';
import { session } from '../../platform/stores';
import { state } from '../state';

declare module '../../platform/stores' {
  interface SessionKeys {
    /** What the host has reported to a start page that then went on to another one: a JSON list of calls. */
    handedOn: string;
  }
}

/** An operation, with the texts that the host has passed to it. */
type Callback = readonly [name: OperationName, ...texts: string[]];

const waiting: { step: () => void; again: Callback | undefined }[] = [];
let isLeaving = false;

/**
 * For host callbacks that need the app definition or the protected store: a host that was ended during a payment reports
 * its result right at the next start, before either is there. In a running app the step runs at once. Where the start
 * goes on to another start page, the step ends with this one, and that page makes the call `again` in its place.
 */
export function afterStart(step: () => void, again?: Callback): void {
  if (state.masterData && !isLeaving) return whenSecretsOpen(step);
  waiting.push({ step, again });
  if (isLeaving) handOnWaiting();
}

/** This start page doesn't fit the definition, and another one is about to load. */
export function handOnWaiting(): void {
  isLeaving = true;
  const calls = waiting.splice(0).flatMap(({ again }) => (again ? [again] : []));
  session.set('handedOn', JSON.stringify([...handedOn(), ...calls]));
}

/** The first screen is drawn. */
export function markStarted(): void {
  const calls = handedOn();
  session.remove('handedOn');
  isLeaving = false;
  for (const [name, ...args] of calls) call(name, ...(args as never));
  for (const { step } of waiting.splice(0)) whenSecretsOpen(step);
}

const handedOn = (): Callback[] => jsonListIn<Callback>(session.get('handedOn') ?? '');
