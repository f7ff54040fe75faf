/*
 * Holds the built package to its limits: what a start page loads, which texts stay in it, and when
 * the drag library arrives. The first two checks only call the measuring tools, on dist/www and on
 * snippets of code. The last one drives a phone through a quiz in the browser.
 */
import { expect, test } from 'vitest';
import { startPageNames } from '../../src/start/template';
import { namedIn } from '../../tools/packedTexts';
import { startPageSize } from '../../tools/sizes.js';
import { startBuiltPhone, usePhones } from './phone/builtPhone';

usePhones();

test.each(startPageNames)('%s.html loads at most 360 kB gzip', (name) => {
  expect(startPageSize('dist/www', `${name}.html`)).toBeLessThanOrEqual(360_000);
});

// A template keeps each text that fits its fixed parts: with "rt" and "food" in its gaps, the
// fourth case gives cart_food. A longer name that merely ends in cart_food doesn't count.
test.each([
  ['text.cart_food', true],
  ["const LABELS = ['cart_food']", true],
  [`text[\`\${label}_food\`]`, true],
  [`text[\`ca\${middle(1)}_\${room}\`]`, true],
  ['text.clear_cart_food', false],
  [`text[\`\${label}_mcom\`]`, false],
])('With the code %s, the package keeps the text cart_food: %s', (code, isKept) => {
  expect(namedIn(code)('cart_food')).toBe(isKept);
});

test('The drag library is fetched from the package for the first question that needs it, and moves its items', {
  timeout: 300_000,
}, async () => {
  const address = 'http://quizzes.example/order.xml';
  const { page, open, errors } = await startBuiltPhone({ changes: { layout: 'list', quizXMl: address } });
  const answers = ['Grind', 'Brew', 'Pour'].map((answer) => `<answer>${answer}</answer>`).join('');
  const body = `<quiz><startbutton>Go</startbutton><question>Order${answers}</question></quiz>`;
  await page.route(address, (route) => route.fulfill({ body, contentType: 'text/xml' }));
  await open('quiz');
  const start = page.locator('#exam_start', { hasText: 'Go' });
  await start.waitFor();
  // Without this look ahead of the click, a library loaded along with the page would pass too.
  expect(await page.evaluate(() => 'Sortable' in window)).toBe(false);

  await start.click();
  // Waits until the list itself is bound, as a drag before that would move nothing.
  await page.waitForFunction(() => window.Sortable?.get(document.getElementById('foo') as HTMLElement));

  const items = page.locator('#foo > li');
  const moved = async (part: string) => {
    const before = await items.allTextContents();
    await items.first().locator(part).hover();
    await page.mouse.down();
    const box = await items.last().boundingBox();
    await page.mouse.move(box!.x + 30, box!.y + box!.height - 5, { steps: 10 });
    await page.mouse.up();
    // Joined, since two arrays are never equal by !==.
    return (await items.allTextContents()).join() !== before.join();
  };
  // A swipe over the list scrolls: only its handle moves an item.
  expect([await moved('label'), await moved('.icon-menu')]).toEqual([false, true]);
  expect(errors).toEqual([]);
});
