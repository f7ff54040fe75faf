/** Opens what the taps of a page open, and goes back from each screen: by the key, or by the arrow of its header. */
import type { BuiltPhone } from '../phone/builtPhone';
import { AVOIDED } from './roads';
import type { Step } from './user';
import { nameOf } from './walker';

export type Way = 'key' | 'arrow';

/** A road, and what was in view at each of its steps. */
interface Place {
  road: Step[];
  screens: string[];
}

const DEEPEST = 3;

/** Taps that change the screen in view by design: a form that was sent, a word that was looked up, a tab. */
const IN_PLACE = ['Register', 'saveNotes', 'SearchDictionary', 'newsstandPagePaid'];

/** Roads on which the same kind of screen comes twice, or one that an earlier screen leads to otherwise. By page type. */
const LONG_ROADS: Record<string, string[]> = {
  foodordering: [
    '.ui-tabs button[2] > opensubcategorylistPage > openDetailPage > cart_add > openDetailPage > bindCart',
    'openDetailPage > cart_add > continueCheckout > bindCart > openDetailPage',
    'showFoodMenu > myOrders > toggleFold > toggleFold[1] > ViewItemsdetailsFood > openDetailPage',
    'showFoodMenu > myOrders > toggleFold > toggleFold[1] > ViewItemsdetailsFood > postReviewOfProductUIfood',
  ],
  ecommerce: [
    'openEcomDetailPage > addToCartEcom > ecomCart_View > openEcomDetailPage > ecomCart_View > ecomContinueCheckout > ecomCart_View',
    'showEcomMenu > myOrdersEcom > toggleFold > toggleFold[1] > ViewItemsdetailsecom > openEcomDetailPage',
    'showEcomMenu > myOrdersEcom > toggleFold > toggleFold[1] > ViewItemsdetailsecom > postReviewOfProductUI',
  ],
  services: [
    'createDirSubDetailService > createDirSubDetailService > createServiceDetail > checkinPage',
    'createDirSubDetailService > createServiceDetail > checkinPage',
  ],
};

/** Without the text, which a tap may have changed. */
const kindOf = (screen: string): string => screen.split('|').slice(0, 3).join('|');

/** A list may have come only since the screen was looked at first. */
const isSame = (one: string, other: string): boolean => one.startsWith(other) || other.startsWith(one);

/** The faults of one home entry. On a tab a wrong level shows most: it ends the app, or brings up another tab's screen. */
export async function tryWaysBack(
  { page }: BuiltPhone,
  { entry, type }: { entry: number; type: string },
  way: Way,
): Promise<string[]> {
  const faults: string[] = [];
  const tried = new Set<string>();
  const inView = () => page.evaluate(() => window.user.place());
  const reopen = (road: Step[]) => page.evaluate((steps) => window.user.hurry(steps), road);
  const take = (tap: string, nth = 0) => page.evaluate((step) => window.user.take(step), { tap, nth });
  const goBack = () => page.evaluate((way) => window.user.goBack(way), way);

  async function lookAround({ road, screens }: Place): Promise<void> {
    for (const tap of new Set(await page.evaluate(() => window.user.tapsNow()))) {
      if (tried.has(tap) || AVOIDED.test(tap) || IN_PLACE.includes(tap)) continue;
      tried.add(tap);
      // Taking the road again has added to the cart, or chosen something else.
      const [before, levels] = [await inView(), await level()];
      if (!(await take(tap))) continue;
      const opened = await inView();
      if (isSame(opened, before)) continue;
      const next = [...road, { tap }];
      // "Continue shopping" and a saved change are ways back themselves, and a tab changes the screen in view.
      const isWayBack =
        (await level()) < levels && screens.some((screen) => kindOf(screen) === kindOf(opened));
      if (!isWayBack && !(await isSameScreen(levels, before, opened))) {
        if (road.length < DEEPEST) await lookAround({ road: next, screens: [...screens, opened] });
        const after = await goBack();
        if (isSame(after, before)) continue;
        faults.push(`${nameOf(next)}: from ${opened} to ${after}, not ${before}`);
      }
      await reopen(road);
    }
  }

  const level = () => page.evaluate(() => Number(sessionStorage.getItem('pageLevel')));
  const isSameScreen = async (before: number, from: string, to: string) =>
    (await level()) === before && kindOf(from) === kindOf(to);

  async function goAndReturn(road: string[]): Promise<void> {
    await reopen([{ entry }]);
    const screens = [await inView()];
    for (const name of road) {
      const [tap = '', nth] = name.split('[');
      const levels = await level();
      if (!(await take(tap, Number.parseInt(nth ?? '0', 10))))
        return void faults.push(`${road.join(' > ')}: there is no ${name}`);
      // A menu is no screen of its own, and looking would shut it.
      if (/Menu$/.test(tap)) continue;
      const opened = await inView();
      if (await isSameScreen(levels, screens.at(-1) as string, opened)) screens.pop();
      screens.push(opened);
    }
    for (let at = screens.length - 2; at >= 0; at--) {
      const after = await goBack();
      if (isSame(after, screens[at] as string)) continue;
      return void faults.push(`${road.join(' > ')}: from ${screens[at + 1]} to ${after}, not ${screens[at]}`);
    }
  }

  await reopen([{ entry }]);
  await lookAround({ road: [{ entry }], screens: [await inView()] });
  for (const road of LONG_ROADS[type] ?? []) await goAndReturn(road.split(' > '));
  return faults;
}
