/** What the newsstand's account pages share. */

import { accountBlock } from '../../../accounts/block/accountBlock';
import { loginPageDesign } from '../../../accounts/block/loginDesign';
import { emptyPasswords, shownBlock } from '../../../accounts/block/shownBlock';
import { makeWayFor } from '../../../accounts/formerUser';
import { toaster } from '../../../platform/host';
import { type Content, html, type Markup } from '../../../platform/markup';
import { askService } from '../../../platform/service';
import { keptText, persistent } from '../../../platform/stores';
import { whenLeft } from '../../../platform/visits';
import type { MenuEntry } from '../../../ui';
import { entries, showStand } from '../menus';

declare module '../../../platform/stores' {
  interface PersistentKeys {
    /** Whether the newsstand's last sign-in or sign-up was accepted. */
    userLogin: string;
  }
}

interface AccountPage {
  /** One deeper when a purchase has asked for the sign-in, which passes a page name: the catalogue stays below. */
  level: number;
  pageName: string | undefined;
  block: Parameters<typeof accountBlock>;
  menu?: MenuEntry[];
}

export function showAccountPage({ level, pageName, block, menu }: AccountPage): void {
  const standard = [entries.home(), entries.restore(), entries.mainMenu()];
  showStand(accountBlock(...block), menu ?? standard, pageName ? level + 1 : level);
  loginPageDesign();
  const shown = shownBlock();
  whenLeft(() => emptyPasswords(shown));
}

export const actionRow = (label: string, classes: string, tap: Markup): Markup =>
  html`<li class="button"><a class="ui-btn ${classes}" href="#" ${tap}>${label}</a></li>`;

export const linkRow = (question: Content, label: string, tap: Markup): Markup =>
  html`<li class="text"><p dir="auto">${question} <a href="#" ${tap}>${label}</a></p></li>`;

export const askUsers = (method: string, fields: Record<string, string>): Promise<string> =>
  askService({ service: 'app-user-soap', method, slash: 'namespace', fields: Object.entries(fields) });

export const register = (user: { name: string; email: string; password: string; phone: string }) =>
  askUsers('appUserRegister', { appid: keptText('applicationID'), ...user });

/** The address that was typed becomes the user, here and at the host. */
export function admit(status: string): void {
  const email = keptText('profileEmail');
  makeWayFor(email);
  persistent.set('userLogin', 'true');
  persistent.set('fooduserid', email);
  toaster.setloyalityEmail(email);
  toaster.setUserStatus(status);
}
