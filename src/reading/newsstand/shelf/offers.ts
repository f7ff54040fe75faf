/** Which buttons an edition gets: by the page's way of selling and by what the user owns. */
import { type EditionRecord, isThere, type Terms, toOpen } from '../section';

export interface Standing {
  bought: boolean;
  /** The user's plan for this magazine runs. */
  subscribed: boolean;
  latest: boolean;
}

export type Offer =
  'sample' | 'view' | 'free' | 'collect' | 'price' | 'subscribe' | 'buyOne' | 'buyNow' | 'album';

const hasFullFile = (edition: EditionRecord): boolean => toOpen(edition.full)[0].length > 3;
const hasPlans = (terms: Terms): boolean =>
  Boolean(terms.subsciptionBundleId || terms.subscriptionBundleIdYearly);
/** On a PayPal page the product of the monthly plan is the owner's account, and tells of no plan. */
const hasPricedPlan = (terms: Terms): boolean =>
  hasPlans(terms) && (terms.subsPlanMonthGlobal || terms.subsPlanYearGlobal) !== '';
const isFree = (terms: Terms): boolean => terms.paymentTypeGlobal === 'free';

export const issueOffers = (edition: EditionRecord, terms: Terms, standing: Standing): Offer[] => [
  ...(hasPreview(edition, terms, standing) ? (['sample'] as const) : []),
  ...(hasFullFile(edition) ? priceArea(terms, standing) : []),
];

function hasPreview(edition: EditionRecord, terms: Terms, { bought }: Standing): boolean {
  if (!hasFullFile(edition)) return isThere(edition.sample);
  return !bought && (terms.amt === '' || isThere(edition.sample));
}

function priceArea(terms: Terms, standing: Standing): Offer[] {
  if (isFree(terms)) return ['free'];
  const subscribe: Offer[] = offersPlans(terms, standing) ? ['subscribe'] : [];
  if (standing.bought) return [...subscribe, 'view'];
  // What is sold by plans alone stays shut without one.
  if (terms.amt === '' && !hasPlans(terms)) return ['view'];
  if (standing.subscribed) return ['collect'];
  return terms.amt !== '' && isSellable(terms) ? [...subscribe, 'price'] : subscribe;
}

/** The latest edition offers them, also to who has bought it: a plan that has ended can be renewed there. */
const offersPlans = (terms: Terms, { latest, subscribed }: Standing): boolean =>
  hasPricedPlan(terms) && terms.paidPaymentTypeGlobal !== 'album' && latest && !subscribed;

/** The phone's store sells by its own products, PayPal by the price. */
const isSellable = (terms: Terms): boolean =>
  terms.paymentTypeGlobal === 'paypal_express' || terms.productidinapp !== '';

interface FeaturedOffers {
  /** What a tap on the cover opens. */
  cover?: 'sample' | 'view';
  /** The button below the cover. */
  open: Offer;
  subscribe?: 'subscribe';
  buy?: Offer;
}

export function featuredOffers(edition: EditionRecord, terms: Terms, standing: Standing): FeaturedOffers {
  const [free, preview] = [isFree(terms), hasPreview(edition, terms, standing)];
  const subscribe = offersPlans(terms, standing) ? 'subscribe' : undefined;
  if (standing.bought) {
    return {
      cover: free || preview ? 'view' : undefined,
      open: free && hasFullFile(edition) ? 'free' : 'view',
      subscribe: free ? undefined : subscribe,
    };
  }
  const canBeHad = toOpen(edition.full)[0].length >= 2;
  return {
    cover: free && !preview ? 'view' : 'sample',
    open: free ? 'view' : 'sample',
    subscribe: canBeHad ? subscribe : undefined,
    buy: canBeHad ? buyButton(edition, terms, standing) : undefined,
  };
}

function buyButton(edition: EditionRecord, terms: Terms, { subscribed }: Standing): Offer | undefined {
  if (isFree(terms)) return 'free';
  if (subscribed) return 'collect';
  const { amt, productidinapp: product, paymentTypeGlobal: payment } = terms;
  const hasPrice = amt !== '' && (hasFullFile(edition) || product === '');
  const canPay = ['paypal_express', 'inApp'].includes(payment) && isSellable(terms);
  if (!hasPrice || !canPay) return undefined;
  if (terms.paidPaymentTypeGlobal !== 'album') return 'buyOne';
  return terms.albumPrice === '' ? 'buyNow' : 'album';
}
