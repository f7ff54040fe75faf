import { hide, show } from './elements';

/** The busy overlay above every page. */
export const showBusy = (): void => show('.quorvel-loader');
export const hideBusy = (): void => hide('.quorvel-loader');
export const hideBusyAfter = (delay: number): void => void setTimeout(hideBusy, delay);
