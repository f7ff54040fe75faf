/** Runs in the page: a user who taps, waits until the app is at rest, and tells what is to be seen. */
import { demoUser } from '../../../preview/rooms/accounts/users';

/** A home entry by its position, or the n-th thing in sight whose tap calls that operation. */
export type Step = { entry: number } | { operation: string; nth: number };

export interface Sight {
  /** The text of the screen below the header, with what lies over it. */
  text: string;
  /** Neither a text nor a picture nor a field is on it. */
  isBlank: boolean;
  /** The shown page by itself: its id and its text. */
  page: string;
  /** What was tapped has changed its look. */
  isMarked: boolean;
  isHome: boolean;
  hasMenu: boolean;
  /** The dialogs and notices that came since the step. */
  messages: string[];
  /** What the host was asked to show or do. */
  handedOver: string[];
  /** Spinners, skeletons and the overlay that are still there long after every request should have been given up. */
  waiting: string[];
  /** What the scripts in other people's texts have reported. */
  ran: string[];
  /** Fields that are still in sight, without what was typed into them before the tap. */
  emptied: string[];
  /** The operation of each thing that can be tapped. */
  taps: string[];
}

declare global {
  interface Window {
    user: typeof import('./user');
  }
}

/** Beyond the delays between a tap and its screen; beyond every time limit of a request (ms). */
const [MOMENT, AGES] = [1500, 70_000];
const { settle, expectSilence } = window.clock;
const OVER_THE_PAGE = 'dialog[open], .popup-layer, .ui-menu';
const HOUSEKEEPING =
  /^(get(?!FacebookFeeds)|is|set|remove|return|hide|stop|Check|Header_|SinglePage|readStored|Files)/i;

let messages: string[] = [];
let ran: string[] = [];
let written: HTMLInputElement[] = [];
Object.assign(window, {
  ran: (source: string) => ran.push(source),
  alert: (message: string) => messages.push(message),
});

/** Null when there is no such thing to tap. */
export async function take(step: Step, isSilent = false): Promise<Sight | null> {
  const target =
    'entry' in step ? null : tappable().filter((it) => operationOf(it) === step.operation)[step.nth];
  if (target === undefined) return null;
  expectSilence(isSilent);
  [messages, ran, written, window.standIn.host.calls.length] = [[], [], [], 0];
  const before = target?.outerHTML;
  if ('entry' in step) Reflect.get(window, 'openPage')(step.entry);
  else if (target) use(target);
  return { ...(await look()), isMarked: target?.outerHTML !== before };
}

export async function look(): Promise<Omit<Sight, 'isMarked'>> {
  await settle(MOMENT, { withFrames: true });
  if (waiting().length > 0) await settle(AGES, { withFrames: true });
  const parts = inSight(`.page.shown, ${OVER_THE_PAGE}`);
  const typed = inSight<HTMLInputElement>('.page.shown :is(input, textarea)').map(
    (field) => `${field.value} ${field.placeholder}`,
  );
  const header = inSight('.page.shown .ui-header')[0]?.innerText ?? '';
  const text = parts
    .map((part) => part.innerText)
    .join('\n')
    .replace(header, '')
    .trim();
  return {
    text: [text, ...typed].join('\n'),
    isBlank:
      !text &&
      inSight('.page.shown :is(img, iframe, video, canvas, input, textarea):not(.ui-header *)').length === 0,
    page: inSight('.page.shown')
      .map((page) => page.id + page.innerText)
      .join(),
    isHome: isHome(),
    hasMenu: inSight('.ui-menu').length > 0,
    messages,
    handedOver: window.standIn.host.calls.map(({ name }) => name).filter((name) => !HOUSEKEEPING.test(name)),
    waiting: waiting(),
    ran,
    emptied: written
      .filter((it) => it.checkVisibility() && !it.value && it.type !== 'password')
      .map(({ id }) => id),
    taps: tappable().map(operationOf),
  };
}

/** Presses the back key until the home screen is there. The answer is what went wrong, if anything. */
export async function goHome(): Promise<string> {
  expectSilence(false);
  window.standIn.host.calls.length = 0;
  const isFree = () => isHome() && inSight(`${OVER_THE_PAGE}, #viewer`).length === 0;
  for (let presses = 0; presses < 10 && !isFree(); presses++) {
    const hasDialog = inSight('dialog').length > 0;
    document.dispatchEvent(new Event('backbutton'));
    await settle(MOMENT, { withFrames: hasDialog });
  }
  document.getElementById('websiteView')?.remove();
  if (window.standIn.host.calls.some(({ name }) => name === 'exitApp')) return 'the back key ends the app';
  if (!isFree()) return "the back key doesn't lead home";
  return waiting().length > 0 ? 'an overlay is left on the home screen' : '';
}

/** Fills in what is empty first, so that a button which sends has something to send. */
function use(target: HTMLElement): void {
  for (const field of inSight<HTMLInputElement>(`:is(.page.shown, ${OVER_THE_PAGE}) :is(input, textarea)`)) {
    const value = field.name === 'EmailId' ? demoUser.email : TYPED[field.type];
    if (!value || field.value || field.readOnly) continue;
    field.value = value;
    written.push(field);
  }
  if (target instanceof HTMLFormElement) target.dispatchEvent(new Event('submit', { cancelable: true }));
  else target.click();
}

const TYPED: Record<string, string> = {
  ...Object.fromEntries(['text', 'search', 'textarea'].map((type) => [type, 'Coffee'])),
  email: demoUser.email,
  password: demoUser.password,
  tel: demoUser.phone,
  number: '2',
};

const isHome = () => inSight('#page1.shown #app_navigation_matrix').length > 0;

const inSight = <Found extends HTMLElement>(selector: string): Found[] =>
  [...document.querySelectorAll<Found>(selector)].filter((element) => element.checkVisibility());

/** What lies on top takes the taps. */
function tappable(): HTMLElement[] {
  const top = inSight(OVER_THE_PAGE).pop() ?? (isHome() ? undefined : inSight('.page.shown')[0]);
  return [...(top?.querySelectorAll<HTMLElement>('[onclick]:not(input, textarea), [onsubmit]') ?? [])].filter(
    (it) => it.checkVisibility(),
  );
}

const operationOf = (element: Element): string =>
  /window\.(\w+)\(/.exec(element.getAttribute('onclick') ?? element.getAttribute('onsubmit') ?? '')?.[1] ??
  '';

/** Whatever moves without end on the screen tells the user to wait. */
const waiting = (): string[] =>
  document.getAnimations().flatMap(({ effect }) => {
    const target = (effect as KeyframeEffect).target;
    const { top = 0, left = 0, right = 0 } = target?.getBoundingClientRect() ?? {};
    const isSeen =
      target?.checkVisibility() &&
      !target.closest('#viewer, #websiteView') &&
      top < innerHeight &&
      left < innerWidth &&
      right > 0;
    return isSeen && effect?.getTiming().iterations === Infinity ? [target?.className ?? ''] : [];
  });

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
