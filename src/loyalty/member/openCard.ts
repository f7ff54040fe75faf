/** The card whose form or whose screens are shown, and what its row in the app definition sets. */
import { text } from '../../catalogue/quorvel_language';
import { elementsIn, givenIn, textIn } from '../../platform/definition';
import { session } from '../../platform/stores';
import { pageSection } from '../../shell/pageTypes';

declare module '../../platform/stores' {
  interface SessionKeys {
    /** The open card's switches for its points and its code picture. */
    loyaltypointenabled: string;
    qrcodeenabled: string;
  }
}

const LABELS = [
  'loyaltycardMobHeaderLabel',
  'loyaltycardMobNameLabel',
  'loyaltycardMobEmailLabel',
  'loyaltycardMobPhoneLabel',
] as const;

/** What holds where a row sets nothing. A page of one card leaves its own settings here for later pages. */
const inherited = {
  loyaltycardUnlockCode: '',
  loyaltypointenabled: '1',
  qrcodeenabled: '1',
  loyaltycardIssueDateLabel: '',
  loyaltycardValidDateLabel: '',
};
type Setting = keyof typeof inherited;

export const openCard = {
  /** The `indexval` of its page. */
  globalindex: 0,
  row: null as Element | null,
  /** The last known balance, if there is one. */
  totalpoints: undefined as number | undefined,
  typeofaddorredeem: 'addpoint',
};

export function openCardRow(indexval: number, row: Element | null): void {
  Object.assign(openCard, { globalindex: indexval, row });
  session.set('loyaltycardUniqueId', textIn(row, 'loyaltycardUniqueId'));
  for (const name of ['loyaltypointenabled', 'qrcodeenabled'] as const) session.set(name, cardSetting(name));
  if (elementsIn(pageSection('loyaltycard', indexval), 'loyaltyCardRow').length > 1) return;
  for (const name of LABELS) text[name] = formLabel(name);
  for (const name of Object.keys(inherited) as Setting[]) inherited[name] = cardSetting(name);
}

/** One blank leaves a setting unset, but for the unlock code: where that is empty, an empty field gives points. */
export const cardSetting = (name: Setting): string =>
  (name === 'loyaltycardUnlockCode' ? textIn : givenIn)(openCard.row, name) || inherited[name];

export const formLabel = (name: (typeof LABELS)[number]): string => givenIn(openCard.row, name) ?? text[name];

/** The level of the form and of the card. */
export const cardLevel = (): number => (session.get('singlePage') === 'true' ? 1 : 2);
