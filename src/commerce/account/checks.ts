import { markField } from '../../forms/fields/fieldMarks';
import type { ShownForm } from '../addresses/shownForm';

/** One test of a form: whether it fails, what is told then, and the field that is to blame. */
export type Check = readonly [fails: boolean, message: string, field?: string];

/** Tells the first failure and leads to its field. */
export function passes(form: ShownForm, checks: readonly Check[], tell: (message: string) => void): boolean {
  const [, message, id = ''] = checks.find(([fails]) => fails) ?? [];
  if (message === undefined) return true;
  // First the mark: a dialog gives the focus back to where it was.
  const field = form.element(id);
  if (field) markField(field);
  tell(message);
  return false;
}

/** Empty, or one of the captions that older pages wrote into an empty field. */
export const isMissing = (typed: string, ...captions: string[]): boolean =>
  typed === '' || captions.includes(typed);

/** Blanks alone read as zero. */
export const isNoNumber = (typed: string): boolean => Number.isNaN(Number(typed));
