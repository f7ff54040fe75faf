import { arabic } from '../catalogue/quorvel_language';
import { parseXml, valueIn } from '../platform/definition';
import { toaster } from '../platform/host';
import { call, expose } from '../platform/operations';
import { readFile } from '../platform/startPages';
import { persistent, session } from '../platform/stores';
import { fetchText } from '../platform/web';
import { getStarted } from './getStarted';
import { copySettings } from './settingsTable';
import { state } from './state';

declare module '../platform/operations' {
  interface Operations {
    loadData: typeof loadData;
  }
}

declare module '../platform/host' {
  interface HostMethods {
    /** Registers the device for push messages. */
    startGCM(): void;
  }
}

/** Starts the runtime: reads the app definition, copies its settings and builds the home screen. */
export function loadData(): void {
  if (persistent.get('applicationID')) setTimeout(readXMLFromLocalSDCard, 100);
  else readLocalXmlFile();
}

/** Reads the definition that the host keeps after an update. */
async function readXMLFromLocalSDCard(): Promise<void> {
  try {
    const text = await readFile(`file://${toaster.getInternalStorageFileDir()}`);
    const definition = parseXml(text);
    if (!definition) throw new Error('The stored app definition is damaged');
    use(text, definition);
    getStarted();
  } catch {
    await readLocalXmlFile();
  }
}

/** Reads the definition that ships with the app. */
async function readLocalXmlFile(): Promise<void> {
  const text = await fetchText('quorvel.xml').catch(() => '');
  const definition = parseXml(text);
  if (!definition) return call('launchFailed');
  use(text, definition);
  copySettings(definition, 'firstLaunch');
  getStarted();
}

function use(text: string, definition: Document): void {
  session.set('xml', text);
  state.masterData = definition;
  persistent.set('appLanguageCheck', valueIn(definition, 'lang'));
  if (valueIn(definition, 'lang') === 'sa') arabic();
}

expose({ loadData });
