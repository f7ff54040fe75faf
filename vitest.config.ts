import { playwright } from '@vitest/browser-playwright';
import { defineConfig } from 'vitest/config';
import { standIns } from './preview/plugin';
import { findChromium } from './tools/chromium.js';

const chromium = findChromium();

export default defineConfig({
  publicDir: false,
  test: {
    reporters: ['default', './test/closingLine.ts'],
    projects: [
      {
        plugins: [standIns()],
        publicDir: false,
        optimizeDeps: {
          include: [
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
          testTimeout: 20_000,
          // Some tests wait for the runtime's own timers, which a busy build server may hold up.
          retry: 2,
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
          include: ['test/**/*.test.ts', 'tools/**/*.test.js'],
          environment: 'node',
          testTimeout: 60_000,
          env: { CHROMIUM: chromium },
        },
      },
    ],
  },
});
