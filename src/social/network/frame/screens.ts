/** How every screen of the social network is loaded and drawn, and how a change is sent from one. */

import { type Content, html } from '../../../platform/markup';
import { activePage } from '../../../platform/pages';
import { pause } from '../../../platform/pause';
import { stayingHere, withinVisit } from '../../../platform/visits';
import { openScreen } from '../../../shell/appendHtml';
import { type Loading, loadScreen } from '../../../shell/loadScreen';
import { nextLevel } from '../../../shell/navigation/way';
import { sendOnce } from '../../../shell/sendOnce';
import { keepingPlace, screen } from '../../../ui';
import { tellLost } from '../../../ui/tellLost';
import { ownMenuButton, socialMenu } from './menus';
import { searchSection } from './searchSection';

export interface SocialScreen {
  /** 1 for the stream. Every other screen opens above the one in view, which the back key returns to. */
  level?: 1;
  /** The id of its search field; without one it has no search section. */
  search?: string;
  /** What it shows, such as "post 7". Drawn again after a change, it takes its own place. */
  subject?: string;
  /** Of a list. The same page stays where the member has scrolled it to. */
  page?: number;
  /** A selector, for the screen below a form that was sent: it takes the form's place too. */
  afterForm?: string;
}

export function drawSocial(place: SocialScreen, content: Content): void {
  const { search, subject, page, afterForm } = place;
  const same = subject && `[data-subject="${subject}"]`;
  const level = place.level ?? nextLevel([same, afterForm].filter(Boolean).join());
  const own = { classes: 'social', attributes: html`data-subject="${subject}" data-page="${page}"` };
  const markup = screen(own, [level === 1 && ownMenuButton(), search && searchSection(search), content]);
  const draw = () => openScreen(html`${markup}${socialMenu()}`, { level, pageName: 'food' });
  const shown = shownScreen()?.dataset;
  if (subject && shown?.subject === subject && shown.page === String(page ?? '')) keepingPlace(draw);
  else draw();
}

const shownScreen = () => activePage()?.querySelector<HTMLElement>('.social');

export const shownSubject = (): string | undefined => shownScreen()?.dataset.subject;
export const shownPage = (): number => Number(shownScreen()?.dataset.page) || 1;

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
