import { keptText, persistent } from '../platform/stores';

/** The plans of a membership in their order, with the settings that price them. */
const PLANS = [
  {
    item: 'monthly',
    period: '/Month',
    price: 'subsPriceMonthly',
    currency: 'subsCurrencyMonthly',
    product: 'inapMonthlySub',
  },
  {
    item: 'yearly',
    period: '/Year',
    price: 'subsPriceYearly',
    currency: 'subsCurrencyYearly',
    product: 'inapYearlySub',
  },
  {
    item: 'onetime',
    period: '/Time',
    price: 'editionPrice',
    currency: 'editionCurrency',
    product: 'anppAddProductId',
  },
] as const;

export interface Offer {
  item: (typeof PLANS)[number]['item'];
  period: string;
  /** As the owner wrote it. */
  price: string;
  currency: string;
  /** The id by which the phone's store sells the plan. */
  product: string;
}

/** The plans that have a price, and a product where the store sells them. */
export function offeredPlans(): Offer[] {
  const inStore = persistent.get('paymentMethod') === 'inApp';
  let currency = 'USD';
  return PLANS.flatMap(({ item, period, ...keys }) => {
    const [price, product] = [keptText(keys.price).trim(), keptText(keys.product).trim()];
    if (!price || (inStore && !product)) return [];
    // A plan without a currency takes that of the plan before it.
    currency = keptText(keys.currency) || currency;
    return [{ item, period, price, currency, product }];
  });
}
