/** The modules in one app: each after each other one, on one header bar, one tab bar and one back key. */
import { describe, test } from 'vitest';
import { usePhones } from './phone/builtPhone';
import { type HurriedPhone, signIn, startHurriedPhone } from './phone/hurriedPhone';

usePhones();

/** The page types, with the entry of their menu that leads home. */
const MODULES = {
  foodordering: (phone) => phone.run('home', '0'),
  ecommerce: (phone) => phone.run('homeecom'),
  services: (phone) => phone.run('HomeDirectory'),
  news: (phone) => phone.run('homeNews'),
  socialnetwork: (phone) => phone.run('goHomeFromSocial'),
  newsstand: (phone) => phone.run('mainPageNewstand'),
  socialwall: null,
  chatroom: null,
  loyalty: null,
  quiz: null,
} satisfies Record<string, null | ((phone: HurriedPhone) => Promise<void>)>;

const TYPES = Object.keys(MODULES);
const BIG = TYPES.slice(0, 6);

const NO_BAR = { navigationBarType: 'none' };
const APPS: [string, Record<string, string>][] = [
  ['a tab bar', { layout: 'bottom' }],
  ['a scrolling tab bar', { layout: 'bottom', moreBottomScroll: 'YES' }],
  ['a slide menu', { layout: 'slidemenu' }],
  ['a grid', { layout: 'matrix' }],
  ['a list', { layout: 'list' }],
  ['a tab bar and no header bar', { layout: 'bottom', ...NO_BAR }],
  ['a list and no header bar', { layout: 'list', ...NO_BAR }],
  ['a slide menu and no header bar', { layout: 'slidemenu', ...NO_BAR }],
  // One for each of the two start pages that run from right to left.
  ['a tab bar, in Arabic', { layout: 'bottom', lang: 'sa' }],
  ['a slide menu, in Arabic', { layout: 'slidemenu', lang: 'sa' }],
];

/** All that stands around the shown screen, and that screen. */
const lookOf = ({ page }: HurriedPhone) =>
  page.evaluate(() => {
    const seen = (selector: string) =>
      Array.from(document.querySelectorAll<HTMLElement>(selector)).filter((part) =>
        part.checkVisibility({ visibilityProperty: true }),
      );
    const { style, className } = document.getElementById('pgbody') ?? document.body;
    return {
      screen: document.querySelector('.page.shown')?.textContent?.slice(0, 60),
      level: sessionStorage.pageLevel,
      directions: [document.body, ...seen('header.bar, footer.bar')].map(
        (part) => getComputedStyle(part).direction,
      ),
      header: seen('header.bar').map((bar) => bar.textContent?.trim()),
      buttons: seen('header.bar > a').map(({ id }) => id),
      tabs: seen('footer.bar a').length,
      entries: document.querySelectorAll('#mainmenu a').length,
      room: ['--header', '--footer'].map((name) => style.getPropertyValue(name)),
      classes: `${document.body.className} ${className}`.split(' ').filter(Boolean).sort(),
      sheet: document.getElementById('dynamic')?.getAttribute('href') || '',
      takesDrags: !document.querySelector('.page.shown[data-snap-ignore]'),
      over: seen('.quorvel-loader, dialog[open], .ui-menu').map((part) => part.textContent),
    };
  });

type Look = Awaited<ReturnType<typeof lookOf>>;

describe.concurrent.each(APPS)('An app with %s', { timeout: 600_000 }, (_, changes) => {
  test('gets its frame back from every module, on every way out', async ({ expect }) => {
    const phone = await startHurriedPhone({ changes });
    const home = await lookOf(phone);
    await signIn(phone);
    /** How each page looks when no module was open before it. */
    const alone: Record<string, Look> = {};
    const open = async (type: string, how: string) => {
      await phone.visit(type);
      const look = await lookOf(phone);
      alone[type] ??= look;
      expect.soft(look, `${type} ${how}`).toEqual(alone[type]);
    };
    const isHome = async (how: string) => {
      const { header, tabs, entries, sheet, over, directions } = home;
      expect
        .soft(await lookOf(phone), `the home ${how}`)
        .toMatchObject({ header, tabs, entries, sheet, over, directions });
    };

    await open('about', 'first');
    for (const [type, ownHome] of Object.entries(MODULES)) {
      await open(type, 'after a plain page');
      // As a notification opens a page: right from the module.
      await open('about', `right after ${type}`);

      await open(type, 'again');
      await phone.back();
      await phone.settle();
      // The pages of a slide menu stay: the key ends the app.
      if (changes.layout !== 'slidemenu') await isHome(`after the back key in ${type}`);
      await open('about', `after the back key in ${type}`);

      if (!ownHome) continue;
      await open(type, 'after the back key');
      await ownHome(phone);
      await isHome(`after "Home" in ${type}`);
      await open('about', `after "Home" in ${type}`);
    }

    for (const [at, one] of BIG.entries()) {
      for (const other of BIG.slice(at + 1)) {
        await open(one, 'after another module');
        await open(other, `right after ${one}`);
      }
      await open(one, 'after the last module');
    }

    // Left while its timers run and its replies are under way.
    for (const type of TYPES) {
      for (const time of [50, 500]) {
        await phone.open(type);
        const release = await holdReplies(phone);
        await phone.pass(time);
        await phone.open('about');
        await phone.pass(0);
        release();
        await phone.settle();
        expect.soft(await lookOf(phone), `a page ${time} ms after ${type}`).toEqual(alone.about);
      }
    }
    expect(phone.errors).toEqual([]);
    await phone.close();
  });
});

/** Lets the login gate's question through, and no later one until the answer is called. */
async function holdReplies(phone: HurriedPhone): Promise<() => void> {
  await phone.settle(0);
  let release = () => {};
  const held = new Promise<void>((go) => {
    release = go;
  });
  phone.service.tamper = (usual) => held.then(() => usual);
  return release;
}
