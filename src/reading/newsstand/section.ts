/** What the app definition says of a newsstand and its editions. */
import { elementsIn, listOf, textIn, valueIn } from '../../platform/definition';
import { expose } from '../../platform/operations';
import { session } from '../../platform/stores';
import { keepKeysWithPage, keepWithPage } from '../../shell/navigation/keptValues';
import { pageSection } from '../../shell/pageTypes';
import { state } from '../../shell/state';

declare module '../../platform/operations' {
  interface Operations {
    getPageIdentifierNewsstand: typeof getPageIdentifierNewsstand;
  }
}

declare module '../../platform/stores' {
  interface SessionKeys {
    /** The `indexval` of the newsstand that was entered last. */
    newsStandPageIndex: string;
    /** The currency of its editions, and the PayPal account that it is paid to. */
    currency: string;
    paypalClientId: string;
  }
}

function termsOf(newsStandSection: Element | null) {
  const value = (name: string) => textIn(newsStandSection, name).trim();
  const isAlbum = value('recuringAlbumPrice') === 'album';
  return {
    newsStandSection,
    /** "free", "inApp" or "paypal_express". */
    paymentTypeGlobal: value('paymentType'),
    /** What is offered beside single editions: "album" or "recuring". */
    paidPaymentTypeGlobal: value('recuringAlbumPrice'),
    albumPrice: isAlbum ? value('albumPrice') : '',
    albumPriceCurrency: isAlbum ? value('albumCurrency') : '',
    /** The price of one edition. */
    amt: value('EditionPrice'),
    currency: textIn(newsStandSection, 'EditionCurrency'),
    /** The store's products: an edition, the monthly plan (on a PayPal page the account), the yearly plan or album. */
    productidinapp: value('editionBundleId'),
    subsciptionBundleId: value('subscriptionBundleId'),
    subscriptionBundleIdYearly: value('subscriptionBundleIdYearly'),
    subsPlanMonthGlobal: value('subscriptionPriceMonthly'),
    subsPlanMonthCurrencyGlobal: value('subscriptionCurrencyMonthly'),
    subsPlanYearGlobal: value('subscriptionPriceYearly'),
    subsPlanYearCurrencyGlobal: value('subscriptionCurrencyYearly'),
    globalPublicKey: value('publicKey'),
  };
}

export type Terms = ReturnType<typeof termsOf>;

/** How the open newsstand sells. */
export const stand: Terms = termsOf(null);
keepWithPage(stand);
keepKeysWithPage('newsStandPageIndex', 'currency', 'paypalClientId');

export function openSection(index: number | string): void {
  Object.assign(stand, termsOf(pageSection('newsstand', index)));
  session.set('paypalClientId', stand.subsciptionBundleId);
  session.set('currency', stand.currency);
}

export const openIndex = (): string => session.get('newsStandPageIndex') ?? '0';

/** The identifier of the n-th newsstand among the home entries; empty for a page without an entry. */
export function getPageIdentifierNewsstand(index: number | string): string {
  const identifiers = listOf(valueIn(state.masterData, 'pageIdentifierBecon'));
  return identifiers.filter((identifier) => identifier.split('_')[0] === 'newsstand')[Number(index)] ?? '';
}

interface EditionFile {
  /** "url", or another word for where the file comes from; no more than two letters when there is none. */
  source: string;
  address: string;
  /** "E-book", "Image", "Audio" or "Video". */
  kind: string;
}

export interface EditionRecord {
  id: string;
  title: string;
  summary: string;
  image: string;
  /** "5-2016" */
  monthYear: string;
  isFeatured: boolean;
  sample: EditionFile;
  full: EditionFile;
}

/** The editions of a newsstand, the oldest first. */
export const editionsOf = (index: number | string): EditionRecord[] =>
  elementsIn(pageSection('newsstand', index), 'newsstandHeader').map(editionIn);

export function editionIn(header: Element | null): EditionRecord {
  const value = (name: string) => textIn(header, name);
  return {
    id: value('newsstandEditionId'),
    title: value('newsstandSubHeader'),
    summary: value('newsstandSummary'),
    image: value('newsstandImage'),
    monthYear: value('newsstandMonthYear'),
    isFeatured: Number(value('newsstandFeatured')) > 0,
    sample: {
      source: value('newsSampleFileType'),
      address: value('newsSampleFile').trim(),
      kind: value('newsSampleFileTypeGen'),
    },
    full: {
      source: value('newsFullFileType'),
      address: value('newsFullFile'),
      kind: value('newsFullFileTypeGen'),
    },
  };
}

export const isThere = (file: EditionFile): boolean => file.source.length > 2;

/** What the openers take: an address and a kind, both empty for a file that isn't there. */
export const toOpen = (file: EditionFile): [string, string] =>
  isThere(file) ? [file.address, file.kind] : ['', ''];

expose({ getPageIdentifierNewsstand });
