import type { Service } from './services';

/** Notifications and small look-ups. */
export const utilitySoap: Service = {
  getNotification: () => 'No Notification',
};
