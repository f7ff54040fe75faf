/** The phone grants a stamp by itself; the freebie is the service's to grant. */
import { text } from '../../catalogue/quorvel_language';
import { fieldValue } from '../../platform/elements';
import { isStrayData } from '../../platform/json';
import { expose } from '../../platform/operations';
import { session } from '../../platform/stores';
import { alertPopUp, checkNetworkConnection } from '../../shell/alerts';
import { isBeingSent, sendOnce } from '../../shell/sendOnce';
import { bareCode, forgetCode, whileSubmitting } from '../codeBlock';
import { refreshGrid } from './grid';
import { redeemFreebie, tellNoService } from './requests';
import { countFreebie, stampCardAt } from './stampCard';
import { showRedeemed } from './stampScreens';
import { grantStamp, report } from './sync';

declare module '../../platform/operations' {
  interface Operations {
    performStampCardValidation: typeof performStampCardValidation;
    performFreeStampCardValidation: typeof performFreeStampCardValidation;
  }
}

/**
 * The phone compares the code by itself. Only a right code, inside the period and with a network,
 * gets as far as grantStamp. The index comes before the position here, the other way round than in
 * performFreeStampCardValidation.
 */
async function performStampCardValidation(
  validFrom: number,
  validTo: number,
  index: number,
  position: number,
): Promise<void> {
  const [code, card, now] = [takeCode(), stampCardAt(position, index), Date.now()];
  if (!card) return;
  // The first tap has taken the code away. It grants nothing, but tells who comes back too soon.
  if (isBeingSent(`stamp ${card.countKey}`)) return void grantStamp(card);
  const isRight = bareCode(session.get('validateCode') ?? '').trim() === code;
  if (isRight) forgetCode('');
  // Both ends are excluded. With validFrom 1000 and validTo 2000, a tap at 1000 or 2000 is refused
  // and one at 1001 is accepted.
  const isAccepted = isRight && now > validFrom && now < validTo;
  if (!isAccepted) return alertPopUp(text.invalidcode_loyalty, text.pleaseentervalidcode_loyalty);
  if (!checkNetworkConnection('silent')) {
    return alertPopUp(text.networkproblem_loyalty, text.internetnotavailable_loyalty);
  }
  await grantStamp(card);
}

async function performFreeStampCardValidation(
  _stampNumber: number,
  position: number,
  index: number,
): Promise<void> {
  const [code, card] = [takeCode(), stampCardAt(position, index)];
  if (!card) return;
  await sendOnce(`freebie ${card.countKey}`, {
    quiet: true,
    async send(isHere) {
      // The code isn't compared on the phone: it goes along with the request, and the reply
      // decides.
      const reply = await whileSubmitting('', redeemFreebie(card, code));
      if (isStrayData(reply)) return tellNoService();
      // A reply of "1" grants the freebie. Any other text, which Number turns into NaN or another
      // number, is itself the message shown.
      if (Number(reply) !== 1) return alertPopUp(text.oops_loyalty, reply);
      countFreebie(card);
      refreshGrid(card);
      if (isHere()) showRedeemed(card);
      // Its result isn't used: a report that fails doesn't take the freebie back, unlike a stamp,
      // whose count grantStamp restores.
      await report(card, 'freebie', isHere);
    },
    failed: tellNoService,
  });
}

/** A scan that has not been used yet goes before what the field holds. */
function takeCode(): string {
  const isScanned = session.get('FromScaner') === 'true';
  // The flag is cleared on each call, so a scan serves one attempt and the next one reads the
  // field again.
  session.set('FromScaner', 'false');
  return bareCode(isScanned ? (session.get('codeValue') ?? '') : fieldValue('StampTxtFld'));
}

expose({ performStampCardValidation, performFreeStampCardValidation });
