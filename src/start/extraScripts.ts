/**
 * The scripts that no start page loads. A host's own start page may load one after the runtime. Each has a name for the
 * preview, its entry below `src`, and its file below `js` in the package.
 */
export const extraScripts: Record<string, { entry: string; file: string }> = {
  foodordering: { entry: 'older/foodordering.ts', file: 'older/foodordering.js' },
  textpage: { entry: 'older/textpage.ts', file: 'older/textpage.js' },
};
