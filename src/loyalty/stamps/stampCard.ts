import { elementsIn, textIn } from '../../platform/definition';
import { plainDigits } from '../../platform/digits';
import { persistent, session } from '../../platform/stores';
import { pageSection } from '../../shell/pageTypes';

type CountKey = `loyaltyItemsConsumedAtIndex${string}#${string}`;

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The used stamps of a card, by its number and the id of its page. */
    [count: CountKey]: string;
    /** "true" for a card whose redeemed freebie the service doesn't count yet. */
    [owed: `freebieOwed:${string}`]: string;
    /** "true" for a card that has stamps and no redeemed freebie, as far as this phone has seen. */
    [open: `freebieAhead:${string}`]: string;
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

type PageText =
  | `loyalty${'validtill' | 'tc' | 'handdevice' | 'validate' | 'cancel' | 'earned' | 'redeemed'}`
  | 'validateTyping'
  | 'validateScanning';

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
    stamps: Number.parseInt(plainDigits(textIn(record, 'card_no_of_stamps')), 10) || 0,
    useLimit: textIn(record, 'carduseslimit'),
    // Not the session's id: the points card writes its own there.
    countKey: `loyaltyItemsConsumedAtIndex${textIn(record, 'cardno')}#${textIn(section, 'loyaltycardUniqueId')}`,
    value: (name) => textIn(record, name),
    pageText: (name) => textIn(section, name).trim(),
  }));
}

export const stampCardAt = (position: number, index: number): StampCard | undefined =>
  stampCards(index)[position];

/** Null for a card that has no count yet, which is not the same as 0: its free slot never answers. */
export function stampCount({ countKey }: StampCard): number | null {
  const count = Number.parseInt(persistent.get(countKey) ?? '', 10);
  return Number.isNaN(count) ? null : count;
}

const startsOver = ({ useLimit }: StampCard): boolean => Number(useLimit) === 0;

/**
 * Whether its freebie can be had. A customer may hold more stamps than the card needs, because its owner has lowered their
 * number. On a card that doesn't start over, more stamps also mean that its freebie was redeemed, so there they need the
 * phone's own mark.
 */
export function isFull(card: StampCard, count = stampCount(card)): boolean {
  const { stamps, countKey } = card;
  const mayHoldMore = startsOver(card) || persistent.get(`freebieAhead:${countKey}`) !== null;
  return stamps > 0 && mayHoldMore ? (count ?? 0) >= stamps : count === stamps;
}

export function setStampCount({ countKey, stamps }: StampCard, count: number | null): void {
  if (count === null) persistent.remove(countKey);
  else persistent.set(countKey, String(count));
  if (count && count <= stamps) persistent.set(`freebieAhead:${countKey}`, 'true');
}

/** A card that starts over has no count then. On any other, the freebie counts like one stamp more. */
export function countFreebie(card: StampCard): void {
  persistent.remove(`freebieAhead:${card.countKey}`);
  setStampCount(card, startsOver(card) ? null : (stampCount(card) ?? 0) + 1);
}

export function noteOpenCard({ number, useLimit }: StampCard): void {
  session.set(`cardUsage${number}`, useLimit);
  session.set('cardno', number);
}
