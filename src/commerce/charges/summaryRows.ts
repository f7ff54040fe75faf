import { html, type Markup } from '../../platform/markup';
import { keptText } from '../../platform/stores';
import { amountLine } from '../../ui';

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
  total?: boolean;
}

export const summaryRow = ({ label, amount, note, hidden, tight, ...own }: SummaryRow): Markup =>
  amountLine(
    label,
    html`<span dir="ltr">${note && html`<small class="quiet">${note}</small> `}${withCurrency(amount, tight)}</span>`,
    {
      ...own,
      attributes: html`${hidden && html`hidden`}`,
    },
  );

export const withCurrency = (amount: string, tight = false): string =>
  `${keptText('currency')}${tight ? '' : ' '}${amount}`;

/** "(3F)" for a fixed amount, "(5%)" for a percentage. */
export const rateMark = (figure: string, isPercentage: boolean): string =>
  `(${figure}${isPercentage ? '%' : 'F'})`;
