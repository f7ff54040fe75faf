import { extraScripts } from '../../../src/start/extraScripts';
import { demoDefinition } from '../../../tools/demoDefinition';
import { entriesIn } from '../phone/builtPhone';

/** The page types that an extra script brings or takes over, where that isn't the script's own name. */
const TAKEN_OVER: Record<string, string> = { ecommFoodDir: 'foodordering' };

/** The home entries of the demo app, under "", and those that each extra script serves, under its name. */
export const pagesOf = Object.fromEntries(
  ['', ...Object.keys(extraScripts)].map((script) => {
    const pages = entriesIn(demoDefinition(script))
      .map((page, entry) => ({ ...page, entry }))
      .filter(({ type }) => !script || type === (TAKEN_OVER[script] ?? script));
    if (pages.length === 0) throw new Error(`The demo app has no page for the script ${script}`);
    return [script, pages];
  }),
);
