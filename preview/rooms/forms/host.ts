/** The stand-in phone's way of delivering appointments: it posts them to the service, and only tells when that fails. */

import { call } from '../../../src/platform/operations';
import { askService, type ServiceField } from '../../../src/platform/service';
import type { StandInHost } from '../../host';
import type { PaypalReturns } from '../../host/payment';

/**
 * The names stand in the order of the values that the plugin call passes. They are paired by
 * position, so a name moved or left out shifts the ones after it.
 */
const PAGE =
  'appId,appointmentDate,appointmentTime,userName,userEmail,userPhone,userRemark,status,userDeviceType';
const FORM =
  'appId,formPageId,subject,ownerEmail,appointmentDate,appointmentTime,userName,userEmail,userPhone,userRemark,status,userDeviceType,userDeviceId,userDeviceToken,formData,formLabel,formFields,fileCount,files';

export function install(host: StandInHost): void {
  // The promise isn't handed back, so the catch is the one way a failure reaches the page.
  host.plugins.appointmentServiceCall = (_service, _action, values, _success, fail) =>
    void send(PAGE, values).catch(fail);
  host.methods.uploadMultipleFilesAppointment = (...values: unknown[]) =>
    void send(FORM, values).catch(() => call('appointementDataSendFail'));
}

/**
 * A missing value goes out as the text undefined, and values beyond the names are dropped.
 */
function send(names: string, values: readonly unknown[]): Promise<string> {
  const fields = names.split(',').map((name, i): ServiceField => [name, String(values[i]), 'cdata']);
  return askService({ service: 'form-builder-soap', method: 'sendAppointment', fields });
}

/**
 * The page gets the word Success or decline instead of the boolean.
 */
export const paypalReturns: PaypalReturns = {
  successformbuilder: (isPaid) => call('paypalFormbuilderReturn', isPaid ? 'Success' : 'decline'),
};
