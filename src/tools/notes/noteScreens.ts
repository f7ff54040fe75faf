/*
 * Turns the stored notes, or one note's handle and text, into markup for the list, add, view and
 * edit screens. Nothing here writes to the store or draws: buttons and rows carry taps that name
 * an operation, and the caller places the returned markup. A handle made for a row in the list is
 * passed on through the view and edit screens, so a later tap still finds its note.
 */
import { text } from '../../catalogue/quorvel_language';
import { type Content, html, type Markup, tap } from '../../platform/markup';
import { button, card, iconButton, row, screen, subheading } from '../../ui';
import { dateFormate, handleOf, type Note, readNotes } from './notePad';

export function listScreen(): Markup {
  // Days stand in the order in which they were first stored, not by date, since a key such as
  // "2024-3-5" keeps its place of insertion.
  const days = Object.entries(readNotes()).map(([day, notes]) => [
    subheading(html`<bdi dir="ltr">${dateFormate(day)}</bdi>`, { classes: 'note-date' }),
    card(notes.map((note) => noteRow(day, note))),
  ]);
  const add = button({
    label: text.add_new_notes,
    icon: 'icon-plus',
    classes: 'note-page-heading',
    tap: tap('addNotes'),
  });
  return page([add, html`<div class="note-page-text">${days}</div>`]);
}

const noteRow = (day: string, note: Note): Markup =>
  row({ classes: 'note-listing', title: note.message, tap: tap('viewNotes', handleOf(day, note)) });

export const addScreen = (): Markup =>
  writingScreen(
    tap('saveNotes'),
    html`<textarea id="notevalue" dir="auto" placeholder="${text.placeholder_enter_text_here_notes}"></textarea>`,
  );

// The parser drops a line break that comes first in a text area.
export const editScreen = (handle: string, message: string): Markup =>
  writingScreen(
    tap('editNotes', handle),
    html`<textarea id="notevalueedit" dir="auto">\n${message}</textarea>`,
  );

/** "Done" stands above the text, where the keyboard can't cover it. */
const writingScreen = (done: Markup, field: Markup): Markup =>
  page([
    html`<div class="note-page-heading">${button({ label: text.done_notes, icon: 'icon-ok', compact: true, classes: 'note-done', tap: done })}</div>`,
    field,
  ]);

/**
 * The pencil calls `addNotes` as the plus button does; the handle alone turns it into an edit.
 */
export const viewScreen = (handle: string, message: string): Markup =>
  page(
    card(html`<div class="note-text" dir="auto">${message}</div>`),
    html`<div class="note-page-footer">${[
      control('icon-trash', text.delete_notes, tap('deleteNotes', handle)),
      control('icon-share', text.share_notes, tap('shareNotes', handle)),
      control('icon-pencil', text.edit_notes, tap('addNotes', handle)),
    ]}</div>`,
  );

const control = (icon: string, label: string, does: Markup): Markup =>
  iconButton({ icon, label, text: label, tap: does });

const page = (content: Content, bottom?: Markup): Markup => screen({ classes: 'note-page', bottom }, content);
