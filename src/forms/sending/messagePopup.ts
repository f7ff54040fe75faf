import { text } from '../../catalogue/quorvel_language';
import { html, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { activePage, pagesBody } from '../../platform/pages';
import { closePopup, makePopup, openPopup as open } from '../../platform/popups';

declare module '../../platform/operations' {
  interface Operations {
    openPopup: typeof openPopup;
    closePopup2: typeof closePopup2;
    closePopup3: typeof closePopup3;
  }
}

const POPUP = 'popup-outside-page';
const SLOTS = ['errorPopup', 'scuccessPopup'] as const;

/**
 * Shows the app owner's words about a form in the pop-up, from 2 to 8 seconds after the call. All forms share one
 * pop-up, which outlives them: the form is drawn again while the message about the last one is still to come. A success
 * is told even if the owner has written no words for it, or the user would send the emptied form again.
 */
export function showFormMessage(kind: 'error' | 'success', message: string): void {
  const words = message.trim() || (kind === 'success' && text.alert_success_submitted_services);
  if (!words) return;
  const shown = kind === 'error' ? 'errorPopup' : 'scuccessPopup';
  const popup = messagePopup();
  for (const id of SLOTS) {
    const slot = popup.querySelector(`#${id}`) as HTMLElement;
    slot.hidden = id !== shown;
    if (id === shown) slot.innerHTML = words;
  }
  // An error says nothing to a user who has left the form.
  const page = activePage();
  openPopup(() => kind === 'success' || page === activePage());
}

/** Opens the pop-up a little later and closes it again. No call ends the timers of another. */
function openPopup(isWanted = () => true): void {
  setTimeout(() => {
    if (!isWanted()) return;
    open(POPUP);
    setTimeout(closePopup2, 3000);
  }, 2000);
}

function closePopup2(): void {
  setTimeout(closePopup3, 3000);
}

function closePopup3(): void {
  closePopup(POPUP);
}

/** The pop-up; another module's pop-up of the same id gives way to it. */
function messagePopup(): HTMLElement {
  const find = () =>
    document.querySelector(`.popup-layer > #${POPUP} > #${SLOTS[0]}`)?.parentElement as HTMLElement | null;
  const made = find();
  if (made) return made;
  const slots = SLOTS.map((id) => html`<div id="${id}" role="alert" dir="auto">${text.test_builder}</div>`);
  pagesBody().insertAdjacentHTML(
    'beforeend',
    html`<div id="${POPUP}" class="form-message" hidden><a id="closePop" href="#" aria-label="${text.close_ui}" ${tap('closePopup3')}>X</a>${slots}</div>`.toString(),
  );
  makePopup(POPUP);
  return find() as HTMLElement;
}

expose({ openPopup, closePopup2, closePopup3 });
