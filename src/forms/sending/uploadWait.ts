import { tellNoAnswer } from '../../shell/alerts';

/** A file of 8 MB takes that long on a slow line (ms). */
const LONGEST_UPLOAD = 120_000;

let end: (result?: Promise<void>) => void = () => {};

/**
 * The host sends forms that have files, and tells by an operation how that ended; this waits for it. Some hosts never
 * do: then the user learns after a while that the form may not have arrived. Call it before the host gets the form.
 */
export function waitForUpload(): Promise<void> {
  endUploadWait();
  return new Promise((resolve) => {
    const timer = setTimeout(() => {
      tellNoAnswer();
      resolve();
    }, LONGEST_UPLOAD);
    end = (result) => {
      clearTimeout(timer);
      resolve(result);
    };
  });
}

/** The host has answered. The wait lasts until the step that shows the result has ended. */
export const endUploadWait = (result?: Promise<void>): void => end(result);
