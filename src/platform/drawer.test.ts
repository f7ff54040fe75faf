/*
 * Drives the drawer with made-up pointer and click events and reads the result from computed
 * styles. The drawer's state belongs to its module and outlives a test, so `make` builds new
 * markup and a new drawer, which starts closed and enabled. `finger` plays a whole drag, while the
 * counters tell what reached the page and how often the drag callback ran.
 */
import { expect, test } from 'vitest';
import { drawer, IGNORE_DRAG, makeDrawer, type Side } from './drawer';

let taps: string[];
let drags: number;
let menuAtDrag: string;
const menu = () => getComputedStyle(document.querySelector('nav') as HTMLElement).visibility;
const content = () => document.getElementById('content') as HTMLElement;
/** Where the content stands, in px from its place. */
const aside = () => new DOMMatrix(getComputedStyle(content()).transform).m41;

/**
 * The markup must stand before `makeDrawer` runs, because that hides the menu it finds. `travel`
 * is left out when it isn't given: an undefined one would overwrite the default of 265.
 */
function make(disabledSide: Side, travel?: number): void {
  taps = [];
  drags = 0;
  document.body.innerHTML =
    '<nav class="snap-drawers"></nav><div id="content"><a id="open-left">=</a><p>Text</p><b>Map</b></div>';
  for (const part of document.querySelectorAll('a, p')) {
    part.addEventListener('click', () => taps.push(part.tagName));
  }
  const onDragStart = () => {
    drags++;
    menuAtDrag = menu();
  };
  makeDrawer({ element: content(), disabledSide, ...(travel && { travel }), onDragStart });
}

/** A finger that goes down on the element and passes the points, each so many px from where it began. */
function finger(selector: string, ...points: [across: number, along?: number][]): void {
  const target = document.querySelector(selector) as HTMLElement;
  const send = (type: string, [x, y = 0]: [number, number?]) =>
    target.dispatchEvent(
      new PointerEvent(type, { bubbles: true, isPrimary: true, clientX: 100 + x, clientY: 100 + y }),
    );
  send('pointerdown', [0, 0]);
  for (const point of points) {
    // The finger takes its time: only a quick one flicks.
    const until = performance.now() + 20;
    // The speed is worked out from the events' time stamps, so this wait blocks until 20 ms have
    // really passed.
    while (performance.now() < until);
    send('pointermove', point);
  }
  send('pointerup', points.at(-1) ?? [0]);
}

test('A drag moves the content with the finger and opens the drawer past the middle', () => {
  make('right');
  // The last step of 1 px in at least 20 ms gives 0.05 px/ms at most, below the 0.35 of a flick.
  // So distance alone decides: 61 is short of 132.5, half the travel, while 151 below is past it.
  finger('p', [60], [61]);
  expect([drawer.state(), aside(), drags]).toEqual(['closed', 0, 1]);
  finger('p', [150], [151]);
  expect([drawer.state(), aside()]).toEqual(['left', 265]);
  // The drag starts from the open position: 265 - 201 leaves 64, less than half, so the drawer
  // closes.
  finger('p', [-200], [-201]);
  expect([drawer.state(), aside(), drags]).toEqual(['closed', 0, 3]);
});

test('The menu is there for a keyboard only while it is uncovered', () => {
  make('right');
  expect(menu()).toBe('hidden');
  finger('p', [150], [151]);
  expect([menuAtDrag, menu()]).toEqual(['visible', 'visible']);
  drawer.close();
  expect(menu()).toBe('hidden');
});

test.each<[string, () => void]>([
  ['towards the disabled side', () => finger('p', [-200])],
  ['up and down', () => finger('p', [30, 200])],
  ['on an element that keeps its drags', () => finger('b', [200])],
  [
    'while it is disabled',
    () => {
      // This lasts until the next `make`, which enables the drawer again.
      drawer.disable();
      finger('p', [200]);
    },
  ],
])('The drawer stays closed under a drag %s', (_, drag) => {
  make('right');
  document.querySelector('b')?.setAttribute(IGNORE_DRAG, 'true');
  drag();
  expect([drawer.state(), aside(), drags]).toEqual(['closed', 0, 0]);
});

test('A tap beside the open menu closes it and reaches nothing else, the drawer’s own button excepted', () => {
  make('left', 100);
  drawer.open('left');
  // The left side is the disabled one here, so the call before changed nothing.
  expect(drawer.state()).toBe('closed');
  drawer.open('right');
  expect([drawer.state(), aside()]).toEqual(['right', -100]);
  document.querySelector<HTMLElement>('#open-left')?.click();
  // Taken before the tap, so it can't be later than the moment of closing that the drawer notes.
  const beforeClosing = performance.now();
  document.querySelector<HTMLElement>('p')?.click();
  expect([drawer.state(), taps, drags]).toEqual(['closed', ['A'], 1]);
  // A double tap is over once the page has slid back.
  const tapAt = (value: number) => {
    // An event's time stamp is read-only on its prototype; an own property covers it and lets the
    // test choose the time.
    const tap = new MouseEvent('click', { bubbles: true, cancelable: true });
    document.querySelector('p')?.dispatchEvent(Object.defineProperty(tap, 'timeStamp', { value }));
  };
  // At most 200 ms after the closing, within the 300 ms in which a tap is swallowed. The next one
  // comes at least 320 ms after it and passes.
  tapAt(beforeClosing + 200);
  expect(taps).toEqual(['A']);
  tapAt(performance.now() + 320);
  expect(taps).toEqual(['A', 'P']);
});
