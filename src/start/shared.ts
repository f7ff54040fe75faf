/**
 * What the extra scripts take from the running page, by its place below `src`. The build writes this table from their
 * imports (`tools/extraScripts.ts`). In the preview and the tests it stays empty: there the browser shares the modules.
 */
export const modules: Record<string, object> = {};
