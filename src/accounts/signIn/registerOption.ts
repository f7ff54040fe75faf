import { all, hide, show } from '../../platform/elements';
import { html, type Markup } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { askService } from '../../platform/service';
import { persistent } from '../../platform/stores';
import { checkAppRegisterError } from '../service/requestFailures';

declare module '../../platform/operations' {
  interface Operations {
    checkAppRegisterSuccess: typeof checkAppRegisterSuccess;
  }
}

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** "true" when the last answer was that the app takes no sign-ups. */
    registerStatus: string;
  }
}

/** Asks whether the app takes sign-ups; without an answer the account screens stay as they are. */
export async function checkRegisterOption(): Promise<void> {
  await askService({
    service: 'app-user-soap',
    method: 'checkAppRegister',
    slash: 'both',
    fields: [['appid', persistent.get('applicationID')]],
  }).then(checkAppRegisterSuccess, checkAppRegisterError);
}

/**
 * For the row that leads to the sign-up, which shows once the service has said that the app takes any. Its place is kept
 * from the start, so that nothing moves under the user's finger, unless the last answer was no.
 */
export const untilAnswered = (): Markup =>
  persistent.get('registerStatus') === 'true' ? html`hidden` : html`data-unanswered`;

/** The ways to the sign-up, on every account screen that is drawn. */
const OFFERS = ['.quorvel-login .text:not([data-unanswered])', 'signupdiv', 'lgnA', 'lgnSU'];

function checkAppRegisterSuccess(answer: string): void {
  const isClosed = answer === 'true';
  if (!isClosed) for (const row of all('[data-unanswered]')) row.removeAttribute('data-unanswered');
  for (const offer of OFFERS) (isClosed ? hide : show)(offer);
  if (!isClosed) show('.fb-div');
  persistent.set('registerStatus', String(isClosed));
}

expose({ checkRegisterOption, checkAppRegisterSuccess });
