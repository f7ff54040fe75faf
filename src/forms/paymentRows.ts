import { persistent } from '../platform/stores';
import { paidCurrency } from './amountRows';
import type { SubmissionRow } from './formSubmission';
import { hasPriceFields, hasPriceList, takesPayment } from './paymentSettings';
import { chosenTotal } from './prices';
import { control } from './shownControls';

/** What the form on screen costs: the amount that it shows, or the total of the chosen prices when it shows none. */
export const paymentAmount = (): string | number => control('payId')?.value.trim() ?? chosenTotal();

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
