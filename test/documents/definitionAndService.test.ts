/**
 * DEFINITION.md is all that the author of an app definition has, and SERVICE.md all that the operator of the service has.
 * What the code reads or asks stands in one of them, and they list nothing that it doesn't know.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import type { RoomService } from '../../preview/service/handlers';
import { filesIn } from '../../tools/demoDefinition';

const read = (file: string): string => readFileSync(file, 'utf8');
/**
 * Gives one name per match: the first group that caught something, since patterns with
 * alternatives have a group for each. The pattern needs the `g` flag, or `matchAll` throws.
 */
const found = (text: string, name: RegExp): string[] =>
  Array.from(text.matchAll(name), (match) => match.slice(1).find(Boolean) ?? '');
/**
 * Comparing this list with an empty one, rather than asking for true or false, makes a failed test
 * print the missing names.
 */
const missingFrom = (known: Set<string>, names: string[]): string[] =>
  [...new Set(names)].filter((name) => !known.has(name)).sort();

const [definition, service] = [read('DEFINITION.md'), read('SERVICE.md')];
const sources = filesIn('src').filter((file) => /(?<!\.test)\.ts$/.test(file));
const code = sources.map(read).join('\n');

/**
 * Only names without spaces count, so a quoted phrase or a piece of code with blanks lists
 * nothing.
 */
const quoted = (text: string): Set<string> => new Set(found(text, /`([^`\s]+)`/g));
const listed = quoted(definition + service);

test('DEFINITION.md has every page type with the section that describes it', () => {
  const types = [...read('src/shell/pageTypes.ts').matchAll(/^ {2}(\w+): \{ section: (?:'(\w+)'|null)/gm)];
  // The names are picked out of source text by its layout. If that changes, the pattern may find
  // nothing and the check below would pass on an empty list; the lower bound prevents this. The
  // other tests have such bounds for the same reason.
  expect(types.length).toBeGreaterThan(50);
  // A type whose section is null has no second name to look for, so its own name is taken twice.
  const names = types.flatMap(([, type = '', section]) => [type, section ?? type]);
  expect(missingFrom(quoted(definition), names)).toEqual([]);
});

/** These read outside services, other documents or the fields of a form. */
const OUTSIDE = /src\/(magento|older|platform)\/|thesaurus|weather|reminderForm|ownForms/;

/** Some names are put together, such as "skype" and "Name". */
const isMadeOf = (name: string, words: Set<string>): boolean =>
  Array.from(name, (_, at) => [name.slice(0, at), name.slice(at)] as const).some(
    ([start, end]) =>
      words.has(end) && (words.has(start) || words.has(start.charAt(0).toLowerCase() + start.slice(1))),
  );

test('Every element that the code reads has its row in one of the two', () => {
  const readers =
    /(?:value|given|text|joinedText|elements|children|section)In\([^'()]*(?:\([^()]*\))?[^'()]*, '(\w+)'\)|(?<![.\w])(?:value|setting|of|member)\('(\w+)'\)/g;
  const names = sources.filter((file) => !OUTSIDE.test(file)).flatMap((file) => found(read(file), readers));
  // The end of a listed name is enough, because the code may read a name without its prefix:
  // `Name` is covered by a row for `skypeName`.
  const ends = (name: string) => [...listed].some((one) => one.endsWith(name));
  expect(names.length).toBeGreaterThan(400);
  expect([...new Set(names)].filter((name) => !ends(name))).toEqual([]);
});

test('Every element that DEFINITION.md lists is known to the code', () => {
  const known = new Set(found(code, /['"`](\w+)['"`]|\b(\w+):|\}(\w+)/g));
  const names = found(definition, /^\| (`.*?) \|/gm).flatMap((cell) => found(cell, /`(\w+)`/g));
  expect(names.length).toBeGreaterThan(600);
  // `skypeName` passes if `skype` and `Name` are both known; a capital at the start of the first
  // half is forgiven. `add` returns the same set, so `wordpress` counts as a word as well.
  expect(names.filter((name) => !known.has(name) && !isMadeOf(name, known.add('wordpress')))).toEqual([]);
});

test('SERVICE.md has a row for every method that is sent, and for no other', () => {
  const rooms = Object.values(
    import.meta.glob<RoomService>('../../preview/rooms/**/service.ts', { eager: true }),
  );
  const services = rooms.flatMap((room) => Object.values(room.services ?? {}));
  const wires = rooms.flatMap((room) => Object.entries(room.wires ?? {}));
  // Of the wires, only those below `webservices` belong to this service; the others need no row in
  // SERVICE.md.
  const own = wires.filter(([path]) => path.startsWith('webservices')).map(([, { methods }]) => methods);
  const methods = [...services, ...own].flatMap((methods) => Object.keys(methods));
  const rows = found(service, /^\| (?:`[\w-]+-soap`|`soap`.*?|both) \| (`.*?) \|/gm);
  const shared = found(service, /^\| (`\w+`(?: \| `\w+`)?) \| appId/gm);
  // The store's client asks the store.
  const callers = sources.filter((file) => !file.startsWith('src/magento/'));
  const sent = found(
    callers.map(read).join('\n'),
    /\bmethod: '(\w+)'|\bask(?:Social|Json|News|Directory|UserService|ForValue|Loyalty|Reviews)\(\s*'(\w+)'|'[\w-]+-soap', '(\w+)'/g,
  );
  expect(methods.length).toBeGreaterThan(130);
  expect(sent.length).toBeGreaterThan(80);
  // Every method that the preview answers or the code names has to be in the document. The last
  // check goes the other way: a row whose method is in neither list fails.
  expect(missingFrom(quoted(service), [...methods, ...sent])).toEqual([]);
  const names = [...rows, ...shared].flatMap((cell) => found(cell, /`(\w+)`/g));
  expect(missingFrom(new Set([...methods, ...sent]), names)).toEqual([]);
});
