import { elementsIn, textIn } from '../../platform/definition';
import { persistent, session } from '../../platform/stores';
import { pageSection } from '../../shell/pageTypes';

type CountKey = `loyaltyItemsConsumedAtIndex${string}#${string}`;

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The used stamps of a card, by its number and the id of its page. */
    [count: CountKey]: string;
    /** "true" for a card whose redeemed freebie the service doesn't count yet. */
    [owed: `freebieOwed:${string}`]: string;
  }
  interface SessionKeys {
    /** The id of the stamp cards page, or of the points card, that was opened last. */
    loyaltycardUniqueId: string;
    /** The number of the open stamp card, and the use limits by such numbers. */
    cardno: string;
    [limit: `cardUsage${string}`]: string;
  }
}

type CardField =
  | 'card_visibility'
  | 'unlockcode'
  | 'loyalty_valid_from'
  | 'loyalty_valid_to'
  | 'fld_card_name'
  | 'fld_brief_desc'
  | 'cardstampicon'
  | 'freesloticon'
  | 'finalfreebietext'
  | 'midcardicon'
  | 'freebie_name'
  | 'imgcardheader_saveimage'
  | 'imgcardbackground_saveimage'
  | 'carddesclaimer'
  | 'show_numbers_input';

type PageText = `loyalty${'validtill' | 'tc' | 'handdevice' | 'validate' | 'cancel' | 'earned' | 'redeemed'}`;

export interface StampCard {
  /** The `indexval` of its page, and its place there among all cards, the hidden ones too. */
  index: number;
  position: number;
  number: string;
  /** Not above 0 for a card that is only a freebie. */
  stamps: number;
  /** "0" when the card starts over after each freebie. */
  useLimit: string;
  countKey: CountKey;
  value(name: CardField): string;
  pageText(name: PageText): string;
}

export function stampCards(index: number): StampCard[] {
  const section = pageSection('loyalty', index);
  return elementsIn(section, 'loyaltyCards').map((record, position) => ({
    index,
    position,
    number: textIn(record, 'cardno'),
    stamps: Number.parseInt(textIn(record, 'card_no_of_stamps'), 10) || 0,
    useLimit: textIn(record, 'carduseslimit'),
    // Not the session's id: the points card writes its own there.
    countKey: `loyaltyItemsConsumedAtIndex${textIn(record, 'cardno')}#${textIn(section, 'loyaltycardUniqueId')}`,
    value: (name) => textIn(record, name),
    pageText: (name) => textIn(section, name),
  }));
}

export const stampCardAt = (position: number, index: number): StampCard | undefined =>
  stampCards(index)[position];

/** Null for a card that has no count yet, which is not the same as 0: its free slot never answers. */
export function stampCount({ countKey }: StampCard): number | null {
  const count = Number.parseInt(persistent.get(countKey) ?? '', 10);
  return Number.isNaN(count) ? null : count;
}

export const startsOver = ({ useLimit }: StampCard): boolean => Number(useLimit) === 0;

/**
 * Whether its freebie can be had. A customer may hold more stamps than the card needs, because its owner has lowered their
 * number; on a card that doesn't start over, one more means that its freebie was redeemed.
 */
export const isFull = (card: StampCard, count = stampCount(card)): boolean =>
  card.stamps > 0 && startsOver(card) ? (count ?? 0) >= card.stamps : count === card.stamps;

export function setStampCount({ countKey }: StampCard, count: number | null): void {
  if (count === null) persistent.remove(countKey);
  else persistent.set(countKey, String(count));
}

export function noteOpenCard({ number, useLimit }: StampCard): void {
  session.set(`cardUsage${number}`, useLimit);
  session.set('cardno', number);
}
