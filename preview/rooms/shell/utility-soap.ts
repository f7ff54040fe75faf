/*
 * Answers getNotification with a fixed JSON list of one notification, the same for each request
 * and each world.
 */
import type { Service } from '../../service/handlers';

/** Notifications and small look-ups. */
export const utilitySoap: Service = {
  getNotification: () =>
    JSON.stringify([
      {
        id: 1,
        notification: 'Fresh plum cake, from three o’clock',
        date: '12 September',
        url: '',
        image: '',
        internalUrl: 'menu_1_1',
      },
    ]),
};
