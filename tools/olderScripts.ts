/**
 * The scripts of `src/older`: variants of page modules that no start page loads. Each is built as a classic script that
 * a host's own start page may load after the runtime; it uses the running page's modules (`src/start/shared.ts`).
 */
import { readdirSync, readFileSync } from 'node:fs';
import { basename, relative, resolve } from 'node:path';
import { build, type Plugin } from 'vite';

const FOLDER = 'src/older';
/** The global of the runtime's script. */
export const RUNTIME = 'quorvel';

export function olderScripts(): Plugin {
  return {
    name: 'quorvel-older-scripts',
    apply: 'build',
    async closeBundle() {
      const sources = readdirSync(FOLDER).filter((name) => name.endsWith('.ts') && !name.includes('.test.'));
      for (const source of sources) await buildScript(source);
    },
  };
}

const buildScript = (source: string) =>
  build({
    configFile: false,
    publicDir: false,
    logLevel: 'warn',
    plugins: [runningModules()],
    build: {
      outDir: 'dist/www/js/older',
      emptyOutDir: false,
      target: 'chrome95',
      rolldownOptions: {
        input: `${FOLDER}/${source}`,
        output: {
          format: 'iife',
          entryFileNames: `${basename(source, '.ts')}.js`,
          globals: (id: string) => `${RUNTIME}.modules[${JSON.stringify(id)}]`,
        },
      },
    },
  });

/** Leads every import from another room to the module of the running page. */
function runningModules(): Plugin {
  const shared = readFileSync('src/start/shared.ts', 'utf8');
  return {
    name: 'quorvel-running-modules',
    enforce: 'pre',
    resolveId(source, importer) {
      if (!importer || !source.startsWith('../')) return null;
      const id = relative('src', resolve(importer, '..', source)).replaceAll('\\', '/');
      if (!shared.includes(`'${id}':`))
        throw new Error(`${importer} uses ${id}, which src/start/shared.ts lacks`);
      return { id, external: true };
    },
  };
}
