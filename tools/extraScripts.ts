/**
 * Builds the scripts of `src/start/extraScripts.ts` as classic scripts. Each bundles what only it uses. Every module
 * that the runtime holds too is taken from the running page, so that state and stores exist once; the runtime's script
 * hands out exactly what the scripts import, as one list: by their names they would cost every start 3 kB. So a script
 * fits only the runtime that it was built with.
 */
import { relative, resolve } from 'node:path';
import { build, type Plugin, parseSync, type Rolldown } from 'vite';
import { extraScripts } from '../src/start/extraScripts';
import { writeLicences } from './licences';
import { SCRIPT_TARGET } from './oldestWebView';

/** The global of the runtime's script. */
export const RUNTIME = 'quorvel';
const SHARED = resolve('src/start/shared.ts');

/** An export of a module of the runtime, which is known by its place below `src`. */
interface Shared {
  place: string;
  name: string;
}

export function buildExtraScripts(): Plugin {
  let scripts: { entry: string; file: string; code: string }[] = [];
  let shared: Shared[] = [];
  return {
    name: 'quorvel-extra-scripts',
    apply: 'build',
    enforce: 'pre',
    async buildStart() {
      const runtime = await modulesOf('start/main.ts');
      scripts = await Promise.all(
        Object.values(extraScripts).map(async (script) => ({
          ...script,
          code: await bundle(script.entry, leaveOut(runtime)),
        })),
      );
      shared = [
        ...new Map(scripts.flatMap(importsOf).map((one) => [`${one.place} ${one.name}`, one])).values(),
      ];
    },
    load(id) {
      if (resolve(id) !== SHARED) return null;
      const lines = shared.map(({ place, name }, at) => `import { ${name} as $${at} } from '../${place}';`);
      return `${lines.join('\n')}\nexport const shared = [${shared.map((_, at) => `$${at}`)}];`;
    },
    async closeBundle() {
      for (const { entry, file, code } of scripts) {
        const output = { format: 'iife', entryFileNames: file, globals: { [RUNTIME]: RUNTIME } } as const;
        await bundle(entry, linkToRuntime(code, shared), output);
      }
    },
  };
}

const placeOf = (id: string): string => relative('src', id).replaceAll('\\', '/');

async function modulesOf(entry: string): Promise<Set<string>> {
  const places = new Set<string>();
  await bundle(entry, { name: 'quorvel-graph', moduleParsed: ({ id }) => void places.add(placeOf(id)) });
  return places;
}

/** What a script still imports once its unused code is gone. */
function importsOf({ entry, code }: { entry: string; code: string }): Shared[] {
  return parseSync('script.js', code).module.staticImports.flatMap(({ moduleRequest, entries }) =>
    entries.map(({ importName: { name } }) => {
      if (!name) throw new Error(`${entry} needs a named export of ${moduleRequest.value}`);
      return { place: moduleRequest.value, name };
    }),
  );
}

/** Takes a script's bundled code for its entry, and leads each of its imports to its place in the runtime's list. */
const linkToRuntime = (code: string, shared: Shared[]): Plugin => ({
  name: 'quorvel-link',
  enforce: 'pre',
  resolveId(source, importer) {
    if (source === RUNTIME) return { id: RUNTIME, external: true };
    return importer ? `\0shared:${source}` : '\0script';
  },
  load(id) {
    if (id === '\0script') return code;
    if (!id.startsWith('\0shared:')) return null;
    const names = shared.flatMap(({ place, name }, at) =>
      id === `\0shared:${place}` ? `${name} = shared[${at}]` : [],
    );
    return `import { shared } from '${RUNTIME}';\nexport const ${names};`;
  },
});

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
    plugins: [plugin, writeLicences()],
    build: {
      outDir: 'dist/www/js',
      emptyOutDir: false,
      write: Boolean(output),
      minify: Boolean(output),
      chunkSizeWarningLimit: Number.POSITIVE_INFINITY,
      target: SCRIPT_TARGET,
      rolldownOptions: {
        input: `src/${entry}`,
        output: output ?? {},
        makeAbsoluteExternalsRelative: false,
        // Else each script would read the whole list, also what only another script needs.
        treeshake: { propertyReadSideEffects: false },
      },
    },
  });
  return (result as Rolldown.RolldownOutput).output[0].code;
}
