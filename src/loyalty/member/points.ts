/** The customer types the points, and the cashier allows the change with the card's code. */
import { text } from '../../catalogue/quorvel_language';
import { byId, fieldValue } from '../../platform/elements';
import { html, tap } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { alertPopUp } from '../../shell/alerts';
import { appendHtml } from '../../shell/appendHtml';
import { sendOnce } from '../../shell/sendOnce';
import { card, heading, screen, showSaved } from '../../ui';
import { askForCode, backToChoices, bareCode, codeBlock, forgetCode, whileSubmitting } from '../codeBlock';
import { availablePoints, type Booking, isBookedAlready, loadBalance, sendBooking } from './balance';
import { cardLevel, cardSetting, openCard } from './openCard';

declare module '../../platform/operations' {
  interface Operations {
    layalitycardaddpt: typeof layalitycardaddpt;
    callQrOrValidateMember: typeof callQrOrValidateMember;
    openSecurityMember: () => void;
    performStampCardValidationMember: typeof performStampCardValidationMember;
  }
}

const POINTS = 'addvalueinputmember';

function layalitycardaddpt(mode: 'addpoint' | 'deletepoint'): void {
  // Kept on the open card because the later tap on submit brings no argument;
  // performStampCardValidationMember reads it from there.
  openCard.typeofaddorredeem = mode;
  const redeems = mode === 'deletepoint';
  const points = html`<input id="${POINTS}" inputmode="numeric" placeholder="${text.enterpoints_card}" aria-label="${text.enterpoints_card}">
<div id="availablepoints" class="quiet">${availablePoints()}</div>`;
  const controls = codeBlock('Member', {
    type: { label: text.validatetypingsecuritycode_card, tap: tap('callQrOrValidateMember', 'code') },
    scan: { label: text.validatescanningqrcode_card, tap: tap('callQrOrValidateMember', 'QR') },
    submit: { label: text.submit_card, tap: tap('performStampCardValidationMember') },
    cancel: { label: text.cancel_card, tap: tap('openSecurityMember') },
    field: html`placeholder="${text.entersecuritycode_card}" aria-label="${text.entersecuritycode_card}"`,
  });
  const parts = [
    heading(redeems ? text.redeem_card : text.add_card),
    card(points),
    html`<p>${redeems ? text.pleasehanddeviceredeempoints_card : text.pleasehandcashieraddpoints_card}</p>`,
    controls,
  ];
  appendHtml(screen({ classes: 'member-points' }, parts), 9, cardLevel() + 1);
}

/**
 * Checks only that something was typed. Digits and balance are judged later, once the code is
 * right.
 */
function callQrOrValidateMember(choice: string): void {
  if (fieldValue(POINTS) === '') warn(text.pleaseenterpoints_card);
  else askForCode('Member', choice);
}

/**
 * The steps run in a fixed order: the code is compared, then wiped, then the points are judged,
 * and only then is anything booked. sendOnce keeps a second tap from starting another booking
 * while one is under way.
 */
async function performStampCardValidationMember(): Promise<void> {
  await sendOnce('points', {
    quiet: true,
    async send(isHere) {
      const [code, points] = [bareCode(fieldValue('StampTxtFldMember')), fieldValue(POINTS)];
      // A blank is a code that the merchant has left unset, and opens nothing.
      if (code !== bareCode(cardSetting('loyaltycardUnlockCode')) || /^\s+$/.test(code))
        return warn(text.pleaseentervalidunlockcode_card);
      // Stands before the check of the points, so after refused points the cashier has to type the
      // code again. A wrong code stays in the field.
      forgetCode('Member');
      const type = openCard.typeofaddorredeem === 'deletepoint' ? 'redeem' : 'add';
      const refusal = refusalOf({ type, points });
      if (refusal) return warn(refusal);
      await whileSubmitting('Member', book({ type, points }, isHere));
    },
  });
}

/** Digits only: the service would read "1e3" as a thousand, and redeem "-5" as a gift. */
function refusalOf({ type, points }: Booking): string | undefined {
  // "000" passes as digits but is worth 0, so it is refused too.
  if (!/^\d+$/.test(points) || Number(points) === 0) {
    return type === 'add' ? text.pleaseenteraddvaluegreater_card : text.pleaseenterredeemvaluegreater_card;
  }
  // Without a known balance there is no limit yet, and book checks again once it has one. With 20
  // known, 20 passes and 21 is refused.
  return type === 'redeem' && Number(points) > (openCard.totalpoints ?? Infinity)
    ? text.insufficientpoints_card
    : undefined;
}

/**
 * Asks first whether an earlier try has arrived; if so, nothing is sent and the rest runs as after
 * an accepted booking. If either request fails, the error leaves before the field is emptied, so
 * the points stay there for another try.
 */
async function book(booking: Booking, isHere: () => boolean): Promise<void> {
  // Held from the start, so that after the waiting it is this screen's field that is emptied.
  const field = byId<HTMLInputElement>(POINTS);
  let isRefused = false;
  if (!(await isBookedAlready(booking))) {
    // The balance may be another by now.
    const refusal = refusalOf(booking);
    if (refusal) return warn(refusal);
    // Only this exact reply counts as a refusal; every other one is taken as booked.
    isRefused = (await sendBooking(booking)) === 'user is not attached with this card number';
  }
  if (isRefused) warn(text.pleasetryagain_card);
  // Should the card fail to load, this screen stays, and must not look as if the points were still to be booked.
  else if (field) field.value = '';
  // Someone who has moved on is not pulled back to the card; the balance is refreshed if a card is
  // drawn.
  if (!isHere()) return void loadBalance();
  // The row's own indexval finds the same card again, and a row without one is taken as 0.
  const openAgain = () =>
    call('getloyaltycardPageDataNew', openCard.globalindex, openCard.row?.getAttribute('indexval') ?? 0);
  // A refusal reopens the card directly, while an accepted booking hands the reopening to
  // showSaved.
  await (isRefused ? openAgain() : showSaved(openAgain));
}

const warn = (message: string): void => alertPopUp(text.warning_card, message);

expose({
  layalitycardaddpt,
  callQrOrValidateMember,
  openSecurityMember: () => backToChoices('Member'),
  performStampCardValidationMember,
});
