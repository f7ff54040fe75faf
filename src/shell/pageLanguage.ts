import { arabic } from '../catalogue/quorvel_language';
import { persistent } from '../platform/stores';

/** The first step of most page types: in an Arabic app the catalogue's texts return, whatever another page replaced. */
export function restoreLanguage(): void {
  if (persistent.get('appLanguageCheck') === 'sa') arabic();
}
