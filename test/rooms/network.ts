import { onTestFinished, vi } from 'vitest';
import { keepMember } from '../../src/accounts/sessionKeys';
import { all, byId } from '../../src/platform/elements';
import { call } from '../../src/platform/operations';
import { activePage } from '../../src/platform/pages';
import { persistent } from '../../src/platform/stores';
import { copySettings } from '../../src/shell/definition/settingsTable';
import { withoutFirstPage } from '../../src/shell/start/firstPage';
import { startNow } from '../../src/shell/start/getStarted';
import { state } from '../../src/shell/state';
import { keepDrawer } from '../../src/social/network/frame/menus';
import { smallDefinition } from '../definition';
import { type Phone, startPhone, until } from '../phone';
import '../../src/shell';
import '../../src/home';
import '../../src/accounts';
import '../../src/social/socialapp';

/** An app whose second page is the social network, on its home screen; nobody is signed in. */
export function startApp(settings: Record<string, string> = {}): Phone {
  const entries = { pageid: 'textpage,socialnetwork', pageNewid: 'A,B', iconName: 'a,b' };
  const definition = smallDefinition({ ...entries, ...settings });
  const phone = startPhone({ definition, page: settings.layout === 'slidemenu' ? 'index2' : 'index' });
  const service = persistent.get('reseller');
  copySettings(state.masterData as Document, 'firstLaunch');
  persistent.set('reseller', service);
  withoutFirstPage(startNow);
  onTestFinished(() => {
    keepDrawer();
    vi.restoreAllMocks();
  });
  return phone;
}

/** The same on the home stream, as Nora of the stand-in service. */
export async function openAsNora(settings?: Record<string, string>): Promise<Phone> {
  const phone = startApp(settings);
  keepMember('1001', 'Nora Lindqvist');
  call('openPage', 1);
  await until('the stream', () => seen('.social-post').length > 0);
  return phone;
}

/** What the shown screen holds of that selector and doesn't hide. */
export const seen = (selector: string): HTMLElement[] =>
  all(selector, activePage() ?? document.head).filter((element) => !element.closest('[hidden]'));

export const wordsOf = (selector: string): string[] =>
  seen(selector).map((element) => (element.textContent ?? '').replace(/\s+/g, ' ').trim());

export function fill(id: string, value: string): void {
  byId<HTMLInputElement>(id)!.value = value;
}

/** The fields of each call of a method, as "name=value" joined by blanks. */
export const sent = (phone: Phone, method: string): string[] =>
  phone
    .received()
    .filter((request) => request.method === method)
    .map(({ fields }) => fields.map((field) => field.join('=')).join(' '));

export const answer = (phone: Phone, method: string, reply: unknown, delay?: number): void =>
  phone.plan({ method, answer: JSON.stringify(reply), ...(delay && { delay }) });
