/** The version of Chrome that the package is built for: the last web view for Android 5. */
export const OLDEST_CHROME = 95;

/**
 * What the scripts are written for. That web view knows all that Chrome 98 does, also class fields; for 95 the build would
 * turn each of them into helper calls, because of a fault with static fields that are called `name` or `length`.
 */
export const SCRIPT_TARGET = 'chrome98';
