/** The client shows no overlay. While it waits, a line moves along the title bar, so that a tap is seen to be taken. */
export function withWaitingLine<Result>(work: Promise<Result>): Promise<Result> {
  const line = document.createElement('span');
  line.className = 'magento-waiting';
  document.querySelector('.page.shown .magentoHeader')?.append(line);
  return work.finally(() => line.remove());
}
