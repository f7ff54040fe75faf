import { inject, onTestFinished } from 'vitest';
import { installHost, type StandInHost } from '../preview/host';
import { standInSettings } from '../preview/standInSettings';
import type { Planned, Received } from '../preview/world';
import { parseXml } from '../src/platform/definition';
import { pause } from '../src/platform/pause';
import { secrets, sessionSecrets } from '../src/platform/protectedStore';
import { settings } from '../src/platform/settings';
import type { StartPage } from '../src/platform/startPages';
import { persistent, session } from '../src/platform/stores';
import { state } from '../src/shell/state';
import { startPage } from '../src/start/template';

export interface Phone extends StandInHost {
  /** Plans the reply to the next call of a method. */
  plan(planned: Planned): void;
  /** Lets the replies go that were planned as `held`. */
  release(): void;
  /** What the service received, in order. */
  received(): Received[];
  /** The exact texts of the host navigation requests. */
  requests(): string[];
  /** The texts of the open native dialogs, the last one on top. */
  dialogs(): string[];
  /** Presses a button of the top dialog, by its label. */
  press(label: string): void;
  /** Answers the open date or time picker, with a text such as "2024-02-29" or "09:30", or leaves it. */
  pick(answer: string | null): Promise<void>;
}

/**
 * Puts a start page into the test's document, with a stand-in host and a stand-in service of its own. The
 * definition is the whole text, or only what stands inside `Pages`.
 */
export function startPhone(options: { page?: StartPage; definition?: string } = {}): Phone {
  const id = `test-${crypto.randomUUID()}`;
  const root = `${location.host}/phone/${id}`;
  const control = (order: object): { received: Received[] } => {
    const request = new XMLHttpRequest();
    request.open('POST', `http://${root}/control`, false);
    request.send(JSON.stringify(order));
    return JSON.parse(request.responseText);
  };

  const base = document.createElement('base');
  base.href = `http://${root}/`;
  document.head.append(base);
  onTestFinished(() => {
    base.remove();
    control({ forget: true });
  });

  // They also live in memory, where an emptied store leaves them.
  secrets.clear();
  sessionSecrets.clear();
  Object.assign(settings, standInSettings(root));
  persistent.set('reseller', root);
  const parsed = new DOMParser().parseFromString(startPage(options.page ?? 'index', []), 'text/html');
  document.body.id = parsed.body.id;
  document.body.innerHTML = parsed.body.innerHTML;
  if (options.definition !== undefined) {
    const inner = options.definition;
    const text = inner.includes('<Pages>')
      ? inner
      : `<?xml version="1.0" encoding="utf-8"?><Pages>${inner}</Pages>`;
    control({ definition: text });
    session.set('xml', text);
    state.masterData = parseXml(text) ?? undefined;
  }

  const host = installHost();
  return Object.assign(host, {
    plan: (planned: Planned) => void control({ plan: planned }),
    release: () => void control({ release: true }),
    received: () => control({}).received,
    requests: () => host.calls.filter((call) => call.kind === 'request').map((call) => call.name),
    dialogs: () => openDialogs().map((dialog) => dialog.innerText),
    press(label: string) {
      const buttons = Array.from(openDialogs().at(-1)?.querySelectorAll('button') ?? []);
      const button = buttons.find((candidate) => candidate.textContent === label);
      if (!button) throw new Error(`No button ${label} among ${buttons.map((b) => b.textContent)}`);
      button.click();
    },
    async pick(answer) {
      const picker = () => document.querySelector<HTMLInputElement>('dialog input');
      await until('the picker', picker);
      const dialog = picker()?.closest('dialog');
      if (answer !== null) picker()!.value = answer;
      const button = dialog?.querySelector<HTMLElement>(`button:nth-of-type(${answer === null ? 1 : 2})`);
      await new Promise((closed) => {
        dialog?.addEventListener('close', () => setTimeout(closed));
        button?.click();
      });
    },
  } satisfies Omit<Phone, keyof StandInHost>);
}

/** The text of the demo app's definition, with the sections of all rooms and those of an extra script. */
export const shippedDefinition = async (script = ''): Promise<string> =>
  (await fetch(`http://${location.host}/phone/shipped/quorvel.xml?script=${script}`)).text();

/** Gives the start page the look of these style sheets, where a test depends on it. */
export async function loadStyles(...names: string[]): Promise<void> {
  for (const name of names) {
    const link = document.createElement('link');
    link.rel = 'stylesheet';
    link.href = `css/${name}.css`;
    document.body.append(link);
    await new Promise((loaded) => link.addEventListener('load', loaded));
  }
}

const openDialogs = (): HTMLElement[] => Array.from(document.querySelectorAll<HTMLElement>('dialog[open]'));

/** Waits until something holds, and fails with what it is when the run's patience is at its end. */
export async function until(what: string, holds: () => unknown): Promise<void> {
  const end = performance.now() + inject('patience');
  while (!holds()) {
    if (performance.now() > end) throw new Error(`Waited in vain for: ${what}`);
    await pause(5);
  }
}
