/**
 * npm run bench: the size of the package, how fast a start and a tap are on a slow phone (the processor slowed four
 * times), and how long a user waits for a slow service. `npm run bench -- home late` runs only these measures.
 *
 * Beside each time of the slow phone stands that of the same markup put by a bare innerHTML into a start page without
 * the runtime, which hasn't shown it before either. The two take turns, so that a busy machine slows both.
 */
import { readdirSync } from 'node:fs';
import { cpus, loadavg } from 'node:os';
import { runnerImport } from 'vite';
import { measureDirectory } from './bench/directory.js';
import { measureHome, measureList, measureTap } from './bench/frame.js';
import { measureFood, measureNews } from './bench/modules.js';
import { browser, PACKAGE, SLOWED } from './bench/phone.js';
import { findChromium } from './chromium.js';
import { startPageSize, zippedSize } from './sizes.js';

const RUNS = Number(process.env.RUNS ?? 11);
const measures = {
  home: measureHome,
  tap: measureTap,
  list: measureList,
  food: measureFood,
  news: measureNews,
  directory: measureDirectory,
};
const asked = process.argv.slice(2);
const named = asked.length > 0 ? asked : ['late', ...Object.keys(measures)];
const timed = named.filter((name) => name !== 'late');

reportSizes();
if (named.includes('late')) await reportLateReplies();
if (timed.length > 0) await reportTimes(timed);
console.log(`Load of the machine: ${loadavg()[0].toFixed(1)} on ${cpus().length} cores`);
await browser.close();

function reportSizes() {
  console.log('Size (gzip)');
  const line = (name, bytes) =>
    console.log(`  ${name.padEnd(56)} ${(bytes / 1000).toFixed(1).padStart(7)} kB`);
  const files = readdirSync(PACKAGE, { recursive: true }).sort();
  for (const file of files.filter((file) => /\.(js|css)$/.test(file))) line(file, zippedSize(PACKAGE, file));
  for (const page of files.filter((file) => /^index\d?\.html$/.test(file)))
    line(`${page} with all that it loads`, startPageSize(PACKAGE, page));
}

/** The replies in a row are the same on any machine; the seconds also hold what a busy one needs. */
async function reportLateReplies() {
  process.env.CHROMIUM = findChromium();
  const { module } = await runnerImport('./tools/bench/lateReplies.ts', { logLevel: 'error' });
  console.log(
    `\n${`Each reply ${module.LATE / 1000} s late, a user is signed in`.padEnd(58)} replies in a row   seconds`,
  );
  for (const [name, { inARow, seconds }] of Object.entries(await module.measureLateReplies()))
    console.log(`  ${name.padEnd(56)} ${String(inARow).padStart(16)} ${seconds.toFixed(1).padStart(9)}`);
}

async function reportTimes(names) {
  console.log(
    `\n${`Time in ms, the processor slowed ${SLOWED} times, median of ${RUNS}`.padEnd(60)} runtime   innerHTML   ratio`,
  );
  for (const name of names) await report(measures[name]);
  console.log(
    '\nWaits of the runtime of 20 ms or less are left out, also the 10 ms between a tap and its page.',
  );
}

/** Prints the medians of a measure: for each name the time of the runtime and, if there is one, of the bare markup. */
async function report(measure) {
  const results = [];
  for (let i = 0; i < RUNS; i++) results.push(await measure());
  for (const name of Object.keys(results[0])) {
    const [runtime, bare] = [0, 1].map(
      (column) => results.map((result) => result[name][column]).sort((a, b) => a - b)[RUNS >> 1],
    );
    const columns = bare ? [bare.toFixed(1).padStart(11), (runtime / bare).toFixed(2).padStart(7)] : [];
    console.log(`  ${name.padEnd(56)} ${[runtime.toFixed(1).padStart(9), ...columns].join(' ')}`);
  }
}
