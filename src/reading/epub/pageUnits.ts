/** What a book measures by the screen, such as `5vw`, is its share of a page. The frame is as wide as the whole chapter. */

/** How far the text stands from either side of a page (px). */
export const PAGE_MARGIN = 40;

const UNITS = /(?<=[\s(,:*/-])([\d.]+)[dls]?(vw|vh|vmin|vmax)(?![\w.%-])/gi;

type Page = Pick<Element, 'clientWidth' | 'clientHeight'>;

export function measureByPage(style: CSSStyleDeclaration, { clientWidth, clientHeight }: Page): void {
  const sides: Record<string, number> = {
    vw: clientWidth,
    vh: clientHeight,
    vmin: Math.min(clientWidth, clientHeight),
    vmax: Math.max(clientWidth, clientHeight),
  };
  const measured = style.cssText.replace(
    UNITS,
    (_, share, unit) => `${(share * (sides[unit.toLowerCase()] ?? 0)) / 100}px`,
  );
  if (measured !== style.cssText) style.cssText = measured;
}
