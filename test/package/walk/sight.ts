/** Runs in the page: what is in sight, and what lies on top. */
export const OVER_THE_PAGE = 'dialog[open], .popup-layer, .ui-menu';

export const inSight = <Found extends HTMLElement>(
  selector: string,
  within: ParentNode = document,
): Found[] => [...within.querySelectorAll<Found>(selector)].filter((element) => element.checkVisibility());

export const isHome = () => inSight('#page1.shown #app_navigation_matrix').length > 0;

/** A question, or a screen of the stand-in host, waits for the user. */
const isAsked = () => inSight('dialog[open] .dialog-buttons > :nth-child(2)').length > 0;

/** Whatever moves without end on the screen tells the user to wait. */
export const waiting = (): string[] =>
  (isAsked() ? [] : document.getAnimations()).flatMap(({ effect }) => {
    const target = (effect as KeyframeEffect).target;
    const { top = 0, left = 0, right = 0 } = target?.getBoundingClientRect() ?? {};
    const isSeen =
      target?.checkVisibility() &&
      !target.closest('#viewer, #websiteView') &&
      top < innerHeight &&
      left < innerWidth &&
      right > 0;
    return isSeen && effect?.getTiming().iterations === Infinity ? [target?.className ?? ''] : [];
  });

/** What the app puts away for a while bears `hidden`. Whatever else is out of sight, a sheet hides. */
export const outOfReach = (): string[] =>
  [...document.querySelectorAll<HTMLElement>('.page.shown :is(a, button, input, select, textarea)')]
    .filter(
      (control) =>
        !control.closest('[hidden]') &&
        !control.matches('[type=hidden], [type=file]') &&
        !control.checkVisibility(),
    )
    .map((control) => control.id || control.textContent || control.className);
