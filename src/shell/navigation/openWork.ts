import { text } from '../../catalogue/quorvel_language';
import { all } from '../../platform/elements';
import { call } from '../../platform/operations';
import { activePage } from '../../platform/pages';
import { persistent, session } from '../../platform/stores';
import { alertPopUp } from '../alerts';
import { isBeingSent } from '../sendOnce';
import { state } from '../state';

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** "true" while the result of an order is open. */
    successonback: string;
  }
  interface SessionKeys {
    /** While it is "true" the key waits for a book; the library only ever ends that. */
    ereaderDownload: string;
    /** The open news article. */
    newsDetailsId: string;
  }
}

/** Lets open work take the key first: an enlarged picture, an order's result, a note, a news article. True when one did. */
export function leaveOpenWork(): boolean {
  if (session.get('ereaderDownload') === 'true') {
    alertPopUp('Message', text.ppdfownloadinginprogress_code);
    return true;
  }
  const [enlarged] = all('.pinchZoom');
  enlarged?.remove();
  if (enlarged) return true;
  // Who has just paid stays for the result: back at the checkout he would take the order for not placed.
  if (isBeingSent('payment')) return true;
  if (persistent.get('successonback') === 'true') {
    call('paymentSuccess');
    return true;
  }
  if (state.addnotesflag && isWritten('notevalue')) return leaveNote(() => call('saveNotes'));
  if (state.editnotesflag && isWritten('notevalueedit')) {
    return leaveNote(() => call('editNotes', state.editid));
  }
  const article = session.get('newsDetailsId');
  if (article) {
    session.set('newsDetailsId', '');
    // This step refreshes the marks of read articles and calls the back key again.
    call('readUnread_news', article);
  }
  if (article || leaveAccountPage()) return true;
  call('leaveCustomerSignIn');
  return false;
}

/** The way back from the account pages is the sign-in, whatever level they have. */
function leaveAccountPage(): boolean {
  const page = activePage();
  const isOpen =
    ['register', 'forgotpassword', 'emailverification'].includes(page?.id ?? '') ||
    Boolean(page?.querySelector('.facebook-page'));
  if (isOpen) call('showLoginPage');
  return isOpen;
}

/** The marks of the notes outlive their page, so the field has to be on the shown one. */
const isWritten = (field: string): boolean =>
  Boolean(activePage()?.querySelector<HTMLTextAreaElement>(`#${field}`)?.value);

/** The web view's own question waits for the answer. Without a yes the note stays on screen. */
function leaveNote(save: () => void): true {
  if (window.confirm('Do you want to save this message ?')) save();
  return true;
}
