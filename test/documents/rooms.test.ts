/*
 * Holds ARCHITECTURE.md to the source tree, and the documents to the files on disk. The first test
 * turns the Rooms table into a list of allowed rooms for each room, then compares every relative
 * import under `src` with it. The second gathers links and quoted paths from the documents and
 * lists those that lead nowhere. Both collect all offences before they compare with an empty list,
 * so one run names them all.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { expect, test } from 'vitest';

const filesIn = (folder: string): string[] =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' }).map((file) => join(folder, file));

/** By room, what it may import: the Rooms table of ARCHITECTURE.md is the rule itself. */
function allowedImports(): Map<string, string[]> {
  const table = readFileSync('ARCHITECTURE.md', 'utf8').matchAll(/^\| \[?`src\/(\w+)`.*\| (.+) \|$/gm);
  const allowed = new Map<string, string[]>();
  for (const [, room = '', rule = ''] of table) {
    const above = [...allowed.keys()];
    const [last = '', ...besides] = Array.from(rule.matchAll(/`(\w+)`/g), ([, name = '']) => name);
    // The order of the rows matters. A rule's first name stands for that room and all rows above
    // it, and further names are added singly: below rows a, b and c, a rule with `b` and `x`
    // allows a, b and x. A rule without a name allows every row above.
    allowed.set(room, last ? [...above.slice(0, above.indexOf(last) + 1), ...besides] : above);
  }
  return allowed;
}

test('Every room has a row in ARCHITECTURE.md, and imports only what its row allows', () => {
  const allowed = allowedImports();
  expect([...allowed.keys()].sort()).toEqual(readdirSync('src').sort());
  const code = filesIn('src').filter((file) => /(?<!\.test)\.ts$/.test(file));
  const forbidden = code.flatMap((file) => {
    const room = file.split('/')[1] ?? '';
    const reachable = [room, ...(allowed.get(room) ?? [])].map((name) => `src/${name}/`);
    // Only relative paths in single quotes count. The slash added at the end lets an import of a
    // room's folder itself match `src/name/`, and keeps a longer folder name from matching a
    // shorter one.
    return Array.from(readFileSync(file, 'utf8').matchAll(/(?:from|import|module)[ (]'(\.[^']*)'/g))
      .map(([, path = '']) => `${join(dirname(file), path)}/`)
      .filter((target) => !reachable.some((folder) => target.startsWith(folder)))
      .map((target) => `${file} imports ${target}`);
  });
  expect(forbidden).toEqual([]);
});

test('Every link between the documents, and every path that they give from the root, exists', () => {
  const documents = [
    'README.md',
    'ARCHITECTURE.md',
    'HOST.md',
    'DEFINITION.md',
    'SERVICE.md',
    'preview/README.md',
    ...filesIn('src'),
  ];
  const missing = documents
    .filter((file) => file.endsWith('.md'))
    .flatMap((file) => {
      const text = readFileSync(file, 'utf8');
      // The pattern has no colon, so web addresses are passed over, and it stops at `#`, so an
      // anchor is not taken for part of the name. Links are resolved from the document's folder,
      // quoted paths from the root.
      const links = text.matchAll(/\]\(([\w./-]+)[#)]/g);
      const paths = text.matchAll(/`((?:src|styles|preview|test|public|pictures)\/[\w./-]+)`/g);
      return [
        ...Array.from(links, ([, path = '']) => join(dirname(file), path)),
        ...Array.from(paths, ([, path = '']) => path),
      ]
        .filter((path) => !existsSync(path))
        .map((path) => `${file}: ${path}`);
    });
  expect(missing).toEqual([]);
});
