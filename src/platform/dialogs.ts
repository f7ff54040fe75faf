import { html, type Markup } from './markup';

/** The words of each alert. */
const alerts = new WeakMap<Element, string>();

/**
 * The native alert and confirm dialogs. They don't block: the code after them runs at once. Several can be
 * open; the last one lies on top. An alert that is open already isn't opened again, but its end counts for both callers.
 */
export function nativeAlert(message: string, title: string, button: string, dismissed?: () => void): void {
  const words = JSON.stringify([title, message, button]);
  const tell = () => dismissed?.();
  const open = openDialogs().find((dialog) => alerts.get(dialog) === words);
  if (open) open.addEventListener('close', tell);
  else alerts.set(ask(message, title, [button], tell), words);
}

const openDialogs = () => Array.from(document.querySelectorAll<HTMLDialogElement>('dialog[open]'));

/**
 * `labels` is one text of button labels, split at ASCII commas, or at Arabic ones where an owner has written no other.
 * The answer is the pressed button's number from 1, or 0 when the dialog was left by the back key.
 */
export function nativeConfirm(
  message: string,
  title: string,
  labels: string,
  answered: (button: number) => void,
): void {
  ask(message, title, labels.split(labels.includes(',') ? /\s*,\s*/ : /\s*،\s*/), answered);
}

/** The same question, for steps that follow each other in one function. */
export const pressedButton = (message: string, title: string, labels: string): Promise<number> =>
  new Promise((answered) => nativeConfirm(message, title, labels, answered));

function ask(
  message: string,
  title: string,
  labels: string[],
  answered: (button: number) => void,
): HTMLDialogElement {
  return openDialog(html`<h2 dir="auto">${title}</h2><p dir="auto">${message}</p>`, labels, answered);
}

/** A dialog of any content above its buttons; answers as `nativeConfirm`. */
export function openDialog(
  content: Markup,
  labels: readonly string[],
  answered: (button: number) => void,
): HTMLDialogElement {
  const dialog = document.createElement('dialog');
  dialog.className = 'native-dialog';
  dialog.innerHTML = html`${content}<div class="dialog-buttons">${labels.map(
    (label) => html`<button type="button">${label}</button>`,
  )}</div>`.toString();
  let answer = 0;
  dialog.querySelectorAll('button').forEach((button, i) => {
    button.onclick = () => {
      answer = i + 1;
      dialog.close();
    };
  });
  dialog.onclose = () => {
    dialog.remove();
    answered(answer);
  };
  document.body.append(dialog);
  dialog.showModal();
  return dialog;
}

/** Leaves the top dialog, as the back key does; false when none is open. */
export function leaveDialog(): boolean {
  const dialog = openDialogs().pop();
  dialog?.close();
  return dialog !== undefined;
}
