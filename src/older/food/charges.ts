/*
 * Ties the older rules for opening hours and coupons to the shared requests for charges. A reply's
 * hours are read by `plainHours` and merged by `keepHours`, which works on the shared `commerce`
 * state; the coupon operations differ in the message for an invalid code.
 */
import { storedAmount, wholeIn } from '../../commerce/money';
import { commerce } from '../../commerce/state';
import { askCharges, type ChargesReply, getDeliveryCharges, storeTimes } from '../../food/cart/charges';
import { sendCode, showCouponPage, takeCoupon } from '../../food/cart/coupon';
import { type StoreHours, storeHours } from '../../food/cart/storeHours';
import { call } from '../../platform/operations';
import { alertPopUp } from '../../shell/alerts';
import { expose } from './expose';

/** Minutes are not carried into hours: 09:30 and 08:45 close at 1775. A missing part leaves the closing unknown. */
export function plainHours(opensAt = '', worksFor = ''): StoreHours {
  const read = storeHours(opensAt, worksFor);
  // An empty input stays empty, whatever the shared reading makes of it.
  const [opening, working] = [opensAt && read.opening, worksFor && read.working];
  const closing = wholeIn(opening) + wholeIn(working);
  return { opening, working, closing: Number.isNaN(closing) ? '' : String(closing) };
}

/**
 * Opening and working hours in pairs; the first of each pair decides for both.
 */
const POPUP_LISTS = [
  ['storeOpenTimearryview', 'storeWorkingTimearryview'],
  ['storeOperactiontOpenTimearryview', 'storeOperactiontWorkingTionimearryview'],
] as const;

/** The pop-up keeps the hours that a reply lacks. */
function keepHours(reply: ChargesReply): void {
  // Taken before `storeTimes` writes to `commerce`, as the earlier lists couldn't be reached
  // afterwards.
  const before = { ...commerce };
  storeTimes(reply, plainHours);
  for (const lists of POPUP_LISTS) {
    // Both lists go back together, so an opening time isn't paired with the working time of
    // another reply.
    if (commerce[lists[0]].length === 0) for (const list of lists) commerce[list] = before[list];
  }
}

const tellInvalid = (): void => alertPopUp('Coupon Not Valid', 'Please enter a valid coupon code.');

expose({
  getAllData: (subtotal) => askCharges(subtotal, keepHours),
  getDeliveryCharges: (total) => getDeliveryCharges(total, false),
  showCouponPage: () => showCouponPage(tellInvalid),
  applyCoupon: () => sendCode(tellInvalid),
  // Once a code is accepted, the delivery charges are asked for again with the stored subtotal.
  ShowFoodCoupon: (address) =>
    takeCoupon(address, () => call('getecomDeliveryCharges', storedAmount('subtotal')), tellInvalid),
});
