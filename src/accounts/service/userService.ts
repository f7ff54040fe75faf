import { text } from '../../catalogue/quorvel_language';
import { EmptyAnswer } from '../../platform/emptyAnswer';
import { toaster } from '../../platform/host';
import { call } from '../../platform/operations';
import { serviceAddress } from '../../platform/service';
import { persistent } from '../../platform/stores';
import { fetchText } from '../../platform/web';
import './cipher';

declare module '../../platform/host' {
  interface HostMethods {
    /** The device's id, by which the service knows the user's devices apart. */
    getDeviceID(): string;
  }
}

type UserMethod =
  | 'login'
  | 'passwordexpirecheck'
  | 'changePassword'
  | 'forgotPassword'
  | 'validateOTP'
  | 'changePasswordOTP'
  | 'sendVerificationMail'
  | 'confirmVerifyUserEmail';

/** The members of a request in the order of sending. An absent value is sent as the text "null". */
export type Members = readonly (readonly [name: string, value: string | null])[];

/** What the service answers: the operation succeeded when `status` is "success"; `msg` is for the user. */
export interface UserReply {
  status: string;
  msg: string;
  /** The further members of a method; one that is null counts as absent. */
  [member: string]: string | undefined;
}

/** Asks the JSON user service. It fails without a connection and for a reply that can't be read. */
export async function askUserService(method: UserMethod, members: Members): Promise<UserReply> {
  return readReply(await askForValue(method, members));
}

/** The members as texts. It fails for a reply that is no object. */
export function readReply(reply: unknown): UserReply {
  if (typeof reply !== 'object' || reply === null) throw new Error('The reply is no object');
  const given = Object.entries(reply).filter(([, value]) => value !== null);
  return { status: '', msg: '', ...Object.fromEntries(given.map(([name, value]) => [name, String(value)])) };
}

/** Why the service has refused. It doesn't always say so. */
export const refusalIn = ({ msg }: UserReply): string => msg.trim() || text.ppleasetryagain_code;

/** What the service tells when it has mailed a code. */
export const mailedIn = ({ msg }: UserReply): string =>
  msg.trim() || text.vverificationcodesendsuccessfully_code;

/** As `askUserService`, for a method that answers with any JSON value. */
export async function askForValue(method: UserMethod, members: Members): Promise<unknown> {
  const request = call('EncryptOrDecrypt', 'encrypt', requestText(method, members)) as string;
  const reply = await fetchText(serviceAddress('/webservices/Appuser.php'), {
    body: request.replace(/\s/g, ''),
    ...(AS_HTML.includes(method) && { contentType: 'text/html' }),
  });
  if (reply.trim() === '') throw new EmptyAnswer(`The reply of ${method} is empty`);
  const digits = call('ReturnHexDataWithSpace', reply.trim()) as string;
  return JSON.parse(call('EncryptOrDecrypt', 'decrypt', digits) as string);
}

/** Which rules of sign-in the app has, as the service names them. */
export const loginType = (): string =>
  persistent.get('isSecureAuthenticationActive') === '1' ? 'advance' : 'old';

/** The device as the service knows it: one device can hold several apps. */
export const deviceOfApp = (): string => `${toaster.getDeviceID()}${persistent.get('applicationID')}`;

const AS_HTML: readonly UserMethod[] = ['passwordexpirecheck', 'sendVerificationMail'];

/** Written by hand: the login names one member twice. */
function requestText(method: UserMethod, members: Members): string {
  const all = [['method', method], ...members].map(
    ([name, value]) => `${JSON.stringify(name)}:${JSON.stringify(String(value))}`,
  );
  return `{${all.join(',')}}`;
}
