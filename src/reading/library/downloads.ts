import { text } from '../../catalogue/quorvel_language';
import { decoded, lastSegment } from '../../platform/addresses';
import { download } from '../../platform/files';
import { toaster } from '../../platform/host';
import { expose } from '../../platform/operations';
import { session } from '../../platform/stores';
import { laterHere } from '../../platform/visits';
import { alertPopUp } from '../../shell/alerts';
import { plugins } from '../../shell/host/plugins';
import { sendOnce } from '../../shell/sendOnce';
import { downloadTarget } from './bookNames';
import { library } from './libraryState';
import { ownName, recordFile } from './ownNames';
import { readBook } from './viewers';

declare module '../../platform/operations' {
  interface Operations {
    fileListTOdownloadForLesson: typeof fileListTOdownloadForLesson;
    downloadBooks: typeof downloadBooks;
  }
}

declare module '../../platform/host' {
  interface HostMethods {
    /** Whether a file is there, by its address or its plain path. */
    checkFile(path: string): boolean;
  }
}

/** The tap on a book that wasn't on the device when the list was drawn. */
async function fileListTOdownloadForLesson(address: string): Promise<void> {
  const plain = decoded(address);
  const usual = downloadTarget(library.root, plain);
  const own = ownName(address);
  const target = own && usual ? usual.replace(/[^/]*$/, own) : usual;
  if (!target) return;
  // The owner's own escapes stay: decoded, some of them would name another file.
  await downloadBooks(plain, target, encodeURI(address).replaceAll('%25', '%'));
  if (toaster.checkFile(target)) recordFile(address);
}

async function downloadBooks(address: string, target: string, source = encodeURI(address)): Promise<void> {
  const isEpub = target.includes('.epub');
  const name = lastSegment(target.replaceAll('\\', '/'));
  if (toaster.checkFile(target)) return readBook(isEpub ? name : target);
  const saved = target.startsWith('file://') ? target : `file://${target}`;
  await sendOnce(`book ${target}`, {
    async send(isHere) {
      // The file gets its name only when it is whole, so that a broken download is never taken for the book.
      await download(source, saved).finally(() => session.set('ereaderDownload', 'false'));
      if (isEpub) plugins.downloadunzip.show({ url: saved, info: name });
      if (isHere()) laterHere(() => readBook(isEpub ? name : saved), 1000);
    },
    failed: () => alertPopUp(text.nointerbnconnection_code, text.yyoumustbeconnectedinternet_code),
  });
}

expose({ fileListTOdownloadForLesson, downloadBooks });
