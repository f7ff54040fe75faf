import { all } from '../../platform/elements';
import { pagesBody } from '../../platform/pages';
import { dressHeaders } from '../header/headerLook';
import { keepTabBar } from './tabBar';

/**
 * Keeps the bars of the screen in view as they stand, with the buttons that show. The answer puts them back like that, also
 * where other bars have come since, or a module has had the same ones made anew.
 */
export function keepBars(): () => void {
  const bars = all('header.bar').map((bar) => ({
    bar,
    buttons: all(':scope > [id]', bar).map(({ id, hidden }) => ({ id, isHidden: Boolean(hidden) })),
  }));
  const restoreTabBar = keepTabBar();
  return () => {
    for (const present of all('header.bar'))
      if (!bars.some(({ bar }) => bar.id === present.id)) present.remove();
    for (const { bar, buttons } of bars) {
      if (!document.getElementById(bar.id)) putBack(bar);
      for (const { id, isHidden } of buttons)
        document.getElementById(id)?.toggleAttribute('hidden', isHidden);
    }
    restoreTabBar();
  };
}

/** The phone may have been turned since. */
function putBack(bar: HTMLElement): void {
  pagesBody().prepend(bar);
  dressHeaders([bar]);
}
