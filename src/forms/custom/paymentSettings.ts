import { textIn } from '../../platform/definition';
import { persistent } from '../../platform/stores';
import type { FormField } from '../fields/formFields';

declare module '../../platform/stores' {
  /** The prices and the payment of the custom form on screen. */
  interface PersistentKeys {
    /** Blank or "0" when the form takes no payment. */
    payStatus: string;
    /** What is paid: "payAmt" a fixed amount, "totalPay" the chosen prices, "payAmtcust" what the user types. */
    payObtion: string;
    /** The account that receives the payment. */
    paypalId: string;
    /** The currency of the form's prices and of its amount. */
    amountCurrency: string;
    /** "listPrice" when the form has a price list, else empty. */
    listPriceOption: string;
    /** "category" when the form has a category field, else empty. */
    categoryOption: string;
    /** "subcat" when the choices within the categories have no prices, else "subcatPrice". */
    optionType: string;
    /** "null" while the payment is due, "Success" once it was made, empty for a form without one. */
    FbPaymentSuccess: string;
  }
}

/** Makes the settings of a form's section, and what its fields say of prices, those of the form on screen. */
export function usePaymentSettings(custom: Element, fields: readonly FormField[]): void {
  for (const name of ['payStatus', 'payObtion', 'paypalId'] as const) {
    persistent.set(name, textIn(custom, name).trim());
  }
  persistent.set('amountCurrency', textIn(custom, 'defaultCurrency').trim());
  const category = fields.filter((field) => field.fieldType === 'category').at(-1)?.category;
  persistent.set(
    'listPriceOption',
    fields.some((field) => field.fieldType === 'listPrice') ? 'listPrice' : '',
  );
  persistent.set('categoryOption', category ? 'category' : '');
  persistent.set('optionType', category?.optionType === 'subcat' ? 'subcat' : 'subcatPrice');
  expectPayment();
}

/** The next form that is sent has to be paid, if the form takes payments. */
export function expectPayment(): void {
  persistent.set('FbPaymentSuccess', takesPayment() ? null : '');
}

/** Without one of the three ways to set an amount there is nothing to pay: such a form is sent as it is. */
export function takesPayment(): boolean {
  const status = persistent.get('payStatus') ?? '';
  const hasAmount = ['payAmt', 'totalPay', 'payAmtcust'].includes(persistent.get('payObtion') ?? '');
  return hasAmount && status.trim() !== '' && Number(status) !== 0;
}

export const hasPriceList = (): boolean => persistent.get('listPriceOption') === 'listPrice';

/** Whether the user chooses from price lists or categories. */
export const hasPriceFields = (): boolean =>
  hasPriceList() || persistent.get('categoryOption') === 'category';

/** Whether any of these choices costs something. */
export const hasPrices = (): boolean =>
  hasPriceList() || (hasPriceFields() && persistent.get('optionType') !== 'subcat');
