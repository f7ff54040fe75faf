import { readdirSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';

test('HOST.md has one row for every method and request that the runtime asks of a host', () => {
  const files = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter((file) =>
    file.endsWith('.ts'),
  );
  const code = files.map((file) => readFileSync(`src/${file}`, 'utf8')).join('\n');
  const declared = (kind: string, member: RegExp) =>
    [...code.matchAll(new RegExp(`interface ${kind} \\{.*?\\n *\\}`, 'gs'))].flatMap(([block]) =>
      Array.from(block.matchAll(member), ([, name]) => name),
    );
  const methods = declared('HostMethods', /^ +(\w+)\(/gm).map((name) => `\`${name}(`);
  const requests = declared('HostRequests', /^ +'?([^\s'/*]+)'?: true/gm).map((name) => `"${name}"`);
  expect(Math.min(methods.length, requests.length)).toBeGreaterThan(10);
  const list = readFileSync('HOST.md', 'utf8');
  const rowsOf = (kind: string, name: string) =>
    list.split('\n').filter((row) => row.startsWith(`| ${kind} |`) && row.split('|')[2]?.includes(name))
      .length;
  expect(methods.filter((name) => rowsOf('method', name) !== 1)).toEqual([]);
  expect(requests.filter((name) => rowsOf('request', name) !== 1)).toEqual([]);
});
