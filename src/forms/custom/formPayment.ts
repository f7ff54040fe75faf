import { text } from '../../catalogue/quorvel_language';
import { expose } from '../../platform/operations';
import { serviceAddress } from '../../platform/service';
import { keptText, persistent } from '../../platform/stores';
import { hostHasAnswered } from '../../shell/host/hostAnswers';
import { openPaypal } from '../../shell/host/paypal';
import { afterStart } from '../../shell/start/afterStart';
import { formState } from '../formState';
import type { SentForm } from '../sending/formRequests';
import type { SubmissionRow } from '../sending/formSubmission';
import { showFormMessage } from '../sending/messagePopup';
import { chosenTotal, paidCurrency, paymentAmount } from './amounts';
import { showEmptyForm } from './customForm';
import { hasPriceFields, hasPriceList, takesPayment } from './paymentSettings';

declare module '../../platform/operations' {
  interface Operations {
    paypalFormbuilderReturn: typeof paypalFormbuilderReturn;
    PayPaypalExpressForFormbuilder: typeof PayPaypalExpressForFormbuilder;
  }
}

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The amount of the form that was handed to PayPal last. */
    formBuilderPayAmount: string;
    /** The id by which the service joins that form to its payment. */
    appIdWithTimeStamp: string;
    /** The owner's words for that form. The app may be ended while PayPal is open. */
    formBuilderThanks: string;
  }
}

/** The form that the service has saved last for its payment. */
export const saved: { form?: SentForm } = {};

/** The one that the host has got last to have it paid. */
let paying: SentForm | undefined;

/** What a submission says of prices and payment, behind the fields. */
export function paymentRows(): SubmissionRow[] {
  const total = (): SubmissionRow => [
    'Total Amount',
    'Total Amount',
    hasPriceFields() ? chosenTotal() : undefined,
  ];
  const currency = (code: string): SubmissionRow => ['Amount Currency', 'Currency', code];
  if (!takesPayment()) {
    return hasPriceList() ? [total(), currency(persistent.get('amountCurrency') ?? '')] : [];
  }
  const option = persistent.get('payObtion') ?? '';
  return [
    ['Paypal Id', 'Paypal Id', persistent.get('paypalId') ?? ''],
    ['Payment Type', 'Payment Type', PAYMENT_TYPES[option]],
    ...(option === 'totalPay' ? [] : [total()]),
    ['Payment Amount', 'Payment Amount', paymentAmount()],
    currency(paidCurrency()),
  ];
}

const PAYMENT_TYPES: Record<string, string> = {
  payAmt: 'Predefined',
  totalPay: 'totalPayment',
  payAmtcust: 'Custom',
};

/** Hands the payment of the form that the service has just saved to the host, and waits until the user may send again. */
export async function PayPaypalExpressForFormbuilder(): Promise<void> {
  const app = persistent.get('applicationID') ?? '';
  await openPaypal(
    [
      ['business', persistent.get('paypalId') ?? ''],
      ['cmd', '_xclick'],
      ['item_name', `${text.paymenor_builder}${persistent.get('AppName')}(${app})`],
      ['amount', Number(persistent.get('formBuilderPayAmount')).toFixed(2)],
      ['currency_code', paidCurrency()],
      ['quantity', '1'],
      ['custom', persistent.get('appIdWithTimeStamp') ?? ''],
      ['return', serviceAddress('/paypalmobile/successformbuilder')],
      ['notify_url', serviceAddress(`/paypalmobile/notify-form-builder/appId/${app}`)],
    ],
    {
      writeDown() {
        paying = saved.form;
        persistent.set('formBuilderThanks', formState.submissionSuccessMsg);
      },
    },
  );
}

/**
 * The host tells how a payment ended: "Success" or "decline". A form that was not paid stays as it was filled, and
 * sending it again leads to PayPal again.
 */
export function paypalFormbuilderReturn(status: string): void {
  hostHasAnswered('payment');
  if (status === 'decline') persistent.set('FbPaymentSuccess', null);
  if (status !== 'Success') return;
  // Only the form that was paid counts as paid: the user may have another one on screen by now.
  if (paying?.isShown()) persistent.set('FbPaymentSuccess', 'Success');
  const thank = () => showFormMessage('success', keptText('formBuilderThanks'));
  afterStart(thank, ['paypalFormbuilderReturn', status]);
  showEmptyForm(paying);
}

expose({ paypalFormbuilderReturn, PayPaypalExpressForFormbuilder });
