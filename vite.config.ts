import { defineConfig } from 'vite';
import { previewPage, standIns } from './preview/plugin';
import { buildExtraScripts, RUNTIME } from './tools/extraScripts';
import { appPackage } from './tools/package';
import { buildReadingPage } from './tools/readingPage';

export default defineConfig({
  publicDir: false,
  plugins: [appPackage(), buildExtraScripts(), buildReadingPage(), standIns(), previewPage()],
  build: {
    outDir: 'dist/www',
    target: 'chrome95',
    // What the libraries in the script ask to be told.
    license: { fileName: 'licences.md' },
    rolldownOptions: {
      input: 'src/start/main.ts',
      // The start pages are loaded from file addresses, where module scripts don't load.
      output: { format: 'iife', name: RUNTIME, exports: 'named', entryFileNames: 'js/quorvel.js' },
      preserveEntrySignatures: 'strict',
    },
  },
});
