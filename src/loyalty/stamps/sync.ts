/** Stamps are counted on the phone. The service counts along, and its count holds whenever a card is opened. */
import { call, expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { stayingHere } from '../../platform/visits';
import { loadScreen } from '../../shell/loadScreen';
import { sendOnce } from '../../shell/sendOnce';
import { openLoyaltyInnerPageAfterWebValidation, refreshGrid } from './grid';
import { saveCard, tellNoService } from './requests';
import { isFull, type StampCard, setStampCount, stampCardAt, stampCount } from './stampCard';

declare module '../../platform/operations' {
  interface Operations {
    openLoyaltyInnerPage: typeof openLoyaltyInnerPage;
    performCancelCardValidation: typeof performCancelCardValidation;
  }
}

/** The cards whose last stamp got no answer. It may have arrived all the same. */
const unanswered = new Set<string>();

/** Opens a card; with "1" it reports a stamp first, with "2" a freebie. */
async function openLoyaltyInnerPage(
  position: number,
  index: number,
  isfromCardValidation?: string,
): Promise<void> {
  const card = stampCardAt(position, index);
  if (!card) return;
  if (isfromCardValidation === '1' || isfromCardValidation === '2') {
    await report(card, isfromCardValidation === '1' ? 'stamp' : 'freebie', stayingHere());
    return;
  }
  await loadScreen({
    load: () => askCount(card),
    draw(count) {
      if (count > 0) setStampCount(card, count);
      unanswered.delete(card.countKey);
      showCard(card);
    },
    failed: tellNoService,
  });
}

/** Answers whether the service has confirmed it. A redeemed freebie's screen stays until the customer goes back. */
export const report = (card: StampCard, what: 'stamp' | 'freebie', isHere: () => boolean): Promise<boolean> =>
  sendOnce(`report of a ${what} ${card.countKey}`, {
    quiet: !isHere(),
    async send() {
      await (what === 'freebie' ? reportFreebie(card) : saveCard(card, 'add'));
      if (isHere() && what === 'stamp') showCard(card);
    },
    failed: tellNoService,
  });

/**
 * One visit gives one stamp. After a failure the merchant tries again: so the count is put back, and the second try first
 * asks whether only the answer to the first was lost.
 */
export const grantStamp = (card: StampCard): Promise<boolean> =>
  sendOnce(`stamp ${card.countKey}`, {
    async send(isHere) {
      const before = stampCount(card);
      const after = (before ?? 0) + 1;
      const isUnsure = unanswered.has(card.countKey) || isFreebieOwed(card);
      const hasArrived = isUnsure && (await askCount(card)) === after;
      unanswered.delete(card.countKey);
      setStampCount(card, after);
      if (hasArrived) {
        if (isHere()) showCard(card);
      } else if (!(await report(card, 'stamp', isHere))) {
        setStampCount(card, before);
        unanswered.add(card.countKey);
      }
      refreshGrid(card);
    },
    failed: tellNoService,
  });

/**
 * A redeemed freebie is owed to the service until it has counted it, also across a restart: the card would be full
 * again, and the same stamps would give another one.
 */
function reportFreebie(card: StampCard): Promise<void> {
  persistent.set(`freebieOwed:${card.countKey}`, 'true');
  freebieReport = saveCard(card, 'add').then(() => persistent.remove(`freebieOwed:${card.countKey}`));
  return freebieReport;
}

let freebieReport: Promise<void> | undefined;

const isFreebieOwed = ({ countKey }: StampCard): boolean =>
  persistent.get(`freebieOwed:${countKey}`) !== null;

/** The service's count, once it knows of the last freebie. */
async function askCount(card: StampCard): Promise<number> {
  await freebieReport?.catch(() => {});
  const count = await saveCard(card, 'installed');
  if (!isFreebieOwed(card)) return count;
  if (Number.isNaN(count)) throw new Error('The count is no number');
  if (!isFull(card, count)) {
    persistent.remove(`freebieOwed:${card.countKey}`);
    return count;
  }
  await reportFreebie(card);
  return stampCount(card) ?? 0;
}

const showCard = ({ position, index }: StampCard): void =>
  openLoyaltyInnerPageAfterWebValidation(position, index);

/** The way back from a stamp or a freebie. A card without stamps would open its next freebie, so it leads to the list. */
function performCancelCardValidation(position: number, index: number): void {
  const hasGrid = (stampCardAt(position, index)?.stamps ?? 0) > 0;
  if (hasGrid) openLoyaltyInnerPage(position, index);
  else call('startLoyaltyParsing', index);
}

expose({ openLoyaltyInnerPage, performCancelCardValidation });
