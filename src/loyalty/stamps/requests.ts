import { text } from '../../catalogue/quorvel_language';
import { listOf, textIn } from '../../platform/definition';
import { plainDigits } from '../../platform/digits';
import { askService, type ServiceField } from '../../platform/service';
import { settings } from '../../platform/settings';
import { keptText } from '../../platform/stores';
import { alertPopUp } from '../../shell/alerts';
import { pageNamed } from '../../shell/navigation/dispatcher';
import { invisibleIdentifiers } from '../../shell/navigation/invisiblePages';
import { state } from '../../shell/state';
import { writtenDate } from './dates';
import type { StampCard } from './stampCard';

/** "add" counts a stamp or a freebie. The answer to "installed" is the service's count, or NaN. */
export const saveCard = async (card: StampCard, reqType: 'installed' | 'add'): Promise<number> =>
  Number.parseInt(
    await ask('loyaltyCardDataSave', [
      ['pageId', pageIdentifier(card.index)],
      ['deviceId', device()],
      ['cardNo', card.number],
      ['reqType', reqType],
      ['total', card.stamps + 1],
      ['cardType', card.useLimit],
    ]),
    10,
  );

/** The answer is "1", or the reason for a refusal in words for the customer. */
export const redeemFreebie = (card: StampCard, code: string): Promise<string> => {
  // The service compares letter by letter, so a right code goes out in the merchant's own digits.
  const own = card.value('unlockcode').trim();
  return ask('loyaltyCardDataValidate', [
    ['validateCode', plainDigits(own) === code ? own : code],
    ['currDate', writtenDate(new Date())],
    ['pageNo', '0'],
    ['cardNo', card.number],
    ['stampId', 'Free'],
    ['deviceToken', device()],
  ]);
};

export const tellNoService = (): void => alertPopUp(text.oops_loyalty, text.serverresponding_loyalty);

const ask = (method: string, fields: ServiceField[]): Promise<string> =>
  askService({
    service: 'utility-soap',
    method,
    slash: 'namespace',
    fields: [['appId', keptText('applicationID')], ...fields],
  });

const device = (): string => keptText('deviceUUID') || settings.stampCardDeviceId;

/** The service keeps all cards under the first stamp cards page of the home screen, whichever page is open. */
function pageIdentifier(index: number): string {
  const types = listOf(textIn(state.masterData, 'pageid'));
  const identifiers = textIn(state.masterData, 'pageIdentifierBecon');
  const onlyEntry = types.length === 1 ? identifiers : undefined;
  if (types.includes('loyalty')) return onlyEntry ?? listOf(identifiers)[types.indexOf('loyalty')] ?? '';
  const invisible = invisibleIdentifiers().filter((name) => pageNamed(name).type === 'loyalty');
  return invisible.find((name) => pageNamed(name).indexval === index) ?? invisible[0] ?? onlyEntry ?? '';
}
