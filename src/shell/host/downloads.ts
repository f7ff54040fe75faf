import { download } from '../../platform/files';
import { secured } from '../../platform/service';
import { settings } from '../../platform/settings';

/** Loads a file of the service into the phone; the service asks for a credential. The target is an address. */
export const downloadFromService = (source: string, target: string): Promise<void> =>
  download(secured(source), target, { Authorization: `Basic ${settings.downloadCredential}` });
