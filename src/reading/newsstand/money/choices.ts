/** The pop-up with two ways to buy: album or edition, month or year. */
import { text } from '../../../catalogue/quorvel_language';
import { all } from '../../../platform/elements';
import { type Content, html, type Markup, tap } from '../../../platform/markup';
import { expose } from '../../../platform/operations';
import { closePopup as close, openPopup } from '../../../platform/popups';
import { session } from '../../../platform/stores';
import { whenLeft } from '../../../platform/visits';
import { button } from '../../../ui';
import { hasBuyer, type Wish } from '../account/notSignedIn';
import { stand } from '../section';

declare module '../../../platform/operations' {
  interface Operations {
    openPopUpForAlbumType: typeof openPopUpForAlbumType;
    openPopUpForSubscriptionType: typeof openPopUpForSubscriptionType;
    closePopup: typeof closePopup;
  }
}

/**
 * The markup, the filling and the closing all find the pop-up by this id.
 */
export const CHOICES = 'popup-outside-page1';

/**
 * Starts hidden and empty. Its title and its two places are filled by offer, which goes by their
 * order: the first place takes the first option, whatever its id says.
 */
export const choicesPopup =
  (): Markup => html`<div id="${CHOICES}" class="newsstand-popup-div cart-MSG" hidden>
<a id="closePop" href="#" aria-label="${text.close_ui}" ${tap('closePopup')}>X</a><h2 id="subscription_title"></h2>
<div id="monthly" class="sub_plan"></div><div id="yearly" class="sub_plan"></div></div>`;

/**
 * Target 3 is neither the collection nor the purchase, so a guest who signs in on the way goes on
 * to the catalogue and has to choose again.
 */
function openPopUpForAlbumType(...[i, index, paymentAmt, editionId, type]: [...Wish, type: string]): void {
  if (!hasBuyer([i, index, paymentAmt, editionId], 3, 'newsstandPagePaid')) return;
  const { albumPrice, albumPriceCurrency, subscriptionBundleIdYearly: product } = stand;
  const currency = session.get('currency') ?? '';
  // The album's price and currency come from the open stand, the edition's price from the caller
  // and its currency from the session. With no album price and "2.99" for the edition, the first
  // place is hidden and the second offers the edition.
  offer('Choose Your Payment Type:', [
    albumPrice && {
      label: html`<b>${text.buy_album_newsstand} <bdi>${albumPriceCurrency} ${albumPrice}</bdi></b>`,
      tap: tap('purchaseSubscription', i, index, albumPrice, editionId, product, 'album', albumPriceCurrency),
    },
    paymentAmt && {
      label: html`${text.buy_edition_newsstand} <b><bdi>${currency} ${paymentAmt}</bdi></b>`,
      tap:
        type === 'inApp'
          ? tap('buyOneEdition', i, index, paymentAmt, editionId)
          : tap('purchaseSubscription', i, index, paymentAmt, editionId, product, 'edition', currency),
    },
  ]);
}

/**
 * Here type and secondtype are the store products of the monthly and the yearly plan. The prices
 * come from the stand, and paymentAmt is only remembered with the wish.
 */
function openPopUpForSubscriptionType(
  ...[i, index, paymentAmt, editionId, type, secondtype]: [...Wish, type: string, secondtype: string]
): void {
  if (!hasBuyer([i, index, paymentAmt, editionId], 3, 'openPopUpForSubscriptionType')) return;
  // An empty price makes the whole plan an empty string, which offer takes as no option.
  const plan = (
    kind: 'monthly' | 'yearly',
    product: string,
    price: string,
    currency: string,
    period: string,
  ) =>
    price && {
      label: html`<bdi>${currency} <b>${price}</b></bdi>${period}`,
      tap: tap('purchaseSubscription', i, index, price, editionId, product, kind, currency),
    };
  // Monthly has to stay first and yearly second, to match the places of the pop-up.
  offer(text.inner_html_choose_ur_subscription_newsstand, [
    plan(
      'monthly',
      type,
      stand.subsPlanMonthGlobal,
      stand.subsPlanMonthCurrencyGlobal,
      text.slash_month_newsstand,
    ),
    plan(
      'yearly',
      secondtype,
      stand.subsPlanYearGlobal,
      stand.subsPlanYearCurrencyGlobal,
      text.slash_year_newsstand,
    ),
  ]);
}

/** An option without a price is left out. */
function offer(title: string, options: readonly ({ label: Content; tap: Markup } | '')[]): void {
  // Only a pop-up directly inside the layer is filled, so one with the same id elsewhere in the
  // document is left alone.
  const popup = `.popup-layer > #${CHOICES}`;
  all(`${popup} > h2`)[0]?.replaceChildren(title);
  all(`${popup} > .sub_plan`).forEach((place, at) => {
    const option = options[at];
    // Set at each opening, in both directions: a place hidden for want of a price comes back when
    // the next offer has one. What a hidden place held before stays in it, unseen.
    place.hidden = !option;
    if (option) place.innerHTML = button({ ...option, label: html`<span>${option.label}</span>` }).toString();
  });
  openPopup(CHOICES);
  // Leaving the screen closes the pop-up too, so its buttons do not outlast the edition they were
  // made for.
  whenLeft(closePopup);
}

/**
 * Names the pop-up itself, so that the X can call it without an argument.
 */
export const closePopup = (): void => close(CHOICES);

expose({ openPopUpForAlbumType, openPopUpForSubscriptionType, closePopup });
