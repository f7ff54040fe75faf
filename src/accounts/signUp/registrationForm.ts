import { valueIn } from '../../platform/definition';
import { toaster } from '../../platform/host';
import { expose } from '../../platform/operations';
import { serviceAddress } from '../../platform/service';
import { settings } from '../../platform/settings';
import { keptText, persistent, session } from '../../platform/stores';
import { fetchJson } from '../../platform/web';
import { state } from '../../shell/state';
import './customFields';
import { deviceOfApp, loginType, readReply, type UserReply } from '../service/userService';
import type { SignUp } from './pendingSignUp';

declare module '../../platform/operations' {
  interface Operations {
    callServiceData: typeof callServiceData;
  }
}

/** Registers a new user at the service. It fails without a connection and for a reply that can't be read. */
export function callServiceData(signUp: SignUp): Promise<UserReply> {
  const form = new FormData();
  for (const [name, value] of fieldsOf(signUp)) form.append(name, value);
  saved = needsSecondForm() ? copyWith(form, 'saveStatus', '1') : null;
  form.append('loginType', loginType());
  return post(form);
}

/** Whether an account comes into being only with the second form, which follows the verification of the address. */
export const isAccountPending = (): boolean => saved !== null;

/** The address of that account; empty when none is pending. */
export const pendingAddress = (): string => String(saved?.get('email') ?? '');

/** Sends the second form. It stays until the service has taken it. */
export async function sendSavedRegistration(): Promise<UserReply> {
  const reply = await post(saved as FormData);
  if (reply.status === 'success') saved = null;
  return reply;
}

/** The host has registered the user instead, or the service has asked for no verification. */
export function forgetSavedRegistration(): void {
  saved = null;
}

let saved: FormData | null = null;

const needsSecondForm = (): boolean =>
  Number(persistent.get('emailverification')) === 1 && Number(setting('authorized')) === 1;

function copyWith(form: FormData, changed: string, value: string): FormData {
  const copy = new FormData();
  for (const [name, text] of form) copy.append(name, name === changed ? value : text);
  return copy;
}

/** In the order of sending, and with the names that the service has for them. */
const fieldsOf = (signUp: SignUp): [name: string, value: string][] => [
  ['actionType', 'userRegistrationSave'],
  ['name', signUp.name],
  ['appId', keptText('applicationID')],
  ['email', signUp.email],
  ['password', signUp.password],
  ['appName', keptText('ApplicationName')],
  ['appOnwerEmail', keptText('owneremail')],
  ['phone', signUp.phone],
  ['formFields', session.get('jsonData3') ?? ''],
  ['formData', session.get('jsonData') ?? ''],
  ['formLabel', session.get('jsonData2') ?? ''],
  ['profileId', ''],
  ['lang', keptText('appLanguageCheck')],
  ['deviceId', deviceOfApp()],
  ['deviceToken', toaster.getDeviceToken()],
  ['authorizedEmail', setting('authorized')],
  ['saveStatus', '0'],
  ['verifyStatus', '1'],
  ['deviceType', 'Android'],
  ['autoApproved', keptText('SignUpautoaproval')],
  ['uniquePhone', setting('enableUniquePhone')],
  ['emailVarification', keptText('emailverification')],
];

const setting = (name: string): string => valueIn(state.masterData, name) ?? '';

async function post(form: FormData): Promise<UserReply> {
  const address = serviceAddress('/webservices/AppuserRegister.php', settings.registrationHost);
  return readReply(await fetchJson(address, { body: form }));
}

expose({ callServiceData });
