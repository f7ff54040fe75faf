/**
 * The demo app as an Arabic owner would have written it, from the `arabic.ts` of every room. Names of settings and
 * addresses stay as they are, so a text that also is a setting can't have a twin.
 */
const twins: Record<string, string> = Object.assign(
  Object.create(null),
  ...Object.values(import.meta.glob('./rooms/**/arabic.ts', { eager: true, import: 'twins' })),
);

/**
 * A definition, an answer or a web page with the Arabic twins in place of its texts. A text reaches from tag to tag or
 * fills a JSON text; some are lists. The names of JSON members stay, and so do the kinds of sources on media pages.
 */
export const inArabic = (content: string): string =>
  content
    .replace(
      /(?<=[>"]\s*)(?<!<(?:photo|video|event)Id>)[^\s<>"][^<>"]*?(?=\s*(?:<|"(?!:)))/g,
      (text) =>
        twins[text] ??
        text
          .split(',')
          .map((item) => twins[item] ?? item)
          .join(),
    )
    // The labels of the ways of paying: "cod|Cash##cc|Card".
    .replace(/(?<=(?:^|##)\w+\|)[^|#]+/g, (text) => twins[text] ?? text)
    // JSON within an element has its quotes escaped.
    .replace(/(?<=:&quot;)[^&<]+(?=&quot;)/g, (text) => twins[text] ?? text);
