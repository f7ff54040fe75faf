import { text } from '../catalogue/quorvel_language';
import { nativeAlert } from '../platform/dialogs';
import { alertDismissed } from '../shell/alerts';
import './texts';

/** An alert whose title and button are the directory page's own. */
export function tell(message: string, title = text.alert_dir, button = text.ok_dir): void {
  nativeAlert(message, title, button, alertDismissed);
}
