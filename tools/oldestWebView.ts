/** The version of Chrome that the package is built for: the last web view for Android 5. */
export const OLDEST_CHROME = 95;

export const SCRIPT_TARGET = `chrome${OLDEST_CHROME}`;
