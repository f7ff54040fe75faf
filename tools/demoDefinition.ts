/**
 * The shipped app definition: `public/quorvel.xml` with the `demo.xml` of every room in `preview/rooms`. Such a file
 * holds page sections, and a line for each home entry: <entry type="quiz" name="Coffee quiz" icon="icon-help"/>.
 * What works only with an extra script stands in a `<script>.demo.xml`, which joins when that script is chosen.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { basename, join } from 'node:path';

const ROOMS = 'preview/rooms';
const ENTRY = /<entry type="(.*?)" name="(.*?)" icon="(.*?)" ?\/>\n?/g;
/** The rooms' entries follow the four tabs, ahead of the small pages. */
const TABS = 4;

export function demoDefinition(script = ''): string {
  const rooms = filesIn(ROOMS)
    .filter((file) => ['demo.xml', `${script}.demo.xml`].includes(basename(file)))
    .map((file) => readFileSync(file, 'utf8'))
    .join('');
  const base = readFileSync('public/quorvel.xml', 'utf8');
  const entries = Array.from(rooms.matchAll(ENTRY), ([, type, name, icon]) => ({ type, name, icon }));
  const tabs = /<pageid>([^<]*)/.exec(base)?.[1]?.split(',').slice(0, TABS) ?? [];
  const types = [...tabs, ...entries.map(({ type }) => type)];
  const numberAt = (at: number) =>
    types.slice(0, TABS + at + 1).filter((type) => type === entries[at]?.type).length;
  const lists = {
    pageid: entries.map(({ type }) => type),
    pageNewid: entries.map(({ name }) => name),
    iconName: entries.map(({ icon }) => icon),
    pageIdentifierBecon: entries.map(({ type }, at) => `${type}_1_${numberAt(at)}`),
  };
  return Object.entries(lists)
    .reduce(
      (text, [list, added]) =>
        text.replace(new RegExp(`(?<=<${list}>)[^<]*`), (items) => {
          const own = items.split(',');
          return [...own.slice(0, TABS), ...added, ...own.slice(TABS)].join();
        }),
      base,
    )
    .replace('</Pages>', () => `${rooms.replace(ENTRY, '')}</Pages>`);
}

/** Every file below a folder, in the order of the names. */
export const filesIn = (folder: string): string[] =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .sort()
    .map((name) => join(folder, name));
