/** Reads the command line of `tools/sheets.js`, and puts the pictures of each phone that it names on sheets. */
import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { parseArgs } from 'node:util';
import type { Browser } from 'playwright';
import { pictureOf } from '../../preview/demoHome';
import { closePhones, openPhones } from '../../test/package/phone/builtPhone';
import { demoDefinition } from '../demoDefinition';
import { photograph, type Shot } from './photograph';

/**
 * `--rows` multiplies this: two rows put up to twelve shots on a sheet.
 */
const ACROSS = 6;

/** An owner who goes dark changes the demo's colours wherever they stand, also in the sections with their own. */
const DARK: Record<string, string> = {
  '#fbf3e7': '#17151c',
  '#ffffff': '#26232e',
  '#6b3a24': '#26232e',
  '#3a281e': '#f2ede6',
  '#716760': '#bdb6ad',
  '#a94e26': '#f0a868',
  '#5f6b3c': '#b9c98a',
  '#ead9c4': '#3a3645',
  '#f3e2cc': '#3a3645',
};
/**
 * The header bar's white text and icons are shortened to `#fff` first. The second pass matches six
 * digits only, so they stay white, while a `#ffffff` elsewhere becomes `#26232e`. Colours that the
 * table doesn't list pass unchanged.
 */
const darkened = (definition: string): string =>
  definition
    .replace(/(?<=<headerBar(?:Text|Icon)Color>)#ffffff/g, '#fff')
    .replace(/#[0-9a-f]{6}/g, (colour) => DARK[colour] ?? colour);

export async function makeSheets(args: string[]): Promise<void> {
  // `as const` keeps the type the literal `'string'`, which `parseArgs` needs to infer the values.
  const text = (otherwise: string) => ({ type: 'string', default: otherwise }) as const;
  const { values, positionals } = parseArgs({
    // A road that begins with "-" is no option.
    args: args.map((arg) => arg.replace(/^-(?!-)/, ' -')),
    allowPositionals: true,
    options: {
      lang: text('en'),
      width: text('390'),
      theme: text('light'),
      layout: text('list'),
      script: text(''),
      depth: text('2'),
      rows: text('1'),
      guest: { type: 'boolean', default: false },
      set: { type: 'string', multiple: true, default: [] },
    },
  });
  const [folder = 'sheets', ...roads] = positionals;
  // Splits at the first "=" only: `a=b=c` sets `a` to `b=c`.
  const settings = Object.fromEntries(values.set.map((pair) => pair.split(/=(.*)/s)));
  // Every theme with every language and every width: two of each make eight looks, each with
  // sheets of its own. Layouts aren't among them; those of one look share its sheets.
  const looks = values.theme
    .split(',')
    .flatMap((theme) => values.lang.split(',').map((lang) => ({ theme, lang })))
    .flatMap((look) => values.width.split(',').map((width) => ({ ...look, width: Number(width) })));
  mkdirSync(folder, { recursive: true });
  const browser = await openPhones();
  try {
    for (const { theme, lang, width } of looks) {
      const shots: Shot[] = [];
      for (const layout of values.layout.split(',')) {
        // Later entries win, so `--set` can override the layout, the language and the icons.
        const changes = {
          ...(layout.startsWith('img') && entryPictures(values.script)),
          layout,
          lang,
          ...settings,
        };
        // Trimming takes off the space that was put before a road's leading "-" to get it past
        // `parseArgs`.
        const tour = {
          roads: roads.map((road) => road.trim()),
          depth: Number(values.depth),
          isGuest: values.guest,
        };
        shots.push(
          ...(await photograph(
            { changes, width, script: values.script, ...(theme === 'dark' && { edit: darkened }) },
            tour,
          )),
        );
      }
      // `splice` takes the shots off the front until none are left: 14 shots in one row make
      // sheets 01 and 02 with six each and 03 with two. Without shots no sheet is written.
      for (let number = 1; shots.length > 0; number++) {
        const path = join(folder, `${lang}-${width}-${theme}-${String(number).padStart(2, '0')}.png`);
        await writeSheet(browser, path, shots.splice(0, ACROSS * Number(values.rows)), width);
      }
    }
  } finally {
    // Also reached when a road or a sheet throws, so the browser isn't left running.
    await closePhones();
  }
}

/** Pictures in place of the entries' icons, for the layouts that show them large. */
function entryPictures(script: string): { iconName: string } {
  // The identifiers are a comma-separated list, and `join()` puts commas back, so each picture
  // keeps the position of its entry.
  const identifiers = /(?<=<pageIdentifierBecon>)[^<]*/.exec(demoDefinition(script))?.[0] ?? '';
  return { iconName: identifiers.split(',').map(pictureOf).join() };
}

async function writeSheet(browser: Browser, path: string, shots: Shot[], width: number): Promise<void> {
  const page = await browser.newPage();
  const figures = shots.map(
    ({ label, picture }) =>
      `<div><p>${label.replaceAll('<', '&lt;')}</p><img src="data:image/png;base64,${picture.toString('base64')}"></div>`,
  );
  // The inline grid shrinks the body to its columns, and the screenshot is of the body alone: two
  // shots give a sheet two phones wide, without an empty rest.
  await page.setContent(`<style>
body { display: inline-grid; grid-template-columns: repeat(${Math.min(ACROSS, shots.length)}, ${width}px); gap: 8px; margin: 0; background: #555 }
p { margin: 0; overflow: hidden; color: #fff; font: 14px / 22px sans-serif; white-space: nowrap } img { display: block }
</style>${figures.join('')}`);
  await page.locator('body').screenshot({ path });
  await page.close();
  console.log(`${path}: ${shots.map(({ label }) => label).join(' | ')}`);
}
