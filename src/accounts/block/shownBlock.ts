import { markField } from '../../forms/fields/fieldMarks';
import { activePage } from '../../platform/pages';

/** The account block of the shown page. Keep it over a request: the user may have gone on when the reply comes. */
export const shownBlock = (): ParentNode => activePage()?.querySelector('.quorvel-login') ?? document;

/** The field of that name or id. */
export const fieldIn = (block: ParentNode, name: string): HTMLInputElement | null =>
  block.querySelector<HTMLInputElement>(`input[name="${name}"], input[id="${name}"]`);

export const typedIn = (block: ParentNode, name: string): string => fieldIn(block, name)?.value ?? '';

/** No password has blanks around it: the login page takes them away, and whoever had one could never sign in. */
export const typedPassword = (block: ParentNode, name: string): string => typedIn(block, name).trim();

/** Tells below a field what is wrong with it, and leads the user to the field. */
export function refuseField(block: ParentNode, name: string, place: string, message: string): void {
  showMessage(block, place, message);
  markInput(fieldIn(block, name));
}

/** Marks the box of a refused field, and leads the user to it. */
export function markInput(field: HTMLElement | null | undefined): void {
  const box = field?.closest<HTMLElement>('.input');
  if (box) markField(box);
  field?.focus({ preventScroll: true });
}

export function showMessage(block: ParentNode, name: string, message: string): void {
  const place = block.querySelector<HTMLElement>(`.${name}`);
  if (!place) return;
  place.textContent = message;
  place.hidden = false;
}

export function hideMessage(block: ParentNode, name: string): void {
  const place = block.querySelector<HTMLElement>(`.${name}`);
  if (place) place.hidden = true;
}

/** Shows on the tapped button that its request is under way. Meanwhile neither it nor the keyboard sends another. */
export async function whileAsking<Reply>(block: ParentNode, request: Promise<Reply>): Promise<Reply> {
  // The keyboard's Go key stands for the first button.
  const button = document.activeElement?.closest('a') ?? block.querySelector('.button a');
  button?.classList.add('asking');
  closeKeyboard();
  try {
    return await request;
  } finally {
    button?.classList.remove('asking');
  }
}

/** The phone's keyboard goes with the focus. */
export function closeKeyboard(): void {
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
}
