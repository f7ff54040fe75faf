import { onTestFinished, vi } from 'vitest';
import type { StartPage } from '../../src/platform/startPages';
import { copySettings } from '../../src/shell/definition/settingsTable';
import { startNow } from '../../src/shell/start/getStarted';
import { state } from '../../src/shell/state';
import { smallDefinition } from '../definition';
import { type Phone, startPhone } from '../phone';
import '../../src/home/getIndexData';
import '../../src/home/look/orientation';

interface HomePhone extends Phone {
  /** The positions of the home entries that were opened. */
  opened: unknown[];
}

/**
 * Builds the home screen of an app whose entries are named by letters: "ABC" are three text pages. Time stands still
 * until the test moves it.
 */
export function startHome(
  entries: string,
  settings: Record<string, string | null> = {},
  { sections = '', page }: { sections?: string; page?: StartPage } = {},
): HomePhone {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] });
  onTestFinished(() => void vi.useRealTimers());
  const letters = Array.from(entries);
  const lists = {
    pageid: letters.map(() => 'textpage').join(),
    pageNewid: letters.join(),
    iconName: letters.map((letter) => `icon-${letter}`).join(),
  };
  const drawer = settings.layout === 'slidemenu' ? 'index2' : 'index';
  const definition = smallDefinition({ ...lists, ...settings }, sections);
  const phone = Object.assign(startPhone({ page: page ?? drawer, definition }), { opened: [] as unknown[] });
  vi.stubGlobal('openPage', (position: unknown) => phone.opened.push(position));
  onTestFinished(() => void vi.unstubAllGlobals());
  if (state.masterData) {
    copySettings(state.masterData, 'firstLaunch');
    copySettings(state.masterData, 'launch');
  }
  startNow();
  return phone;
}

/** The titles that stand in the elements, without blanks. */
export const titles = (selector: string): string =>
  Array.from(document.querySelectorAll(`${selector} span`), (title) => title.textContent?.trim()).join('');
