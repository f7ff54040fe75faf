import { all } from './elements';
import { exposeValues } from './operations';

/**
 * The slide-out drawer: an element slides aside, by a call or under the finger, and uncovers the menu beneath it.
 * Where no drawer was made, every call is harmless.
 */
export const drawer = { open, close, state, enable, disable };

export type Side = 'left' | 'right';

interface DrawerSettings {
  /** What slides aside. */
  element: HTMLElement;
  /** The side on which the drawer never opens. */
  disabledSide: Side;
  /** How far the element slides (px). */
  travel?: number;
  /** The user begins to drag the element, or touches it while the drawer is open. */
  onDragStart?: () => void;
}

/** An element with this attribute "true" keeps the drags that begin on it. */
export const IGNORE_DRAG = 'data-snap-ignore';

/** The width of the menu in the style sheet. */
const FULL_TRAVEL = 265;
/** A tap on the drawer's own button is not a tap beside the menu. */
const BUTTON = '#open-left';

let made: Required<DrawerSettings> | undefined;
let position: Side | 'closed' = 'closed';
let enabled = true;

/** Makes the page's drawer, closed and enabled; an earlier one is replaced. */
export function makeDrawer(settings: DrawerSettings): void {
  if (made) forget(made.element);
  made = { travel: FULL_TRAVEL, onDragStart: () => {}, ...settings };
  enabled = true;
  made.element.addEventListener('pointerdown', startDrag);
  made.element.addEventListener('click', guardTap, true);
  rest('closed');
}

function open(side: Side): void {
  if (made && side !== made.disabledSide) rest(side);
}

function close(): void {
  if (made) rest('closed');
}

function state(): Side | 'closed' {
  return position;
}

/** Lets the user drag the drawer again. */
function enable(): void {
  enabled = true;
}

/** Closes the drawer and ends dragging; `open` still works. */
function disable(): void {
  close();
  enabled = false;
}

function forget(element: HTMLElement): void {
  element.removeEventListener('pointerdown', startDrag);
  element.removeEventListener('click', guardTap, true);
  slideTo(element, 0);
}

function rest(where: Side | 'closed'): void {
  if (!made) return;
  if (where === 'closed' && position !== 'closed') closedAt = performance.now();
  position = where;
  made.element.classList.toggle('aside', where !== 'closed');
  slideTo(made.element, restAt(made, where));
  showMenu(where !== 'closed');
}

/** A closed menu lies under the page, where neither a keyboard nor a screen reader should find it. */
function showMenu(isShown: boolean): void {
  for (const menu of all('.snap-drawers')) menu.style.visibility = isShown ? '' : 'hidden';
}

const restAt = ({ travel }: Required<DrawerSettings>, where: Side | 'closed'): number =>
  where === 'closed' ? 0 : where === 'left' ? travel : -travel;

function slideTo(element: HTMLElement, x: number): void {
  // At rest there is no transform, because one would hold the page's fixed elements.
  element.style.transform = x === 0 ? '' : `translate3d(${x}px, 0, 0)`;
}

/** A finger that moves less is a tap (px). */
const SLOP = 10;
/** A quicker finger opens or closes the drawer however far it came (px in a ms). */
const FLICK = 0.35;

let dragged = false;

function startDrag(down: PointerEvent): void {
  dragged = false;
  const drag = made;
  const target = down.target as Element;
  if (!drag || !enabled || !down.isPrimary || target.closest(`[${IGNORE_DRAG}="true"]`)) return;
  const { element, disabledSide } = drag;
  const from = restAt(drag, position);
  const least = disabledSide === 'right' ? 0 : -drag.travel;
  const most = disabledSide === 'left' ? 0 : drag.travel;
  let x = from;
  let speed = 0;
  let last = down;

  const move = (event: PointerEvent) => {
    const [across, along] = [event.clientX - down.clientX, event.clientY - down.clientY];
    if (!dragged) {
      if (Math.hypot(across, along) < SLOP) return;
      const movable = Math.min(most, Math.max(least, from + across)) !== from;
      if (Math.abs(along) > Math.abs(across) || !movable) return end();
      dragged = true;
      element.classList.add('dragged');
      showMenu(true);
      drag.onDragStart();
    }
    speed = (event.clientX - last.clientX) / Math.max(1, event.timeStamp - last.timeStamp);
    last = event;
    x = Math.min(most, Math.max(least, from + across));
    slideTo(element, x);
  };
  const end = () => {
    window.removeEventListener('pointermove', move);
    window.removeEventListener('pointerup', end);
    window.removeEventListener('pointercancel', end);
    element.classList.remove('dragged');
    if (dragged && drag === made) rest(restFor(x, speed, drag.travel));
  };
  window.addEventListener('pointermove', move);
  window.addEventListener('pointerup', end);
  window.addEventListener('pointercancel', end);
}

/** Where the drawer comes to rest after the finger let go. */
function restFor(x: number, speed: number, travel: number): Side | 'closed' {
  const side = x > 0 ? 'left' : 'right';
  const outwards = x > 0 ? speed : -speed;
  if (x === 0 || outwards < -FLICK) return 'closed';
  return outwards > FLICK || Math.abs(x) > travel / 2 ? side : 'closed';
}

/** While the page slides back, a finger still means the menu that was there (ms). */
const SLIDE_BACK = 300;
let closedAt = Number.NEGATIVE_INFINITY;

/**
 * The end of a drag is no tap. A tap beside the open menu closes it and does nothing else, and the second tap of a
 * double tap on the menu does nothing to the page that has come over it.
 */
function guardTap(event: MouseEvent): void {
  const isOnPage = !(event.target as Element).closest(BUTTON);
  const beside = isOnPage && position !== 'closed';
  const late = isOnPage && event.timeStamp - closedAt < SLIDE_BACK;
  if (!dragged && !beside && !late) return;
  event.preventDefault();
  event.stopPropagation();
  if (!dragged && beside) {
    made?.onDragStart();
    close();
  }
  dragged = false;
}

exposeValues({
  /** The name by which page scripts reach the drawer; empty until there is one. */
  get snapper() {
    return made ? drawer : '';
  },
});
