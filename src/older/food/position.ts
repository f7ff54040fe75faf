/** No screen asks for it. The country comes from the phone's internet address, whatever its position is. */
import { text } from '../../catalogue/quorvel_language';
import { devicePosition } from '../../platform/device/position';
import { nativeAlert } from '../../platform/dialogs';
import { call } from '../../platform/operations';
import { session } from '../../platform/stores';
import { alertDismissed } from '../../shell/alerts';
import { expose } from './expose';

declare module '../../platform/operations' {
  interface Operations {
    getcurrentcountryfood: typeof getcurrentcountryfood;
    showPositionServicesfood: typeof showPositionServicesfood;
  }
}

/**
 * The failure handler is the second argument of `then`, so it answers only a position that could
 * not be had. An error thrown by showPositionServicesfood is not reported as a location problem
 * but rejects the returned promise.
 */
const getcurrentcountryfood = (): Promise<void> =>
  devicePosition().then((coords) => showPositionServicesfood({ coords }), failGettingLocation);

/**
 * Keeps both coordinates as text before it calls the country operation, and settles only when that
 * has finished. It takes just `coords`, so a browser position fits as well.
 */
async function showPositionServicesfood({ coords }: Pick<GeolocationPosition, 'coords'>): Promise<void> {
  session.set('localLatitude', String(coords.latitude));
  session.set('localLongitude', String(coords.longitude));
  await call('getcurrentcountry');
}

const failGettingLocation = (): void =>
  nativeAlert(text.alert_please_switchon_location_services, text.alert_dir, text.ok_dir, alertDismissed);

expose({ getcurrentcountryfood, showPositionServicesfood, failGettingLocation });
