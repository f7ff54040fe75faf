import { expose } from '../platform/operations';
import { type CatalogueName, textTable } from './textTable';

declare module '../platform/operations' {
  interface Operations {
    arabic: typeof arabic;
  }
}

/**
 * Every text by its name. A module with English-only texts of its own declares them here and hands
 * them to `addTexts`:
 *
 *     const ownTexts = { view_items_mcom: 'View items' };
 *     declare module './quorvel_language' {
 *       interface CatalogueTexts extends Record<keyof typeof ownTexts, string> {}
 *     }
 *     addTexts(ownTexts);
 */
export interface CatalogueTexts extends Record<CatalogueName, string> {}

export type TextName = keyof CatalogueTexts;

/**
 * The texts in effect. Read them as `text.home_mcom` at the moment markup or an alert is built, and
 * keep no copy: the language switch and the page sections change them.
 */
export const text = Object.fromEntries(
  textTable.names.map((name, at) => [name, textTable.english[at]]),
) as unknown as CatalogueTexts;

/** For the few texts that stay English in every app. */
export const englishText = (name: CatalogueName): string =>
  textTable.english[textTable.names.indexOf(name)] as string;

/** Adds a module's own texts. They have no Arabic form; a text of the catalogue can't be declared again. */
export function addTexts(
  texts: Partial<Omit<CatalogueTexts, CatalogueName>> & { [name in CatalogueName]?: never },
): void {
  Object.assign(text, texts);
}

/**
 * Switches to Arabic. A name without an Arabic text keeps its value; all others lose what a page
 * section has put in their place. English comes back only with a new start of the page.
 */
export function arabic(): void {
  textTable.names.forEach((name, at) => {
    text[name] = textTable.arabic[at] || text[name];
  });
}

/**
 * Puts the content of the `LanguageSettings` child called `element` in place of the named texts.
 * Without such a child, or with an empty one, they stay; blanks count as content.
 */
export function replaceTexts(settings: Element | null, element: string, ...names: TextName[]): void {
  const found = [...(settings?.getElementsByTagName(element) ?? [])];
  const replacement = found.map((child) => child.textContent).join('');
  if (replacement === '') return;
  for (const name of names) text[name] = replacement;
}

/**
 * Applies a page section's `LanguageSettings` to the names that the page accepts, in their order.
 * A twin is a second text that takes the same replacement. Runs after `arabic`.
 */
export function applyLanguageSettings(
  settings: Element | null,
  accepted: readonly TextName[],
  twins: { readonly [name in TextName]?: TextName } = {},
): void {
  for (const name of accepted) {
    const twin = twins[name];
    replaceTexts(settings, name, name, ...(twin ? [twin] : []));
  }
}

expose({ arabic });
