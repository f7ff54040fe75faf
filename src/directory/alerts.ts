import { text } from '../catalogue/quorvel_language';
import { nativeAlert } from '../platform/dialogs';
import { alertDismissed } from '../shell/alerts';
import { toast } from '../ui';
import './texts';

/** An alert whose title and button are the directory page's own. */
export function tell(message: string, title = text.alert_dir, button = text.ok_dir): void {
  nativeAlert(message, title, button, alertDismissed);
}

/** No screen opens for the service's "nothing found", and without a word the tap would seem dead. */
export const tellNothingFound = (): void => void toast(text.data_not_availaible_dir);
