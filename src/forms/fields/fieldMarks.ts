import { all } from '../../platform/elements';
import { expose } from '../../platform/operations';
import { showFormMessage } from '../sending/messagePopup';
import { control } from './shownControls';

declare module '../../platform/operations' {
  interface Operations {
    setFocus: typeof setFocus;
    removeFocus: typeof removeFocus;
  }
}

const MARK = 'field-error';

/**
 * Marks a field that a check refused, as the only one, and leads the user to it. The mark goes as soon as the field is
 * touched.
 */
export function markField(field: HTMLElement): void {
  for (const earlier of all(`.${MARK}`)) removeFocus(earlier);
  // Of several boxes none is wrong by itself.
  const marked = field.closest<HTMLElement>('.choices') ?? field;
  marked.classList.add(MARK);
  for (const event of ['click', 'input']) marked.addEventListener(event, unmark);
  field.focus({ preventScroll: true });
  marked.scrollIntoView({ block: 'center' });
}

/** Keeps a form from being sent: the owner's message follows in the pop-up, the mark shows at once where to look. */
export function refuseField(field: HTMLElement | undefined, message: string): void {
  showFormMessage('error', message);
  if (field) markField(field);
}

/** Marks the field with that id. */
function setFocus(id: string | number): void {
  const field = control(id);
  if (field) markField(field);
}

export function removeFocus(field: HTMLElement): void {
  field.classList.remove(MARK);
}

const unmark = (event: Event): void => removeFocus(event.currentTarget as HTMLElement);

expose({ setFocus, removeFocus });
