import { all, byId } from '../platform/elements';
import { html, type Markup, tap } from '../platform/markup';
import { expose } from '../platform/operations';
import { closePopup, openPopup } from '../platform/popups';
import { keptText } from '../platform/stores';
import type { Offer } from './plans';

declare module '../platform/operations' {
  interface Operations {
    closePopup12: typeof closePopup12;
  }
}

/** The pop-ups with the plans of a paid membership: on the sign-up page, and for users of Facebook on the login page. */
const SIGN_UP = 'popup-outside-page12';
const FACEBOOK = 'popup-outside-page2';

/** The markup that a screen brings along; `makePopup` with its id prepares it, the paid sign-up fills and opens it. */
export const planPopup = (id: typeof SIGN_UP | typeof FACEBOOK): Markup => {
  const ending = id === FACEBOOK ? 'fb' : '';
  const plans = [
    ['monthly', '/Month'],
    ['yearly', '/Year'],
    ['onetime', '/Time'],
  ];
  return html`<div id="${id}" class="newsstand-popup-div cart-MSG" hidden>
<a id="closePop" href="#" ${tap('closePopup12')}>X</a><h2 id="subscription_title"></h2>
${plans.map(([plan, period]) => html`<div id="${plan}${ending}" class="sub_plan">USD <b>20</b>${period}</div>`)}</div>`;
};

/** Offers these plans; the others are hidden. */
export function openPlans(offers: readonly Offer[], choose: (offer: Offer) => void): void {
  const id = keptText('SignUp') === 'FB' ? FACEBOOK : SIGN_UP;
  const popup = byId(id);
  if (!popup) return;
  let chosenAt = Number.NEGATIVE_INFINITY;
  const title = popup.querySelector('#subscription_title');
  if (title) title.textContent = 'Choose Your Payment Type:';
  for (const place of all('.sub_plan[id]', popup)) {
    const offer = offers.find(({ item }) => place.id.startsWith(item));
    place.hidden = !offer;
    if (!offer) continue;
    place.innerHTML =
      html`<button type="button" class="sub_plan ui-btn" dir="ltr">${offer.currency} <b>${offer.price}</b>${offer.period}</button>`.toString();
    place.onclick = ({ timeStamp }) => {
      // The host's screen takes a moment to come: a second tap must not start a second payment.
      if (timeStamp - chosenAt < CLOSING) return;
      chosenAt = timeStamp;
      choose(offer);
    };
  }
  openPopup(id);
}

/** Closes both a second after a plan was chosen, so that the user sees the choice. */
export function closePopup12(): void {
  for (const id of [SIGN_UP, FACEBOOK]) setTimeout(() => closePopup(id), CLOSING);
}

const CLOSING = 1000;

expose({ closePopup12 });
