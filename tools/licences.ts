/**
 * Writes `licences.md`, which names all work of others in the package and gives its licence, as the installed packages
 * tell it themselves.
 */
import { existsSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { join, resolve } from 'node:path';
import type { Plugin, Rolldown } from 'vite';

/** What `tools/icons.js` and `tools/package.ts` take from a package without the bundler. */
const TAKEN_AS_FILES = ['lucide-static', 'sortablejs'];
const FONTS = 'public/fonts/OFL.txt';
/** Licences that a package keeps beside the code that they are for. */
const FURTHER_TEXTS: Partial<Record<string, string[]>> = { pako: ['lib/zlib/README'] };

/** The folders of the packages that are in the scripts bundled so far. */
const bundled = new Set<string>();

/** Belongs into the build of every script of the package. Each one that is written completes the file. */
export const writeLicences = (): Plugin => ({
  name: 'quorvel-licences',
  apply: 'build',
  generateBundle(_, files) {
    for (const folder of foldersIn(files)) bundled.add(folder);
  },
  writeBundle() {
    const folders = [...TAKEN_AS_FILES.map((name) => resolve('node_modules', name)), ...bundled];
    writeFileSync('dist/www/licences.md', licencesOf(folders));
  },
});

const foldersIn = (files: Rolldown.OutputBundle): string[] =>
  Object.values(files)
    .flatMap((file) => (file.type === 'chunk' ? Object.keys(file.modules) : []))
    .flatMap((id) => /^.*[\\/]node_modules[\\/](?:@[^\\/]+[\\/])?[^\\/]+/.exec(id)?.[0] ?? []);

export function licencesOf(folders: readonly string[]): string {
  const parts = new Map(folders.flatMap(withParts).map((folder) => [folder, sectionOf(folder)]));
  return [
    '# The work of others in this package',
    `## The fonts\n\n${readFileSync(FONTS, 'utf8').trim()}`,
    ...[...parts.values()].sort(),
    '',
  ].join('\n\n');
}

interface Manifest {
  name: string;
  version: string;
  license?: string;
  dependencies?: Record<string, string>;
  browser?: string | Record<string, unknown>;
}

const manifestOf = (folder: string): Manifest =>
  JSON.parse(readFileSync(join(folder, 'package.json'), 'utf8'));

/**
 * A package and those that it needs: some come as one ready script with the others in it, which the bundler can't tell.
 * What a package replaces for browsers isn't there.
 */
function withParts(folder: string): string[] {
  const { dependencies = {}, browser } = manifestOf(folder);
  const replaced = typeof browser === 'object' ? browser : {};
  const needed = Object.keys(dependencies).filter((name) => !(name in replaced));
  return [folder, ...needed.flatMap((name) => withParts(folderOf(name, folder)))];
}

function folderOf(name: string, importer: string): string {
  const places = createRequire(join(importer, 'package.json')).resolve.paths(name) ?? [];
  const found = places.map((place) => join(place, name)).find(existsSync);
  if (!found) throw new Error(`${importer} needs ${name}, which isn't installed`);
  return found;
}

function sectionOf(folder: string): string {
  const { name, version, license } = manifestOf(folder);
  const files = readdirSync(folder).filter((file) => /^(licen[sc]e|copying|notice)(\.\w+)?$/i.test(file));
  if (files.length === 0) throw new Error(`${name} is in the package, but has no licence text`);
  const texts = [...files, ...(FURTHER_TEXTS[name] ?? [])].map((file) =>
    readFileSync(join(folder, file), 'utf8').trim(),
  );
  return [`## ${name} ${version} (${license})`, ...texts].join('\n\n');
}
