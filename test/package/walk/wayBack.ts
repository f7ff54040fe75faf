/** Opens what the taps of a page open, and goes back from each screen: by the key, or by the arrow of its header. */
import type { BuiltPhone } from '../phone/builtPhone';
import { AVOIDED } from './roads';
import type { Step } from './user';
import { nameOf } from './walker';

export type Way = 'key' | 'arrow';

/** A road, and the page in view at each of its steps. */
interface Place {
  road: Step[];
  pages: string[];
}

const DEEPEST = 3;

/** Taps whose screen returns elsewhere by design. */
const EXCEPTIONS = [
  // From the cart that it has emptied the way leads to the dishes.
  'deleteFromCart#deleteButton',
];

/** The faults of one home entry. On a tab a wrong level shows most: it ends the app, or brings up another tab's screen. */
export async function tryWaysBack({ page }: BuiltPhone, entry: number, way: Way): Promise<string[]> {
  const faults: string[] = [];
  const tried = new Set<string>();
  const inView = () => page.evaluate(() => window.user.place());
  const reopen = (road: Step[]) => page.evaluate((steps) => window.user.hurry(steps), road);

  async function lookAround({ road, pages }: Place): Promise<void> {
    const before = pages.at(-1) as string;
    for (const tap of new Set(await page.evaluate(() => window.user.tapsNow()))) {
      if (tried.has(tap) || AVOIDED.test(tap)) continue;
      tried.add(tap);
      if (!(await page.evaluate((tap) => window.user.take({ tap }), tap))) continue;
      const opened = await inView();
      if (opened === before) continue;
      const next = [...road, { tap }];
      // "Continue shopping" and a saved change are ways back themselves.
      if (!pages.includes(opened)) {
        if (road.length < DEEPEST) await lookAround({ road: next, pages: [...pages, opened] });
        const after = await page.evaluate((way) => window.user.goBack(way), way);
        if (after === before) continue;
        if (!EXCEPTIONS.includes(tap))
          faults.push(`${nameOf(next)}: from ${opened} to ${after}, not ${before}`);
      }
      await reopen(road);
    }
  }

  await reopen([{ entry }]);
  await lookAround({ road: [{ entry }], pages: [await inView()] });
  return faults;
}
