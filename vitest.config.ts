import { parseArgs } from 'node:util';
import { playwright } from '@vitest/browser-playwright';
import { defineConfig } from 'vitest/config';
import { standIns } from './preview/plugin';
import { findChromium } from './tools/chromium.js';

const chromium = findChromium();

// Vitest doesn't hand this option on to a project in the browser, which would open a page for every core.
const { maxWorkers } = parseArgs({ options: { maxWorkers: { type: 'string' } }, strict: false }).values;

declare module 'vitest' {
  interface ProvidedContext {
    /** How long (ms) a test waits for what it expects. */
    patience: number;
  }
}

export default defineConfig({
  publicDir: false,
  test: {
    // On a crowded machine a sound test may wait long. A developer who runs one room wants to hear of a fault at once.
    provide: { patience: Number(process.env.TEST_PATIENCE) || 60_000 },
    reporters: ['default', './test/closingLine.ts'],
    // Beside other work the browser has needed more than the usual minute for its first page. Only this place counts.
    browser: { connectTimeout: 300_000 },
    projects: [
      {
        plugins: [standIns()],
        publicDir: false,
        // Every library of the runtime: one that Vite finds only in mid-run reloads the page under a test.
        optimizeDeps: {
          include: [
            '@likecoin/epub-ts',
            'dompurify',
            'sortablejs',
            'fflate',
            'swiper',
            'swiper/modules',
            '@noble/ciphers/aes.js',
            '@noble/ciphers/utils.js',
          ],
        },
        test: {
          name: 'runtime',
          include: ['src/**/*.test.ts', 'preview/**/*.test.ts'],
          setupFiles: ['test/setup.ts'],
          // Limits only end a test that hangs: on a crowded machine a sound one takes twenty times as long as alone.
          testTimeout: 120_000,
          hookTimeout: 120_000,
          ...(typeof maxWorkers === 'string' && { maxWorkers }),
          browser: {
            enabled: true,
            headless: true,
            provider: playwright({ launchOptions: { executablePath: chromium } }),
            instances: [{ browser: 'chromium', viewport: { width: 390, height: 844 } }],
            screenshotFailures: false,
          },
        },
      },
      {
        test: {
          name: 'package',
          // After the other project: side by side, their browsers take each other's time.
          sequence: { groupOrder: 1 },
          include: ['test/**/*.test.ts', 'tools/**/*.test.js'],
          environment: 'node',
          testTimeout: 60_000,
          env: { CHROMIUM: chromium },
        },
      },
    ],
  },
});
