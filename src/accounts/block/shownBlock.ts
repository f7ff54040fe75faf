import { markField } from '../../forms/fields/fieldMarks';
import { activePage } from '../../platform/pages';
import { persistent } from '../../platform/stores';
import { sendOnce } from '../../shell/sendOnce';

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The id of the sign-up field that was last marked or tapped. */
    oldidsignup: string;
  }
}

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
  if (field?.closest('.signup-page')) persistent.set('oldidsignup', field.id);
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

interface Asking<Reply> {
  ask(): Promise<Reply>;
  /** `isHere` tells whether the user is still with the block: draw nothing otherwise. */
  answered(reply: Reply, isHere: boolean): unknown;
  /** Follows a lost request. Without this step the shared alert shows. */
  failed?(error: unknown): unknown;
}

/** Sends the request of a button of the shown block, once until its result; meanwhile the button shows that it waits. */
export function askOnce<Reply>(what: string, { ask, answered, failed }: Asking<Reply>): Promise<boolean> {
  const block = shownBlock();
  return sendOnce(what, {
    quiet: true,
    failed,
    async send(isHere) {
      // The keyboard's Go key stands for the first button.
      const button = document.activeElement?.closest('a') ?? block.querySelector('.button a');
      button?.classList.add('asking');
      closeKeyboard();
      const reply = await ask().finally(() => button?.classList.remove('asking'));
      await answered(reply, isHere() && block.isConnected);
    },
  });
}

/** No password stays behind in a page that is only hidden. */
export function emptyPasswords(block: ParentNode): void {
  for (const field of block.querySelectorAll<HTMLInputElement>('input[type="password"]')) field.value = '';
}

/** The phone's keyboard goes with the focus. */
export function closeKeyboard(): void {
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
}
