import { toaster } from '../../platform/host';
import { appIdField, askService, secured } from '../../platform/service';
import { persistent, session } from '../../platform/stores';

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** "true" while updates of the app definition are applied without being asked for. */
    autoUpdate: string;
  }
  interface SessionKeys {
    /** The address of the waiting update. It can also hold the service's sentence that there is none. */
    updatedXML: string;
  }
}

declare module '../../platform/host' {
  interface HostMethods {
    /** The number of unread notifications. */
    returnNotificationCount(): number;
  }
}

interface UpdateReply {
  /** The address of the newer app definition, or the service's sentence that there is none. */
  address: string;
  isUpdate: boolean;
  /** The service's auto-update flag, "true" or "false". */
  flag: string | undefined;
}

/** Asks the service for a newer app definition. */
export async function askForUpdate(): Promise<UpdateReply> {
  const reply = await askService({
    service: 'angular-soap',
    method: 'autoUpdateAppXml',
    slash: 'namespace',
    fields: [appIdField(), ['prevVersion', persistent.get('appVersion')]],
  });
  const [address = '', flag] = reply.split('??');
  return { address, isUpdate: isDocument(address), flag };
}

/** The address of the waiting update, if there is one. */
export function waitingUpdate(): string | null {
  const address = session.get('updatedXML');
  return address && isDocument(address) ? secured(address) : null;
}

export const unreadNotifications = (): number => Number(toaster.returnNotificationCount()) || 0;

const isDocument = (address: string | null): boolean => address?.includes('.xml') ?? false;
