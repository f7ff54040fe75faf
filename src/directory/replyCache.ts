/** Every list that was shown is kept as a file of the phone, so that it opens again without a network. */
import { findFile, writeFile } from '../platform/files';
import { expose } from '../platform/operations';
import { readFile } from '../platform/startPages';
import { keptRecord, persistent, session } from '../platform/stores';
import './directoryState';

declare module '../platform/operations' {
  interface Operations {
    gotFileEntryDir: typeof gotFileEntryDir;
    gotFileWriterDir: typeof gotFileWriterDir;
  }
}

declare module '../platform/stores' {
  interface PersistentKeys {
    /** The names of the copies that were written since the last change of user, as a JSON list. */
    dirOwnCopies: string;
  }
}

export const cacheFiles = {
  categories: () => `dir_cat_${keyOf(session.get('dirPageId'))}_pageNo1.xml`,
  listings: (catId: string, level: number) =>
    `dir_${level === 3 ? 'Sub_' : ''}cat_detail_${keyOf(catId)}_pageNo1.xml`,
  bookmarks: () => 'dir_cat_detail_null_pageNo1.xml',
  search: () => `dir_search_${keyOf(session.get('dirPageId'))}_pageNo_1.xml`,
};

/** Ids are the service's texts, and none may lead to another file. */
const keyOf = (id: string | null): string =>
  encodeURIComponent(String(id)).replace(
    /[.!~*'()]/g,
    (sign) => `%${sign.charCodeAt(0).toString(16).toUpperCase()}`,
  );

/** The replies whose files are still being written, or could not be. */
const unwritten = new Map<string, string>();

/** A long file is written in pieces, so two writes must not mingle. */
let writing: Promise<void> = Promise.resolve();

/** Nobody waits for it, and a failure costs only the copy. */
export function keepReply(name: string, reply: string): void {
  persistent.set('dirOwnCopies', JSON.stringify([...new Set([...ownCopies(), name])]));
  gotFileEntryDir(name, reply);
}

/** The kept copy of a reply; it rejects when there is none. A former user's copy comes without his bookmarks. */
export async function keptReply(name: string): Promise<string> {
  const reply = unwritten.get(name) ?? (await readFile(await findFile(name)));
  return ownCopies().includes(name) ? reply : reply.replace(/<bookmarkStatus>.*?<\/bookmarkStatus>/gs, '');
}

const ownCopies = (): string[] => keptRecord<string[]>('dirOwnCopies') ?? [];

function gotFileEntryDir(name: string, reply: string): void {
  unwritten.set(name, reply);
  writing = writing.then(() => gotFileWriterDir(name, reply)).catch(() => {});
}

async function gotFileWriterDir(name: string, reply: string): Promise<void> {
  await writeFile(name, reply);
  if (unwritten.get(name) === reply) unwritten.delete(name);
}

expose({ gotFileEntryDir, gotFileWriterDir });
