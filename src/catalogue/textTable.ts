import { foodTexts } from './texts/food';
import { formAndToolTexts } from './texts/formsAndTools';
import { newsAndDirectoryTexts } from './texts/newsAndDirectory';
import { pageTexts } from './texts/pages';
import { paymentTexts } from './texts/payments';
import { shellAndAccountTexts } from './texts/shellAndAccounts';
import { shopTexts } from './texts/shop';
import { socialTexts } from './texts/social';
import { wallAndChatTexts } from './texts/wallAndChat';

const catalogue = {
  ...shopTexts,
  ...wallAndChatTexts,
  ...pageTexts,
  ...socialTexts,
  ...foodTexts,
  ...paymentTexts,
  ...newsAndDirectoryTexts,
  ...formAndToolTexts,
  ...shellAndAccountTexts,
};

export type CatalogueName = keyof typeof catalogue;

/**
 * The catalogue by columns. The build puts the finished columns in the place of this file, without the texts that no
 * code names (`tools/packedTexts.ts`).
 */
export const textTable = {
  names: Object.keys(catalogue) as CatalogueName[],
  english: Object.values(catalogue).map(([english]): string => english),
  arabic: Object.values(catalogue).map(([, arabic]): string | null => arabic),
};
