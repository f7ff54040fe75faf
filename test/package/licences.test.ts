/*
 * Checks that the licence file of the built package names the packages whose code is shipped. The
 * list to compare with comes from bundling the entry scripts anew and reading which modules went
 * in, so a new dependency is noticed without a list kept by hand. A second test makes sure that
 * `licencesOf` refuses a package that has no licence text.
 */
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { build, type Rolldown } from 'vite';
import { expect, onTestFinished, test } from 'vitest';
import { extraScripts } from '../../src/start/extraScripts';
import { licencesOf } from '../../tools/licences';

const entries = [
  'start/main.ts',
  'reading/epubload.ts',
  ...Object.values(extraScripts).map(({ entry }) => entry),
];

/** The packages that the bundler puts into the scripts. */
async function bundledPackages(): Promise<string[]> {
  const input = entries.map((entry) => `src/${entry}`);
  // Builds in memory only, so `dist` stays as it is.
  const { output } = (await build({
    configFile: false,
    publicDir: false,
    logLevel: 'error',
    build: { write: false, minify: false, rolldownOptions: { input } },
  })) as Rolldown.RolldownOutput;
  const modules = output.flatMap((file) => (file.type === 'chunk' ? file.moduleIds : []));
  const names = modules.flatMap((id) => /.*node_modules\/((?:@[^/]+\/)?[^/]+)/.exec(id)?.[1] ?? []);
  return [...new Set(names)];
}

test('The package names all work of others in it, with the licences', async () => {
  const licences = readFileSync('dist/www/licences.md', 'utf8');
  const named = Array.from(licences.matchAll(/^## (\S+) \d/gm), ([, name]) => name);
  const packages = await bundledPackages();
  expect(packages).toContain('jszip');
  // The last ones come as files, or inside of another package's script.
  expect(named).toEqual(expect.arrayContaining([...packages, 'lucide-static', 'sortablejs', 'pako', 'lie']));
  // Of the icons from Feather, of the code that pako took over, and of the fonts.
  for (const owner of ['Cole Bemis', 'Jean-loup Gailly', 'The Gelasio Project Authors'])
    expect(licences).toContain(owner);
});

test('A package without a licence text can’t be shipped', () => {
  const folder = mkdtempSync(join(tmpdir(), 'quorvel-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  writeFileSync(join(folder, 'package.json'), '{"name":"bare","version":"1.0.0","license":"MIT"}');
  // The error must name the package, so that one knows which licence is lacking.
  expect(() => licencesOf([folder])).toThrow('bare');
});
