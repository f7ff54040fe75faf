import { defineConfig } from 'vite';
import { previewPage, standIns } from './preview/plugin';
import { compileEarly } from './tools/compiledEarly';
import { buildExtraScripts, RUNTIME } from './tools/extraScripts';
import { writeLicences } from './tools/licences';
import { SCRIPT_TARGET } from './tools/oldestWebView';
import { appPackage } from './tools/package';
import { packTexts } from './tools/packedTexts';
import { buildReadingPage } from './tools/readingPage';

export default defineConfig({
  publicDir: false,
  plugins: [
    appPackage(),
    packTexts(),
    compileEarly(),
    buildExtraScripts(),
    buildReadingPage(),
    writeLicences(),
    standIns(),
    previewPage(),
  ],
  build: {
    outDir: 'dist/www',
    target: SCRIPT_TARGET,
    // The runtime is one script on purpose; test/package/size.test.ts holds its limit.
    chunkSizeWarningLimit: Number.POSITIVE_INFINITY,
    rolldownOptions: {
      // The plugins draw the pictures and build the other scripts: most of the time is rightly theirs.
      checks: { bundlerTimings: false },
      input: 'src/start/main.ts',
      // The start pages are loaded from file addresses, where module scripts don't load.
      output: { format: 'iife', name: RUNTIME, exports: 'named', entryFileNames: 'js/quorvel.js' },
      preserveEntrySignatures: 'strict',
    },
  },
});
