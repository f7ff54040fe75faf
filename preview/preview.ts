/** The preview's page: the phone in the middle, what can be chosen beside it, and what the app asked the host. */
import { type StartPage, startPageFor } from '../src/platform/startPages';
import { extraScripts } from '../src/start/extraScripts';
import { pictureOf } from './demoHome';
import type { HostCall } from './host';

/** The home layouts, by the settings of the app definition that choose them. */
const layouts: Record<string, Record<string, string>> = {
  'Tab bar': { layout: 'bottom' },
  'Scrolling tab bar': { layout: 'bottom', moreBottomScroll: 'YES' },
  'Slide-out menu': { layout: 'slidemenu' },
  'Paged grid': { layout: 'matrix' },
  'Grid with banner': { layout: 'matrix', layoutHeader: 'YES' },
  List: { layout: 'list' },
  'List with banner': { layout: 'list', layoutHeader: 'YES' },
  'Image list': { layout: 'imglist' },
  'Image grid': { layout: 'imgmatrix' },
};

declare global {
  interface Window {
    /** The phone's window reports here. */
    hostAsked?: (call: HostCall) => void;
  }
}

const element = <Kind extends HTMLElement>(id: string) => document.getElementById(id) as Kind;
const frame = element<HTMLIFrameElement>('phone');
const [layout, language] = [element<HTMLSelectElement>('layout'), element<HTMLSelectElement>('language')];
const script = element<HTMLSelectElement>('script');
const definition = element<HTMLInputElement>('definition');
const calls = element('calls');

// A phone's storage goes by the host name, so the second phone has a name of its own for this machine.
const SECOND = 'second.localhost';
const phone = location.hostname === SECOND ? '/phone/second' : '/phone/preview';
element('second').hidden = location.hostname === SECOND;
element<HTMLAnchorElement>('second-link').href = `//${SECOND}:${location.port}/`;

for (const name of Object.keys(layouts)) layout.add(new Option(name));
layout.value = sessionStorage.getItem('preview:layout') ?? 'Tab bar';
language.value = sessionStorage.getItem('preview:language') ?? 'en';
for (const name of Object.keys(extraScripts)) script.add(new Option(name));
script.value = sessionStorage.getItem('preview:script') ?? '';
layout.onchange = language.onchange = script.onchange = definition.onchange = install;

element('back').onclick = () => tell(frame.contentDocument, 'backbutton');
element('restart').onclick = start;
element('fresh').onclick = install;
element('turn').onclick = () => {
  frame.parentElement?.classList.toggle('turned');
  setTimeout(() => tell(frame.contentWindow, 'orientationchange'));
};
window.hostAsked = report;
let startPage: StartPage = 'index';
install();

/** Installs the app anew: the demo app in the chosen layout and language, or the app of a definition of one's own. */
async function install(): Promise<void> {
  await fetch(`${phone}/control`, { method: 'POST', body: JSON.stringify({ forget: true }) });
  const own = await definition.files?.[0]?.text();
  layout.disabled = language.disabled = own !== undefined;
  const changes: Record<string, string> = own ? {} : { ...layouts[layout.value], lang: language.value };
  if (changes.layout?.startsWith('img')) changes.iconName = await entryPictures();
  await fetch(`${phone}/control`, {
    method: 'POST',
    body: JSON.stringify({ changes, script: script.value, definition: own }),
  });
  localStorage.clear();
  sessionStorage.clear();
  sessionStorage.setItem('preview:layout', layout.value);
  sessionStorage.setItem('preview:language', language.value);
  sessionStorage.setItem('preview:script', script.value);
  const setting = (name: string) => new RegExp(`(?<=<${name}>)[^<]*`).exec(own ?? '')?.[0];
  startPage = startPageFor(
    setting('layout') ?? layouts[layout.value]?.layout ?? '',
    setting('lang') ?? language.value,
  );
  start();
}

/** Pictures in place of the entries' icons, for the layouts that show them large. */
async function entryPictures(): Promise<string> {
  const definition = await (await fetch(`${phone}/quorvel.xml?script=${script.value}`)).text();
  const identifiers = /(?<=<pageIdentifierBecon>)[^<]*/.exec(definition)?.[0] ?? '';
  return identifiers.split(',').map(pictureOf).join();
}

function start(): void {
  calls.replaceChildren();
  frame.src = `${phone}/${startPage}.html`;
}

function report({ kind, name, args }: HostCall): void {
  const line = document.createElement('li');
  const time = document.createElement('time');
  time.textContent = `${new Date().toLocaleTimeString('en-GB')} `;
  line.append(
    time,
    kind === 'request' ? name : `${name}(${args.map((value) => JSON.stringify(value)).join(', ')})`,
  );
  calls.prepend(line);
}

function tell(target: EventTarget | null, event: string): void {
  target?.dispatchEvent(new Event(event));
}
