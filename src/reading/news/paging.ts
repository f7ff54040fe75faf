/**
 * Counts the pages of a list or a pager: a call of the answer asks for the next one. The number rises also behind the
 * last page, but not after a lost request. One page at a time: on a bad network a later one would overtake it.
 */
export function pagesAfter(shown: number, ask: (page: number) => Promise<unknown>): () => void {
  let last = shown;
  let isAsking = false;
  return async () => {
    if (isAsking) return;
    isAsking = true;
    await ask(++last).catch(() => last--);
    isAsking = false;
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
