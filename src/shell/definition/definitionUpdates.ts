import { text } from '../../catalogue/quorvel_language';
import { valueIn } from '../../platform/definition';
import { hostRequest, toaster } from '../../platform/host';
import { expose } from '../../platform/operations';
import { readFile, startPageFor } from '../../platform/startPages';
import { keepForGood, persistent, session } from '../../platform/stores';
import { fetchText } from '../../platform/web';
import { alertPopUp } from '../alerts';
import { hideBadge, writeBadge } from '../header/badge';
import { Showhideupdatebutton } from '../header/headerBar';
import { downloadFromService } from '../host/downloads';
import { changeStartPage, renewSession } from '../start/afterStart';
import { isInUse } from '../start/inUse';
import { state } from '../state';
import { copySettings } from './settingsTable';
import { type Definition, definitionIn } from './storedDefinition';
import { askForUpdate, unreadNotifications, waitingUpdate } from './updateCheck';

declare module '../../platform/operations' {
  interface Operations {
    updateXmlOnApp: typeof updateXmlOnApp;
    newCheckServerUpdate: typeof newCheckServerUpdate;
    showConfirm: typeof showConfirm;
    setFileSystem: typeof setFileSystem;
    checkAndDownloadQuorvelXml: typeof checkAndDownloadQuorvelXml;
    readUpdatedXmlFromSdCard: typeof readUpdatedXmlFromSdCard;
    readUpdatedXml: typeof readUpdatedXml;
  }
}

declare module '../../platform/host' {
  interface HostMethods {
    /**
     * Makes the document at that address the app definition that the host keeps. Without an address: the page
     * could not download the update into the host's file.
     */
    updateApplicationXML(address?: string): void;
  }
}

/** The check at every start: an update is applied at once when the app wants that, else the badge announces it. */
export async function newCheckServerUpdate(): Promise<void> {
  // A first launch may not know yet whom to ask.
  if (!persistent.get('applicationID')) return;
  const reply = await askForUpdate().catch(() => null);
  if (!reply) return;
  const { address, isUpdate, flag } = reply;
  const unread = unreadNotifications();
  if (!isUpdate && unread === 0) return hideBadge();

  if (address.length > 4) session.set('updatedXML', address);
  if (!persistent.get('autoUpdate') && flag !== undefined) persistent.set('autoUpdate', flag);
  const isAutomatic = persistent.get('autoUpdate') === 'true';
  if (isAutomatic && (flag === 'true' || flag === 'false')) showConfirm();
  if (unread === 0 && isAutomatic) return hideBadge();
  Showhideupdatebutton();
  writeBadge(String(unread || 1));
}

/**
 * Applies the waiting update without a question. Nobody has asked for it, so the user notices nothing of its way here, or
 * of a failure. Once he has begun something, the update waits for the next start (`storedDefinition`). One that finds
 * no room on a full phone isn't applied: unless the host has kept it, the next start would find the old definition, apply
 * the update again, and so on for ever.
 */
function showConfirm(): void {
  const address = waitingUpdate();
  if (!address) return;
  toaster.updateApplicationXML(address);
  setTimeout(async () => {
    const update = definitionIn(await fetchText(address).catch(() => null));
    if (update && keepForGood('xml', update.text) && !isInUse()) apply(update);
  }, 100);
}

/** The host's update screen applies the waiting update. */
export const updateXmlOnApp = (): Promise<void> => setFileSystem();

/** The download writes over the host's file, so nothing has to be removed first. */
async function setFileSystem(): Promise<void> {
  const address = waitingUpdate();
  if (address) await checkAndDownloadQuorvelXml(address);
}

/** Downloads an update into the file that the host keeps; where that fails, the page fetches it itself. */
async function checkAndDownloadQuorvelXml(address: string): Promise<void> {
  const target = `file://${toaster.getInternalStorageFileDir()}`;
  try {
    await downloadFromService(address.includes('%') ? address : encodeURI(address), target);
  } catch {
    toaster.updateApplicationXML();
    return readUpdatedXml(address);
  }
  await readUpdatedXmlFromSdCard(target);
}

async function readUpdatedXmlFromSdCard(path: string): Promise<void> {
  const downloaded = await readFile(path).catch(() => null);
  const address = waitingUpdate();
  if (downloaded === null && address) await readUpdatedXml(address);
  else applyOrTell(downloaded);
}

async function readUpdatedXml(address: string): Promise<void> {
  applyOrTell(await fetchText(address).catch(() => null));
}

/** The running definition stays when the new one is unusable, and the user who has asked for it is told. */
function applyOrTell(content: string | null): void {
  const update = definitionIn(content);
  if (update) return apply(update);
  closeWebsiteView();
  alertPopUp(text.aalert_code, text.applicationaunchfailed_code);
}

/** A website in the host's view would cover what comes next. */
const closeWebsiteView = (): void => hostRequest('removewebsitewithoutads:');

/** Makes a new definition the running one and starts the app again. */
function apply(update: Definition): void {
  // A service that names an update at every start would otherwise restart the app for ever.
  if (isRunning(update)) return;
  closeWebsiteView();

  state.masterData = update.document;
  renewSession();
  session.set('xml', update.text);
  takeSettings(update);
  changeStartPage(startPageFor(persistent.get('layout'), persistent.get('appLanguage')));
}

/** Copies what a new definition brings into the persistent store, before the app starts with it. */
export function takeSettings({ text, document }: Definition): void {
  // In a full store the old copy would stay: it is of no use, and the settings need its place.
  persistent.remove('xml');
  persistent.set('xml', text);
  // The run that begins now copies the new icons.
  persistent.remove('IconDownload');
  copySettings(document, 'update');
}

/** The host may have brought the new definition already, while the settings are still those of the old one. */
const isRunning = ({ document }: Definition): boolean =>
  valueIn(document, 'version') === persistent.get('appVersion') &&
  document.isEqualNode(state.masterData ?? null);

expose({
  updateXmlOnApp,
  newCheckServerUpdate,
  showConfirm,
  setFileSystem,
  checkAndDownloadQuorvelXml,
  readUpdatedXmlFromSdCard,
  readUpdatedXml,
});
