import { plainDigits } from '../../platform/digits';
import { all } from '../../platform/elements';
import { activePage } from '../../platform/pages';

type Field = HTMLInputElement | HTMLSelectElement;

/**
 * The fields of one page, as they are when it asks for something. Account pages and checkouts hold the same ids and stay
 * in their holders when they are left: a late reply must reach neither another page nor a later drawing of this one.
 */
export interface ShownForm {
  element(id: string): HTMLElement | undefined;
  /** Empty for a field that the page lacks. */
  value(id: string): string;
  /** Puts a saved value into a field, unless the customer has changed the field. */
  prefill(id: string, value: string): void;
  clear(id: string): void;
  /** Whether the customer has changed a field since the app has filled it. */
  isTyped(id: string): boolean;
  /** The service holds that value of a field now. */
  markSaved(id: string, value: string): void;
}

/** What the app itself has put into a field last. */
const prefilled = new WeakMap<Field, string>();

export function shownForm(page: ParentNode | null = activePage()): ShownForm {
  const elements = new Map(all('[id]', page ?? document).map((element) => [element.id, element]));
  const field = (id: string) => elements.get(id) as Field | undefined;
  return {
    element: (id) => elements.get(id),
    value: (id) => field(id)?.value ?? '',
    prefill(id, value) {
      const found = field(id);
      if (!found || isChanged(found)) return;
      found.value = found.type === 'tel' ? plainDigits(value) : value;
      prefilled.set(found, found.value);
    },
    clear(id) {
      const found = field(id);
      if (found) found.value = '';
    },
    isTyped(id) {
      const found = field(id);
      return found !== undefined && isChanged(found);
    },
    markSaved(id, value) {
      const found = field(id);
      if (found) prefilled.set(found, value);
    },
  };
}

const isChanged = (field: Field): boolean => field.value !== (prefilled.get(field) ?? firstValue(field));

const firstValue = (field: Field): string =>
  field instanceof HTMLSelectElement ? (field.options[0]?.value ?? '') : field.defaultValue;

export const shipsElsewhere = (form: ShownForm): boolean =>
  form.element('show_billing_address')?.matches(':checked') ?? false;
