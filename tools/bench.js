/**
 * npm run bench: the size of the package, and how fast a start and a tap are on a slow phone (the processor slowed
 * four times), each beside the same markup put into the page by a bare innerHTML in the same run.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { gzipSync } from 'node:zlib';
import { chromium } from 'playwright';
import { findChromium } from './chromium.js';

const RUNS = 7;
const SLOWED = 4;

console.log('Size (gzip)');
for (const folder of ['js', 'css']) {
  for (const name of readdirSync(join('dist/www', folder))) {
    const bytes = gzipSync(readFileSync(join('dist/www', folder, name))).length;
    console.log(`  ${`${folder}/${name}`.padEnd(40)} ${(bytes / 1000).toFixed(1).padStart(7)} kB`);
  }
}

const browser = await chromium.launch({
  executablePath: findChromium(),
  args: ['--allow-file-access-from-files'],
});
console.log(
  `\nTime in ms, the processor slowed ${SLOWED} times, median of ${RUNS}   runtime   innerHTML   ratio`,
);
await report('deviceready to the drawn home, 60 entries', measureHome);
await report('tap to the drawn page', measureTap);
await report('list of 1,000 rows', measureList);
await browser.close();

async function report(name, measure) {
  const results = [];
  for (let i = 0; i < RUNS; i++) results.push(await measure());
  const median = (key) => results.map((result) => result[key]).sort((a, b) => a - b)[RUNS >> 1];
  const [runtime, bare] = [median('runtime'), median('bare')];
  const columns = [
    runtime.toFixed(1).padStart(9),
    bare.toFixed(1).padStart(11),
    (runtime / bare).toFixed(2).padStart(7),
  ];
  console.log(`  ${name.padEnd(58)}${columns.join(' ')}`);
}

/** A home of 60 entries; the fixed waits that a start keeps are cut to nothing. */
async function measureHome() {
  const page = await openPhone(60, true);
  const result = await page.evaluate(async () => {
    const holder = document.getElementById('contentHolder1');
    const start = performance.now();
    document.dispatchEvent(new Event('deviceready'));
    while (!holder.querySelector('a')) await new Promise((resolve) => requestAnimationFrame(resolve));
    holder.getBoundingClientRect();
    const runtime = performance.now() - start;
    return { runtime, bare: window.bareTime(holder) };
  });
  await page.close();
  return result;
}

async function measureTap() {
  const page = await openPhone(60, true);
  const result = await page.evaluate(async () => {
    document.dispatchEvent(new Event('deviceready'));
    const home = document.getElementById('contentHolder1');
    while (!home.querySelector('a')) await new Promise((resolve) => requestAnimationFrame(resolve));
    const holder = document.getElementById('contentHolder');
    const start = performance.now();
    home.querySelector('a').click();
    while (!holder.firstChild) await new Promise((resolve) => setTimeout(resolve));
    holder.getBoundingClientRect();
    const runtime = performance.now() - start;
    return { runtime, bare: window.bareTime(holder) };
  });
  await page.close();
  return result;
}

/** A page module's long list, drawn through `appendHtml`. */
async function measureList() {
  const page = await openPhone(4, true);
  const result = await page.evaluate(async () => {
    document.dispatchEvent(new Event('deviceready'));
    await new Promise((resolve) => setTimeout(resolve, 300));
    const rows = Array.from(
      { length: 1000 },
      (_, i) => `<a class="audio_list" href="#"><i class="icon-star"></i><span>Row ${i}</span></a>`,
    ).join('');
    const holder = document.getElementById('contentHolder2');
    const start = performance.now();
    window.appendHtml(rows, 2, 2);
    holder.getBoundingClientRect();
    const runtime = performance.now() - start;
    return { runtime, bare: window.bareTime(holder) };
  });
  await page.close();
  return result;
}

async function openPhone(entries, noWaits) {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  const list = (item) => Array.from({ length: entries }, (_, i) => item(i)).join(',');
  const shipped = readFileSync('public/quorvel.xml', 'utf8');
  const definition = shipped
    .replace(/<layout>.*?<\/layout>/, '<layout>list</layout>')
    .replace(/<pageid>.*?<\/pageid>/, `<pageid>${list(() => 'textpage')}</pageid>`)
    .replace(/<pageNewid>.*?<\/pageNewid>/, `<pageNewid>${list((i) => `Entry ${i}`)}</pageNewid>`)
    .replace(/<iconName>.*?<\/iconName>/, `<iconName>${list(() => 'icon-home')}</iconName>`);
  await page.route(/quorvel\.xml/, (route) => route.fulfill({ body: definition, contentType: 'text/xml' }));
  await page.route('http*://**', (route) => route.abort());
  await page.addInitScript((cutWaits) => {
    const later = window.setTimeout;
    if (cutWaits) window.setTimeout = (step, delay, ...rest) => later(step, delay > 20 ? delay : 0, ...rest);
    window.toaster = { SinglePageCheck: () => true, getLoginStatus: () => '' };
    window.hostReceiver = { request() {}, plugin() {} };
    /** The same markup, put into an empty element of the same size and look. */
    window.bareTime = (holder) => {
      const [markup, bare] = [holder.innerHTML, holder.cloneNode()];
      holder.replaceWith(bare);
      bare.getBoundingClientRect();
      const start = performance.now();
      bare.innerHTML = markup;
      bare.getBoundingClientRect();
      return performance.now() - start;
    };
  }, noWaits);
  await page.goto(`${pathToFileURL('dist/www').href}/index.html`);
  const slow = await page.context().newCDPSession(page);
  await slow.send('Emulation.setCPUThrottlingRate', { rate: SLOWED });
  return page;
}
