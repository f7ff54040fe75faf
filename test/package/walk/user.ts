/** Runs in the page: a user who taps, waits until the app is at rest, and tells what is to be seen. */
import type { HostCall } from '../../../preview/host';
import { inSight, isHome, OVER_THE_PAGE, outOfReach, waiting } from './sight';
import { tapsInSight } from './taps';
import { fillIn, hasField, missing, type Typed } from './typing';

export { kept, putBack } from './keeping';

/** A home entry by its position, or the n-th thing in sight of that name; an id in the name may be left out. */
export type Step = { entry: number } | { tap: string; nth?: number };

export interface Sight {
  /** The text of the screen below the header, with what lies over it. */
  text: string;
  /** Neither a text nor a picture nor a field is on it. */
  isBlank: boolean;
  /** It is the screen of before the step, with the same text. */
  isSame: boolean;
  /** Its markup has changed, if only by a mark on what was tapped. */
  hasChanged: boolean;
  isHome: boolean;
  isSignedIn: boolean;
  /** The dialogs and notices that came since the step. */
  messages: string[];
  /** What the host was asked to show or do. */
  handedOver: HostCall[];
  /** Spinners, skeletons and the overlay that are still there long after every request should have been given up. */
  waiting: string[];
  /** The buttons, links and fields that the screen offers, but nobody can see or tap. */
  outOfReach: string[];
  /** What the scripts in other people's texts have reported. */
  ran: string[];
  /** What stood in the fields at the tap. It is gone when it is in sight no more, and emptied when its field still is. */
  typed: (Typed & { isGone: boolean; isEmptied: boolean })[];
  /** The name of each thing that can be tapped. */
  taps: string[];
}

declare global {
  interface Window {
    user: typeof import('./user');
  }
}

/** Beyond the delays between a tap and its screen; beyond every time limit of a request (ms). */
const [MOMENT, AGES] = [1500, 70_000];
const HOUSEKEEPING =
  /^(get(?!FacebookFeeds)|is|set|remove|return|hide|stop|Check|Header_|SinglePage|readStored|Files)/i;

const { settle, expectSilence } = window.clock;
let messages: string[] = [];
let ran: string[] = [];
Object.assign(window, {
  ran: (source: string) => ran.push(source),
  alert: (message: string) => void messages.push(message),
});

/** Null when there is no such thing to tap. */
export async function take(step: Step, isSilent = false): Promise<Sight | null> {
  const tap = tapFor(step);
  if (!tap) return null;
  expectSilence(isSilent);
  [messages, ran, window.standIn.host.calls.length] = [[], [], 0];
  const typed = fillIn();
  const [screen, markup] = [screenNow(), markupNow()];
  tap();
  const seen = { ...(await look()), hasChanged: markupNow() !== markup };
  await dismissAlerts();
  const gone = missing(typed);
  return {
    ...seen,
    isSame: screenNow() === screen,
    isSignedIn: window.standIn.host.kept.loginStatus === 'true',
    messages,
    outOfReach: outOfReach(),
    handedOver: JSON.parse(
      JSON.stringify(window.standIn.host.calls.filter(({ name }) => !HOUSEKEEPING.test(name))),
    ),
    ran,
    typed: typed.map((it) => ({
      ...it,
      isGone: gone.includes(it),
      isEmptied: gone.includes(it) && hasField(it),
    })),
    taps: tapsNow(),
  };
}

/** Only fills in and taps; an alert that follows stays. False when there is no such thing to tap. */
export function touch(step: Step): boolean {
  const tap = tapFor(step);
  if (tap) fillIn();
  tap?.();
  return tap !== undefined;
}

export async function look(): Promise<Pick<Sight, 'text' | 'isBlank' | 'isHome' | 'waiting'>> {
  await settle(MOMENT, { withFrames: true });
  if (waiting().length > 0) await settle(AGES, { withFrames: true });
  return { ...textNow(), isHome: isHome(), waiting: waiting() };
}

export const tapsNow = (): string[] => tapsInSight().map(({ name }) => name);

/** Takes steps that are known to be sound, without looking. False when one of them is not there. */
export async function hurry(steps: Step[]): Promise<boolean> {
  for (const step of steps) {
    const hasDialog = inSight('dialog').length > 0;
    if (!touch(step)) return false;
    await settle(MOMENT, { withFrames: hasDialog });
    // A short list asks for more with the next frame, which must not fall into a later step.
    if (inSight('.ui-more').length > 0) await settle(MOMENT, { withFrames: true });
    if (waiting().length > 0) await settle(AGES, { withFrames: true });
    await dismissAlerts();
  }
  return true;
}

/**
 * Presses the back key until the home screen is there. The answer is what went wrong; also that none of the screens
 * on the way held what she is `lookingFor`.
 */
export async function goHome(lookingFor: Typed[] = []): Promise<{ stuck: string; lost: string[] }> {
  expectSilence(false);
  window.standIn.host.calls.length = 0;
  const isFree = () => isHome() && inSight(`${OVER_THE_PAGE}, #viewer`).length === 0;
  let lost = lookingFor;
  for (let presses = 0; presses < 15 && !isFree(); presses++) {
    const hasDialog = inSight('dialog').length > 0;
    document.dispatchEvent(new Event('backbutton'));
    await settle(MOMENT, { withFrames: hasDialog });
    lost = missing(lost);
  }
  document.getElementById('websiteView')?.remove();
  const hasEnded = window.standIn.host.calls.some(({ name }) => name === 'exitApp');
  const stuck =
    (hasEnded && 'the back key ends the app') ||
    (!isFree() && "the back key doesn't lead home") ||
    (waiting().length > 0 ? 'an overlay is left on the home screen' : '');
  return { stuck, lost: lost.map(({ field }) => field) };
}

/**
 * What the screen in view shows: its kind, its heading, and how its text begins. No numbers and no single letters,
 * because amounts, badges and portraits come late. A menu, a question or a screen of the host that lies over it is put
 * away first.
 */
export async function place(): Promise<string> {
  for (let count = 0; count < 5 && inSight(`${OVER_THE_PAGE}, #viewer`).length > 0; count++)
    await pressBack();
  const page = inSight('.page.shown')[0];
  if (!page || isHome()) return page?.id ?? '';
  const body = inSight('.ui-screen, .page-content > :not(.ui-header)', page)[0];
  const words = (parts: HTMLElement[]) => parts.map((part) => part.innerText).join(' ');
  const text = [
    words(
      inSight('h1, h2', page)
        .filter((title) => !title.closest('.ui-header'))
        .slice(0, 1),
    ),
    words(body ? [body] : []),
  ];
  return [
    body?.id,
    body?.className,
    ...text.map((part) =>
      part
        .replace(/[\d\s.,]+|\b\p{L}\b/gu, ' ')
        .trim()
        .slice(0, 30),
    ),
  ].join('|');
}

/** Goes one step back. Answers where that leads, which may be out of the app. */
export async function goBack(way: 'key' | 'arrow'): Promise<string> {
  window.standIn.host.calls.length = 0;
  const arrow = inSight('header.bar [id^=mainback], .page.shown .ui-header :has(> .icon-left-open)').at(-1);
  if (way === 'arrow' && arrow) arrow.click();
  else document.dispatchEvent(new Event('backbutton'));
  await settle(MOMENT, { withFrames: true });
  document.getElementById('websiteView')?.remove();
  return window.standIn.host.calls.some(({ name }) => name === 'exitApp') ? 'the end' : place();
}

async function pressBack(): Promise<void> {
  document.dispatchEvent(new Event('backbutton'));
  await settle(MOMENT, { withFrames: true });
}

function tapFor(step: Step): (() => void) | undefined {
  if ('entry' in step) return () => Reflect.get(window, 'openPage')(step.entry);
  const named = tapsInSight().filter(({ name }) => name === step.tap || name.startsWith(`${step.tap}#`));
  const exact = named.filter(({ name }) => name === step.tap);
  return (exact.length > 0 ? exact : named)[step.nth ?? 0]?.use;
}

/** An alert has only one way on, and what follows it belongs to the step. */
async function dismissAlerts(): Promise<void> {
  for (let count = 0; count < 5; count++) {
    const button = inSight('dialog[open]').pop()?.querySelector<HTMLElement>('.dialog-buttons > :only-child');
    if (!button) return;
    button.click();
    await settle(MOMENT, { withFrames: true });
  }
}

function textNow(): Pick<Sight, 'text' | 'isBlank'> {
  const values = inSight<HTMLInputElement>('.page.shown :is(input, textarea)').map(
    (field) => `${field.value} ${field.placeholder}`,
  );
  const header = inSight('.page.shown .ui-header')[0]?.innerText ?? '';
  const text = shownParts()
    .map((part) => part.innerText)
    .join('\n')
    .replace(header, '')
    .trim();
  const things = inSight('.page.shown :is(img, iframe, video, canvas, input, textarea):not(.ui-header *)');
  return { text: [text, ...values].join('\n'), isBlank: !text && things.length === 0 };
}

const shownParts = () => inSight(`.page.shown, ${OVER_THE_PAGE}`);
const screenNow = () => `${shownParts().map((part) => part.id + part.innerText)}`;
const markupNow = () => `${inSight('.page.shown').map((part) => part.outerHTML)}`;

// Painting and page changes would only keep the machine busy with frames that nobody looks at.
const still = new CSSStyleSheet();
still.replaceSync(
  'html { opacity: 0 } .page.changing { animation: none !important } * { transition: none !important }',
);
document.adoptedStyleSheets = [still];

new MutationObserver((changes) => {
  for (const added of changes.flatMap((change) => [...change.addedNodes])) {
    if (added instanceof HTMLElement && added.matches('dialog, .ui-toast')) messages.push(added.textContent);
  }
}).observe(document, { childList: true, subtree: true });

/** The header of each screen as she has seen it first, by the element that holds the screen. */
const headers = new WeakMap<Element, string>();

/** Waits until the app is at rest. Answers what is wrong with the screen, if it is blank or has got another header. */
export async function restAndCompare(): Promise<string> {
  const { isBlank, text } = await look();
  await dismissAlerts();
  const page = inSight('.page.shown')[0];
  const screen = page?.querySelector('.page-content > *');
  // The home of a slide menu is empty, and so is the page below a website.
  const mayBeBlank = localStorage.layout === 'slidemenu' && page?.id === 'page1';
  if (!page || (isBlank && !mayBeBlank && !document.getElementById('websiteView')))
    return `a blank screen (${page?.id})`;
  const header = inSight('header.bar > a, .ui-header > a')
    .map(({ id, ariaLabel }) => id || ariaLabel)
    .join();
  const before = screen && headers.get(screen);
  if (screen) headers.set(screen, before ?? header);
  return before !== undefined && before !== null && before !== header
    ? `the header ${header}, not ${before}, on ${page.id} with ${text.slice(0, 40)}`
    : '';
}
