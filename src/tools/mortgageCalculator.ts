/*
 * A mortgage calculator on one screen. Leaving the price or the down payment works out the loan
 * amount, and the button works out the monthly payment from all the fields. Both read the fields
 * anew through `typedAmount`, so no figures are kept between calls. Typing in the form clears the
 * results that depend on the changed field, which is why a result on the screen matches the
 * figures beside it.
 */
import { text } from '../catalogue/quorvel_language';
import { all, byId, fieldValue } from '../platform/elements';
import { html, type Markup, on, tap } from '../platform/markup';
import { expose } from '../platform/operations';
import { alertPopUp } from '../shell/alerts';
import { appendHtml } from '../shell/appendHtml';
import { amountLine, button, card, field, heading, screen, selectField } from '../ui';
import { monthlyPayment, RATES, round_number, TERMS, typedAmount } from './mortgage';

declare module '../platform/operations' {
  interface Operations {
    mortgageCalculator: typeof mortgageCalculator;
    get_loan_amt: typeof get_loan_amt;
    get_monthly_payment: typeof get_monthly_payment;
    round_number: typeof round_number;
  }
}

function mortgageCalculator(): void {
  // Three places fit the steps of an eighth: 1.125 reads "1.125%" and 1 reads "1.000%".
  const rates = RATES.map((value) => ({ value, label: `${value.toFixed(3)}%` }));
  const terms = TERMS.map((value) => ({ value, label: `${value} Yr.` }));
  const content = [
    heading(text.mortage_cal_heading_tools),
    pair(
      amountField('price', text.mortage_cal_home_price_tools, 'Price', on('change', 'get_loan_amt', 'price')),
      amountField(
        'down_payment',
        text.mortage_cal_down_payment_tools,
        'Down Payment',
        on('blur', 'get_loan_amt'),
      ),
    ),
    html`<p class="quiet">${text.mortage_cal_down_payment_less_home_price_tools}</p>`,
    card(
      amountLine(text.mortage_cal_loan_amt_tools, text.mortage_cal_loan_amt_tools, { amountId: 'loan_amt' }),
    ),
    pair(
      selectField({ id: 'interest_rate', label: text.mortage_cal_interest_rate_tools, options: rates }),
      selectField({ id: 'loan_term', label: text.mortage_cal_loan_term_tools, options: terms, value: 30 }),
    ),
    pair(
      amountField('proptexes', text.mortage_cal_annual_prop_tax_tools, 'Property Taxes'),
      amountField('insurance', text.mortage_cal_insurance_tools, 'Insurance'),
    ),
    card(
      amountLine(text.mortage_cal_monthly_amt_tools, text.mortage_cal_amt_tools, {
        amountId: 'monthly_payment',
      }),
    ),
    button({ label: text.mortage_cal_calculate_tools, tap: tap('get_monthly_payment') }),
    html`<p class="quiet">${text.mortage_cal_estimate_monthly_cal_tools}</p>`,
  ];
  appendHtml(screen({ classes: 'mortgage' }, content), 2, 2);
  // `input` bubbles, so one listener on the form serves its text fields and selects. It fires
  // while typing, before the `change` or `blur` that works out the loan again.
  for (const form of all('.page.shown .mortgage')) form.addEventListener('input', forgetResults);
}

/** No result stands beside figures that it wasn't worked out from. */
function forgetResults({ target }: Event): void {
  forgetAmount('monthly_payment', text.mortage_cal_amt_tools);
  // The loan amount rests on these two alone, so a new rate, term or tax leaves it standing.
  if (target instanceof HTMLElement && ['price', 'down_payment'].includes(target.id)) {
    forgetAmount('loan_amt', text.mortage_cal_loan_amt_tools);
  }
}

const pair = (...fields: Markup[]): Markup => html`<div class="ui-pair">${fields}</div>`;

const amountField = (id: string, label: string, placeholder: string, attributes?: Markup): Markup =>
  field({ id, label, placeholder, type: 'tel', autocomplete: 'off', attributes });

/** The price changes before anybody could have typed a down payment: that one isn't asked for yet. */
function get_loan_amt(changed?: 'price'): void {
  // The field also loses the focus to an alert, and when its screen is left.
  if (document.querySelector('dialog[open]') || !document.querySelector('.page.shown .mortgage')) return;
  const missing = missingAmount();
  if (missing?.id === 'down_payment' && changed === 'price') return;
  if (missing) return alertPopUp(missing.title, missing.message);
  // Whole units are compared: a price of 200,000.90 doesn't exceed a down payment of 200,000.10.
  // The amount shown still keeps its cents.
  const whole = (id: string) => Math.trunc(amountIn(id));
  if (whole('price') > whole('down_payment')) return showAmount('loan_amt', round_number(principal(), 2));
  const field = byId<HTMLInputElement>('down_payment');
  // A down payment that isn't below the price is emptied, and the user has to type it again.
  if (field) field.value = '';
  // Setting a value by script fires no event. This one bubbles to `forgetResults`, which clears
  // both results.
  field?.dispatchEvent(new Event('input', { bubbles: true }));
}

function get_monthly_payment(): void {
  // Taxes and insurance may stay empty, but what is typed there has to be readable.
  const missing = missingAmount() ?? unreadableIn('proptexes', 'insurance');
  if (missing) {
    // The alert gives the focus back when it goes.
    byId(missing.id)?.focus();
    // Moving the focus can take it from the down payment, whose `blur` handler may already have
    // opened an alert. A second one isn't put on top.
    if (!document.querySelector('dialog[open]')) alertPopUp(missing.title, missing.message);
    return;
  }
  // Both are sums for a year: 2,400 and 1,200 make 3,600, of which `monthlyPayment` adds 300 to
  // each month.
  const yearlyCosts = amountIn('proptexes') + amountIn('insurance');
  const [rate, years] = [Number(fieldValue('interest_rate')), Number(fieldValue('loan_term'))];
  // A price of 250,000 less 50,000 down, at 6 % over 30 years, costs 1,199.10 a month. With 300 of
  // yearly costs spread over the months, 1499.1 is shown.
  showAmount('monthly_payment', monthlyPayment({ principal: principal(), rate, years, yearlyCosts }));
}

/** What the loan can't be worked out without. */
function missingAmount() {
  const title = text.alert_blank_field_tools;
  const blank = [
    { id: 'price', title, message: text.alert_enter_price_amt_tools },
    { id: 'down_payment', title, message: text.alert_enter_down_pay_amt_tools },
  ].find(({ id }) => fieldValue(id).trim() === '');
  // Blank fields are told before unreadable ones: with "abc" as the price and no down payment, the
  // alert is about the down payment.
  return blank ?? unreadableIn('price', 'down_payment');
}

function unreadableIn(...ids: string[]) {
  // An empty field is passed over here, since whether it may be empty is for the caller to say.
  // The first unreadable one is returned, or undefined if there is none.
  const id = ids.find((one) => fieldValue(one).trim() !== '' && typedAmount(fieldValue(one)) === undefined);
  if (id) return { id, title: text.alert_for_alert_title_tools, message: text.alert_enter_valid_amt_tools };
}

/** An empty field adds nothing. */
const amountIn = (id: string): number => typedAmount(fieldValue(id)) ?? 0;
const principal = (): number => amountIn('price') - amountIn('down_payment');

function showAmount(id: string, amount: number): void {
  const place = byId(id);
  // The number is written without grouping or trailing zeros, so 1499.10 reads "1499.1".
  place?.replaceChildren(String(amount));
  place?.classList.add('worked-out');
}

/** The place of an amount holds these words until there is one. */
function forgetAmount(id: string, words: string): void {
  const place = byId(id);
  place?.replaceChildren(words);
  place?.classList.remove('worked-out');
}

expose({ mortgageCalculator, get_loan_amt, get_monthly_payment, round_number });
