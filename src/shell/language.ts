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
