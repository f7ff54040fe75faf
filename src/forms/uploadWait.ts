import { hideBusy } from '../platform/busy';
import { LONGEST_SEND } from './formSubmission';

/** The host sends forms that have files, and tells by an operation how that ended. Some hosts never do. */
let wait: ReturnType<typeof setTimeout> | undefined;

/** The busy overlay goes after a while also without an answer. */
export function waitForUpload(): void {
  endUploadWait();
  wait = setTimeout(hideBusy, LONGEST_SEND);
}

export const endUploadWait = (): void => clearTimeout(wait);
