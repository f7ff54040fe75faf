import { whenSecretsOpen } from '../../platform/protectedStore';
import { state } from '../state';

const waiting: (() => void)[] = [];

/**
 * For host callbacks that need the app definition or the protected store: a host that was ended during a payment reports
 * its result right at the next start, before either is there. In a running app the step runs at once.
 */
export function afterStart(step: () => void): void {
  if (state.masterData) whenSecretsOpen(step);
  else waiting.push(step);
}

/** The first screen is drawn. */
export function markStarted(): void {
  for (const step of waiting.splice(0)) whenSecretsOpen(step);
}
