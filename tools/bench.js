/**
 * npm run bench: the size of the package, and how fast a start and a tap are on a slow phone (the processor slowed
 * four times).
 *
 * Beside each time stands that of the same markup put by a bare innerHTML into a start page without the runtime, which
 * hasn't shown it before either.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { gzipSync } from 'node:zlib';
import { chromium } from 'playwright';
import { findChromium } from './chromium.js';

/** Another build can be measured too: node tools/bench.js folder */
const PACKAGE = process.argv[2] ?? 'dist/www';
const RUNS = 11;
const SLOWED = 4;

reportSizes();
const browser = await chromium.launch({
  executablePath: findChromium(),
  args: ['--allow-file-access-from-files'],
});
console.log(
  `\nTime in ms, the processor slowed ${SLOWED} times, median of ${RUNS}  runtime   innerHTML   ratio`,
);
await report(measureHome);
await report(measureTap);
await report(measureList);
await report(measureDirectory);
await browser.close();

function reportSizes() {
  console.log('Size (gzip)');
  const line = (name, bytes) =>
    console.log(`  ${name.padEnd(56)} ${(bytes / 1000).toFixed(1).padStart(7)} kB`);
  const start = readFileSync(join(PACKAGE, 'index.html'), 'utf8');
  let loaded = 0;
  for (const folder of ['js', 'css']) {
    for (const { name: file } of files(folder)) {
      const bytes = gzipSync(readFileSync(join(PACKAGE, folder, file))).length;
      if (start.includes(`"${folder}/${file}"`)) loaded += bytes;
      line(`${folder}/${file}`, bytes);
    }
  }
  line('What a start page loads', loaded);
}

function files(folder) {
  return readdirSync(join(PACKAGE, folder), { withFileTypes: true }).filter((entry) => entry.isFile());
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

/** The reading of the definition is a start's own; bare markup has nothing like it. */
async function measureHome() {
  const phone = await openPhone(60);
  const { read, drawn } = await phone.evaluate(() =>
    window.timeOf('#contentHolder1', () => document.dispatchEvent(new Event('deviceready'))),
  );
  const markup = await phone.evaluate(() => document.body.innerHTML);
  await phone.close();
  return {
    'ready event to the definition read': [read],
    'definition read to the drawn home, 60 entries': [drawn - read, await timeOfMarkup('body', markup)],
  };
}

async function measureTap() {
  const phone = await openPhone(60);
  await startHome(phone);
  const { drawn } = await phone.evaluate(() =>
    window.timeOf('#contentHolder', () => document.querySelector('#contentHolder1 a').click()),
  );
  return { 'tap to the drawn page': [drawn, await timeOfLastScreen(phone, '#contentHolder')] };
}

/** A page module's long list, drawn through `appendHtml`. */
async function measureList() {
  const phone = await openPhone(4);
  await startHome(phone);
  const { drawn } = await phone.evaluate(() => {
    const row = (i) => `<a class="audio_list" href="#"><i class="icon-star"></i><span>Row ${i}</span></a>`;
    const rows = Array.from({ length: 1000 }, (_, i) => row(i)).join('');
    return window.timeOf('#contentHolder2', () => window.appendHtml(rows, 2, 2));
  });
  return { 'list of 1,000 rows': [drawn, await timeOfLastScreen(phone, '#contentHolder2')] };
}

/** The longest reply that the directory asks for, ordered by distance: its list, a listing, and a swipe to the next. */
async function measureDirectory() {
  const phone = await openPhone(4);
  const reply = directoryReply(3000);
  const body = `<reply><return>${reply.replaceAll('<', '&lt;')}</return></reply>`;
  await phone.route(/directory-soap/, (route) =>
    route.fulfill({ body, headers: { 'Access-Control-Allow-Origin': '*' } }),
  );
  await startHome(phone);
  const times = await phone.evaluate(timeDirectory, reply);
  await phone.evaluate(() => window.onBackKeyDown());
  await phone.waitForTimeout(600);
  return {
    'directory of 3,000 listings: request to the drawn list': [times.list],
    '  longest standstill in that; bare: parsing in one go': [times.standstill, times.parsed],
    '  drawing it again, as its filter does': [times.again, await timeOfLastScreen(phone, '#contentHolder2')],
    '  tap to the drawn listing': [times.detail],
    '  swipe to the next listing': [times.swipe],
  };
}

/** Runs in the page. */
async function timeDirectory(reply) {
  const on = { dirMapDisplay: true, reviewSetting: true, listingShare: true, checkonEnable: true };
  Object.assign(sessionStorage, on, { localLatitude: 53.27, localLongitude: -9.05 });
  const settled = () => new Promise((go) => requestAnimationFrame(() => setTimeout(go, 400)));
  const timeOf = async (step) => {
    await settled();
    const start = performance.now();
    await step();
    document.body.getBoundingClientRect();
    return performance.now() - start;
  };
  const tasks = [0];
  const watcher = new PerformanceObserver((seen) =>
    tasks.push(...seen.getEntries().map((task) => task.duration)),
  );
  watcher.observe({ type: 'longtask' });
  const list = await timeOf(() => window.createDirSubDetailService('distance', '1', 2));
  await settled();
  watcher.disconnect();
  return {
    list,
    standstill: Math.max(...tasks),
    again: await timeOf(() => window.createDirSubDetailService('distance', '1', 2, 'internalSearch')),
    detail: await timeOf(() => window.createServiceDetail(1, 1500, 1500, 1500)),
    swipe: await timeOf(() => document.querySelector('.ui-pane-track').swiper.slideNext(0)),
    parsed: await timeOf(() => new DOMParser().parseFromString(reply, 'text/xml')),
  };
}

function directoryReply(listings) {
  const record = (_, i) =>
    `<record><listId>${i}</listId><header>Place ${i}</header><summary>A sentence about the place.</summary>
<detail>${'Some more words about it. '.repeat(10)}</detail><image>images/logo.png</image><dirRating>4.5</dirRating>
<serAddressText>Address</serAddressText><serAddressFull>${i} Quay Street</serAddressFull>
<serlatitude>${(53 + ((i * 37) % 1000) / 1000).toFixed(5)}</serlatitude><serlongitude>-9.05000</serlongitude>
<call><callLink>555 ${i}</callLink></call><url><externalLink>place.example</externalLink></url></record>`;
  return `<directory>${Array.from({ length: listings }, record).join('')}</directory>`;
}

async function startHome(phone) {
  await phone.evaluate(() => document.dispatchEvent(new Event('deviceready')));
  await phone.waitForSelector('#contentHolder1 a');
  // The steps that follow a start are not the tap's.
  await phone.waitForTimeout(1500);
}

/** The time of the bare markup of the screen that this phone shows; the phone is closed. */
async function timeOfLastScreen(phone, holder) {
  const [markup, around] = await phone.evaluate((selector) => {
    const screen = document.querySelector(selector);
    const inside = screen.innerHTML;
    screen.innerHTML = '';
    return [inside, document.body.innerHTML];
  }, holder);
  await phone.close();
  return timeOfMarkup(holder, markup, around);
}

/** Puts markup into an element of the start page, which may show the rest of a screen already. */
async function timeOfMarkup(holder, markup, around) {
  const page = await openPage((start) => start.replace(/<script.*?<\/script>/g, ''));
  const time = await page.evaluate(
    async ([holder, markup, around]) => {
      if (around) document.body.innerHTML = around;
      await new Promise((painted) => requestAnimationFrame(() => setTimeout(painted)));
      const element = document.querySelector(holder);
      const start = performance.now();
      element.innerHTML = markup;
      element.getBoundingClientRect();
      return performance.now() - start;
    },
    [holder, markup, around],
  );
  await page.close();
  return time;
}

/** A phone with the demo app as a list of so many text pages. The short waits that the runtime keeps are cut to nothing. */
async function openPhone(entries) {
  const list = (item) => Array.from({ length: entries }, (_, i) => item(i)).join(',');
  const lists = {
    layout: 'list',
    pageid: list(() => 'textpage'),
    pageNewid: list((i) => `Entry ${i}`),
    iconName: list(() => 'icon-home'),
  };
  let definition = readFileSync(join(PACKAGE, 'quorvel.xml'), 'utf8');
  for (const [name, value] of Object.entries(lists)) {
    definition = definition.replace(new RegExp(`<${name}>.*?</${name}>`), `<${name}>${value}</${name}>`);
  }
  return openPage((start) => start, definition);
}

async function openPage(change, definition = '') {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  const start = change(readFileSync(join(PACKAGE, 'index.html'), 'utf8'));
  await page.route('http*://**', (route) => route.abort());
  await page.route(/index\.html$/, (route) => route.fulfill({ body: start, contentType: 'text/html' }));
  await page.route(/quorvel\.xml/, (route) => route.fulfill({ body: definition, contentType: 'text/xml' }));
  await page.addInitScript(preparePage);
  await page.goto(`${pathToFileURL(PACKAGE).href}/index.html`);
  // A phone's host takes a moment, too, before it reports that the device is ready.
  await page.waitForTimeout(200);
  const devtools = await page.context().newCDPSession(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWED });
  return page;
}

/** Runs in the page before any other script. */
function preparePage() {
  const later = window.setTimeout;
  window.setTimeout = (step, delay, ...rest) => later(step, delay > 20 ? delay : 0, ...rest);
  window.toaster = { SinglePageCheck: () => true, getLoginStatus: () => '' };
  window.hostReceiver = { request() {}, plugin() {} };

  /** The text of the definition goes into the store as soon as it has been read. */
  const store = Storage.prototype.setItem;
  let readAt = 0;
  Storage.prototype.setItem = function (key, text) {
    if (key === 'xml') readAt ||= performance.now();
    store.call(this, key, text);
  };

  /** How long after a step the definition is read, and the holder filled and laid out. */
  window.timeOf = (holder, step) =>
    new Promise((done) => {
      const start = performance.now();
      new MutationObserver((_, observer) => {
        if (!document.querySelector(`${holder} a, ${holder} p`)) return;
        observer.disconnect();
        document.body.getBoundingClientRect();
        done({ read: readAt - start, drawn: performance.now() - start });
      }).observe(document.querySelector(holder), { childList: true, subtree: true });
      step();
    });
}
