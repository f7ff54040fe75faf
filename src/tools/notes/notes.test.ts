/*
 * Exercises the note pad as a user would, by clicking what is shown and reading back the screen
 * and the store. Screens follow a tap only after a second, so the helpers move a stopped clock on
 * by 1000 after each click. Every test starts from a fresh phone at noon on 5 March 2024 with the
 * note pad opened, which without notes means the add screen.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { pass, stopTime } from '../../../test/ownTime';
import { type Phone, startPhone } from '../../../test/phone';
import { shown } from '../../../test/screens';
import { byId } from '../../platform/elements';
import { html } from '../../platform/markup';
import { call } from '../../platform/operations';
import { persistent, session } from '../../platform/stores';
import { appendHtml } from '../../shell/appendHtml';
import { onBackKeyDown } from '../../shell/navigation/backKey';
import { gettools } from '../tools';
import { getNotes } from './notes';

let phone: Phone;
const confirm = vi.spyOn(window, 'confirm');

beforeEach(() => {
  phone = startPhone({ definition: '' });
  stopTime();
  // Months count from 0, so 2 is March: the day's key is "2024-3-5" and its heading "5-Mar-2024".
  vi.setSystemTime(new Date(2024, 2, 5, 12));
  // The reset also forgets earlier calls, which the count in the back key test relies on.
  confirm.mockReset().mockReturnValue(true);
  getNotes();
  pass(1000);
});

const texts = (selector: string) => shown(selector).map((element) => element.textContent?.trim());
const field = () => shown('textarea')[0] as HTMLTextAreaElement;

function press(selector: string, at = 0): void {
  shown(selector)[at]!.click();
  pass(1000);
}

/**
 * Writes into whichever text area is open, and opens the add screen only when there is none. On an
 * edit screen it therefore changes that note.
 */
function add(message: string): void {
  if (!field()) press('.note-page-heading');
  field().value = message;
  press('.note-done');
}

test('The first note is written at the first level, and stored once however often Done is tapped', () => {
  expect([session.get('pageLevel'), persistent.get('notesCount')]).toEqual(['1', '0']);
  add('  ');
  expect(phone.dialogs().join()).toContain('Please enter message.');
  phone.press('OK');
  field().value = ' Milk ';
  call('saveNotes');
  // The first call has disabled the field for the second in which it still stands, so this one
  // finds nothing to save. Otherwise the count would be 2.
  call('saveNotes');
  pass(1000);
  expect([persistent.get('totalNote'), persistent.get('notesCount'), phone.dialogs()]).toEqual([
    '{"2024-3-5":[{"message":"Milk","id":0}]}',
    '1',
    [],
  ]);
  expect(texts('.note-date')).toEqual(['5-Mar-2024']);
});

test('A note comes back whole, whatever it holds', () => {
  // Holds the separator of a handle, the signs that replace blanks and line breaks, and a closing
  // tag. The handle is cut only at its first two separators, so id and day are still found.
  const message = `a  @@##@@ b @!!@#\n\n####@@#### </textarea><b>"it's" \\ $& ☕ قهوة`;
  add(message);
  press('.note-listing');
  expect(texts('.note-text')).toEqual([message]);
  press('.note-page-footer button', 1);
  expect(phone.calls.at(-1)).toMatchObject({ name: 'shareNotes', args: [message] });
  press('.note-page-footer button', 2);
  expect(field().value).toBe(message);
  // The parser swallows one leading line break, which the edit screen makes up for with its own.
  // The blank at the end stays too, as only a new note is trimmed.
  field().value = `\n${message} `;
  press('.note-done');
  press('.note-listing');
  press('.note-page-footer button', 2);
  expect(field().value).toBe(`\n${message} `);
});

test('Notes stay with their day, and their ids start anew only when the last has gone', () => {
  const remove = (at: number) => {
    press('.note-listing', at);
    press('.note-page-footer button');
  };
  add('One');
  // The clock goes back to January, yet this day is listed below March because it was stored
  // later.
  vi.setSystemTime(new Date(2024, 0, 9));
  add('Two');
  vi.setSystemTime(new Date(2024, 2, 5));
  add('Three');
  expect(texts(':is(.note-date, .note-listing)')).toEqual([
    '5-Mar-2024',
    'One',
    'Three',
    '9-Jan-2024',
    'Two',
  ]);
  // The rows are One, Three, Two, so this removes Two and its day, and the next call removes One.
  // Three keeps id 2 and the count stays 3, so the next note can't share an id.
  remove(2);
  remove(0);
  expect([texts(':is(.note-date, .note-listing)'), persistent.get('notesCount')]).toEqual([
    ['5-Mar-2024', 'Three'],
    '3',
  ]);
  // A refusal leaves the note's screen open, so the next press reaches its delete button directly.
  confirm.mockReturnValueOnce(false);
  remove(0);
  expect(texts('.note-text')).toEqual(['Three']);
  press('.note-page-footer button');
  expect([persistent.get('totalNote'), persistent.get('notesCount'), field().id]).toEqual([
    '{}',
    '0',
    'notevalue',
  ]);
});

test('An edit that is emptied leaves the note as it was', () => {
  add('Milk');
  press('.note-listing');
  press('.note-page-footer button', 2);
  field().value = '';
  press('.note-done');
  expect(phone.dialogs().join()).toContain('Please enter message.');
  expect(persistent.get('totalNote')).toContain('"Milk"');
});

test('A full store refuses a note and an edit: the text stays, and so does what was saved', () => {
  const long = 'x'.repeat(2000);
  const store = Storage.prototype.setItem;
  const full = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(function (
    this: Storage,
    key,
    value,
  ) {
    // Short values such as the count still fit; a pad with the long text does not. So `addNote`
    // gets its count stored, fails on the pad, and has to put the count back to 0.
    if (value.length > long.length) throw new DOMException('Full', 'QuotaExceededError');
    store.call(this, key, value);
  });
  onTestFinished(() => full.mockRestore());
  const refuse = () => {
    add(long);
    expect([phone.dialogs().join(), field().value]).toEqual([expect.stringContaining('no space left'), long]);
    phone.press('OK');
  };
  refuse();
  expect([persistent.get('totalNote'), persistent.get('notesCount')]).toEqual([null, '0']);
  add('Milk');
  press('.note-listing');
  press('.note-page-footer button', 2);
  // The edit screen is open now, so the same helper tries to change Milk instead of adding a note.
  refuse();
  expect(persistent.get('totalNote')).toBe('{"2024-3-5":[{"message":"Milk","id":0}]}');
});

test('The back key offers to save a note and an edit', () => {
  byId<HTMLTextAreaElement>('notevalue')!.value = 'Milk';
  onBackKeyDown();
  pass(1000);
  press('.note-listing');
  press('.note-page-footer button', 2);
  field().value = 'Oat milk';
  onBackKeyDown();
  pass(1000);
  expect([texts('.note-listing'), confirm.mock.calls.length]).toEqual([['Oat milk'], 2]);
});

test('A note and an edit that are left half-written for another page are there on return, until they are saved', () => {
  const leaveAndReturn = () => {
    appendHtml(html`another page`, '', 1);
    getNotes();
    pass(1000);
  };
  field().value = 'Mi';
  leaveAndReturn();
  expect(field().value).toBe('Mi');
  add('Milk');
  press('.note-listing');
  press('.note-page-footer button', 2);
  field().value = 'Oat mi';
  leaveAndReturn();
  // The second round shows that a restored text counts as unsaved again: it still differs from
  // what the field was drawn with.
  leaveAndReturn();
  expect(field().value).toBe('Oat mi');
  press('.note-done');
  leaveAndReturn();
  expect(texts('.note-listing')).toEqual(['Oat mi']);
});

test('Who goes back before the next screen has come finds the notes as they are stored', () => {
  // No time passes between the tap and the back key, so the screen beneath must already have been
  // brought up to date.
  const backAtOnce = (button: string, at = 0) => {
    shown(button)[at]!.click();
    onBackKeyDown();
    pass(1000);
  };
  add('Milk');
  press('.note-page-heading');
  field().value = 'Tea';
  backAtOnce('.note-done');
  expect(texts('.note-listing')).toEqual(['Milk', 'Tea']);
  press('.note-listing');
  press('.note-page-footer button', 2);
  field().value = 'Oat milk';
  backAtOnce('.note-done');
  expect(texts('.note-text')).toEqual(['Oat milk']);
  backAtOnce('.note-page-footer button');
  expect(texts('.note-listing')).toEqual(['Tea']);
});

test('Back leads from a note to the list, and from there to the tools that it was opened from', () => {
  phone = startPhone({
    definition:
      '<pocketTools indexval="0"><toolsId>notes,torch</toolsId><toolsNewId>Notes,Torch</toolsNewId></pocketTools>',
  });
  persistent.set('notesCount', '1');
  persistent.set('totalNote', '{"2024-3-5":[{"message":"Milk","id":0}]}');
  gettools(0);
  pass(1000);
  press('.audio_list');
  press('.note-listing');
  press('.note-page-footer button', 2);
  press('.note-done');
  // Notes whether each page is shown before going back from it. Saving redraws the list at its old
  // level, so one step back reaches the tools instead of the note or its edit screen, and the
  // second step must not leave the app.
  const roads = ['.note-listing', '.audio_list'].map((selector) => {
    const isThere = shown(selector).length > 0;
    onBackKeyDown();
    pass(1000);
    return isThere;
  });
  expect([roads, phone.calls.some(({ name }) => name === 'exitApp')]).toEqual([[true, true], false]);
});
