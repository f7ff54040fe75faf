import { pagesBody } from './pages';

/**
 * Pop-ups: elements that a page's markup brings along and that open centred in the window. Making one moves
 * it out of its holder, so that it survives when the holder is drawn anew; a later one of the same id takes its place.
 */
export function makePopup(id: string): void {
  const made = layerOf(id);
  const drawn = Array.from(document.querySelectorAll<HTMLElement>(`[id="${id}"]`)).filter(
    (element) => element.parentElement !== made,
  );
  // Pages that were left can hold one of that id too: theirs count only when there is no other.
  const popup =
    drawn.find((element) => element.closest('.page.shown')) ??
    drawn.find((element) => !element.closest('.page')) ??
    (made ? undefined : drawn[0]);
  if (!popup) return;
  made?.remove();
  const layer = document.createElement('div');
  layer.className = 'popup-layer';
  layer.hidden = true;
  layer.onclick = ({ target, timeStamp }) => {
    if (target === layer && timeStamp - openedAt > DOUBLE_TAP) closePopup(id);
  };
  popup.classList.add('popup');
  popup.hidden = false;
  layer.append(popup);
  pagesBody().append(layer);
}

export function openPopup(id: string): void {
  const layer = layerOf(id);
  if (layer) layer.hidden = false;
  openedAt = performance.now();
}

let openedAt = 0;
/** The second tap on the button that opens a pop-up falls beside it, and must not close it (ms). */
const DOUBLE_TAP = 350;

/** Closes a pop-up; one that is closed or not there stays untouched. */
export function closePopup(id: string): void {
  const layer = layerOf(id);
  if (layer) layer.hidden = true;
}

/** Closes the open pop-up, as the back key does; false when none is open. */
export function leavePopup(): boolean {
  const layer = Array.from(document.querySelectorAll<HTMLElement>('.popup-layer:not([hidden])')).pop();
  if (layer) layer.hidden = true;
  return layer !== undefined;
}

export const isPopupOpen = (id: string): boolean => layerOf(id)?.hidden === false;

const layerOf = (id: string): HTMLElement | null =>
  document.querySelector<HTMLElement>(`.popup-layer > [id="${id}"]`)?.parentElement ?? null;
