import { parseXml } from '../platform/definition';
import { keptText } from '../platform/stores';
import { state } from '../shell/state';

/** For a script that loads before the start has read the app's definition. One that is in use stays. */
export function readKeptDefinition(): void {
  if (keptText('xml')) state.masterData ??= parseXml(keptText('xml')) ?? undefined;
}
