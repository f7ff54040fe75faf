import { isWebAddress } from '../platform/addresses';
import { elementsIn, parseXml, sectionIn, textIn } from '../platform/definition';
import { tap } from '../platform/markup';
import { expose } from '../platform/operations';
import { secured } from '../platform/service';
import { keptText, session } from '../platform/stores';
import { fetchText } from '../platform/web';
import { appendHtml } from '../shell/appendHtml';
import { restoreLanguage } from '../shell/language';
import { loadScreen } from '../shell/loadScreen';
import { pageSection } from '../shell/pageTypes';
import { row, screen } from '../ui';
import { tellLost } from '../ui/tellLost';
import { loyaltycard_view } from './member/cardScreen';
import { openCardRow } from './member/openCard';
import { membership_view } from './member/registration';
import { askLoyalty } from './member/requests';
import './member/points';

declare module '../platform/operations' {
  interface Operations {
    getloyaltycardPageDataNew: typeof getloyaltycardPageDataNew;
    getLoyalityData: typeof getLoyalityData;
  }
}

/** The points card page: its cards, or the only one at once. */
export function getloyaltycardPage(indexval: number): void {
  restoreLanguage();
  const cards = elementsIn(pageSection('loyaltycard', indexval), 'loyaltyCardRow');
  if (cards.length === 1) {
    session.set('singlePage', 'true');
    return void getloyaltycardPageDataNew(indexval, 0);
  }
  const rows = cards.map((card, position) =>
    row({
      icon: 'icon-card',
      title: textIn(card, 'loyaltycardHeading'),
      detail: textIn(card, 'loyaltyCardTillDate'),
      tap: tap('getloyaltycardPageDataNew', indexval, position),
    }),
  );
  appendHtml(screen({ classes: 'member-cards' }, rows), '', 1);
}

/** Asks whether the user is a member, and shows his card or the form. */
export async function getloyaltycardPageDataNew(
  indexval: number,
  rowPosition: number | string,
): Promise<void> {
  const card = sectionIn(pageSection('loyaltycard', indexval), 'loyaltyCardRow', rowPosition);
  // Only with its own screen: after a failure another card may still be shown, and must keep its own unlock code.
  const takeOver = () => openCardRow(indexval, card);
  await loadScreen({
    load: () =>
      askLoyalty('loyalityCheckXml', [
        ['email', keptText('loyalityCardUserEmail')],
        ['loyaltycardUniqueId', textIn(card, 'loyaltycardUniqueId')],
      ]),
    async draw(reply) {
      if (reply !== 'userNotRegistered') return getLoyalityData(reply, 'false', takeOver);
      takeOver();
      membership_view();
    },
  });
}

/** Fetches the member document that the service has named, and shows the card. */
export async function getLoyalityData(address: string, flag: string, beforeCard?: () => void): Promise<void> {
  await loadScreen({
    async load() {
      const documentText = isWebAddress(address.trim()) ? await fetchText(secured(address.trim())) : '';
      if (!parseXml(documentText)) throw new Error('The service has named no member document');
      return documentText;
    },
    draw(documentText) {
      beforeCard?.();
      loyaltycard_view(flag, documentText);
    },
    failed: tellLost,
  });
}

expose({ getloyaltycardPage, getloyaltycardPageDataNew, getLoyalityData });
