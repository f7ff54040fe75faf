/** Walks one phone along its roads, and takes a picture of each screen on them. */
import {
  type BuiltPhone,
  bundled,
  type PhoneOptions,
  startBuiltPhone,
} from '../../test/package/phone/builtPhone';
import { pagesOf } from '../../test/package/walk/pages';
import { AVOIDED } from '../../test/package/walk/roads';
import { startWalker } from '../../test/package/walk/walker';
import { unseenFaults } from './unseenFaults';

export interface Shot {
  label: string;
  picture: Buffer;
}

interface Tour {
  /** None: every page of the app, or of its extra script. */
  roads: string[];
  /** How many screens deep a page without steps is explored. */
  depth: number;
  isGuest: boolean;
}

/** Later roads need what these would take away. */
const TAKES_AWAY = /delete|remove/i;

/**
 * Kept for the whole run, across looks and layouts: a fault is printed once, with the first screen
 * that showed it. Its text holds the size, so the same control at another size is told again.
 */
const told = new Set<string>();

export async function photograph(options: PhoneOptions, { roads, depth, isGuest }: Tour): Promise<Shot[]> {
  // `every` is true for an empty list, but no roads means every page, hence the check of the
  // length.
  const isHomeOnly = roads.length > 0 && roads.every((road) => road.startsWith('home'));
  // Both kinds of phone have to offer `window.user` in the page, since the steps below call it
  // there. The plain phone gets it from the bundled script.
  const phone =
    isGuest || isHomeOnly
      ? await startBuiltPhone({
          ...options,
          withClock: true,
          first: await bundled('test/package/walk/user.ts', 'user'),
        })
      : await startWalker(options);
  const shots: Shot[] = [];
  const shoot = async (steps: string[]) => {
    // Shots of several layouts can share a sheet, so the home screen's label says which one it
    // shows.
    const label = steps.join(' > ').replace(/^home/, `home (${options.changes?.layout})`);
    shots.push({ label, picture: await pictureOf(phone) });
    for (const fault of await phone.page.evaluate(unseenFaults)) {
      if (!told.has(fault)) console.log(`${label}: ${fault}`);
      told.add(fault);
    }
  };
  // Numbers repeated types in the form that `take` reads: two quiz pages become `quiz` and
  // `quiz:2`.
  const everyPage = (pagesOf[options.script ?? ''] ?? []).map(({ type }, at, all) =>
    `${type}:${all.slice(0, at + 1).filter((page) => page.type === type).length}`.replace(/:1$/, ''),
  );
  for (const road of roads.length > 0 ? roads : everyPage) {
    const steps = road.split(' > ');
    // A single page is explored. A road with steps, or `home` alone, is followed as written.
    if (steps.length === 1 && road !== 'home') await explore(phone, road, depth, shoot);
    else await follow(phone, steps, shoot);
  }
  for (const error of phone.errors) console.log(`Uncaught: ${error}`);
  await phone.close();
  return shots;
}

type Shoot = (steps: string[]) => Promise<void>;

async function follow(phone: BuiltPhone, steps: string[], shoot: Shoot): Promise<void> {
  for (const [at, step] of steps.entries()) {
    // The "-" only holds back the picture, so it is cut off before the step is taken. A step that
    // isn't found is reported, and the next ones are still tried.
    const isTaken = await take(phone, step.replace(/^-/, ''), at === 0);
    if (!isTaken) console.log(`No "${step}" on the road ${steps.join(' > ')}`);
    else if (!step.startsWith('-'))
      await shoot(at === 0 ? [step] : [steps[0]?.replace(/^-/, '') ?? '', step]);
  }
  // The next road's first step looks for an entry of the home screen.
  await goHome(phone);
}

/** Taps each operation once. A screen that reads like one before it gets no second picture. */
async function explore(phone: BuiltPhone, page: string, depth: number, shoot: Shoot): Promise<void> {
  const [tried, seen] = [new Set<string>(), new Set<string>()];
  const queue = [[page]];
  // The loop also reaches what is pushed while it runs, so screens are visited level by level.
  // Each path starts again from the home screen and retraces its steps.
  for (const steps of queue) {
    for (const [at, step] of steps.entries()) await take(phone, step, at === 0);
    const { text } = await phone.page.evaluate(() => window.user.look());
    const taps = await phone.page.evaluate(() => window.user.tapsNow());
    if (!seen.has(text)) await shoot(steps);
    seen.add(text);
    // With a depth of 2, `[menu]` queues its taps and `[menu, tap]` queues none.
    for (const tap of steps.length < depth ? taps : []) {
      if (/^\w+(#|$)/.test(tap) && !tried.has(tap) && !AVOIDED.test(tap) && !TAKES_AWAY.test(tap))
        queue.push([...steps, tap]);
      // Marked even if it was passed over, so an operation is queued only from the first screen
      // that offers it.
      tried.add(tap);
    }
    await goHome(phone);
  }
}

/** False when there is no such thing on the screen. */
async function take({ page, entries, back }: BuiltPhone, step: string, isFirst: boolean): Promise<boolean> {
  // `.card:2` gives the name `.card` and `nth` 1; without a number the first match counts.
  const [, name = '', number = 1] = /^(.*?)(?::(\d+))?$/.exec(step) ?? [];
  const nth = Number(number) - 1;
  if (isFirst && name !== 'home') {
    // Collects the positions of this type in the whole list, because `touch` is given a position
    // among all entries.
    const entry = entries.flatMap(({ type }, at) => (type === name ? [at] : []))[nth];
    if (entry === undefined) return false;
    await page.evaluate((entry) => window.user.touch({ entry }), entry);
  } else if (name === 'back') await back();
  else if (name === 'down') await page.evaluate(scrollOn);
  else if (/^#[\w-]+=/.test(name)) {
    // Splits the whole step, not `name`: the pattern above would cut `#time=12:30` down to
    // `#time=12`.
    const [field = '', typed = ''] = step.split(/=(.*)/s);
    const target = page.locator(field).filter({ visible: true });
    // Counting first gives an answer at once, where `fill` would wait for the field until its
    // timeout.
    if ((await target.count()) === 0) return false;
    await target.first().fill(typed);
  } else if (/^[#.[]/.test(name)) {
    const target = page.locator(name).filter({ visible: true }).nth(nth);
    if ((await target.count()) === 0) return false;
    // Clicks from within the page, without Playwright's wait for an element that is uncovered and
    // at rest.
    await target.evaluate((element: HTMLElement) => element.click());
  } else if (name !== 'home') {
    if (!(await page.evaluate((step) => window.user.touch(step), { tap: name, nth }))) return false;
  }
  return page.evaluate(() => window.user.look().then(Boolean));
}

async function goHome(phone: BuiltPhone): Promise<void> {
  // A phone that can't find its way back is restarted, or the following roads would start on the
  // wrong screen.
  if ((await phone.page.evaluate(() => window.user.goHome())).stuck) await phone.restart();
}

async function pictureOf({ page }: BuiltPhone): Promise<Buffer> {
  await page.evaluate(picturesInSight);
  // The walker keeps the page unpainted.
  return page.screenshot({ animations: 'disabled', style: 'html { opacity: 1 !important }' });
}

/** Runs in the page. */
function scrollOn(): void {
  // Leaves 60 px of the last view in sight: a part 700 px high moves on by 640. The browser stops
  // at the end by itself.
  for (const part of document.querySelectorAll('.page.shown, .page.shown *, .popup, .ui-menu-list')) {
    if (/auto|scroll/.test(getComputedStyle(part).overflowY)) part.scrollTop += part.clientHeight - 60;
  }
}

/** Runs in the page. */
async function picturesInSight(): Promise<void> {
  const shown = [...document.images].filter((image) => image.checkVisibility());
  // Lazy images further down might not have begun to load, and waiting for them would hold up the
  // picture.
  for (const image of shown) image.loading = 'eager';
  // `decode` rejects for a broken image, which mustn't keep the screen from being photographed.
  await Promise.allSettled(shown.map((image) => image.decode()));
}
