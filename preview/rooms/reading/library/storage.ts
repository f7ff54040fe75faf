/** The stand-in phone's external storage, and its unpacking of books. The tests use it too. */
import { unzipSync } from 'fflate';
import type { PluginContents } from '../../../../src/shell/host/plugins';
import type { StandInHost } from '../../../host';

/**
 * Ends in a slash, so a path is appended to it without another one.
 */
export const STORAGE = 'file:///storage/sdcard0/';

/**
 * Gives the host a storage path, a test for files and the unpacking of books, all on the same
 * host.files. What is unpacked here is therefore found by checkFile.
 */
export function installStorage(host: StandInHost): void {
  host.methods.getExternalDevicePath = () => STORAGE;
  // Compares with undefined, so a file that exists but is empty still counts as there.
  host.methods.checkFile = (path: string) => host.files.bytes(path) !== undefined;
  host.plugins.DownloadUnzip = (_service, _action, [content]) => {
    const { url, info } = content as PluginContents['downloadunzip'];
    // A file that isn't there is replaced by an empty array, which is no valid archive, so
    // unzipSync throws instead of yielding an empty book.
    for (const [path, file] of Object.entries(unzipSync(host.files.bytes(url) ?? new Uint8Array()))) {
      host.files.write(`${STORAGE}epubtemp/${info}/${path}`, new Uint8Array(file));
    }
  };
}
