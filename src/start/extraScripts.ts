/**
 * The scripts that no start page loads. A host's own start page may load one after the runtime. Each has a name for the
 * preview, its entry below `src`, and its file below `js` in the package. The preview loads a `companion` with it.
 */
export const extraScripts: Record<string, { entry: string; file: string; companion?: string }> = {
  ecommerce: { entry: 'older/ecommerce.ts', file: 'older/ecommerce.js', companion: 'ecommFoodDir' },
  ecommFoodDir: { entry: 'older/ecommFoodDir.ts', file: 'older/ecommFoodDir.js' },
  foodordering: { entry: 'older/foodordering.ts', file: 'older/foodordering.js' },
  textpage: { entry: 'older/textpage.ts', file: 'older/textpage.js' },
  reminder: { entry: 'tools/reminder/reminder.ts', file: 'reminder.js' },
  magento: { entry: 'magento/magento.ts', file: 'magento/magento.js' },
};
