import { html, type Markup } from '../../platform/markup';
import { keptText } from '../../platform/stores';

/** A row of the payment details in a cart or a checkout. */
export interface SummaryRow {
  label: string;
  /** Without its currency, which is the stored one. */
  amount: string;
  /** Before the amount, such as the rate that it comes from. */
  note?: string;
  id?: string;
  amountId?: string;
  hidden?: boolean;
  /** No blank between the currency and the amount. */
  tight?: boolean;
  isTotal?: boolean;
}

export function summaryRow({
  label,
  amount,
  note,
  id,
  amountId,
  hidden,
  tight,
  isTotal,
}: SummaryRow): Markup {
  return html`<li class="summary-row${isTotal && ' total'}"${idOf(id)}${hidden && html` hidden`}><span>${label}</span>
<bdi dir="ltr"${idOf(amountId)}>${note && html`<small>${note}</small> `}${withCurrency(amount, tight)}</bdi></li>`;
}

export const withCurrency = (amount: string, tight = false): string =>
  `${keptText('currency')}${tight ? '' : ' '}${amount}`;

/** "(3F)" for a fixed amount, "(5%)" for a percentage. */
export const rateMark = (figure: string, rate: string): string => `(${figure}${rate === 'Flat' ? 'F' : '%'})`;

const idOf = (id?: string) => id && html` id="${id}"`;
