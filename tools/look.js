/**
 * Takes a picture of a screen of the demo app, for a look at what a change does:
 *
 *   node tools/look.js dist/look.png --layout bottom --size 390x844 --tap "Menu" --tap "Flat white"
 *
 * Each --tap presses what carries that text, or matches that selector (it starts with "#" or "."); --type "#id=text"
 * fills a field; --wait 500 waits.
 * --set name=value changes a setting of the app definition; --script name loads an extra script; --definition file takes
 * another app.
 */
import { readFileSync } from 'node:fs';
import { chromium } from 'playwright';
import { createServer } from 'vite';
import { findChromium } from './chromium.js';

const [file, ...rest] = process.argv.slice(2);
const options = [];
for (let i = 0; i < rest.length; i += 2) options.push([rest[i].replace('--', ''), rest[i + 1]]);
const option = (name, otherwise) => options.find(([key]) => key === name)?.[1] ?? otherwise;

const changes = Object.fromEntries(
  options.filter(([key]) => key === 'set').map(([, pair]) => pair.split(/=(.*)/s)),
);
const definition = option('definition') && readFileSync(option('definition'), 'utf8');
const setting = (name) => option(name) ?? new RegExp(`(?<=<${name}>)[^<]*`).exec(definition)?.[0];
const [layout, lang] = [setting('layout'), setting('lang')];
if (layout) changes.layout = layout;
if (lang) changes.lang = lang;
const page =
  layout === 'slidemenu' ? (lang === 'sa' ? 'index4' : 'index2') : lang === 'sa' ? 'index3' : 'index';
const [width, height] = option('size', '390x844').split('x').map(Number);

const server = await createServer({ server: { port: 0, hmr: false, watch: null }, logLevel: 'error' });
await server.listen();
const root = `http://localhost:${server.httpServer.address().port}/phone/look`;
await fetch(`${root}/control`, {
  method: 'POST',
  body: JSON.stringify({ changes, script: option('script'), definition }),
});

const browser = await chromium.launch({ executablePath: findChromium() });
const phone = await browser.newPage({ viewport: { width, height }, deviceScaleFactor: 2, hasTouch: true });
// The web's fonts are out of reach in many places, and no phone asks for a page's icon.
const isExpected = (address) => /favicon|fonts\.g/.test(address);
phone.on('console', (message) => {
  const { url } = message.location();
  if (message.type() === 'error' && !isExpected(url)) console.log('console:', message.text(), url);
});
phone.on('pageerror', (error) => console.log('error:', error.message));
const steps = {
  wait: (time) => phone.waitForTimeout(Number(time)),
  async tap(target) {
    const found = /^[#.]/.test(target) ? phone.locator(target) : phone.getByText(target, { exact: true });
    await found.filter({ visible: true }).first().click({ timeout: 3000 });
    await phone.waitForTimeout(400);
  },
  async type(pair) {
    const [field, text] = pair.split(/=(.*)/s);
    await phone.locator(field).filter({ visible: true }).first().fill(text);
  },
};
// Beside other work the first load has needed more than the usual half minute.
await phone.goto(`${root}/${page}.html`, { timeout: 300_000 });
await phone.waitForTimeout(1200);
for (const [key, value] of options) await steps[key]?.(value);
await phone.waitForTimeout(500);
await phone.screenshot({ path: file });
await browser.close();
await server.close();
process.exit(0);
