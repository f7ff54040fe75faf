/**
 * The shipped app definition: `public/quorvel.xml` with the `demo.xml` of every room in `preview/rooms`. Such a file
 * holds page sections, and a line for each home entry: <entry type="quiz" name="Coffee quiz" icon="icon-help"/>.
 * What works only with an extra script stands in a `<script>.demo.xml`, which joins when that script is chosen.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import { demoHome } from '../preview/demoHome';

const ROOMS = 'preview/rooms';
const ENTRY = /<entry type="(.*?)" name="(.*?)" icon="(.*?)" ?\/>\n?/g;
/** The first entries stay the tabs; the others follow in the order of `demoHome`. */
const TABS = 4;

export function demoDefinition(script = ''): string {
  const rooms = filesIn(ROOMS)
    .filter((file) => ['demo.xml', `${script}.demo.xml`].includes(basename(file)))
    .map((file) => readFileSync(file, 'utf8'))
    .join('');
  const base = readFileSync('public/quorvel.xml', 'utf8');
  const own = (list: string) => listIn(list).exec(base)?.[0].split(',') ?? [];
  const [names, icons] = [own('pageNewid'), own('iconName')];
  const given = [
    ...own('pageid').map((type, at) => ({ type, name: names[at], icon: icons[at] })),
    ...Array.from(rooms.matchAll(ENTRY), ([, type = '', name, icon]) => ({ type, name, icon })),
  ];
  // A page type that only an extra script brings has no place in the order, and so comes first.
  const order = Object.keys(demoHome);
  const entries = [
    ...given.slice(0, TABS),
    ...given.slice(TABS).sort((a, b) => order.indexOf(a.type) - order.indexOf(b.type)),
  ];
  const numberAt = (at: number) =>
    entries.slice(0, at + 1).filter(({ type }) => type === entries[at]?.type).length;
  const lists = {
    pageid: entries.map(({ type }) => type),
    pageNewid: entries.map(({ name }) => name),
    iconName: entries.map(({ icon }) => icon),
    pageIdentifierBecon: entries.map(({ type }, at) => `${type}_1_${numberAt(at)}`),
  };
  return Object.entries(lists)
    .reduce((text, [list, items]) => text.replace(listIn(list), () => items.join()), base)
    .replace('</Pages>', () => `${rooms.replace(ENTRY, '')}</Pages>`);
}

const listIn = (tag: string): RegExp => new RegExp(`(?<=<${tag}>)[^<]*`);

/** Every file below a folder, in the order of the names. */
export const filesIn = (folder: string): string[] =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .sort()
    .map((name) => join(folder, name));
