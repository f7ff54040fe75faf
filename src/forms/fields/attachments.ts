import { text } from '../../catalogue/quorvel_language';
import { lastSegment } from '../../platform/addresses';
import { nativeAlert } from '../../platform/dialogs';
import { toaster } from '../../platform/host';
import { expose } from '../../platform/operations';
import { activePage } from '../../platform/pages';
import { alertDismissed } from '../../shell/alerts';
import { formState } from '../formState';
import { removeFocus } from './fieldMarks';

declare module '../../platform/operations' {
  interface Operations {
    selectFile: typeof selectFile;
    setFilePath: typeof setFilePath;
  }
}

declare module '../../platform/host' {
  interface HostMethods {
    /** Opens the host's file picker, which answers through `setFilePath`. The number is always 111. */
    customFormBuilderGetfile(request: 111): void;
    /** The size of a file in KB. */
    getFileSize(path: string): number;
  }
}

const LARGEST_KB = 8192;

/** The picked file of each attachment field, in the order in which the fields first got one. */
const picked = new Map<HTMLElement, string>();
/** The field that the host's file picker is open for. */
let currentSelected: HTMLElement | null = null;

/** An attachment field asks for a file. */
function selectFile(field: HTMLElement): void {
  currentSelected = field;
  removeFocus(field);
  toaster.customFormBuilderGetfile(111);
}

/** The host answers with the path of the file that the user picked. */
export function setFilePath(path: string): void {
  const field = currentSelected;
  // The user may have left the form meanwhile.
  if (!path || !field || !activePage()?.contains(field)) return;
  const refusal = refusalOf(path);
  if (refusal) return nativeAlert(refusal, text.alert_builder, text.ok_builder, alertDismissed);
  picked.set(field, path);
  formState.globalExactPath = Array.from(picked.values(), (one) => `${one},`).join('');
  formState.globalimageurl = path;
  field.textContent = lastSegment(path);
}

function refusalOf(path: string): string | undefined {
  // The host gets all paths as one text, and takes it apart at the commas.
  if (path.includes(',')) return text.attachmentcomma_builder;
  return Number(toaster.getFileSize(path)) > LARGEST_KB ? text.attachmensizeexceed_builder : undefined;
}

/** Whether a file was picked for the field. */
export const hasFile = (field: HTMLElement): boolean => picked.has(field);

/** Forgets the files and the number of attachment fields: each form starts without. */
export function clearAttachments(): void {
  picked.clear();
  currentSelected = null;
  Object.assign(formState, { uploadFileCount: 0, globalExactPath: '', globalimageurl: '' });
}

expose({ selectFile, setFilePath });
