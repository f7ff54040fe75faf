/**
 * Counts the pages of a list or a pager: each call of the answer asks for the next one. The number rises also behind
 * the last page, but a page whose request was lost is the next to be asked for.
 */
export function pagesAfter(shown: number, ask: (page: number) => Promise<unknown>): () => void {
  const lost: number[] = [];
  let last = shown;
  return () => {
    const page = lost.shift() ?? ++last;
    ask(page).catch(() => lost.push(page));
  };
}

const REST = 300;

/** Runs a step whenever a list has been scrolled to its end and rests there. */
export function whenAtEnd(slide: Element, step: () => void): void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  // Phones scroll by fractions of a pixel.
  const isAtEnd = () =>
    slide.clientHeight > 0 && slide.scrollHeight - slide.clientHeight - slide.scrollTop <= 1;
  const restart = () => {
    clearTimeout(timer);
    timer = setTimeout(() => isAtEnd() && step(), REST);
  };
  slide.addEventListener('scroll', restart, { passive: true });
  // A quick reader is at the end before the list is set up.
  if (slide.scrollTop > 0) restart();
}
