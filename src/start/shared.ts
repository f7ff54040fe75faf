/**
 * What the extra scripts take from the running page. The build writes these exports from their imports
 * (`tools/extraScripts.ts`). In the preview and the tests there are none: there the browser shares the modules.
 */
export {};
