/** The note pad. The back key offers to save what is being written: `state` tells it which screen that is. */
import { text } from '../../catalogue/quorvel_language';
import { byId } from '../../platform/elements';
import { toaster } from '../../platform/host';
import type { Markup } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { keptText, persistent } from '../../platform/stores';
import { alertPopUp } from '../../shell/alerts';
import { appendHtml } from '../../shell/appendHtml';
import { restoreLanguage } from '../../shell/language';
import type { ContainerNumber } from '../../shell/navigation/screens';
import { nextLevel } from '../../shell/navigation/way';
import { state } from '../../shell/state';
import { inASecond } from '../toolScreen';
import { addNote, changeNote, dateFormate, dateReturn, hasNotes, noteOf, removeNote } from './notePad';
import { addScreen, editScreen, listScreen, viewScreen } from './noteScreens';

declare module '../../platform/operations' {
  interface Operations {
    getNotes: typeof getNotes;
    addNotes: typeof addNotes;
    viewNotes: typeof viewNotes;
    deleteNotes: typeof deleteNotes;
    shareNotes: typeof shareNotes;
    dateFormate: typeof dateFormate;
    dateReturn: typeof dateReturn;
  }
}

declare module '../../platform/host' {
  interface HostMethods {
    shareNotes(message: string): void;
  }
}

/** The list, or the add screen while there is no note. A note that was left half-written stands there again. */
export function getNotes(): void {
  restoreLanguage();
  if (keptText('notesCount') === '') persistent.set('notesCount', '0');
  const unsaved = writing && !writing.field.disabled && isChanged(writing.field) ? writing : undefined;
  inASecond(() => {
    drawFirst();
    if (!unsaved) return;
    if (hasNotes()) drawWriting(unsaved.handle);
    if (writing) writing.field.value = unsaved.field.value;
  });
}

/** The field that was drawn last, and the note that it changes. Its text outlasts the screen. */
let writing: { field: HTMLTextAreaElement; handle: string } | undefined;

const isChanged = ({ value, defaultValue }: HTMLTextAreaElement): boolean =>
  value.trim() !== '' && value !== defaultValue;

/** The holders of the list, and of what opens above it. */
const [LIST, NOTE, EDIT] = [2, 3, 4] as const;

/** Where the list stands, or the add screen in its place. */
let listLevel = 1;

function drawFirst(level?: number): void {
  if (hasNotes()) draw(listScreen(), LIST, level);
  else drawWriting('', level);
}

/** The add screen; with a handle, the edit screen of that note. */
function addNotes(handle = ''): void {
  inASecond(() => drawWriting(handle));
}

function drawWriting(handle: string, level?: number): void {
  Object.assign(state, { addnotesflag: handle === '', editnotesflag: handle !== '', editid: handle });
  if (handle) draw(editScreen(handle, messageOf(handle)), EDIT, level);
  else draw(addScreen(), hasNotes() ? NOTE : LIST, level);
  const field = byId<HTMLTextAreaElement>(handle ? 'notevalueedit' : 'notevalue');
  writing = field ? { field, handle } : undefined;
}

function viewNotes(handle: string): void {
  Object.assign(state, { addnotesflag: false, editnotesflag: false, editid: '' });
  document.getElementById('contentHolder3')?.replaceChildren();
  inASecond(() => draw(viewScreen(handle, messageOf(handle)), NOTE));
}

function saveNotes(): void {
  const field = openField('notevalue');
  if (!field) return;
  const message = field.value.trim();
  if (message === '') askForMessage();
  else if (addNote(message)) endWriting(field);
  else tellNotSaved();
}

/** Unlike a new note, a changed one keeps the blanks around it. */
function editNotes(handle: string): void {
  const field = openField('notevalueedit');
  if (!field) return;
  if (field.value === '') askForMessage();
  else if (changeNote(handle, field.value)) {
    refreshBelow(NOTE, viewScreen(handle, messageOf(handle)));
    endWriting(field);
  } else tellNotSaved();
}

/** Nothing once its text is saved. */
function openField(id: string): HTMLTextAreaElement | null {
  const field = byId<HTMLTextAreaElement>(id);
  return field?.disabled ? null : field;
}

const askForMessage = (): void => alertPopUp(text.alert_notes, text.alert_enter_msg_notes);

/** The text stays in its field, to be shortened or copied. */
const tellNotSaved = (): void => alertPopUp(text.alert_notes, text.not_saved_notes);

/** The screen stays for a second, in which neither "Done" nor the back key may save the text again. */
function endWriting(field: HTMLTextAreaElement): void {
  field.value = '';
  field.disabled = true;
  returnToList();
}

function returnToList(): void {
  refreshBelow(LIST, listScreen());
  inASecond(() => drawFirst(listLevel));
}

/** Who goes back before the next screen has come finds the earlier one as the note is stored now. */
function refreshBelow(holder: number, screen: Markup): void {
  const below = document.querySelector(`.page:not(.shown) > #contentHolder${holder}`);
  if (below?.querySelector('.note-page')) below.innerHTML = screen.toString();
}

function deleteNotes(handle: string): boolean {
  if (!window.confirm('Do you want to delete ?')) return false;
  removeNote(handle);
  returnToList();
  return true;
}

function shareNotes(handle: string): void {
  toaster.shareNotes(messageOf(handle));
}

const messageOf = (handle: string): string => noteOf(handle)?.message ?? '';

function draw(screen: Markup, holder: ContainerNumber, level = nextLevel(`#contentHolder${holder}`)): void {
  if (holder === LIST) listLevel = level;
  document.getElementById(`contentHolder${holder}`)?.classList.add('whitestbg');
  appendHtml(screen, holder, level);
}

expose({
  getNotes,
  addNotes,
  saveNotes,
  viewNotes,
  editNotes,
  deleteNotes,
  shareNotes,
  dateFormate,
  dateReturn,
});
