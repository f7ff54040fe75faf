/** Walks the roads of the built app from its home screen and back, on a good day or a bad one, and names the faults. */
import { demoDefinition } from '../../../tools/demoDefinition';
import { type BuiltPhone, bundled, entriesIn, type PhoneOptions, startBuiltPhone } from '../phone/builtPhone';
import { type Day, during } from './days';
import { faultsIn, faultsOfFailure, isPlainFailure } from './faults';
import { extraFields } from './hostFields';
import { snapshotOf } from './snapshot';
import type { Typed } from './typing';
import type { Sight, Step } from './user';

/** A road as it is on a good day. */
export interface Walk {
  road: Step[];
  /** The last screen; null when the road is not there. */
  sight: Sight | null;
  /** What the last step asked of the services, in its order. */
  asked: string[];
  /** The fields whose text went with that. */
  sent: string[];
  faults: string[];
}

/** A bad day that comes with the last step of a road, or only for one of that step's requests. */
export interface Mishap {
  day: Day;
  only?: string;
}

let userScript: Promise<string> | undefined;

/** A phone whose home screen is a list, from which every page is one tap away. Its user is signed in, or a guest. */
export async function startWalker(options: PhoneOptions & { isGuest?: boolean } = {}): Promise<BuiltPhone> {
  userScript ??= bundled('test/package/walk/user.ts', 'user');
  const phone = await startBuiltPhone({
    ...options,
    changes: { layout: 'list', ...options.changes },
    withClock: true,
    timeZone: whereItIsMorning(),
    first: await userScript,
  });
  // What the start itself asks must not count as the first page's.
  await phone.page.evaluate(() => window.clock.settle(6000));
  await goHome(phone);
  if (options.isGuest) return phone;
  const definition = demoDefinition(options.script);
  // She has been to the chat and the wall before, which would otherwise begin by asking for a name and a picture.
  const kept = { userName: 'Nora', [/<socialPageId>([^<]*)/.exec(definition)?.[1] ?? '']: 'true' };
  await phone.page.evaluate((kept) => void Object.assign(localStorage, kept), kept);
  await hurry(phone, [{ entry: entriesIn(definition).findIndex(({ name }) => name === 'Regulars’ corner') }]);
  if (!(await take(phone, { tap: 'newUserLogin' }))?.isSignedIn) throw new Error('Nobody is signed in');
  await goHome(phone);
  return phone;
}

/** On a good day. Walks leave the phone and the services as they have found them, but for what a first screen keeps. */
export async function walk(phone: BuiltPhone, road: Step[]): Promise<Walk> {
  const undo = await remember(phone);
  const { received } = phone.service.world;
  const isThere = await hurry(phone, road.slice(0, -1));
  received.length = 0;
  const { result: sight, asked } = await during(phone, {}, async () =>
    isThere ? take(phone, road.at(-1)) : null,
  );
  const values = received.flatMap(({ fields }) => fields.map(([, value]) => value));
  const sent = (sight?.typed ?? []).filter(({ value }) =>
    values.some((text) => text.trim() === value || text.includes(`"${value}"`)),
  );
  const faults = [...(sight ? faultsIn(sight, road.length === 1) : []), ...(await goHome(phone))];
  if (road.length > 1) await undo();
  return { road, sight, asked, sent: sent.map(({ field }) => field), faults };
}

/** Where a failure leaves her screen as it was, she meets the next one from there, as a user who tries again. */
export async function walkInto(phone: BuiltPhone, good: Walk, mishaps: Mishap[]): Promise<string[]> {
  if (mishaps.length === 0) return [];
  const { road, sent } = good;
  const faults: string[] = [];
  const undo = await remember(phone);
  let undoTap: Undo | undefined;
  const leave = async (lookingFor?: Typed[]) => {
    undoTap = undefined;
    return goHome(phone, lookingFor).finally(undo);
  };
  const meet = async (mishap: Mishap) => {
    if (!undoTap) await hurry(phone, road.slice(0, -1));
    undoTap ??= await remember(phone);
    const { result, isHit } = await during(phone, mishap, (isSilent) => take(phone, road.at(-1), isSilent));
    return isHit ? result : null;
  };
  for (const mishap of mishaps) {
    const found: string[] = [];
    let sight = await meet(mishap);
    if (!sight) {
      // What the app asks only once in a run, it asks again after a start.
      found.push(...(await leave()));
      await restart(phone);
      sight = await meet(mishap);
    }
    if (sight) found.push(...faultsIn(sight, road.length === 1), ...faultsOfFailure(sight, good, mishap));
    else if (!mishap.only) found.push('this road is not there a second time');
    const gone = sight?.typed.filter(
      ({ field, isGone }) => isGone && sent.includes(field) && isPlainFailure(good, mishap),
    );
    const isAsBefore = sight?.isSame && !sight.hasChanged && !mishap.only && mishap !== mishaps.at(-1);
    if (isAsBefore && !gone?.length) await undoTap?.();
    else found.push(...(await leave(gone)));
    const when = `${mishap.day.name}${mishap.only ? ` for ${mishap.only}` : ''}`;
    faults.push(...[...found, ...uncaught(phone)].map((fault) => `${when}: ${fault}`));
  }
  return faults;
}

/** A day whose replies keep their form lasts the whole road. `usual` knows each beginning of it from a good day. */
export async function walkThrough(
  phone: BuiltPhone,
  road: Step[],
  day: Day,
  usual: (road: Step[]) => Sight | null | undefined,
): Promise<string[]> {
  const faults: string[] = [];
  const undo = await remember(phone);
  await during(phone, { day }, async () => {
    for (const [at, step] of road.entries()) {
      const sight = await take(phone, step);
      if (!sight) break;
      const handedOver = usual(road.slice(0, at + 1))?.handedOver ?? [];
      const found = [...faultsIn(sight, at === 0), ...extraFields(sight.handedOver, handedOver)];
      faults.push(...found.map((fault) => `${nameOf(road.slice(0, at + 1))}, ${day.name}: ${fault}`));
    }
  });
  faults.push(...(await goHome(phone)).map((fault) => `${nameOf(road)}, ${day.name}: ${fault}`));
  await undo();
  return faults;
}

export const nameOf = (road: Step[]): string =>
  road
    .map((step) => ('entry' in step ? 'open' : `${step.tap}${step.nth ? `[${step.nth}]` : ''}`))
    .join(' > ');

const take = async ({ page }: BuiltPhone, step?: Step, isSilent = false) =>
  step ? page.evaluate(({ step, isSilent }) => window.user.take(step, isSilent), { step, isSilent }) : null;

const hurry = ({ page }: BuiltPhone, steps: Step[]) =>
  page.evaluate((steps) => window.user.hurry(steps), steps);

/** Stores have opening hours, so it is ten o'clock for the phone. The zone "GMT+2" lies two hours west. */
function whereItIsMorning(): string {
  const west = ((new Date().getUTCHours() - 10 + 35) % 24) - 11;
  return `Etc/GMT${west < 0 ? '' : '+'}${west}`;
}

const uncaught = ({ errors }: BuiltPhone) => errors.splice(0).map((error) => `uncaught: ${error}`);

async function goHome(phone: BuiltPhone, lookingFor: Typed[] = []): Promise<string[]> {
  const { stuck, lost } = await phone.page.evaluate((typed) => window.user.goHome(typed), lookingFor);
  const faults = [stuck, lost.length > 0 ? `what was typed is lost: ${lost}` : '', ...uncaught(phone)];
  if (stuck) await restart(phone);
  return faults.filter(Boolean);
}

async function restart(phone: BuiltPhone): Promise<void> {
  await phone.page.evaluate(() => sessionStorage.clear());
  await phone.restart();
  await phone.page.evaluate(() => window.clock.settle(6000));
}

type Undo = () => Promise<void>;

/** The answer puts back what the phone and the services keep now. After a change of user the app starts anew. */
export async function remember(phone: BuiltPhone): Promise<Undo> {
  const { page, service } = phone;
  const undoServices = snapshotOf(service.world.state);
  const kept = await page.evaluate(() => window.user.kept());
  return async () => {
    undoServices();
    const isSameUser = await page.evaluate((kept) => window.user.putBack(kept), kept);
    if (!isSameUser) await restart(phone);
  };
}
