/** Walks the roads of the built app from its home screen and back, on a good day or a bad one, and names the faults. */

import { demoDefinition } from '../../../tools/demoDefinition';
import { type BuiltPhone, bundled, entriesIn, type PhoneOptions, startBuiltPhone } from '../phone/builtPhone';
import type { Day } from './days';
import type { Sight, Step } from './user';

export interface Walk {
  /** The last screen; null when the road is not there today. */
  sight: Sight | null;
  /** The methods and paths that the last step asked for. */
  asked: string[];
  faults: string[];
}

let userScript: Promise<string> | undefined;

/** A phone with a user who is signed in. Its home screen is a list, from which every page is one tap away. */
export async function startWalker(options: PhoneOptions = {}): Promise<BuiltPhone> {
  userScript ??= bundled('test/package/walk/user.ts', 'user');
  const phone = await startBuiltPhone({
    ...options,
    changes: { layout: 'list', ...options.changes },
    withClock: true,
    first: await userScript,
  });
  await phone.page.evaluate(() => window.user.look());
  const definition = demoDefinition(options.script);
  // She has been to the chat and the wall before, which would otherwise begin by asking for a name and a picture.
  const kept = { userName: 'Nora', [/<socialPageId>([^<]*)/.exec(definition)?.[1] ?? '']: 'true' };
  await phone.page.evaluate((kept) => void Object.assign(localStorage, kept), kept);
  const entry = entriesIn(definition).findIndex(({ name }) => name === 'Regulars’ corner');
  await walk(phone, [{ entry }, { operation: 'newUserLogin', nth: 0 }]);
  if (!(await phone.page.evaluate(() => window.standIn.host.kept.loginStatus)))
    throw new Error('Nobody is signed in');
  return phone;
}

/** The login gate asks this ahead of any page. */
const GATE = /^(userActiveDeactive|checkUserActiveStatus)$/;

/** The day begins with the last step, unless it lasts the whole way. */
export async function walk(phone: BuiltPhone, road: Step[], day?: Day): Promise<Walk> {
  const { received } = phone.service.world;
  const faults: string[] = [];
  let sight: Sight | null = null;
  let endDay: (() => Promise<void>) | undefined;
  for (const step of road) {
    if (day && (day.lastsTheWay || step === road.at(-1))) endDay ??= await begin(phone, day);
    received.length = 0;
    const before: Sight | null = sight;
    const isSilent = Boolean(endDay && day?.isSilent);
    sight = await phone.page.evaluate(({ step, isSilent }) => window.user.take(step, isSilent), {
      step,
      isSilent,
    });
    if (!sight) break;
    faults.push(...faultsIn(sight, before));
    const hasFailed = endDay && !day?.lastsTheWay;
    if (hasFailed && !isTold(sight) && !sight.isMarked && sight.page === before?.page)
      faults.push('the tap does nothing');
    if (endDay && !day?.reply && sight.emptied.length > 0)
      faults.push(`what was typed is lost: ${sight.emptied}`);
  }
  const methods = received.map(({ method }) => method.replace(/\d+/g, ''));
  const asked = [...new Set(methods)].filter((method) => !GATE.test(method)).sort();
  await endDay?.();
  const wayBack = await phone.page.evaluate(() => window.user.goHome());
  if (wayBack) faults.push(wayBack);
  faults.push(...phone.errors.splice(0).map((error) => `uncaught: ${error}`));
  if (wayBack) await phone.restart();
  return { sight, asked, faults };
}

/** The members of replies that the app's owner writes as markup, which may hold his scripts. */
const OWNERS_MARKUP = ['newsFullStory', 'summary'];

const isTold = (sight: Sight): boolean => sight.messages.length > 0 || sight.handedOver.length > 0;

function faultsIn(sight: Sight, before: Sight | null): string[] {
  const leak = /.{0,30}(\bundefined|\bnull\b|NaN|\[object |Invalid Date).{0,30}/.exec(
    [sight.text, ...sight.messages].join('\n'),
  );
  const ran = [...new Set(sight.ran)].filter((member) => !OWNERS_MARKUP.includes(member));
  return [
    sight.isBlank && !isTold(sight) && 'a blank screen',
    !before && sight.isHome && !isTold(sight) && 'nothing opens',
    sight.waiting.length > 0 && `waits for ever: ${sight.waiting[0]}`,
    ran.length > 0 && `a script ran from: ${ran}`,
    leak && `shows "${leak[0]}"`,
  ].filter((fault) => typeof fault === 'string');
}

/** The answer ends the day. */
async function begin({ page, service }: BuiltPhone, day: Day): Promise<() => Promise<void>> {
  let speak = () => {};
  const silence = new Promise<void>((end) => (speak = end));
  service.tamper = day.isSilent ? () => silence.then(() => ({ status: 504, body: '' })) : day.reply;
  if (day.isOffline) await page.context().setOffline(true);
  return async () => {
    service.tamper = undefined;
    speak();
    if (day.isOffline) await page.context().setOffline(false);
  };
}

/** How deep the roads go. One more is worth a run by hand after a big change, at twice the time. */
const SCREENS = 2;

/** Taps that lead out of a page, or take away what other roads need. */
export const AVOIDED = /log_?out|sign_?out|delete|remove|back|close|editprofile_from_wall|^home|home$/i;

/**
 * The first screen of a home entry, and the roads from there whose last tap asks something that no other asks.
 * They are found by tapping on a good day, which has to be without faults too. A side menu
 * doesn't count as a screen. Of the rows of a list it takes as many as keep asking something new.
 */
export async function roadsFrom(
  phone: BuiltPhone,
  entry: number,
): Promise<{ roads: { road: Step[]; asksService: boolean }[]; faults: string[] }> {
  const faults: string[] = [];
  const roads = new Map<string, Step[]>();
  const tried = new Set<string>();
  const queue: { road: Step[]; taps: string[]; left: number }[] = [];
  const explore = async (road: Step[], left: number) => {
    const { sight, asked, faults: found } = await walk(phone, road);
    faults.push(...found.map((fault) => `${nameOf(road)}: ${fault}`));
    const isNew = (asked.length > 0 || road.length === 1) && !roads.has(asked.join());
    if (isNew) roads.set(asked.join(), road);
    if (sight && (left > 0 || sight.hasMenu))
      queue.push({ road, taps: sight.taps, left: sight.hasMenu ? left : left - 1 });
    return isNew;
  };
  await explore([{ entry }], SCREENS - 1);
  for (const { road, taps, left } of queue) {
    for (const operation of new Set(taps)) {
      if (tried.has(operation) || AVOIDED.test(operation)) continue;
      tried.add(operation);
      const count = taps.filter((tap) => tap === operation).length;
      for (let nth = 0, misses = 0; nth < count && misses < 2; nth++) {
        misses = (await explore([...road, { operation, nth }], left)) ? 0 : misses + 1;
      }
    }
  }
  return { roads: Array.from(roads, ([asked, road]) => ({ road, asksService: asked !== '' })), faults };
}

export const nameOf = (road: Step[]): string =>
  road.map((step) => ('entry' in step ? 'open' : `${step.operation}[${step.nth}]`)).join(' > ');
