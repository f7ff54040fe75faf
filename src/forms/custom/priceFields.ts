import { listIn } from '../../platform/json';
import { html, on, thisElement } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { barePrice } from '../../platform/prices';
import { persistent } from '../../platform/stores';
import { entry, labelled } from '../fields/fieldMarkup';
import { type Category, type FieldKind, reading, type SubCategory, subFields } from '../fields/formFields';
import type { Control } from '../fields/shownControls';
import { showTotal } from './amounts';

declare module '../../platform/operations' {
  interface Operations {
    choice1: typeof choice1;
    countTotalAmountInPayPalCase: typeof countTotalAmountInPayPalCase;
  }
}

/** The fields by which the custom form counts what the user orders. */
export const priceFields: Readonly<Record<string, FieldKind>> = {
  listPrice: {
    draw: (field, n) =>
      html`<select id="${n}" aria-label="${field.fieldLebal}" ${COUNTS}>${NONE}${subFields(field).map((one) =>
        pricedEntry(one.subFieldLebal, one.subFieldValue),
      )}</select>`,
    read: ([list]) => reading(chosenText(list)),
  },

  category: {
    // Each entry carries what can be chosen below it.
    draw: (field, n) =>
      html`<select id="${n}" aria-label="${field.fieldLebal}" ${on('change', 'choice1', thisElement)}>${NONE}${(
        listIn<Category>(field.category?.list) ?? []
      ).map(({ catName, subcat }) =>
        entry(JSON.stringify({ optionType: field.category?.optionType, list: subcat }), catName),
      )}</select>`,
    read([list]) {
      const category = reading(chosenText(list));
      const below = list && rowBelow(list)?.querySelector<Control>('select');
      if (category.isEmpty || !below) return category;
      const value = below.value === '' ? category.value : `${category.value}==> ${chosenText(below)}`;
      return { value, isEmpty: false, unfinished: below.value === NOTHING ? below : undefined };
    },
  },
};

/** Shows what can be chosen within the chosen category, in a row of its own. */
function choice1(category: HTMLElement): void {
  const list = category as Control;
  const below = rowBelow(list);
  below?.remove();
  // What was chosen there costs nothing any more.
  if (below) showTotal();
  if (list.value === NOTHING) return;
  const { optionType, list: offered } = JSON.parse(list.value);
  const entries = (listIn<SubCategory>(offered) ?? []).map(({ subCatName, price }) =>
    optionType === WITHOUT_PRICES ? entry('0', subCatName) : pricedEntry(subCatName, price),
  );
  const name = chosenText(list);
  const row = labelled(
    '',
    false,
    html`<select id="subcate" aria-label="${name}" ${optionType !== WITHOUT_PRICES && COUNTS}>${NONE}${entries}</select>`,
  );
  list.closest('.field')?.insertAdjacentHTML('afterend', row.toString());
  list.closest('.field')?.nextElementSibling?.classList.add('subData');
}

/** A price was chosen. */
function countTotalAmountInPayPalCase(): void {
  showTotal(true);
}

const rowBelow = (list: HTMLElement): Element | null => {
  const next = list.closest('.field')?.nextElementSibling;
  return next?.matches('.subData') ? next : null;
};

const WITHOUT_PRICES = 'subcat';
const COUNTS = on('change', 'countTotalAmountInPayPalCase');

/** The value of a list in which nothing was chosen yet. */
const NOTHING = 'select';
const NONE = entry(NOTHING, 'Select');

const chosenText = (list: Control | undefined): string =>
  !list || list.value === NOTHING ? '' : (list.selectedOptions[0]?.textContent ?? '');

const pricedEntry = (name = '', price = '') =>
  entry(barePrice(price), `${name}(${persistent.get('amountCurrency')} ${price})`);

expose({ choice1, countTotalAmountInPayPalCase });
