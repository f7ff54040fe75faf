import { hideBusy, hideBusyAfter, showBusy } from '../../platform/busy';
import { joinFields, toaster } from '../../platform/host';
import { jsonListIn, recordWith } from '../../platform/json';
import { expose } from '../../platform/operations';
import { appIdField, askService } from '../../platform/service';
import { persistent, session } from '../../platform/stores';
import { RequestError } from '../../platform/web';
import { tellNoAnswer } from '../alerts';
import { askForUpdate, unreadNotifications } from '../definition/updateCheck';
import { clearBadge, hideBadge, showBadge } from '../header/badge';
import { sendOnce } from '../sendOnce';

declare module '../../platform/operations' {
  interface Operations {
    chkupd: () => void;
    supValueFunc: typeof supValueFunc;
    checkServerUpdate: typeof checkServerUpdate;
  }
}

declare module '../../platform/host' {
  interface HostMethods {
    /** Opens the host's screen of updates and notifications with the text of `handOff`. */
    rateAndShare(text: string): void;
  }
}

declare module '../../platform/stores' {
  interface PersistentKeys {
    profileName: string;
    profileNumber: string;
  }
}

interface NotificationRecord {
  notification?: string;
  date?: string;
  url?: string;
  image?: string;
  id?: string | number;
  internalUrl?: string;
}

/** The header's update button: shows the host's screen of updates and notifications. */
function chkupd(): void {
  document.getElementById('reload')?.classList.add('active');
  checkServerUpdate();
}

/** A second tap would open the host's screen twice. */
const checkServerUpdate = (): Promise<boolean> =>
  sendOnce('update check', {
    quiet: true,
    async send(isHere) {
      showBusy();
      const failed = (overlayStays: number) => () => {
        hideBusyAfter(overlayStays);
        // The user has asked, and would take silence for "nothing new".
        if (isHere()) tellNoAnswer();
      };
      const updateAvailable = await checkForUpdate().catch(failed(1000));
      if (updateAvailable === undefined) return;
      const records = await notifications().catch(failed(300));
      if (!records || !isHere()) return;
      hideBusy();
      toaster.rateAndShare(handOff(records, updateAvailable));
    },
  });

/** Whether the host's screen has something new to show, which the badge then tells. */
async function checkForUpdate(): Promise<boolean> {
  const { address, isUpdate, flag } = await askForUpdate();
  session.set('updatedXML', address);
  if (isUpdate && flag !== undefined) persistent.set('autoUpdate', flag);
  const unread = unreadNotifications();
  const isNews = unread !== 0 || (isUpdate && flag === 'true');
  if (isNews) showBadge(String(unread || 1));
  else clearBadge();
  return isNews;
}

/** The service's messages for this app; a reply that can't be read brings none. */
async function notifications(): Promise<NotificationRecord[]> {
  const request = askService({
    service: 'utility-soap',
    method: 'getNotification',
    slash: 'namespace',
    fields: [appIdField(), ['type', 'Android']],
  });
  try {
    const answer = await request;
    return answer.includes('No Notification') ? [] : jsonListIn(answer, recordWith('notification'));
  } catch (error) {
    if (error instanceof RequestError) throw error;
    return [];
  }
}

/** The text that the host's screen reads: twelve fields, lists joined by commas. */
function handOff(records: NotificationRecord[], updateAvailable: boolean): string {
  const list = (field: keyof NotificationRecord) => records.map((record) => record[field] ?? '').join();
  const texts = records.map(({ notification = '' }) => String(notification).replaceAll(',', '$1234$')).join();
  const fields = [
    texts,
    list('date'),
    updateAvailable,
    persistent.get('appShareMessage') ?? '',
    persistent.get('autoUpdate'),
    persistent.get('profileName'),
    persistent.get('fooduserid'),
    persistent.get('profileNumber'),
    list('url'),
    list('image'),
    list('id'),
    list('internalUrl'),
  ];
  return `refreshandnot:${joinFields(fields, '%%% ')}`;
}

/** The host has shown what was new. */
function supValueFunc(): void {
  hideBadge();
}

expose({ chkupd, supValueFunc, checkServerUpdate });
