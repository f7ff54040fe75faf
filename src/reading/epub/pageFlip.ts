/**
 * The see-through leaves that lie over the book. A drag turns one of them and leaves the book where it is; a tap is
 * the book's. Nothing runs between two touches: a reader keeps this page open for hours.
 */
const LEAVES = 298;
/** How high a turning leaf rises (px). */
const ELEVATION = 50;
/** A finger that moves less is a tap (px). */
const SLOP = 10;
/** The share of the width that is an edge. */
const EDGE = 1 / 3;

export interface Tap {
  x: number;
  y: number;
  edge?: 'left' | 'right';
}

export function startPageFlip(block: HTMLElement, tapped: (tap: Tap) => void): void {
  block.innerHTML = '<div></div>'.repeat(LEAVES);
  /** How many leaves have been turned. */
  let turned = 0;

  block.onpointerdown = (down) => {
    let leaf: HTMLElement | undefined;
    /** 1 forward, -1 back; 0 while the touch is a tap. */
    let way = 0;
    let share = 0;
    block.setPointerCapture(down.pointerId);

    block.onpointermove = ({ clientX }) => {
      const across = down.clientX - clientX;
      if (way === 0 && Math.abs(across) < SLOP) return;
      way ||= Math.sign(across);
      leaf ??= block.children[way > 0 ? turned : turned - 1] as HTMLElement | undefined;
      share = Math.min(1, Math.max(0, (way * across) / block.clientWidth));
      leaf?.classList.add('turning');
      leaf?.style.setProperty('transform', lifted(way > 0 ? share : 1 - share));
    };

    block.onpointerup = block.onpointercancel = ({ type, clientX: x, clientY: y }) => {
      block.onpointermove = block.onpointerup = block.onpointercancel = null;
      if (way === 0 && type === 'pointerup') tapped({ x, y, edge: edgeAt(x / block.clientWidth) });
      if (!leaf) return;
      const isTurned = share > 0.25;
      if (isTurned) turned += way;
      settle(leaf, isTurned === way > 0 ? 1 : 0);
    };
  };
}

const edgeAt = (share: number): Tap['edge'] =>
  share < EDGE ? 'left' : share > 1 - EDGE ? 'right' : undefined;

/** From 0, lying on the book, to 1, standing at its spine. */
const lifted = (share: number): string =>
  `translateZ(${Math.sin(share * Math.PI) * ELEVATION}px) rotateY(${-90 * share}deg)`;

function settle(leaf: HTMLElement, share: number): void {
  leaf.animate({ transform: lifted(share), opacity: 0 }, 200).onfinish = () =>
    leaf.classList.remove('turning');
}
