import { text } from '../../catalogue/quorvel_language';
import { fieldValue } from '../../platform/elements';
import { expose } from '../../platform/operations';
import { askService } from '../../platform/service';
import { persistent } from '../../platform/stores';
import { alertPopUp } from '../../shell/alerts';
import { checkEmail } from '../../shell/checkEmail';
import { askOnce } from '../block/shownBlock';
import { processErrorxmlupdatereset } from '../service/requestFailures';

/** The reset button of the form that stands in the start pages: has a password mailed, without a code. */
export async function resetpass(): Promise<void> {
  const email = fieldValue('EmailIdreset');
  if (!email) return alertPopUp(text.aalert_code, text.eemailidmustnotbeblank_code);
  if (!checkEmail(email)) return alertPopUp(text.aalert_code, text.signupemailid);
  await askOnce('mailed password', {
    ask: () => mailPassword(email),
    answered: (isMailed) =>
      alertPopUp(
        text.aalert_code,
        isMailed ? text.signuppasswordsendmailid : text.signuppasswordunabletoreset,
      ),
    failed: processErrorxmlupdatereset,
  });
}

/** Has the service mail a new password; false when it didn't. */
export async function mailPassword(email: string): Promise<boolean> {
  const answer = await askService({
    service: 'app-user-soap',
    method: 'appUserForgotPassword',
    slash: 'both',
    fields: [
      ['email', email],
      ['appid', persistent.get('applicationID')],
    ],
  });
  return answer === 'true';
}

expose({ resetpass });
