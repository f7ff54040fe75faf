/**
 * The built package (`dist/www`), loaded from its files as a phone loads it, with the stand-in host around it and the
 * stand-in service behind it. A test file calls `usePhones()` once, and `startBuiltPhone` for each phone.
 */
import { existsSync, mkdtempSync, readdirSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { type Browser, chromium, type Page } from 'playwright';
import { build, type Rolldown } from 'vite';
import { afterAll, beforeAll } from 'vitest';
import type { HostCall, StandInHost } from '../../../preview/host';
import { definition } from '../../../preview/plugin';
import { inLanguageOf } from '../../../preview/service/services';
import { standInSettings } from '../../../preview/standInSettings';
import type { OperationArguments, OperationName } from '../../../src/platform/operations';
import type { Settings } from '../../../src/platform/settings';
import { extraScripts } from '../../../src/start/extraScripts';
import { demoDefinition } from '../../../tools/demoDefinition';
import { type BuiltService, startService } from './builtService';

declare global {
  interface Window {
    /** The host of a phone that `startBuiltPhone` has started. */
    standIn: { host: StandInHost };
  }
}

export interface PhoneOptions {
  /** The texts of elements of the demo app's definition, such as `layout` and `lang`; these two choose the start page. */
  changes?: Record<string, string>;
  /** Any other change to the definition. */
  edit?(definition: string): string;
  /** The name of an extra script that the host loads after the runtime. */
  script?: string;
  settings?: Partial<Settings>;
  width?: number;
  timeZone?: string;
  /** A script that runs in the page ahead of all others. */
  first?: string;
  /** The page's timers run only when the test moves its clock (`clock.ts`). */
  withClock?: boolean;
}

export interface BuiltPhone {
  page: Page;
  service: BuiltService;
  /** Uncaught errors and rejections so far. */
  errors: string[];
  /** The home entries, in their positions. */
  entries: { type: string; name: string }[];
  /** Calls an operation of the runtime, as the host or a tap does. */
  call<Name extends OperationName>(name: Name, ...args: OperationArguments<Name>): Promise<void>;
  /** Opens the first home entry of that page type. */
  open(type: string): Promise<void>;
  /** The phone's back key. */
  back(): Promise<void>;
  hostCalls(): Promise<HostCall[]>;
  /** Loads the start page anew; the stores and what the host keeps stay. */
  restart(): Promise<void>;
  close(): Promise<void>;
}

/** The bench can measure another build. */
export const PACKAGE = resolve(process.env.PACKAGE ?? 'dist/www');

let browser: Browser;
let hostScript: string;
let clockScript: Promise<string> | undefined;
const running = new Set<BuiltPhone>();

/** One browser for the tests of a file. Phones that are still open at its end are closed. */
export function usePhones(): () => Browser {
  beforeAll(openPhones, 120_000);
  afterAll(closePhones, 120_000);
  return () => browser;
}

/** For a tool, which has no hooks of a test file. */
export async function openPhones(): Promise<Browser> {
  if (!existsSync(`${PACKAGE}/index.html`)) throw new Error('Build the package first: npm run build');
  [browser, hostScript] = await Promise.all([launch(), bundled('preview/phone.ts', 'standIn')]);
  return browser;
}

export async function closePhones(): Promise<void> {
  await Promise.all(Array.from(running, (phone) => phone.close()));
  await browser?.close();
}

/** Answers once the home screen or the first page is drawn. */
export async function startBuiltPhone(options: PhoneOptions = {}): Promise<BuiltPhone> {
  const {
    changes = {},
    edit = (text) => text,
    script,
    settings,
    width = 390,
    first = '',
    withClock,
  } = options;
  if (withClock) clockScript ??= bundled('test/package/phone/clock.ts', 'clock');
  const service = await startService();
  const { world } = service;
  world.changes = changes;
  const text = edit(inLanguageOf(world, definition(world, demoDefinition(script))));
  const folder = packageWith(text);
  const page = await browser.newPage({
    viewport: { width, height: 844 },
    hasTouch: true,
    ...(options.timeZone && { timezoneId: options.timeZone }),
  });
  // Only a fault makes a test wait this long, however busy the machine is.
  page.setDefaultTimeout(100_000);
  const errors: string[] = [];
  page.on('pageerror', (error) => errors.push(error.message));
  await page.addInitScript(`if (window === top && location.protocol === 'file:') {
    window.quorvelSettings = ${JSON.stringify({ ...standInSettings(world.host), ...settings })};
    ${withClock ? await clockScript : ''};
    ${first};
    ${hostScript};
    (${loadAfterRuntime})(${JSON.stringify(filesOf(script))});
  }`);
  const phone: BuiltPhone = {
    page,
    service,
    errors,
    entries: entriesIn(text),
    call: (name, ...args) =>
      page.evaluate(({ name, args }) => void Reflect.get(window, name)(...args), {
        name: name as string,
        args: args as unknown[],
      }),
    open(type) {
      const position = phone.entries.findIndex((entry) => entry.type === type);
      if (position < 0) throw new Error(`The app has no page of the type ${type}`);
      return phone.call('openPage', position);
    },
    back: () => page.evaluate(() => void document.dispatchEvent(new Event('backbutton'))),
    hostCalls: () => page.evaluate(() => JSON.parse(JSON.stringify(window.standIn.host.calls))),
    async restart() {
      await page.goto(pathToFileURL(join(folder, `${startPageOf(changes)}.html`)).href);
      if (withClock) await page.evaluate(() => window.clock.start());
      await page
        .waitForFunction(() => document.querySelector('.page.shown > * > *'))
        .catch((error) => {
          throw new Error(`The app doesn't start: ${errors.join('; ') || error}`);
        });
    },
    async close() {
      running.delete(phone);
      await page.close();
      service.close();
      rmSync(folder, { recursive: true, force: true });
    },
  };
  running.add(phone);
  await phone.restart();
  return phone;
}

export function entriesIn(definition: string): BuiltPhone['entries'] {
  const list = (name: string) => new RegExp(`<${name}>([^<]*)`).exec(definition)?.[1]?.split(',') ?? [];
  return list('pageid').map((type, at) => ({ type, name: list('pageNewid')[at] ?? '' }));
}

const launch = () =>
  chromium.launch({
    executablePath: process.env.CHROMIUM as string,
    // A phone's web view lets the package's pages read files and ask any host. Only the stand-ins can be reached.
    args: [
      '--allow-file-access-from-files',
      '--disable-web-security',
      '--host-resolver-rules=MAP * ~NOTFOUND, EXCLUDE 127.0.0.1',
    ],
  });

/** A module as a classic script, which puts its exports on the page's global object under that name. */
export async function bundled(entry: string, name: string): Promise<string> {
  const [bundle] = (await build({
    configFile: false,
    publicDir: false,
    logLevel: 'error',
    build: { write: false, lib: { entry, formats: ['iife'], name } },
  })) as Rolldown.RolldownOutput[];
  return `${bundle?.output[0].code};window.${name} = ${name}`;
}

/** A folder with the files of the package, and that app definition in place of the shipped one. */
function packageWith(definition: string): string {
  const folder = mkdtempSync(join(tmpdir(), 'quorvel-'));
  for (const name of readdirSync(PACKAGE)) {
    if (name !== 'quorvel.xml') symlinkSync(join(PACKAGE, name), join(folder, name));
  }
  writeFileSync(join(folder, 'quorvel.xml'), definition);
  return folder;
}

const startPageOf = ({ layout, lang }: Record<string, string>): string =>
  layout === 'slidemenu' ? (lang === 'sa' ? 'index4' : 'index2') : lang === 'sa' ? 'index3' : 'index';

const filesOf = (script = ''): string[] => {
  const extra = extraScripts[script];
  return extra ? [extra.file, ...filesOf(extra.companion)] : [];
};

/** Runs in the page. The ready event waits for these scripts, as it does on a host's own start page. */
function loadAfterRuntime(files: string[]): void {
  addEventListener('DOMContentLoaded', () => {
    for (const file of files) {
      document.head.append(
        Object.assign(document.createElement('script'), { src: `js/${file}`, async: false }),
      );
    }
  });
}
