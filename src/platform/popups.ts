import { pagesBody } from './pages';

/**
 * Pop-ups: elements that a page's markup brings along and that open centred in the window. Making one moves
 * it out of its holder, so that it survives when the holder is drawn anew; a later one of the same id takes its place.
 */
export function makePopup(id: string): void {
  const elements = Array.from(document.querySelectorAll<HTMLElement>(`[id="${id}"]`));
  const made =
    elements.find((element) => !element.parentElement?.classList.contains('popup-layer')) ?? elements[0];
  if (!made) return;
  for (const element of elements) if (element !== made) element.closest('.popup-layer')?.remove();
  if (made.parentElement?.classList.contains('popup-layer')) return;
  const layer = document.createElement('div');
  layer.className = 'popup-layer';
  layer.hidden = true;
  layer.onclick = (event) => {
    if (event.target === layer) closePopup(id);
  };
  made.classList.add('popup');
  made.hidden = false;
  layer.append(made);
  pagesBody().append(layer);
}

export function openPopup(id: string): void {
  const layer = layerOf(id);
  if (layer) layer.hidden = false;
}

/** Closes a pop-up; one that is closed or not there stays untouched. */
export function closePopup(id: string): void {
  const layer = layerOf(id);
  if (layer) layer.hidden = true;
}

export const isPopupOpen = (id: string): boolean => layerOf(id)?.hidden === false;

const layerOf = (id: string): HTMLElement | null =>
  document.querySelector<HTMLElement>(`.popup-layer > [id="${id}"]`)?.parentElement ?? null;
