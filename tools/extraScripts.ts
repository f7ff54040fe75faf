/**
 * Builds the scripts of `src/start/extraScripts.ts` as classic scripts. Each bundles what only it uses. Every module
 * that the runtime holds too is taken from the running page, so that state and stores exist once; the runtime's script
 * hands out exactly the names that the scripts import.
 */
import { relative, resolve } from 'node:path';
import { build, type Plugin, parseSync, type Rolldown } from 'vite';
import { extraScripts } from '../src/start/extraScripts';

/** The global of the runtime's script. */
export const RUNTIME = 'quorvel';
const SHARED = resolve('src/start/shared.ts');
/** A module that re-exports the wanted names of another. */
const EXCERPT = '\0excerpt:';

export function buildExtraScripts(): Plugin {
  let runtime = new Set<string>();
  let wanted = new Map<string, Set<string>>();
  return {
    name: 'quorvel-extra-scripts',
    apply: 'build',
    enforce: 'pre',
    async buildStart() {
      runtime = await modulesOf('start/main.ts');
      wanted = await namesWanted(runtime);
    },
    resolveId: (id) => (id.startsWith(EXCERPT) ? id : null),
    load(id) {
      if (resolve(id) === SHARED) return sharedTable([...wanted.keys()]);
      if (!id.startsWith(EXCERPT)) return null;
      const place = id.slice(EXCERPT.length);
      const names = [...(wanted.get(place) ?? [])];
      return `export ${names.includes('*') ? '*' : `{ ${names} }`} from ${JSON.stringify(resolve('src', place))};`;
    },
    async closeBundle() {
      const globals = (place: string) => `${RUNTIME}.modules[${JSON.stringify(place)}]`;
      for (const { entry, file } of Object.values(extraScripts))
        await bundle(entry, leaveOut(runtime), { format: 'iife', entryFileNames: file, globals });
    },
  };
}

const sharedTable = (places: string[]): string =>
  `${places.map((place, at) => `import * as m${at} from ${JSON.stringify(EXCERPT + place)};`).join('\n')}
   export const modules = { ${places.map((place, at) => `${JSON.stringify(place)}: m${at}`)} };`;

const placeOf = (id: string): string => relative('src', id).replaceAll('\\', '/');

async function modulesOf(entry: string): Promise<Set<string>> {
  const places = new Set<string>();
  await bundle(entry, { name: 'quorvel-graph', moduleParsed: ({ id }) => void places.add(placeOf(id)) });
  return places;
}

/** What the scripts still import once their unused code is gone, by module. */
async function namesWanted(runtime: Set<string>): Promise<Map<string, Set<string>>> {
  const wanted = new Map<string, Set<string>>();
  for (const { entry } of Object.values(extraScripts)) {
    const { module } = parseSync('script.js', await bundle(entry, leaveOut(runtime)));
    for (const { moduleRequest, entries } of module.staticImports) {
      for (const { importName } of entries) {
        const place = moduleRequest.value;
        // A classic script can't tell a default export from its module.
        if (importName.kind === 'Default') throw new Error(`${entry} needs a named export of ${place}`);
        wanted.set(place, (wanted.get(place) ?? new Set<string>()).add(importName.name ?? '*'));
      }
    }
  }
  return wanted;
}

const leaveOut = (runtime: Set<string>): Plugin => ({
  name: 'quorvel-running-modules',
  enforce: 'pre',
  async resolveId(source, importer) {
    const found = importer && (await this.resolve(source, importer));
    const place = found ? placeOf(found.id) : '';
    return runtime.has(place) ? { id: place, external: true, moduleSideEffects: false } : null;
  },
});

/** The code of a script. With `output` it is written into the package; without, it is only looked at. */
async function bundle(entry: string, plugin: Plugin, output?: Rolldown.OutputOptions): Promise<string> {
  const result = await build({
    configFile: false,
    publicDir: false,
    logLevel: 'warn',
    plugins: [plugin],
    build: {
      outDir: 'dist/www/js',
      emptyOutDir: false,
      write: Boolean(output),
      minify: Boolean(output),
      chunkSizeWarningLimit: Number.POSITIVE_INFINITY,
      target: 'chrome95',
      rolldownOptions: { input: `src/${entry}`, output: output ?? {}, makeAbsoluteExternalsRelative: false },
    },
  });
  return (result as Rolldown.RolldownOutput).output[0].code;
}
