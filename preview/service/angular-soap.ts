import type { Service } from './services';

/** App definitions and their updates. */
export const angularSoap: Service = {
  autoUpdateAppXml: () => 'No update available',
};
