import { expose } from '../../platform/operations';
import { askService } from '../../platform/service';
import { persistent } from '../../platform/stores';
import { processErrorxmlupdatesignup } from './requestFailures';
import { readReply, type UserReply } from './userService';

declare module '../../platform/operations' {
  interface Operations {
    appUserRegistration: typeof appUserRegistration;
  }
}

interface AppUser {
  name: string;
  email: string;
  password: string;
  phone: string;
  company?: string;
  /** The owner's own fields, as JSON texts by the fields' numbers. */
  fields?: { values: string; labels: string; types: string };
  /** Whether the address has to be confirmed by a mailed code. */
  needsCode?: boolean;
  facebookId?: string;
}

/**
 * Registers a user at the app-user service, for modules with a sign-up form of their own; send it within `sendOnce`. The
 * `status` of the reply is "success" for a new account, else its `msg` is the refusal. Null when no answer came, which
 * the user is told.
 */
export async function appUserRegistration(user: AppUser): Promise<UserReply | null> {
  const answer = await askService({
    service: 'app-user-soap',
    method: 'appUserRegistration',
    fields: [
      ['appid', persistent.get('applicationID')],
      ['name', user.name],
      ['email', user.email],
      ['password', user.password],
      ['phone', user.phone],
      ['company', user.company ?? ''],
      ['formData', user.fields?.values ?? '', 'cdata'],
      ['formLabel', user.fields?.labels ?? '', 'cdata'],
      ['formFields', user.fields?.types ?? '', 'cdata'],
      ['authoStatus', user.needsCode ? '1' : '0'],
      ['profileId', user.facebookId ?? ''],
      ['verifyStatus', '1'],
    ],
  }).catch(() => '');
  if (answer.trim() === '') {
    processErrorxmlupdatesignup();
    return null;
  }
  const reply = accountIn(answer) ?? { msg: answer.trim() };
  return { ...reply, status: reply.msg === 'true' ? 'success' : 'error' };
}

/** The account or the refusal in a registration's answer; null for one in plain words. */
export function accountIn(answer: string): UserReply | null {
  try {
    return readReply(JSON.parse(answer));
  } catch {
    return null;
  }
}

expose({ appUserRegistration });
