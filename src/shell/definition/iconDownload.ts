import { listOf, valueIn } from '../../platform/definition';
import { findFile, makeDirectory, removeDirectory } from '../../platform/files';
import { toaster } from '../../platform/host';
import { persistent } from '../../platform/stores';
import { checkNetworkConnection } from '../alerts';
import { downloadFromService } from '../host/downloads';
import { state } from '../state';

declare module '../../platform/host' {
  interface HostMethods {
    /** The name of the app's package, which its data directory has too. */
    getAppPackageName(): string;
    /** Tells the host where the home icons lie. */
    setApplicationPackage(path: string): void;
  }
}

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** "true" once the icons have been copied. */
    IconDownload: string;
  }
}

const DIRECTORY = 'homeIcon';

let isRunning = false;

/** Copies the picture icons of the home entries into the phone, where the home screen finds them without a connection. */
export async function onDeviceReady_Icon(): Promise<void> {
  if (isRunning) return;
  isRunning = true;
  try {
    await prepareDirectory();
    await LoadAppIcon();
  } catch {
    // The next start tries again.
  } finally {
    isRunning = false;
  }
}

/** Icons of an earlier, unfinished run are removed. */
async function prepareDirectory(): Promise<void> {
  if (checkNetworkConnection()) await removeDirectory(DIRECTORY).catch(() => {});
  await makeDirectory(DIRECTORY);
  state.documentPath = iconFolder();
  toaster.setApplicationPackage(state.documentPath);
}

/** Where the copies lie; the home screen shows them while there is no connection. */
export const iconFolder = (): string => `file:///data/data/${toaster.getAppPackageName()}/${DIRECTORY}`;

/** One icon after another. One that fails is left out; a lost connection ends the run. */
async function LoadAppIcon(): Promise<void> {
  const names = listOf(valueIn(state.masterData, 'iconName'));
  if (names.length === 0) return;
  const path = valueIn(state.masterData, 'iconPath');
  for (const name of names) {
    if (!checkNetworkConnection()) return;
    // The others are classes of the icon font.
    if (name.includes('.')) await downloadIcon(`${path}${name}`, name).catch(() => {});
  }
  if (checkNetworkConnection()) persistent.set('IconDownload', 'true');
}

async function downloadIcon(source: string, name: string): Promise<void> {
  const isThere = await findFile(`${DIRECTORY}/${name}`).catch(() => null);
  if (!isThere) await downloadFromService(encodeURI(source), `${state.documentPath}/${name}`);
}
