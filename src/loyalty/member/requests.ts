/*
 * Sends requests to the loyalty service with the kept application id in front of the caller's
 * fields, and builds the fields that tell which member is meant.
 */
import { askService, type ServiceField } from '../../platform/service';
import { keptText, session } from '../../platform/stores';

export const askLoyalty = (method: string, fields: ServiceField[], namespace?: string): Promise<string> =>
  askService({
    service: 'loyalty-soap',
    method,
    slash: 'namespace',
    namespace,
    fields: [['appId', keptText('applicationID')], ...fields],
  });

/** Whose points a request is about. */
export const memberFields = (): ServiceField[] => [
  ['email', keptText('loyalityCardUserEmail')],
  ['cardnumber', session.get('memberCode') ?? ''],
];
