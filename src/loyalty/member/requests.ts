import { text } from '../../catalogue/quorvel_language';
import { askService, type ServiceField } from '../../platform/service';
import { keptText, session } from '../../platform/stores';
import { alertPopUp } from '../../shell/alerts';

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

export const tellDisapproved = (): void =>
  alertPopUp(text.serverresponse_card, text.yourcardtemporarydisapproved_card);
