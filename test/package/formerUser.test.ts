/** After a logout in any module, and after a change of user, no module keeps, shows or sends anything of the former one. */
import { test } from 'vitest';
import { type Account, accountsOf, demoUser } from '../../preview/rooms/accounts/users';
import { usePhones } from './phone/builtPhone';
import { type HurriedPhone, signIn, startHurriedPhone } from './phone/hurriedPhone';

usePhones();

/** The demo's content knows nobody of these names. */
const FORMER: Account = {
  ...demoUser,
  ...{ id: '73737', name: 'Wilma Quast', email: 'quast@old.example', phone: '5557373737' },
  password: 'Quast-secret-7',
};
/**
 * Keeps the password of `demoUser`. None of the values set here matches `TRACE`, so the new user's
 * own data isn't taken for a leftover.
 */
const NEXT: Account = {
  ...demoUser,
  id: '2002',
  name: 'Ben New',
  email: 'ben@new.example',
  phone: '5552002',
};
/**
 * Each value set in `FORMER` contains one of the two marks in some case: the phone number
 * 5557373737 holds 73737, the password holds "Quast". The text around a match is taken along, so
 * that a failure shows where it stood.
 */
const TRACE = /.{0,40}(quast|73737).{0,20}/gi;

type Step = (phone: HurriedPhone) => Promise<void>;

/** The page types that know a user, each with its screen that shows the most of him. */
const MODULES: Record<string, Step | null> = {
  foodordering: (phone) => phone.run('foodSetting'),
  ecommerce: (phone) => phone.run('showEcomMenu'),
  services: (phone) => phone.run('menuShow'),
  news: (phone) => phone.run('newsSettingShow'),
  socialnetwork: null,
  newsstand: (phone) => phone.run('myaccount_newstand'),
  loyaltycard: (phone) => phone.run('getloyaltycardPageDataNew', 0, 0),
  chatroom: (phone) => phone.run('getChatRooms', 0, 0),
};

/**
 * Turns a step that raises a question into one that also agrees to it, for the logouts that ask
 * first.
 */
const confirmed =
  (question: Step): Step =>
  async (phone) => {
    await question(phone);
    await phone.agree();
  };

/**
 * The module is the one that is open when the user leaves. The last two ways have no logout:
 * signing in as somebody else must clear the former user, even when the password is refused.
 */
const WAYS: [name: string, module: string, leave: Step][] = [
  ['a logout from the app', 'foodordering', (phone) => phone.run('logoutFromApp')],
  ['a logout in food ordering', 'foodordering', confirmed((phone) => phone.run('logout'))],
  ['a logout in the shop', 'ecommerce', confirmed((phone) => phone.run('ecomLogout'))],
  ['a logout in the directory', 'services', confirmed((phone) => phone.run('loginService'))],
  ['a logout in the news', 'news', confirmed((phone) => phone.run('Logout'))],
  ['a logout in the social network', 'socialnetwork', confirmed((phone) => phone.run('socialLogout'))],
  ['a logout in the newsstand', 'newsstand', (phone) => phone.run('logoutNewstand')],
  ['a refused sign-in of another user', 'about', (phone) => signIn(phone, { ...NEXT, password: 'wrong' })],
  ['the sign-in of another user', 'about', (phone) => signIn(phone, NEXT)],
];

test.concurrent.for(WAYS)(
  'Nothing is left of the former user after %s',
  { timeout: 600_000 },
  async ([, module, leave], { expect }) => {
    const phone = await startHurriedPhone({ changes: { layout: 'list' } });
    const { world } = phone.service;
    // Copies, because the tests run side by side and share these constants; a change to an account
    // in one world must not reach another.
    accountsOf(world).push({ ...FORMER }, { ...NEXT });
    await signIn(phone, FORMER);
    // Shows that the search does find the former user while he is signed in, else the empty
    // results below would prove nothing. The tour also gives every module the chance to keep
    // something of him.
    expect(Object.keys(await tracesOnScreens(phone))).toEqual(
      expect.arrayContaining(['foodordering', 'ecommerce', 'services', 'newsstand', 'loyaltycard']),
    );

    await phone.visit(module);
    await leave(phone);
    // Counted after leaving, since the logout's own requests may still name the former user. Only
    // what is sent from here on must be free of him.
    const [sent, asked] = [world.received.length, (await phone.hostCalls()).length];
    // The stores are read before the second tour, while they are as the leaving left them. The
    // checks are soft, so one run reports leftovers in the stores, on the screens and in the
    // requests together.
    expect.soft(await tracesKept(phone)).toEqual([]);
    expect.soft(await tracesOnScreens(phone)).toEqual({});
    const told = [world.received.slice(sent), (await phone.hostCalls()).slice(asked)];
    expect.soft(tracesIn(JSON.stringify(told))).toEqual([]);
    expect(phone.errors).toEqual([]);
    await phone.close();
  },
);

const tracesIn = (text: string): string[] => text.match(TRACE) ?? [];

/**
 * Visits every module in `MODULES`, goes on to its own screen if it has one, and files the traces
 * under the page type. Types without a trace are left out, so an empty object means that nothing
 * was found.
 */
async function tracesOnScreens(phone: HurriedPhone): Promise<Record<string, string[]>> {
  const found: Record<string, string[]> = {};
  for (const [type, ownScreen] of Object.entries(MODULES)) {
    await phone.visit(type);
    await ownScreen?.(phone);
    const traces = tracesIn(
      await phone.page.evaluate(() => {
        const parts = document.querySelectorAll('.page.shown, .ui-menu:not([hidden]), dialog[open]');
        // What is typed into a field is not part of `innerHTML`, so the values are read
        // separately.
        const fields = document.querySelectorAll<HTMLInputElement>('.page.shown input');
        return [...Array.from(parts, (part) => part.innerHTML), ...Array.from(fields, (f) => f.value)].join();
      }),
    );
    if (traces.length > 0) found[type] = traces;
  }
  return found;
}

/** In the stores and at the host. What was typed last on the login page stays there, without its password. */
const tracesKept = async ({ page }: HurriedPhone): Promise<string[]> =>
  (
    await page.evaluate(() =>
      [localStorage, sessionStorage, window.standIn.host.kept]
        .flatMap((store) => Object.entries(store))
        .filter(([key]) => !['loginemail', 'phone:kept'].includes(key))
        .map((entry) => entry.join('=')),
    )
  ).flatMap(tracesIn);
