/** A pan or a pinch, with its movement and its scale since it began; its end; or a double tap. */
export interface Gesture {
  type: 'move' | 'end' | 'doubletap';
  x: number;
  y: number;
  scale: number;
}

const STILL = { x: 0, y: 0, scale: 1 };
/** Pixels that a tapping finger may slip, and ms between the taps of a double tap. */
const SLIP = 10;
const DOUBLE_TAP = 300;

export function followGestures(element: HTMLElement, follow: (gesture: Gesture) => void): void {
  const fingers = new Map<number, PointerEvent>();
  let start = grip(fingers);
  let hasMoved = false;
  let lastTap = Number.NEGATIVE_INFINITY;

  /** With every finger that comes or goes a new gesture begins, so the picture never jumps. */
  function regrip(): void {
    if (hasMoved) follow({ type: 'end', ...STILL });
    start = grip(fingers);
  }

  element.addEventListener('pointerdown', (event) => {
    if (fingers.size === 0) hasMoved = false;
    fingers.set(event.pointerId, event);
    regrip();
  });
  element.addEventListener('pointermove', (event) => {
    if (!fingers.has(event.pointerId)) return;
    fingers.set(event.pointerId, event);
    const now = grip(fingers);
    const [x, y] = [now.x - start.x, now.y - start.y];
    hasMoved ||= fingers.size > 1 || Math.hypot(x, y) > SLIP;
    if (hasMoved) follow({ type: 'move', x, y, scale: start.spread ? now.spread / start.spread : 1 });
  });
  for (const type of ['pointerup', 'pointercancel', 'pointerleave'] as const) {
    element.addEventListener(type, ({ pointerId, timeStamp }) => {
      if (!fingers.delete(pointerId)) return;
      regrip();
      if (hasMoved || fingers.size > 0) return;
      const isSecond = timeStamp - lastTap < DOUBLE_TAP;
      lastTap = isSecond ? Number.NEGATIVE_INFINITY : timeStamp;
      if (isSecond) follow({ type: 'doubletap', ...STILL });
    });
  }
}

/** The middle between the first two fingers, and their distance. */
function grip(fingers: Map<number, PointerEvent>) {
  const [a = { clientX: 0, clientY: 0 }, b = a] = fingers.values();
  return {
    x: (a.clientX + b.clientX) / 2,
    y: (a.clientY + b.clientY) / 2,
    spread: Math.hypot(a.clientX - b.clientX, a.clientY - b.clientY),
  };
}
