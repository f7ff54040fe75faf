/** Which buttons an edition gets: by the page's way of selling and by what the user owns. */
import { type EditionRecord, isThere, type Terms, toOpen } from '../section';

export interface Standing {
  /** By the current user; by anybody on this phone. */
  bought: boolean;
  marked: boolean;
  subscribed: boolean;
  latest: boolean;
}

export type Offer =
  'sample' | 'view' | 'free' | 'collect' | 'price' | 'subscribe' | 'buyOne' | 'buyNow' | 'album';

const hasFullFile = (edition: EditionRecord): boolean => toOpen(edition.full)[0].length > 3;
export const hasPlans = (terms: Terms): boolean =>
  Boolean(terms.subsciptionBundleId || terms.subscriptionBundleIdYearly);
const isFree = (terms: Terms): boolean => terms.paymentTypeGlobal === 'free';

export const issueOffers = (edition: EditionRecord, terms: Terms, standing: Standing): Offer[] => [
  ...(hasPreview(edition, terms, standing) ? (['sample'] as const) : []),
  ...(hasFullFile(edition) ? priceArea(terms, standing) : []),
];

function hasPreview(edition: EditionRecord, terms: Terms, { bought }: Standing): boolean {
  if (!hasFullFile(edition)) return isThere(edition.sample);
  return !bought && (terms.amt === '' || isThere(edition.sample));
}

function priceArea(terms: Terms, { bought, marked, subscribed, latest }: Standing): Offer[] {
  if (isFree(terms)) return ['free'];
  if (bought) return ['view'];
  const subscribe: Offer[] = hasPlans(terms) && !marked && latest ? ['subscribe'] : [];
  // What is sold by plans alone stays shut, also when another user of the phone has paid for it.
  if (terms.amt === '') return hasPlans(terms) ? subscribe : ['view'];
  return terms.productidinapp === '' ? [] : [...subscribe, subscribed ? 'collect' : 'price'];
}

export interface FeaturedOffers {
  /** What a tap on the cover opens. */
  cover?: 'sample' | 'view';
  /** The button below the cover. */
  open: Offer;
  subscribe?: 'subscribe';
  buy?: Offer;
}

export function featuredOffers(edition: EditionRecord, terms: Terms, standing: Standing): FeaturedOffers {
  const [free, preview] = [isFree(terms), hasPreview(edition, terms, standing)];
  if (standing.bought) {
    return {
      cover: free || preview ? 'view' : undefined,
      open: free && hasFullFile(edition) ? 'free' : 'view',
    };
  }
  const canBeHad = toOpen(edition.full)[0].length >= 2;
  return {
    cover: free && !preview ? 'view' : 'sample',
    open: free ? 'view' : 'sample',
    subscribe: canBeHad && standing.latest ? 'subscribe' : undefined,
    buy: canBeHad ? buyButton(edition, terms) : undefined,
  };
}

function buyButton(edition: EditionRecord, terms: Terms): Offer | undefined {
  if (isFree(terms)) return 'free';
  const { amt, productidinapp: product, paymentTypeGlobal: payment } = terms;
  const hasPrice = amt !== '' && (hasFullFile(edition) || product === '');
  const canPay = payment === 'paypal_express' || (payment === 'inApp' && product !== '');
  if (!hasPrice || !canPay) return undefined;
  if (terms.paidPaymentTypeGlobal !== 'album') return 'buyOne';
  return terms.albumPrice === '' ? 'buyNow' : 'album';
}
