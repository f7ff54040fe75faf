import { tellNoAnswer } from '../../shell/alerts';

/** The host sends forms that have files, and tells by an operation how that ended. Some hosts never do. */
let wait: ReturnType<typeof setTimeout> | undefined;

/** A file of 8 MB takes that long on a slow line (ms). */
const LONGEST_UPLOAD = 120_000;

/** Without an answer the busy overlay goes after a while, and the user learns that the form may not have arrived. */
export function waitForUpload(): void {
  endUploadWait();
  wait = setTimeout(tellNoAnswer, LONGEST_UPLOAD);
}

export const endUploadWait = (): void => clearTimeout(wait);
