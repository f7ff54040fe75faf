/** How far a finger may miss a link (px): the mark of a footnote is smaller than any finger. */
const REACH = 10;

const AROUND = [
  [0, 0],
  [0, -REACH],
  [0, REACH],
  [-REACH, 0],
  [REACH, 0],
] as const;

/** The link of the book at a point of the screen. The page-flip leaves lie above the book, so no touch reaches it. */
export function linkAt(area: Element, x: number, y: number): string | undefined {
  const frame = area.querySelector('iframe');
  if (!frame) return undefined;
  const { left, top } = frame.getBoundingClientRect();
  const links = AROUND.map(([across, down]) =>
    frame.contentDocument?.elementFromPoint(x - left + across, y - top + down)?.closest('a[href]'),
  );
  return links.find(Boolean)?.getAttribute('href') ?? undefined;
}
