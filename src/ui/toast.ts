import { pagesBody } from '../platform/pages';

/** A short notice that needs no answer and goes by itself; the next one takes its place. */
export function toast(message: string): HTMLElement {
  document.querySelector('.ui-toast')?.remove();
  const notice = document.createElement('div');
  notice.className = 'ui-toast';
  notice.dir = 'auto';
  notice.setAttribute('role', 'status');
  notice.textContent = message;
  pagesBody().append(notice);
  setTimeout(() => notice.remove(), 2000 + 40 * message.length);
  return notice;
}
