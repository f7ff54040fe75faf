import { text } from '../../catalogue/quorvel_language';
import { all, byId } from '../../platform/elements';
import { html, type Markup, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { closePopup, openPopup } from '../../platform/popups';
import { keptText, persistent } from '../../platform/stores';

declare module '../../platform/operations' {
  interface Operations {
    closePopup12: typeof closePopup12;
  }
}

/** The pop-ups with the plans of a paid membership: on the sign-up page, and for users of Facebook on the login page. */
export const SIGN_UP_PLANS = 'popup-outside-page12';
export const FACEBOOK_PLANS = 'popup-outside-page2';
export type PlanPopup = typeof SIGN_UP_PLANS | typeof FACEBOOK_PLANS;

/** The markup that a screen brings along; `makePopup` with its id prepares it, the paid sign-up fills and opens it. */
export const planPopup = (id: PlanPopup): Markup => {
  const ending = id === FACEBOOK_PLANS ? 'fb' : '';
  return html`<div id="${id}" class="newsstand-popup-div cart-MSG" hidden>
<a id="closePop" href="#" aria-label="${text.close_ui}" ${tap('closePopup12')}>X</a><h2 id="subscription_title"></h2>
${PLANS.map(({ item, period }) => html`<div id="${item}${ending}" class="sub_plan">USD <b>20</b>${period}</div>`)}</div>`;
};

/** Offers these plans; the others are hidden. */
export function openPlans(id: PlanPopup, offers: readonly Offer[], choose: (offer: Offer) => void): void {
  const popup = byId(id);
  if (!popup) return;
  const title = popup.querySelector('#subscription_title');
  if (title) title.textContent = 'Choose Your Payment Type:';
  for (const place of all('.sub_plan[id]', popup)) {
    const offer = offers.find(({ item }) => place.id.startsWith(item));
    place.hidden = !offer;
    if (!offer) continue;
    place.innerHTML =
      html`<button type="button" class="sub_plan ui-btn" dir="ltr">${offer.currency} <b>${offer.price}</b>${offer.period}</button>`.toString();
    place.onclick = () => choose(offer);
  }
  openPopup(id);
}

/** Closes both a second after a plan was chosen, so that the user sees the choice. */
export function closePopup12(): void {
  for (const id of [SIGN_UP_PLANS, FACEBOOK_PLANS]) setTimeout(() => closePopup(id), CLOSING);
}

const CLOSING = 1000;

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
    currency = keptText(keys.currency).trim() || currency;
    return [{ item, period, price, currency, product }];
  });
}

expose({ closePopup12 });
