import { text } from '../catalogue/quorvel_language';
import { nativeConfirm } from '../platform/dialogs';

export const CAMERA = 1;
const LIBRARY = 2;

/** Asks where a picture shall come from; no answer when that is cancelled. Arabic commas may part the labels, too. */
export function askPhotoSource(labels: string, answered: (source: number) => void): void {
  const buttons = labels.split(/[,،]/).map((label) => label.trim());
  nativeConfirm(
    text.alert_select_from_where_want_services,
    text.alert_message_services,
    buttons.join(),
    (source) => [CAMERA, LIBRARY].includes(source) && answered(source),
  );
}
