import { text } from '../../catalogue/quorvel_language';
import { elementsIn, textIn } from '../../platform/definition';
import { byId, fieldValue } from '../../platform/elements';
import { type Content, html, on } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { loadScreen } from '../../shell/loadScreen';
import { selectField } from '../../ui';
import { directoryState } from '../directoryState';
import { isFilled, type Listing } from '../listings/listing';
import { parseLongReply } from '../lists/longReply';
import { askListings } from '../requests';

declare module '../../platform/operations' {
  interface Operations {
    dirCatIdChange: typeof dirCatIdChange;
    dirSubCatIdChange: typeof dirSubCatIdChange;
  }
}

export interface CategoryOption {
  value: string;
  label: string;
}

/** The value of the category picker while nothing is chosen, in every language. */
export const NO_CATEGORY = 'Select Category';

export const categoryPickers = (categories: CategoryOption[]): Content => [
  selectField({
    id: 'dir_catid',
    label: text.Select_Category,
    required: true,
    options: [{ value: NO_CATEGORY, label: text.Select_Category }, ...categories],
    attributes: on('change', 'dirCatIdChange'),
  }),
  selectField({
    id: 'dir_Subcatid',
    label: text.select_subcat_dir,
    options: [{ value: '', label: text.select_subcat_dir }],
    attributes: on('change', 'dirSubCatIdChange'),
  }),
];

/** A listing stays where it was filed. */
export function fixedCategory(listing: Listing): Content {
  const fixed = (value: string, label: string, id?: string) =>
    html`<select ${id && html`id="${id}"`} class="ui-field" aria-label="${text.Select_Category}" disabled><option value="${value}">${label}</option></select>`;
  const parent = listing.field('parentCatName');
  return [
    parent && fixed(listing.field('parentCatId'), parent),
    fixed(listing.field('catId'), listing.field('catName'), 'dir_catid'),
  ];
}

/** Counts the choices: the subcategories of an earlier one must not be offered for a later one. */
let choices = 0;

async function dirCatIdChange(): Promise<void> {
  const picker = byId<HTMLSelectElement>('dir_Subcatid');
  if (!picker) return;
  picker.length = 1;
  const [category, choice] = [fieldValue('dir_catid'), ++choices];
  directoryState.catIdSelected = category;
  if (category === NO_CATEGORY) return;
  await loadScreen({
    load: () => askListings(category).then(parseLongReply),
    draw(reply) {
      if (choice !== choices) return;
      for (const subcategory of elementsIn(reply, 'subCatrecord').filter(isFilled))
        picker.add(new Option(textIn(subcategory, 'categoryName'), textIn(subcategory, 'catId')));
    },
  });
}

function dirSubCatIdChange(): void {
  directoryState.catIdSelected = fieldValue('dir_Subcatid');
}

expose({ dirCatIdChange, dirSubCatIdChange });
