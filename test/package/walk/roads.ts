/** Finds the roads of a page by tapping on a good day, and tries each on the bad days that tell something new. */
import type { BuiltPhone } from '../phone/builtPhone';
import { failingDays, failuresOf, isDocument, noNetwork, oddDays } from './days';
import type { Step } from './user';
import { type Mishap, nameOf, remember, type Walk, walk, walkInto, walkThrough } from './walker';

/** Taps that lead out of a page. */
export const AVOIDED =
  /log_?out|sign_?out|back|close|cancel|^"No"|editprofile_from_wall|^home|home(#|$)|mainPage|goToHomePage/i;

/** Every page has these, or every sign-in page: they are followed only where a road names them. */
const SHARED = /^(chkupd|forgotpassword|signup|fblogin)(#|$)/;

export interface Tour {
  /** A guest's road ends where she is signed in. */
  isGuest: boolean;
  /** How many taps a road may have behind the home entry. */
  depth: number;
}

export interface Outcome {
  faults: string[];
  /** All requests that were made to fail. */
  asked: string[];
}

/** `starts` are the roads from which the search sets out. */
export async function tryRoads(phone: BuiltPhone, starts: Step[][], tour: Tour): Promise<Outcome> {
  const undo = await remember(phone);
  const walks = await explore(phone, starts, tour);
  // What a first screen asks only once, it has to ask on the bad days too; and no page depends on the one before it.
  await undo();
  const faults = walks.flatMap(({ road, faults }) => faults.map((fault) => `${nameOf(road)}: ${fault}`));
  const asked = new Set<string>();
  for (const good of walks) {
    const found = await walkInto(phone, good, mishapsOf(good, asked, starts.includes(good.road)));
    faults.push(...found.map((fault) => `${nameOf(good.road)}, ${fault}`));
  }
  const usual = (road: Step[]) => walks.find((it) => nameOf(it.road) === nameOf(road))?.sight;
  for (const road of longestOf(walks.filter(({ isNews }) => isNews).map(({ road }) => road)))
    for (const day of oddDays) faults.push(...(await walkThrough(phone, road, day, usual)));
  return { faults: [...new Set(faults)], asked: [...asked] };
}

/** Without those that are the beginning of another. */
const longestOf = (roads: Step[][]): Step[][] =>
  roads.filter((road) => !roads.some((other) => nameOf(other).startsWith(`${nameOf(road)} > `)));

/** Each request fails on one road only, the first that makes it, and on the roads that were asked for. */
function mishapsOf({ road, asked }: Walk, done: Set<string>, isStart: boolean): Mishap[] {
  const fresh = asked.filter((request) => !done.has(request));
  for (const request of fresh) done.add(request);
  if (asked.length === 0) return road.length === 1 ? [{ day: noNetwork }] : [];
  if (fresh.length === 0 && !isStart) return [];
  const isAlone = asked.filter((request) => !isDocument(request)).length === 1;
  const singly = (isStart ? asked : fresh).filter((request) => isDocument(request) || !isAlone);
  return [
    ...failingDays.map((day) => ({ day })),
    ...singly.flatMap((only) => failuresOf(only).map((day) => ({ day, only }))),
  ];
}

/** A walk that asks, hands over or shows something that none before it did. */
type Found = Walk & { isNews: boolean };

/**
 * Tries each kind of tap once, where it is first met, however deep that is. Of the rows of a list it takes as many as
 * keep bringing something new.
 */
async function explore(phone: BuiltPhone, starts: Step[][], { isGuest, depth }: Tour): Promise<Found[]> {
  const walks: Found[] = [];
  const [known, tried] = [new Set<string>(), new Set<string>()];
  const add = async (road: Step[]) => {
    const found = await walk(phone, road);
    const { handedOver = [], taps = [] } = found.sight ?? {};
    const marks = [
      ...found.asked,
      ...handedOver.map(({ name }) => `host ${/^(show|bottom)|\w*/.exec(name)?.[0]}`),
      ...taps.map((tap) => `tap ${tap}`),
    ];
    const isNews = road.length === 1 || marks.some((mark) => !known.has(mark));
    for (const mark of marks) known.add(mark);
    walks.push({ ...found, isNews });
    return isNews;
  };
  for (const road of starts) {
    // What lies on the way to a guest's start is the same for a user who is signed in.
    for (let steps = 1; isGuest && steps < road.length; steps++)
      for (const tap of (await walk(phone, road.slice(0, steps))).sight?.taps ?? []) tried.add(tap);
    await add(road);
    if (!walks.at(-1)?.sight) walks.at(-1)?.faults.push('this road is not there');
  }
  for (const { road, sight } of walks) {
    if (!sight || road.length > depth || (isGuest && sight.isSignedIn)) continue;
    for (const tap of new Set(sight.taps)) {
      if (tried.has(tap) || AVOIDED.test(tap) || SHARED.test(tap)) continue;
      tried.add(tap);
      const count = sight.taps.filter((name) => name === tap).length;
      for (let nth = 0, misses = 0; nth < count && misses < 2; nth++)
        misses = (await add([...road, { tap, nth }])) ? 0 : misses + 1;
    }
  }
  return walks;
}
