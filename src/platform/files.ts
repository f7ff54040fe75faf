import { hostPlugin } from './host';
import { fetchText, RequestError } from './web';

/**
 * The phone's own files, which a web view can't reach: the host keeps them behind its plugin service `Files`
 * (HOST.md). Names are paths below the file system's root, such as "homeIcon" or "epubtemp/book.pdf"; addresses
 * begin with "file://". What can't be done, or what this host doesn't offer, is a rejected promise.
 */

/** The address of the file system's root, which ends in "/". */
export const openFileSystem = (): Promise<string> => ask('root');

/** The address of a file or directory that is there; it is never created. */
export const findFile = async (name: string): Promise<string> => ask('find', inside(name));

export const removeFile = async (name: string): Promise<void> => ask('remove', inside(name));

/** Writes the whole file, over an earlier one; its address. The directory is made when it is missing. */
export async function writeFile(name: string, content: string | Blob): Promise<string> {
  const path = inside(name);
  const data = new Blob([content]);
  // In pieces, because a film as one text would take more memory than a cheap phone has.
  let address = '';
  for (let from = 0; from === 0 || from < data.size; from += PIECE) {
    address = await ask('write', path, await base64(data.slice(from, from + PIECE)), from);
  }
  return address;
}

/** The address of a directory, made when it is missing. */
export const makeDirectory = async (name: string): Promise<string> => ask('makeDirectory', inside(name));

export interface FileEntry {
  name: string;
  address: string;
}

/** What lies in a directory, in the host's order. Like `makeDirectory` it also takes an address outside the root. */
export const listDirectory = async (name: string): Promise<FileEntry[]> => ask('list', inside(name));

/** Removes a directory with everything in it. */
export const removeDirectory = async (name: string): Promise<void> => ask('removeDirectory', inside(name));

/** Loads a file from the web into the phone, over an earlier one. The target is an address. */
export const download = async (source: string, target: string, headers: Headers = {}): Promise<void> =>
  transfer(source, 'download', source, inside(target), headers);

export interface Upload {
  /** The address or device path of the file, or the address that a picked file came with (`capture.ts`). */
  file: string;
  /** The name and type under which the file is sent. */
  name: string;
  type: string;
  /** Sent with the file, in this order; null is sent as the text "null". */
  fields: Record<string, string | number | null>;
  headers?: Headers;
}

/** Posts a form with one file in its field "file"; the text of the reply, a bare page, without the blanks around it. */
export const upload = async (address: string, form: Upload): Promise<string> =>
  (await post(address, form)).trim();

async function post(address: string, { file, name, type, fields, headers = {} }: Upload): Promise<string> {
  const texts = Object.entries(fields).map(([field, value]) => [field, String(value)] as const);
  if (!file.startsWith('blob:'))
    return transfer(address, 'upload', address, file, { name, type, fields: texts, headers });
  const form = new FormData();
  for (const [field, text] of texts) form.append(field, text);
  const content = await (await fetch(file)).blob();
  form.append('file', new File([content], name, { type }));
  return fetchText(address, { body: form, headers });
}

type Headers = Record<string, string>;

/** A multiple of three, so that the pieces' Base64 texts are those of the whole. */
const PIECE = 3 << 18;

const ask = <Answer>(action: string, ...args: unknown[]): Promise<Answer> =>
  new Promise((resolve, reject) => {
    const fail = (error: unknown) => reject(new Error(`Files ${action}: ${error}`));
    hostPlugin('Files', action, args, resolve as (result: unknown) => void, fail);
  });

/** Fails as a web request does: the host names the reply's HTTP status, or none when no reply came. */
const transfer = <Answer>(address: string, action: string, ...args: unknown[]): Promise<Answer> =>
  new Promise((resolve, reject) => {
    const fail = (status: unknown) => reject(new RequestError(Number(status) || 0, address));
    hostPlugin('Files', action, args, resolve as (result: unknown) => void, fail);
  });

/** Names can come from the service: none may lead out of its directory, or mean the root itself. */
function inside(path: string): string {
  if (!path || path.split(/[\\/]/).includes('..')) throw new Error(`No file may have the path "${path}"`);
  return path;
}

export async function base64(data: Blob): Promise<string> {
  const address = await new Promise<string>((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(reader.result as string);
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(data);
  });
  return address.split(',')[1] ?? '';
}
