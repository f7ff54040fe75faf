/**
 * Contact sheets of the built demo app (`npm run build` first): six labelled phones a picture, in a folder.
 *
 *   node tools/sheets.js out                                every page, with the screens that one tap opens from it
 *   node tools/sheets.js out menu quiz:2 --depth 3          these page types (":2": the second entry), two taps deep
 *   node tools/sheets.js out "ecommerce > .card:2 > down"   one road, with a picture after each step
 *   node tools/sheets.js out home --layout list,matrix,slidemenu --lang en,sa --width 390,320 --theme light,dark
 *
 * A step is the operation that a tap calls, a selector (it starts with "#", "." or "["), "down" (scrolls on) or "back".
 * "#id=text" types; a tap on an operation fills the empty fields first. A step with a "-" before it gets no picture.
 * --guest: nobody is signed in; --script name loads an extra script; --set name=value changes a setting of the
 * definition; --rows 2 puts twelve phones on a sheet. Controls without a name or a pressed look, or under 44 px, are listed on the way.
 */
import { runnerImport } from 'vite';
import { findChromium } from './chromium.js';

process.env.CHROMIUM = findChromium();
const { module } = await runnerImport('./tools/sheets/makeSheets.ts', { logLevel: 'error' });
await module.makeSheets(process.argv.slice(2));
process.exit(0);
