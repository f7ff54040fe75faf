import { all } from '../../platform/elements';
import { activePage } from '../../platform/pages';

/** A field of a form, whatever element it is. */
export type Control = HTMLInputElement & HTMLSelectElement;

/** The elements of that id on the shown page. Forms that were left hold the same ids, and none of their values may count. */
export const controls = (id: number | string): Control[] =>
  all(`[id="${id}"]`, activePage() ?? document) as Control[];

export const control = (id: number | string): Control | undefined => controls(id)[0];

/** Fills a field as if the user had typed it: whoever listens to the field hears of it. */
export function fill(field: Control, value: string): void {
  field.value = value;
  field.dispatchEvent(new Event('input'));
}
