/** How every screen of the social network is loaded and drawn, and how a change is sent from one. */

import { type Content, html } from '../../../platform/markup';
import { activePage } from '../../../platform/pages';
import { pause } from '../../../platform/pause';
import { persistent, session } from '../../../platform/stores';
import { stayingHere, withinVisit } from '../../../platform/visits';
import { type Loading, loadScreen } from '../../../shell/loadScreen';
import { levelInView, nextLevel } from '../../../shell/navigation/screens';
import { sendOnce } from '../../../shell/sendOnce';
import { keepingPlace, screen, showModuleScreen } from '../../../ui';
import { tellLost } from '../../../ui/tellLost';
import { ownMenuButton, socialMenu } from './menus';
import { searchSection } from './searchSection';

export const STREAM_HOLDER = 20;
export const HOLDERS = [STREAM_HOLDER, 21, 22, 23] as const;

type Holder = (typeof HOLDERS)[number];

export interface SocialScreen {
  /** The place of a menu entry's screen. Every other screen opens above the one in view, which the back key returns to. */
  menu?: { holder: Holder; level: 1 | 2 };
  /** For a screen that takes the place of the one in view, as the next page of its list. */
  inPlace?: boolean;
  /** For the screen below a form that was sent: it takes the form's place on the way back. */
  afterForm?: boolean;
  /** The id of its search field; without one it has no search section. */
  search?: string;
  /** What it shows, such as "post 7". Drawn again after a change, it stays where the member has scrolled it to. */
  subject?: string;
}

export function drawSocial(place: SocialScreen, content: Content): void {
  const { search, subject } = place;
  const { holder, level } = place.menu ?? placeOf(place);
  const own = { classes: 'social', attributes: html`data-subject="${subject}"` };
  const markup = screen(own, [level === 1 && ownMenuButton(), search && searchSection(search), content]);
  const draw = () => showModuleScreen(html`${markup}${socialMenu()}`, holder, level, 'food');
  if (subject && shownSubject() === subject) keepingPlace(draw);
  else draw();
  passOverReplaced(holder, level);
  // The mark would hide the menu button after the first step back, and leave the member without a way on.
  persistent.set('WITHOUTLOGINSOCIAL', 'false');
}

/** The holders take turns: on a long way the oldest screen gives way. */
function placeOf({ subject, inPlace, afterForm }: SocialScreen): { holder: Holder; level: number } {
  const present = levelInView();
  const holderAt = (level: number) =>
    HOLDERS.find((holder) => session.get(`pageContainer${level}`) === String(holder + 1));
  const below = afterForm && holderAt(present - 1);
  if (below) return { holder: below, level: present - 1 };
  const inView = holderAt(present) ?? STREAM_HOLDER;
  const isSame = inPlace || (subject && shownSubject() === subject);
  const holder = isSame ? inView : NEXT[inView];
  return { holder, level: nextLevel(holder) };
}

const NEXT = { 20: 21, 21: 22, 22: 23, 23: 21 } as const;

export const shownSubject = (): string | undefined =>
  activePage()?.querySelector<HTMLElement>('.social')?.dataset.subject;

/** Screens of different levels share holders. A level whose screen was just drawn over leads to the one below it. */
function passOverReplaced(holder: number, level: number): void {
  const hasStream = Boolean(document.getElementById(`contentHolder${STREAM_HOLDER}`)?.childElementCount);
  let below = hasStream ? String(STREAM_HOLDER + 1) : null;
  for (let lower = 1; lower < level; lower++) {
    const key = `pageContainer${lower}` as const;
    if (below && session.get(key) === String(holder + 1)) session.set(key, below);
    below = session.get(key);
  }
}

let openings = 0;

/** Loads and draws a screen; after a failure the screen stays as it was. */
export async function openSocial<Data>(loading: Loading<Data>): Promise<void> {
  openings++;
  await loadScreen({ failed: tellLost, ...loading });
}

/** Draws the screen in view anew after a like. Whatever the member has begun there goes on, such as another like. */
export const refreshSocial: typeof openSocial = async ({ draw, ...loading }) => {
  await loadScreen({ failed: tellLost, ...loading, draw: (data) => withinVisit(() => draw(data)) });
};

/**
 * For a wait that no overlay covers. The answer tells whether the member is still on the screen and has asked for no
 * other one, which a drawing would take away from him.
 */
export function stayingUndisturbed(): () => boolean {
  const [isHere, before] = [stayingHere(), openings];
  return () => isHere() && openings === before;
}

/** Some screens come a second after their reply. */
export async function aSecondAfter<Data>(reply: Promise<Data>): Promise<Data> {
  const data = await reply;
  await pause(1000);
  return data;
}

/** Sends a change once, under the overlay. `done` gets the reply if the member is still there, and the overlay waits for it. */
export const sendChange = (
  what: string,
  request: () => Promise<string>,
  done?: (reply: string) => unknown,
): Promise<boolean> =>
  sendOnce(`social ${what}`, {
    async send(isHere) {
      const reply = await request();
      if (isHere()) await done?.(reply);
    },
    failed: tellLost,
  });
