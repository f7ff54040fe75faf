import { listOf, valueIn } from '../../platform/definition';
import { findFile, makeDirectory, removeDirectory } from '../../platform/files';
import { toaster } from '../../platform/host';
import { expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { checkNetworkConnection, fail } from '../alerts';
import { downloadFromService } from '../host/downloads';
import { state } from '../state';

declare module '../../platform/operations' {
  interface Operations {
    onDeviceReady_Icon: typeof onDeviceReady_Icon;
    gotFSIcon: typeof gotFSIcon;
    onGetDirectorySuccess: typeof onGetDirectorySuccess;
    onGetDirectoryFail: typeof onGetDirectoryFail;
    onError_dir: typeof onError_dir;
    LoadAppIcon: typeof LoadAppIcon;
    fileListTOdownload: typeof fileListTOdownload;
    downloadLessonImages: typeof downloadLessonImages;
  }
}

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
    await gotFSIcon();
  } catch {
    onError_dir();
  } finally {
    isRunning = false;
  }
}

/** Prepares the directory; icons of an earlier, unfinished run are removed. */
async function gotFSIcon(): Promise<void> {
  if (checkNetworkConnection()) await removeDirectory(DIRECTORY).catch(() => {});
  await makeDirectory(DIRECTORY).then(onGetDirectorySuccess, onGetDirectoryFail);
}

function onGetDirectorySuccess(): Promise<void> {
  state.documentPath = iconFolder();
  toaster.setApplicationPackage(state.documentPath);
  return LoadAppIcon();
}

/** A download that can't go on ends without a word: the next start tries again. */
const onGetDirectoryFail = fail;
const onError_dir = fail;

/** Where the copies lie; the home screen shows them while there is no connection. */
export const iconFolder = (): string => `file:///data/data/${toaster.getAppPackageName()}/${DIRECTORY}`;

async function LoadAppIcon(): Promise<void> {
  if (iconNames().length > 0) await fileListTOdownload();
}

const iconNames = (): string[] => listOf(valueIn(state.masterData, 'iconName'));

/** One icon after another, from that position on. One that fails is left out; a lost connection ends the run. */
async function fileListTOdownload(fileCount = 0): Promise<void> {
  if (!checkNetworkConnection()) return;
  const name = iconNames()[fileCount];
  if (name === undefined) return persistent.set('IconDownload', 'true');
  // Names without a dot are classes of the icon font.
  if (name.includes('.') && !(await findFile(`${DIRECTORY}/${name}`).catch(() => null))) {
    await downloadLessonImages(
      `${valueIn(state.masterData, 'iconPath')}${name}`,
      `${state.documentPath}/${name}`,
    );
  }
  await fileListTOdownload(fileCount + 1);
}

const downloadLessonImages = (source: string, target: string): Promise<void> =>
  downloadFromService(encodeURI(source), target).catch(fail);

expose({
  onDeviceReady_Icon,
  gotFSIcon,
  onGetDirectorySuccess,
  onGetDirectoryFail,
  onError_dir,
  LoadAppIcon,
  fileListTOdownload,
  downloadLessonImages,
});
