import { parseXml, valueIn } from '../../platform/definition';
import { toaster } from '../../platform/host';
import { pause } from '../../platform/pause';
import { readFile } from '../../platform/startPages';
import { persistent, session } from '../../platform/stores';
import { isComplete } from './settingsTable';

declare module '../../platform/stores' {
  interface SessionKeys {
    /** The address of the stored definition at first, later the root of the phone's file system. */
    xmlPath: string;
  }
}

export interface Definition {
  text: string;
  document: Document;
}

/** The usable definition in a text: well-formed, and with every setting that an app can't do without. */
export function definitionIn(text: string | null): Definition | null {
  const document = text && parseXml(text);
  return document && isComplete(document) ? { text, document } : null;
}

/**
 * The definition of the latest update, which may have waited for this start. The host keeps it; where the host's copy is
 * missing, damaged or older than the settings that were copied last, the page's own copy takes its place.
 */
export async function storedDefinition(): Promise<Definition | null> {
  const address = `file://${toaster.getInternalStorageFileDir()}`;
  session.set('xmlPath', address);
  // Push registration and the update check go out first.
  await pause(100);
  const kept = definitionIn(await readFile(address).catch(() => null));
  const version = persistent.get('appVersion') ?? '';
  if (kept && !isOlder(versionOf(kept), version)) return kept;
  // When the persistent store was full, only the session still knows the update.
  const own = [persistent.get('xml'), session.get('xml')].map(definitionIn);
  return own.find((copy) => copy && !isOlder(versionOf(copy), version)) ?? kept;
}

/** Whether this is an update whose settings are still to be copied. */
export const isNewer = (stored: Definition): boolean =>
  isOlder(persistent.get('appVersion') ?? '', versionOf(stored));

const versionOf = ({ document }: Definition): string => valueIn(document, 'version') ?? '';

const isOlder = (version: string, than: string): boolean =>
  version.localeCompare(than, 'en', { numeric: true }) < 0;
