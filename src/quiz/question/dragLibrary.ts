import type Sortable from 'sortablejs';

declare global {
  interface Window {
    Sortable: typeof Sortable;
  }
}

/** The library's own classic script, which the build puts into the package. */
export const DRAG_SCRIPT = 'js/sortable.js';

let library: typeof Sortable | undefined;

/** Only an ordering question drags, so no start pays for the library: it is fetched when the first one is drawn. */
export async function withDragLibrary(use: (library: typeof Sortable) => void): Promise<void> {
  library ??= import.meta.env.DEV ? (await import('sortablejs')).default : await fromPackage();
  use(library);
}

const fromPackage = (): Promise<typeof Sortable> =>
  new Promise((resolve, reject) => {
    const script = document.createElement('script');
    script.onload = () => resolve(window.Sortable);
    script.onerror = () => reject(new Error(`${DRAG_SCRIPT} is missing from the package`));
    script.src = DRAG_SCRIPT;
    document.head.append(script);
  });
