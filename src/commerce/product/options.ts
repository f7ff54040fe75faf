import { text } from '../../catalogue/quorvel_language';
import { elementsIn, textIn } from '../../platform/definition';
import { jsonListIn, recordWith } from '../../platform/json';
import { html, type Markup } from '../../platform/markup';
import { labelled } from '../../ui';
import { partOfPage } from '../catalogue/loading';
import { amountIn, numberIn, twoDecimals, wholeIn } from '../money';
import { commerce } from '../state';

/** Something to choose about a product, such as its size. */
export interface ProductOption {
  id: string;
  title: string;
  /** "1" when the product can't be ordered without a choice. */
  required: string;
  choices: Choice[];
}

interface Choice {
  title: string;
  /** What it adds to the price; below 0 it takes off. */
  amount: number;
  /** As it is listed: "Large,+5". Titles may hold commas, so nothing is read back from it. */
  label: string;
}

/** An option without a choice asks for nothing, so the page leaves it out. */
export function optionsIn(product: Element): ProductOption[] {
  return elementsIn(elementsIn(product, 'customoptions')[0], 'option')
    .filter((option) => option.textContent?.trim())
    .map((option) => ({
      id: textIn(option, 'option_id'),
      title: textIn(option, 'option_title'),
      required: textIn(option, 'option_req'),
      choices: jsonListIn<Row>(textIn(option, 'option_row'), recordWith('row_title')).map(choiceOf),
    }))
    .filter((option) => option.choices.length > 0);
}

type Row = Partial<Record<'row_title' | 'row_price' | 'row_pricetype', unknown>>;

/** What costs nothing is listed by its title alone. */
export function choiceOf(row: Row): Choice {
  const title = String(row.row_title);
  const price = String(row.row_price ?? '').trim();
  if (numberIn(price) <= 0) return { title, amount: 0, label: title };
  if (!row.row_pricetype) return { title, amount: 0, label: `${title},+0` };
  const takesOff = row.row_pricetype === 'm';
  return {
    title,
    amount: takesOff ? -amountIn(price) : amountIn(price),
    label: `${title},${takesOff ? '-' : '+'}${price}`,
  };
}

/** Makes these the options of the product that is shown. */
export function rememberOptions(options: readonly ProductOption[]): void {
  commerce.option_id = options.map((option) => option.id);
  commerce.option_title = options.map((option) => option.title);
  commerce.option_req = options.map((option) => option.required);
}

export function optionField(option: ProductOption, onChange: Markup): Markup {
  const entries = option.choices.map(
    ({ title, amount, label }) =>
      html`<option value="${label}" data-title="${title}" data-amount="${amount}">${label}</option>`,
  );
  return labelled(
    { label: `${option.title}:-`, required: wholeIn(option.required) === 1 },
    html`<select id="${option.id}" ${onChange}><option value="select">${text.selectg_mcom}</option>${entries}</select>`,
  );
}

interface ChosenOption {
  title: string;
  required: boolean;
  /** Null while nothing is chosen. */
  choice: Omit<Choice, 'label'> | null;
  list: HTMLSelectElement | undefined;
}

/** The options of the product page with what the customer has chosen, in their order. */
export function chosenOptions(): ChosenOption[] {
  const lists = partOfPage('#configurableProduct')?.querySelectorAll('select');
  return commerce.option_title.map((title, position) => {
    const list = lists?.[position];
    const chosen = list?.selectedOptions[0]?.dataset;
    const choice =
      chosen?.title === undefined ? null : { title: chosen.title, amount: amountIn(chosen.amount) };
    return { title, required: wholeIn(commerce.option_req[position]) === 1, choice, list };
  });
}

/** Shows the price of one piece with the chosen options. The cart takes the price that is shown. */
export function showPriceWithOptions(basePrice: string | null): void {
  const shown = partOfPage('#productPrice');
  const price = chosenOptions().reduce((sum, { choice }) => sum + (choice?.amount ?? 0), numberIn(basePrice));
  if (shown && Number.isFinite(price)) shown.textContent = twoDecimals(price);
}
