import { arabic } from '../catalogue/quorvel_language';
import { persistent } from '../platform/stores';

declare module '../platform/stores' {
  interface PersistentKeys {
    /** "sa" once the home screen was built in Arabic; the next start page is chosen by it. */
    appLanguage: string;
  }
}

/** Whether the app reads from right to left. Before the first home screen only the definition's language is known. */
export const isRightToLeft = (): boolean =>
  (persistent.get('appLanguageCheck') ?? persistent.get('appLanguage')) === 'sa';

/** The first step of most page types: in an Arabic app the catalogue's texts return, whatever another page replaced. */
export function restoreLanguage(): void {
  if (persistent.get('appLanguageCheck') === 'sa') arabic();
}
