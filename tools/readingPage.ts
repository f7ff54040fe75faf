/** Builds the script of the EPUB reading page. It shares nothing with the runtime's, which that page doesn't load. */
import { build, type Plugin } from 'vite';
import { READING_PAGE } from '../src/reading/epub/readingPage';
import { writeLicences } from './licences';
import { SCRIPT_TARGET } from './oldestWebView';

export const buildReadingPage = (): Plugin => ({
  name: 'quorvel-reading-page',
  apply: 'build',
  async closeBundle() {
    await build({
      configFile: false,
      publicDir: false,
      logLevel: 'warn',
      plugins: [writeLicences()],
      build: {
        outDir: 'dist/www',
        emptyOutDir: false,
        target: SCRIPT_TARGET,
        rolldownOptions: {
          input: 'src/reading/epubload.ts',
          output: { format: 'iife', entryFileNames: `${READING_PAGE}.js` },
        },
      },
    });
  },
});
