import { text } from '../catalogue/quorvel_language';
import { failingWith } from '../shell/loadScreen';
import { toast } from './toast';

/**
 * Opens the screen that shows a change which the service has just taken. When that screen doesn't load, the user learns
 * that the change was made: told of a failure, he would make it again, or take a like back.
 */
export const showSaved = <Result>(
  open: () => Result,
  lost: (error: unknown) => unknown = tellSaved,
): Result => failingWith(lost, open);

export function tellSaved(error: unknown): void {
  console.warn(`Saved, but the screen that shows it didn't load: ${error}`);
  toast(text.saved_ui);
}
