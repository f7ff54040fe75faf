/** HOST.md is all that the writer of a host has. It is held to the code in both directions. */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { filesIn } from '../../tools/demoDefinition';

const read = (file: string): string => readFileSync(file, 'utf8');
const sourcesIn = (folder: string, wanted = /./): string =>
  filesIn(folder)
    .filter((file) => /(?<!\.test)\.ts$/.test(file) && wanted.test(file))
    .map(read)
    .join('\n');
const found = (text: string, name: RegExp): string[] =>
  Array.from(text.matchAll(name), ([, one = '']) => one);
const once = (names: string[]): string[] => [...new Set(names)].sort();

const [list, code] = [read('HOST.md'), sourcesIn('src')];
// The reading page has a host object and operations of its own.
const readingPage = read('src/reading/epubload.ts');

/** The names in the rows of that kind, each as often as it stands there. */
const listed = (kind: string, name: RegExp): string[] =>
  found(list, new RegExp(`^\\| ${kind} \\|(.*?)\\|`, 'gm'))
    .flatMap((cell) => found(cell, name))
    .sort();

const declared = (kind: string, member: RegExp): string[] =>
  found(code, new RegExp(`interface ${kind} \\{(.*?)\\n *\\}`, 'gs')).flatMap((block) =>
    found(block, member),
  );

const CALL = /`(\w+)\(/g;

test('It has one row for every method of a host, and for no other', () => {
  const methods = [...declared('HostMethods', /^ +(\w+)\(/gm), ...found(readingPage, /toaster1\?\.(\w+)/g)];
  expect(listed('method', CALL)).toEqual(once(methods));
});

test('It has one row for every request', () => {
  const requests = declared('HostRequests', /^ +'?([^\s'/*]+)'?: true/gm);
  expect(requests.length).toBeGreaterThan(10);
  // The rows also quote what follows a prefix.
  expect(listed('request', /"([^"]+)"/g).filter((text) => requests.includes(text))).toEqual(once(requests));
});

test('It has one row for every plugin service and for every action of the files, and for no other', () => {
  const viewers = found(read('src/shell/host/plugins.ts'), /^ {2}\w+: '(\w+)',$/gm);
  const services = [...viewers, ...found(code, /hostPlugin\(\s*'(\w+)'/g)];
  expect(listed('plugin call', /(?<!action )`(\w+)`/g)).toEqual(once(services));

  const actions = found(read('src/platform/files.ts'), /(?:ask\(|transfer\(\w+, )'(\w+)'/g);
  const [table = ''] = found(list, /^\| Action \|(.*?)\n\n/gms);
  expect(found(table, /^\| `(\w+)`/gm).sort()).toEqual(once(actions));
});

// No type marks an operation as a callback, so the stand-in host and the descriptions of the methods stand for them.
// That the listed ones are there is tested on the built package (calledByName.test.ts).
test('It has one row for every callback that a host is known to call', () => {
  const callbacks = listed('callback', CALL);
  expect(callbacks).toEqual(once(callbacks));

  const byStandIn = found(sourcesIn('preview', /host/), /\bcall\(([^,)]*)/g).flatMap((name) =>
    found(name, /'(\w+)'/g),
  );
  const promised = found(list, /then calls `(\w+)`/g);
  expect(byStandIn.length).toBeGreaterThan(10);
  expect([...byStandIn, ...promised].filter((name) => !callbacks.includes(name))).toEqual([]);
});

test('It names every setting that is shipped empty, and no setting that is not there', () => {
  const source = read('src/platform/settings.ts');
  const [section = ''] = found(list, /^## Settings(.*?)^## /gms);
  const named = found(section, /^\| (`.*?) \|/gm).flatMap((cell) => found(cell, /`(\w+)`/g));
  const all = found(source, /^ {2}(\w+): /gm);
  // The exceptions for single apps are described in the source alone.
  const empty = found(source, /^ {2}(\w+): '',$/gm).filter((name) => !name.endsWith('AppId'));
  expect(empty.length).toBeGreaterThan(10);
  expect(empty.filter((name) => !named.includes(name))).toEqual([]);
  expect(named.filter((name) => !all.includes(name))).toEqual([]);
});
