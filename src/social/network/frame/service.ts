/** The requests to `social-soap`, and the reading of its replies. A reply of another form is thrown as a failed request is. */

import { isRecord, jsonIn, listIn, words } from '../../../platform/json';
import { appIdField, askService, type ServiceField, serviceAddress } from '../../../platform/service';
import { keptText } from '../../../platform/stores';

/** The text of the reply. */
export const askSocial = (method: string, fields: readonly ServiceField[]): Promise<string> =>
  askService({ service: 'social-soap', method, fields });

export async function askJson(method: string, fields: readonly ServiceField[]): Promise<unknown> {
  // The parser's own message would quote the reply in the log.
  const reply = jsonIn(await askSocial(method, fields));
  if (reply === undefined) throw new Error(`The reply of ${method} is no JSON`);
  return reply;
}

export const userId = (): ServiceField => ['userId', keptText('userid')];

/** The two fields that most requests begin with. */
export const member = (): ServiceField[] => [appIdField(), userId()];

/** The plain values of a record, as texts. What is missing or null is empty. */
export type Texts<Key extends string> = Readonly<Record<Key, string>>;

export function textsIn<Key extends string>(record: unknown, keys: readonly Key[]): Texts<Key> {
  return Object.fromEntries(keys.map((key) => [key, words(partOf(record, key))])) as Texts<Key>;
}

export function partOf(record: unknown, key: string): unknown {
  if (!isRecord(record)) throw new Error(`The reply has no record with "${key}"`);
  return record[key];
}

/** Null for a list that wasn't sent, which some screens tell apart from an empty one. */
export function entriesIn<Entry>(list: unknown, read: (record: unknown) => Entry): Entry[] | null {
  if (!list) return null;
  const records = listIn(list);
  if (!records) throw new Error('The reply has no list');
  return records.map(read);
}

interface Page<Entry> {
  entries: Entry[];
  /** How many pages the whole list has; 0 when the reply doesn't tell. */
  pages: number;
}

export function pageIn<Entry>(reply: unknown, read: (record: unknown) => Entry): Page<Entry> {
  const { count, pagesize } = textsIn(reply, ['count', 'pagesize']);
  const pages = Math.ceil(Number(count) / Number(pagesize));
  return {
    entries: entriesIn(partOf(reply, 'data'), read) ?? [],
    pages: Number(pagesize) > 0 && Number.isFinite(pages) ? pages : 0,
  };
}

/** Some lists send their paths with the leading "/" and some without; none leads away from the service host. */
export const mediaAddress = (path: string): string => path && serviceAddress(`/${path.replace(/^\//, '')}`);
