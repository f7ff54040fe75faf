/**
 * Looks elements up. Holders can hold the same ids, because a page that was left keeps its markup: an id
 * is looked for in the shown page first, then in the rest of the document (header bar, pop-ups), but not in the pages that
 * are set aside for the way back (`shell/navigation/asidePages.ts`).
 */
export function byId<Found extends HTMLElement = HTMLElement>(id: string): Found | null {
  const selector = `#${CSS.escape(id)}`;
  return (
    document.querySelector<Found>(`.page.shown ${selector}`) ??
    document.querySelector<Found>(`${selector}:not([${ASIDE}] *)`)
  );
}

export const ASIDE = 'data-aside';

export const all = (selector: string, where: ParentNode = document): HTMLElement[] =>
  Array.from(where.querySelectorAll<HTMLElement>(selector));

/** Shows the elements of an id or selector; none may be there. */
export const show = (target: string): void => setHidden(target, false);

export const hide = (target: string): void => setHidden(target, true);

function setHidden(target: string, hidden: boolean): void {
  const selector = /^[\w-]+$/.test(target) ? `[id="${target}"]` : target;
  for (const element of all(selector)) element.hidden = hidden;
}

/** Adds the classes of a text that holds any number of them, as settings do: an unset one is a blank. */
export function addClasses(element: Element | null | undefined, classes: string | null): void {
  element?.classList.add(...(classes ?? '').split(/\s+/).filter(Boolean));
}

/** The text typed into a field, empty when the field is missing. */
export const fieldValue = (id: string): string => byId<HTMLInputElement>(id)?.value ?? '';
