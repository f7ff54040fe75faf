import { tellNoAnswer } from '../../shell/alerts';

/** A file of 8 MB takes that long on a slow line (ms). */
const LONGEST_UPLOAD = 120_000;

let end: () => void = () => {};

/**
 * The host posts a registration that has files, and tells by an operation how that ended; this waits for it. After a while
 * without its answer the user learns that he may not be registered. Call it before the host gets the registration.
 */
export function waitForUpload(): Promise<void> {
  endUploadWait();
  return new Promise((resolve) => {
    const timer = setTimeout(() => {
      tellNoAnswer();
      resolve();
    }, LONGEST_UPLOAD);
    end = () => {
      clearTimeout(timer);
      resolve();
    };
  });
}

/** The host has answered. */
export const endUploadWait = (): void => end();
