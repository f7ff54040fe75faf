import { jsonIn } from '../../platform/json';
import { expose } from '../../platform/operations';
import { sessionSecrets } from '../../platform/protectedStore';
import { appIdField } from '../../platform/service';
import { persistent } from '../../platform/stores';
import { whenLeft } from '../../platform/visits';
import { loadScreen } from '../../shell/loadScreen';
import { currentTill, type Till, tillOf } from '../order/tills';
import { ask } from '../service';
import { paymentElement } from './panels';

declare module '../../platform/operations' {
  interface Operations {
    getCCPhoneNo: typeof getCCPhoneNo;
    getPaymentTypePaypal: typeof getPaymentTypePaypal;
    getPaymentTypePayU: typeof getPaymentTypePayU;
  }
}
declare module '../../platform/protectedStore' {
  interface ProtectedKeys {
    /** The owner's credential at PayU, in `sessionSecrets` for as long as the payment screen is shown. */
    payu_key: string;
    payu_salt: string;
  }
}

function getCCPhoneNo(caller: string): void {
  fetchSetting(tillOf(caller), 'phone', (reply) => {
    const phone = objectIn(reply);
    if (!phone) return;
    const number = String(phone.cc_phone_no ?? '');
    paymentElement('payThroughCallNumber')?.replaceChildren(number);
    paymentElement('payThroughCallText')?.replaceChildren(` ${phone.cc_phone_text ?? ''}`);
    persistent.set('ccPhoneNo', number);
  });
}

function getPaymentTypePaypal(): Promise<boolean> {
  getPaymentTypePayU();
  return fetchSetting(currentTill(), 'paypal', (account) => {
    if (account === 'PaypalPro') return;
    persistent.set('paypalTypeButton', 'paypalExpress');
    persistent.set('paypalClientId', account);
  });
}

function getPaymentTypePayU(): Promise<boolean> {
  return fetchSetting(currentTill(), 'payu', (reply) => {
    const [key = '', salt = ''] = reply.split('#');
    sessionSecrets.set('payu_key', key);
    sessionSecrets.set('payu_salt', salt);
  });
}

/** The credential may be late, or forgotten since the customer had a look at his cart. PayU opens for nobody without it. */
export async function needPayuCredential(): Promise<void> {
  if (sessionSecrets.get('payu_key') !== null) return;
  whenLeft(forgetPayuCredential);
  if (!(await getPaymentTypePayU())) throw new Error('No credential for PayU');
}

export function forgetPayuCredential(): void {
  sessionSecrets.remove('payu_key');
  sessionSecrets.remove('payu_salt');
}

/** Nobody waits for a setting, and a failure is not told. One that comes after the screen was left is dropped. */
function fetchSetting(
  till: Till,
  setting: 'phone' | 'paypal' | 'payu',
  keep: (reply: string) => void,
): Promise<boolean> {
  const load = () => ask(till.service, till.methods[setting], [appIdField()]);
  return loadScreen({ quiet: true, load, draw: keep, failed() {} });
}

/** Null for a reply that is no JSON object. No error is raised, for it would quote the reply, which may be a secret. */
export function objectIn(reply: string): Record<string, unknown> | null {
  const value = jsonIn<Record<string, unknown>>(reply);
  return typeof value === 'object' ? value : null;
}

expose({ getCCPhoneNo, getPaymentTypePaypal, getPaymentTypePayU });
