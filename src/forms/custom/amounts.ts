import { text } from '../../catalogue/quorvel_language';
import { textIn } from '../../platform/definition';
import { plainDigits } from '../../platform/digits';
import { all } from '../../platform/elements';
import { textAt } from '../../platform/json';
import { html, type Markup } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { activePage } from '../../platform/pages';
import { barePrice, plainPrice } from '../../platform/prices';
import { persistent } from '../../platform/stores';
import { entry, labelled } from '../fields/fieldMarkup';
import { type Control, control } from '../fields/shownControls';
import { hasPriceFields, hasPrices, takesPayment } from './paymentSettings';

declare module '../../platform/operations' {
  interface Operations {
    replaceCommaFromPrice: typeof replaceCommaFromPrice;
  }
}

const CURRENCIES =
  'USD GBP EUR AUD CAD CHF CZK DKK HKD HUF JPY NOK NZD PLN SEK SGD BRL ILS MYR MXN TWD THB RUB'.split(' ');

/** The rows below the fields: the total of the chosen prices, and what is paid. */
export function amountRows(custom: Element): Markup {
  const option = persistent.get('payObtion');
  const label = textIn(custom, 'amountLabel').trim();
  const amount = barePrice(textIn(custom, 'paypalAmount').trim()) || '0.0';
  const showsTotal = (option === '' || option === 'payAmt') && hasPrices();
  // Without prices the total is that of the plain lists, whatever amount the owner has left there.
  const isTotal = option === 'totalPay';
  const first = isTotal && !hasPriceFields() ? '0.0' : amount;
  return html`${showsTotal && fixedRow('Total Amount', 'payIdDefault', '0.0')}${
    takesPayment() && (isTotal || option === 'payAmt') && fixedRow(label, 'payId', first)
  }${takesPayment() && option === 'payAmtcust' && ownRow(label, amount)}`;
}

const fixedRow = (label: string, id: string, value: string): Markup =>
  labelled(
    `${label} (${persistent.get('amountCurrency')})`,
    false,
    html`<input id="${id}" class="amount" aria-label="${label}" value="${value}" readonly>`,
  );

/** The user chooses what to pay, and in which currency. */
function ownRow(label: string, value: string): Markup {
  const currencies = CURRENCIES.map((code) => entry(code, currencyName(code)));
  const amount = html`<input id="payId" class="amount" inputmode="decimal" aria-label="${label}" value="${value}">`;
  const both = html`<div class="own-amount">${amount}<select id="amount_currency" aria-label="${text.currency_ui}">${currencies}</select></div>`;
  return labelled(label, true, both);
}

/** Some codes have a name of their own in another language. */
const currencyName = (code: string): string => textAt(text, `${code.toLowerCase()}_builder`) || code;

/** Chooses the form's currency in the list; none is chosen when the list lacks it. */
export function chooseCurrency(): void {
  const list = control('amount_currency');
  if (list) list.value = persistent.get('amountCurrency') ?? '';
}

/** The field that shows the total of the chosen prices. */
function totalField(): Control | undefined {
  const option = persistent.get('payObtion');
  const isPaid = option === 'totalPay' || option === 'payAmtcust';
  return control(isPaid ? 'payId' : 'payIdDefault');
}

/**
 * Writes the total into its field: after the choice of a price in any case, as that may be 0 or the same as before, else
 * once it has changed. Until then an amount of the owner's stays there, or the user's own.
 */
export function showTotal(isPriceChosen = false): void {
  const [field, total] = [totalField(), String(chosenTotal())];
  if (field && (isPriceChosen || field.dataset.total !== total)) field.dataset.total = field.value = total;
}

/** Any list with a number counts, also one without prices. The user's own amount follows the prices alone. */
export function keepTotal(form: Element): void {
  const [field, total] = [totalField(), chosenTotal()];
  if (!field) return;
  field.dataset.total = String(total);
  if (persistent.get('payObtion') === 'payAmtcust') return;
  if (total > 0) field.value = String(total);
  form.addEventListener('change', () => showTotal());
}

/** The currency in which the form is paid. */
export const paidCurrency = (): string =>
  persistent.get('payObtion') === 'payAmtcust'
    ? (control('amount_currency')?.value ?? '')
    : (persistent.get('amountCurrency') ?? '');

/** What the form on screen costs, as it shows it. */
export const paymentAmount = (): string => control('payId')?.value.trim() ?? '0';

/** The sum of the prices chosen in the form on screen: of every list whose present value is a number. */
export function chosenTotal(): number {
  const lists = all('.appointment select', activePage() ?? document) as HTMLSelectElement[];
  const sum = lists.reduce((total, list) => total + priceOf(list), 0);
  // Sums of binary fractions are a hair off; what is shown, recorded and paid is one amount in cents.
  return Number(sum.toFixed(2));
}

/** Of a list with several choices only a single one counts, as it is written. */
function priceOf(list: HTMLSelectElement): number {
  const value = plainDigits(list.value);
  if (!list.multiple) return numberIn(plainPrice(value));
  return list.selectedOptions.length === 1 ? numberIn(value) : 0;
}

const numberIn = (text: string): number => (/^\s*[+-]?(\d+\.?\d*|\.\d+)\s*$/.test(text) ? Number(text) : 0);

/** Takes the commas of the thousands out. */
const replaceCommaFromPrice = (price: string): string => price?.replaceAll(',', '');

expose({ replaceCommaFromPrice });
