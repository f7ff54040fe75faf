/**
 * npm run bench: the size of the package, and how fast a start and a tap are on a slow phone (the processor slowed
 * four times). `npm run bench -- home tap` runs only these measures.
 *
 * Beside each time stands that of the same markup put by a bare innerHTML into a start page without the runtime, which
 * hasn't shown it before either. The two take turns, so that a busy machine slows both.
 */
import { readdirSync } from 'node:fs';
import { cpus, loadavg } from 'node:os';
import { measureDirectory } from './bench/directory.js';
import { measureHome, measureList, measureTap } from './bench/frame.js';
import { measureFood, measureNews } from './bench/modules.js';
import { browser, PACKAGE, SLOWED } from './bench/phone.js';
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

reportSizes();
console.log(
  `\n${`Time in ms, the processor slowed ${SLOWED} times, median of ${RUNS}`.padEnd(60)} runtime   innerHTML   ratio`,
);
for (const name of asked.length > 0 ? asked : Object.keys(measures)) await report(measures[name]);
console.log(
  '\nWaits of the runtime of 20 ms or less are left out, also the 10 ms between a tap and its page.',
);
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
