/** The slow phone that the bench measures on, and the bare markup that it compares with. */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { chromium } from 'playwright';
import { findChromium } from '../chromium.js';

/** The setting PACKAGE names another build to measure. */
export const PACKAGE = process.env.PACKAGE ?? 'dist/www';
export const SLOWED = 4;

export const browser = await chromium.launch({
  executablePath: findChromium(),
  args: ['--allow-file-access-from-files'],
});

export async function startHome(phone) {
  await phone.evaluate(() => document.dispatchEvent(new Event('deviceready')));
  await phone.waitForSelector('#contentHolder1 a');
  // The steps that follow a start are not the tap's.
  await phone.waitForTimeout(1500);
}

/** The time of the bare markup of the screen that this phone shows; the phone is closed. */
export async function timeOfLastScreen(phone, holder) {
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
export async function timeOfMarkup(holder, markup, around) {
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

/** A phone with the demo app as a list of so many pages of a type. The runtime's waits of 20 ms or less are left out. */
export async function openPhone(entries, type = 'textpage') {
  const list = (item) => Array.from({ length: entries }, (_, i) => item(i)).join(',');
  const lists = {
    layout: 'list',
    pageid: list(() => type),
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
  const page = await browser.newPage({
    viewport: { width: 390, height: 844 },
    // Without a position, an alert would lie over the home screen.
    permissions: ['geolocation'],
    geolocation: { latitude: 53.27, longitude: -9.05 },
  });
  const start = change(readFileSync(join(PACKAGE, 'index.html'), 'utf8'));
  await page.route('http*://**', (route) => route.abort());
  await page.route(/index\.html$/, (route) => route.fulfill({ body: start, contentType: 'text/html' }));
  await page.route(/quorvel\.xml/, (route) => route.fulfill({ body: definition, contentType: 'text/xml' }));
  await page.addInitScript(preparePage);
  const devtools = await page.context().newCDPSession(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWED });
  await page.goto(`${pathToFileURL(PACKAGE).href}/index.html`);
  // A phone's host takes a moment, too, before it reports that the device is ready.
  await page.waitForTimeout(200);
  return page;
}

/** Runs in the page before any other script. */
function preparePage() {
  const later = window.setTimeout;
  window.setTimeout = (step, delay, ...rest) => later(step, delay > 20 ? delay : 0, ...rest);
  window.toaster = { SinglePageCheck: () => true, getLoginStatus: () => '' };
  window.hostReceiver = { request() {}, plugin() {} };

  /** The language is the first setting that goes into the store once the definition has been read. */
  const store = Storage.prototype.setItem;
  let readAt = 0;
  Storage.prototype.setItem = function (key, text) {
    if (key === 'appLanguageCheck') readAt ||= performance.now();
    store.call(this, key, text);
  };

  let repliedAt = 0;
  const send = XMLHttpRequest.prototype.send;
  XMLHttpRequest.prototype.send = function (body) {
    this.addEventListener('readystatechange', () => {
      repliedAt = performance.now();
    });
    send.call(this, body);
  };

  /** How long after a step the definition is read, the last reply is there, and the holder is filled and laid out. */
  window.timeOf = (holder, step, filling = ':is(a, p)') =>
    new Promise((done, fail) => {
      later(() => fail(new Error(`Nothing was drawn into ${holder}: ${document.body.innerText}`)), 20_000);
      const start = performance.now();
      new MutationObserver((_, observer) => {
        if (!document.querySelector(`${holder} ${filling}`)) return;
        observer.disconnect();
        document.body.getBoundingClientRect();
        done({ read: readAt - start, replied: repliedAt - start, drawn: performance.now() - start });
      }).observe(document.querySelector(holder), { childList: true, subtree: true });
      step();
    });
}
