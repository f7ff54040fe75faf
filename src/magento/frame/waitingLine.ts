const waits = new WeakMap<Element, number>();

/** The client shows no overlay. While it waits, a line moves along the title bar, so that a tap is seen to be taken. */
export function withWaitingLine<Result>(work: Promise<Result>): Promise<Result> {
  const bar = document.querySelector('.page.shown .magentoHeader');
  if (!bar) return work;
  const count = (step: number) => {
    const open = (waits.get(bar) ?? 0) + step;
    waits.set(bar, open);
    bar.classList.toggle('waiting', open > 0);
  };
  count(1);
  return work.finally(() => count(-1));
}
