const running = new WeakMap<HTMLElement, Animation>();

/** Slides a block open or shut (ms). A shut block is `hidden`; one that is where it shall be doesn't move. */
export function slide(block: HTMLElement, open: boolean, duration = 400): void {
  const from = block.hidden ? 0 : block.offsetHeight;
  const wasMoving = running.has(block);
  running.get(block)?.cancel();
  running.delete(block);
  if (!wasMoving && block.hidden !== open) return;
  block.hidden = false;
  const height = [`${from}px`, `${open ? block.offsetHeight : 0}px`];
  const move = block.animate({ height, overflow: ['hidden', 'hidden'] }, { duration, easing: 'ease' });
  running.set(block, move);
  move.onfinish = () => {
    running.delete(block);
    block.hidden = !open;
  };
}
