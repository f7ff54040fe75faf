import { existsSync, readFileSync } from 'node:fs';
import { pathToFileURL } from 'node:url';
import { type Browser, chromium } from 'playwright';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { extraScripts } from '../src/start/extraScripts';

/** The built package, loaded from its files as a phone loads it. */
let browser: Browser;

beforeAll(async () => {
  if (!existsSync('dist/www/index.html')) throw new Error('Build the package first: npm run build');
  browser = await chromium.launch({
    executablePath: process.env.CHROMIUM as string,
    // A phone's web view may read the files of the package.
    args: ['--allow-file-access-from-files'],
  });
});
afterAll(() => browser.close());

/**
 * The order counts: the error listener, the routes and the init script must be in place before
 * `goto`, or the page's first scripts would run without them. It returns once the menu and
 * `#page2` are shown.
 */
async function started(name = 'index', language = 'en') {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  const errors: string[] = [];
  page.on('pageerror', (error) => errors.push(error.message));
  await page.route('http://**', (route) => route.abort());
  const definition = readFileSync('dist/www/quorvel.xml', 'utf8');
  // Changes the language in the definition on its way to the page, so one build can be started in
  // several languages without touching its files.
  await page.route(/quorvel\.xml/, (route) =>
    route.fulfill({ body: definition.replace('<lang>en<', `<lang>${language}<`), contentType: 'text/xml' }),
  );
  // Runs before the page's own scripts, so they find the host objects at their first look. `asked`
  // collects each text given to `request`, for the tests to read back.
  await page.addInitScript(() => {
    const asked: string[] = [];
    Object.assign(window, {
      asked,
      toaster: { SinglePageCheck: () => true, getLoginStatus: () => '' },
      hostReceiver: { request: (text: string) => asked.push(text), plugin() {} },
    });
  });
  await page.goto(`${pathToFileURL('dist/www').href}/${name}.html`);
  await page.evaluate(() => document.dispatchEvent(new Event('deviceready')));
  await page.getByText('Menu', { exact: true }).filter({ visible: true }).first().waitFor();
  await page.locator('#page2.shown').waitFor();
  return { page, errors };
}

test.each([
  ['index', 'en', 'ltr'],
  ['index3', 'sa', 'rtl'],
])('%s starts from a file and opens the first page', async (name, language, direction) => {
  const { page, errors } = await started(name, language);
  expect(await page.evaluate(() => Reflect.get(window, 'asked'))).toContain('removeWebSite:');
  expect(await page.evaluate(() => getComputedStyle(document.body).direction)).toBe(direction);
  expect(errors).toEqual([]);
});

test.each(Object.values(extraScripts))(
  '$file loads after the runtime and brings operations',
  async ({ file }) => {
    const { page, errors } = await started();
    // Stays in the page as a handle, because functions can't be handed out to the test. Values are
    // compared by identity, so a function that replaces a former one counts as brought too.
    const before = await page.evaluateHandle(() => new Set(Object.values(window)));
    await page.addScriptTag({ url: `js/${file}` });
    const brought = await before.evaluate(
      (known) =>
        Object.values(window).filter((value) => typeof value === 'function' && !known.has(value)).length,
    );
    expect(errors).toEqual([]);
    expect(brought).toBeGreaterThan(0);
  },
);

test('An extra script takes over from the running page, and works on its state', async () => {
  const { page, errors } = await started();
  await page.addScriptTag({ url: 'js/older/textpage.js' });
  await page.evaluate(() => {
    // Emptied first, so that a heading which stood there before can't pass for one that
    // `gettextpage` has drawn.
    document.getElementById('contentHolder')?.replaceChildren();
    Reflect.get(window, 'gettextpage')(0);
  });
  expect(await page.locator('#contentHolder h1').textContent()).not.toBe('');
  expect(errors).toEqual([]);
});
