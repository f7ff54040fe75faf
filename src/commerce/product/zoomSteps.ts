import type { Gesture } from './gestures';

interface View {
  x: number;
  y: number;
  scale: number;
}

/** How the picture is drawn, and how it stood when the last gesture ended. */
interface Zoom extends View {
  last: View;
}

export const NATURAL: Zoom = { x: 0, y: 0, scale: 1, last: { x: 0, y: 0, scale: 1 } };

const SMALLEST = 0.999;
const LARGEST = 4;

/** A picture of that size after a gesture. Its edges never come further in than they are at its natural size. */
export function zoomAfter({ last, ...now }: Zoom, gesture: Gesture, width: number, height: number): Zoom {
  if (gesture.type === 'end') return { ...now, last: now };
  const tapped = now.scale > 1 ? 1 : 2;
  const scale = gesture.type === 'doubletap' ? tapped : within(last.scale * gesture.scale, SMALLEST, LARGEST);
  const moved = (to: number, side: number) => {
    const limit = Math.max(Math.ceil(((scale - 1) * side) / 2), 0);
    return within(to, -limit, limit) || 0;
  };
  const view = { x: moved(last.x + gesture.x, width), y: moved(last.y + gesture.y, height), scale };
  return { ...view, last: gesture.type === 'doubletap' ? { ...last, scale } : last };
}

const within = (value: number, least: number, most: number): number => Math.min(Math.max(value, least), most);
