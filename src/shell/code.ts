import { arabic, text } from '../catalogue/quorvel_language';
import { hideBusy, holdBusy } from '../platform/busy';
import { givenIn, valueIn } from '../platform/definition';
import { openFileSystem } from '../platform/files';
import { toaster } from '../platform/host';
import { html } from '../platform/markup';
import { call, expose } from '../platform/operations';
import { removeHeaderBars, showPage } from '../platform/pages';
import { settings } from '../platform/settings';
import { hasSlideMenu, startPageFor } from '../platform/startPages';
import { persistent, session } from '../platform/stores';
import { fetchText } from '../platform/web';
import { checkNetworkConnection } from './alerts';
import { newCheckServerUpdate, takeSettings } from './definition/definitionUpdates';
import { onDeviceReady_Icon } from './definition/iconDownload';
import { copySettings } from './definition/settingsTable';
import { type Definition, definitionIn, isNewer, storedDefinition } from './definition/storedDefinition';
import { changeStartPage, markStarted } from './start/afterStart';
import { forgetReturns } from './start/firstPage';
import { getStarted } from './start/getStarted';
import { checkUserLoginStatus, hasUser } from './start/userCheck';
import { state } from './state';

declare module '../platform/operations' {
  interface Operations {
    loadData: typeof loadData;
    readXMLFromLocalSDCard: typeof readXMLFromLocalSDCard;
    readLocalXmlFile: typeof readLocalXmlFile;
    setDeviceFileSystemAndroid: typeof setDeviceFileSystemAndroid;
    SetFileSystem: typeof SetFileSystem;
  }
}

declare module '../platform/host' {
  interface HostMethods {
    /** Registers the device for push messages. */
    startGCM(): void;
  }
}

declare module '../platform/stores' {
  interface PersistentKeys {
    /** "1" when the secure rules of sign-in apply. */
    isSecureAuthenticationActive: string;
    userRegistrationStatus: string;
    authorizedEmail: string;
  }
  interface SessionKeys {
    /** "true" soon after every start. */
    applicationUpdated: string;
  }
}

/** Starts the runtime, also after a sign-in and a sign-out: reads the app definition and builds the home screen. */
export function loadData(): void {
  forgetReturns();
  setTimeout(() => persistent.get('IconDownload') !== 'true' && onDeviceReady_Icon(), 4000);
  setTimeout(() => {
    toaster.startGCM();
    newCheckServerUpdate();
    session.set('applicationUpdated', 'true');
  }, 10);
  setTimeout(loadChatClient, 50);
  if (persistent.get('applicationID')) readXMLFromLocalSDCard();
  else readLocalXmlFile();
  setDeviceFileSystemAndroid();
}

/** Reads the definition that an update left. */
async function readXMLFromLocalSDCard(): Promise<void> {
  const stored = await storedDefinition();
  if (!stored) return readLocalXmlFile();
  if (isNewer(stored)) takeSettings(stored);
  use(stored);
  start();
}

/** Reads the definition that ships with the app. */
async function readLocalXmlFile(): Promise<void> {
  if (!persistent.get('applicationID')) persistent.set('fromfacebookloginstatus', 'false');
  const shipped = definitionIn(await fetchText('quorvel.xml').catch(() => null));
  if (!shipped) return launchFailed();
  use(shipped);
  copySettings(shipped.document, 'firstLaunch');
  start();
}

/** Makes a definition the running one. */
function use({ text, document }: Definition): void {
  // Storing so long a text takes a slow phone a frame or more, and the first screen doesn't need it.
  setTimeout(() => {
    if (state.masterData === document && session.get('xml') !== text) session.set('xml', text);
  });
  state.masterData = document;
  copySettings(document, 'launch');
  copyAccountSettings(document);
  if (showsAds(document)) state.mobileADS = true;
  if (valueIn(document, 'lang') === 'sa') arabic();
}

/** A user whom the host still holds is confirmed before the home screen is built. */
async function start(): Promise<void> {
  const layout = persistent.get('layout');
  // The host goes on opening the page of the shipped layout, also after an update has changed it.
  if (hasSlideMenu() !== (layout === 'slidemenu')) {
    return changeStartPage(startPageFor(layout, persistent.get('appLanguageCheck')));
  }
  if (hasUser()) await checkUserLoginStatus().finally(holdBusy());
  getStarted();
  markStarted();
}

/** The first setting that is missing ends the copy. */
function copyAccountSettings(definition: Document): void {
  for (const [from, name] of [
    ['addvanceLogin', 'isSecureAuthenticationActive'],
    ['userRegistrationStatus', 'userRegistrationStatus'],
    ['authorizedEmail', 'authorizedEmail'],
  ] as const) {
    const value = valueIn(definition, from);
    if (value === null) return;
    state[name] = value;
    persistent.set(name, value);
  }
}

function showsAds(definition: Document): boolean {
  const banner = givenIn(definition, 'appMobIdBanner') ?? 'NULL';
  const wanted = banner !== 'NULL' || valueIn(definition, 'plan') === 'Free';
  return wanted && checkNetworkConnection('false') === 1;
}

/** Without any definition there is nothing to show but this, and nothing that a header bar could lead to. */
function launchFailed(): void {
  removeHeaderBars();
  const holder = document.getElementById('contentHolder1') as HTMLElement;
  holder.innerHTML = html`<p class="launch-failed">${text.applicationaunchfailed_code}</p>`.toString();
  call('backgroundCalling');
  showPage('page1');
  hideBusy();
}

/** The client of the chat rooms' database, once for each page. */
function loadChatClient(): void {
  const address = settings.chatClientScript;
  if (!address || document.getElementById('chatClient')) return;
  const script = document.createElement('script');
  script.id = 'chatClient';
  script.src = address;
  script.async = false;
  document.head.append(script);
}

async function setDeviceFileSystemAndroid(): Promise<void> {
  const root = await openFileSystem().catch(() => null);
  if (root) SetFileSystem(root);
}

/** From here on other modules keep their files below this address. */
function SetFileSystem(root: string): void {
  state.requestedFileSystem = root;
  session.set('xmlPath', root);
}

expose({ loadData, readXMLFromLocalSDCard, readLocalXmlFile, setDeviceFileSystemAndroid, SetFileSystem });
