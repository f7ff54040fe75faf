import { isRecord, jsonIn, textAt } from '../../platform/json';
import { expose } from '../../platform/operations';
import { sessionSecrets } from '../../platform/protectedStore';
import { appIdField } from '../../platform/service';
import { keptText, persistent } from '../../platform/stores';
import { whenLeft } from '../../platform/visits';
import { loadScreen } from '../../shell/loadScreen';
import type { GatewayAccount } from '../order/order';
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

/** The number of the order by phone, which is dialled for this module only: another one's has gone by now. */
export function getCCPhoneNo(caller: string): Promise<boolean> {
  return fetchSetting(tillOf(caller), 'phone', (reply) => {
    const phone = jsonIn(reply);
    if (!isRecord(phone)) return;
    const number = textAt(phone, 'cc_phone_no');
    paymentElement('payThroughCallNumber')?.replaceChildren(number);
    paymentElement('payThroughCallText')?.replaceChildren(` ${textAt(phone, 'cc_phone_text')}`);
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

const ACCOUNTS = {
  paypal: { known: () => ({ id: keptText('paypalClientId'), secret: '' }), ask: getPaymentTypePaypal },
  payu: {
    known: () => ({
      id: sessionSecrets.get('payu_key') ?? '',
      secret: sessionSecrets.get('payu_salt') ?? '',
    }),
    ask: getPaymentTypePayU,
  },
};

export type ExpressGateway = keyof typeof ACCOUNTS;

/** Stripe's account is kept by the order in hand alone. */
export async function needStripeAccount(till: Till): Promise<GatewayAccount> {
  // No error is raised for a reply that is no JSON: it would quote the keys.
  const reply = jsonIn(await ask(till.service, 'getstipeclientid', [appIdField()]));
  const account = { id: textAt(reply, 'stripe_client_id'), secret: textAt(reply, 'stripe_secret_key') };
  if (account.id && account.secret) return account;
  throw new Error('The owner has no account at Stripe');
}

/**
 * Rejects without the owner's account at a gateway: the order would go out, and nobody could pay it. The account may be
 * late or lost, or forgotten since the customer had a look at his cart.
 */
export async function needAccount(gateway: ExpressGateway): Promise<GatewayAccount> {
  const { known, ask } = ACCOUNTS[gateway];
  if (known().id) return known();
  whenLeft(forgetPayuCredential);
  await ask();
  if (known().id) return known();
  throw new Error(`The owner has no account at ${gateway}`);
}

export const knownAccount = (gateway: ExpressGateway): GatewayAccount => ACCOUNTS[gateway].known();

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

expose({ getCCPhoneNo, getPaymentTypePaypal, getPaymentTypePayU });
