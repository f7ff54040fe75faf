/*
 * Draws the body of the reminders page and finds its parts again in the document. `sections`
 * renders the list, the add form and an edit form for each reminder at once, with only the list
 * visible. `showSection` then switches by the `hidden` attribute, so a form keeps what was typed
 * while another section shows. `redraw` renders everything from a new list and puts an open form
 * back. No state is kept here: which form is open, and whose it is, is read from `hidden` and
 * `data-reminder`.
 */
import { all } from '../../platform/elements';
import { html, type Markup, on, tap, thisElement } from '../../platform/markup';
import { bottomBar, button, card, choice, emptyState, heading, iconButton } from '../../ui';
import { reminderForm } from './reminderForm';
import type { Reminder } from './reminderService';

/** The list, the add form and the edit forms, of which one is shown at a time. */
export function sections(reminders: readonly Reminder[]): Markup {
  const add = button({ id: 'addreminderbtn', label: 'Add', icon: 'icon-plus', tap: tap('AddReminder') });
  const rows =
    reminders.length > 0 ? reminders.map(reminderRow) : emptyState({ icon: 'icon-bell', text: '' });
  return html`${heading('Set Your Reminder')}
<section id="showalldataid"><div class="ui-screen-body">${rows}</div>${bottomBar(add, { classes: 'button-fix' })}</section>
<section id="adddataid" hidden>${reminderForm()}</section>
<section id="editlist" hidden>${reminders.map((reminder) => reminderForm(reminder))}</section>`;
}

/** No overlay covers the wait for a list, so the user may be writing in a form by now: that one stays as it is. */
export function redraw(page: HTMLElement, reminders: readonly Reminder[]): void {
  const open = page.querySelector<HTMLFormElement>('section:not([hidden]) > form:not([hidden])');
  // Must be read before the page is replaced, because an element that leaves the document loses
  // the focus.
  const focused = document.activeElement;
  page.innerHTML = sections(reminders).toString();
  if (!open) return;
  const id = open.dataset.reminder;
  const fresh = id === undefined ? addForm() : editForm(id);
  // The reminder of an open edit form may be missing from the new list. Its form then has no
  // place, and the page stays at the list.
  if (!fresh) return;
  // The old element itself goes back, not a copy, so typed text and ticks survive.
  fresh.replaceWith(open);
  showSection(id === undefined ? 'adddataid' : 'editlist', id);
  // Only after `showSection`, since an element in a hidden section can't take the focus.
  if (focused instanceof HTMLElement && open.contains(focused)) focused.focus();
}

function reminderRow({ id, title, type, day, date, month, time, status }: Reminder): Markup {
  const isOn = status === '1';
  const when = html`<b>${type}</b>,<b>${day}</b><b>${date}</b><b>${month}</b><br><span class="quiet">Time:-  ${time}</span>`;
  const switched = on('change', 'thisCheckbox', thisElement, id);
  return card(
    html`<div class="gray-row ui-line"><h2 class="ui-grow">${title}</h2>${[
      iconButton({
        icon: 'icon-trash',
        label: 'Delete',
        classes: 'delete-btn',
        tap: tap('deleteRemiander', id),
      }),
      iconButton({
        icon: 'icon-pencil',
        label: 'Edit',
        classes: 'edit-btn',
        tap: tap('editdataAllRemiander', id),
      }),
    ]}</div><div class="ui-line"><div class="ui-grow reminder-when">${when}</div>
<div class="switch-ui ${isOn && 'on'}">${choice({ type: 'switch', label: '', checked: isOn, attributes: html`aria-label="${title}" ${switched}` })}</div></div>`,
    { classes: 'active-window', attributes: html`data-reminder="${id}"` },
  );
}

/**
 * Null once the page has left the document; `refresh` then stops before it asks for a list.
 */
export const reminderPage = (): HTMLElement | null => document.querySelector('.reminder-page');

/** For the edit screen, the id of the reminder whose form shows. */
export function showSection(section: 'showalldataid' | 'adddataid' | 'editlist', id?: string): void {
  for (const other of all('.reminder-page > section')) other.hidden = other.id !== section;
  // Each edit form has a `data-reminder`, so a call without an id hides them all.
  for (const form of all('#editlist > form')) form.hidden = form.dataset.reminder !== id;
  reminderPage()?.closest('.page')?.scrollTo(0, 0);
}

export const addForm = () => document.querySelector<HTMLFormElement>('#adddataid > form');

export const editForm = (id: string) =>
  document.querySelector<HTMLFormElement>(`#editlist > ${ofReminder(id)}`);

export const shownEditForm = () => document.querySelector<HTMLFormElement>('#editlist > form:not([hidden])');

/** A form that isn't open stands hidden, or in a hidden part of the page. */
export const isOpen = (form: HTMLFormElement): boolean => form.isConnected && !form.closest('[hidden]');

/**
 * The class is needed beside the id, because the edit form of the same reminder carries the same
 * `data-reminder`.
 */
export const rowOf = (id: string) => document.querySelector<HTMLElement>(`.active-window${ofReminder(id)}`);

/**
 * An id with a quote in it would break the selector. The escapes are read back inside the quotes,
 * so the match is still with the plain id.
 */
const ofReminder = (id: string): string => `[data-reminder="${CSS.escape(id)}"]`;

/**
 * Sets the look and the state together. Setting `checked` from a script fires no change event, so
 * this doesn't call `thisCheckbox` again. Without a row nothing happens.
 */
export function setSwitch(id: string, isOn: boolean): void {
  const box = rowOf(id)?.querySelector('input');
  box?.closest('.switch-ui')?.classList.toggle('on', isOn);
  if (box) box.checked = isOn;
}
