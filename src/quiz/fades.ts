export const FAST = 200;
export const NORMAL = 400;
export const SLOW = 600;

/** How to call off the fade that is under way on an element. */
const fading = new WeakMap<Element, () => void>();

export function fadeIn(element: HTMLElement, duration: number): void {
  fade(element, [0, 1], duration, () => {});
}

/** Hides the element in the end, and then runs the step. */
export function fadeOut(element: HTMLElement, duration: number, ended?: () => void): void {
  if (element.hidden) return ended?.();
  fade(element, [1, 0], duration, () => {
    element.hidden = true;
    ended?.();
  });
}

/** Shows or hides at once. A fade that is under way is called off, and its last step with it. */
export function setShown(element: HTMLElement, shown: boolean): void {
  fading.get(element)?.();
  element.hidden = !shown;
}

export const isFading = (element: Element): boolean => fading.has(element);

function fade(element: HTMLElement, opacity: number[], duration: number, ended: () => void): void {
  setShown(element, true);
  const animation = element.animate({ opacity }, { duration, easing: 'ease-out', fill: 'forwards' });
  const stop = () => {
    clearTimeout(timer);
    animation.cancel();
    fading.delete(element);
  };
  // The animation's own end doesn't come while the app is in the background, but the clock goes on.
  const timer = setTimeout(() => {
    stop();
    ended();
  }, duration);
  fading.set(element, stop);
}
