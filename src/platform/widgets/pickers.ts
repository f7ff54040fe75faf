import { openDialog } from '../dialogs';
import { twoDigits } from '../digits';
import { html } from '../markup';

/** Texts of the two buttons, and what screen readers call the field. */
interface PickerTexts {
  name: string;
  ok: string;
  cancel: string;
}

/**
 * Asks for a date, answered as the start of that day. `past` tells whether days before today are offered; one that
 * is typed all the same is for the caller to refuse. A date that was cleared counts as "cancel".
 */
export async function pickDate({
  start,
  past,
  ...texts
}: { start: Date; past: boolean } & PickerTexts): Promise<Date | 'cancel'> {
  const value = await pick('date', dayText(start), past ? '' : dayText(new Date()), texts);
  const [year, month, day] = value.split('-').map(Number);
  return value === '' ? 'cancel' : new Date(year as number, (month as number) - 1, day);
}

/** Asks for a time of day, answered in the form "h:mm AM" or "h:mm PM". */
export async function pickTime({ start, ...texts }: { start: Date } & PickerTexts): Promise<string> {
  const value = await pick(
    'time',
    `${twoDigits(start.getHours())}:${twoDigits(start.getMinutes())}`,
    '',
    texts,
  );
  const [hour = '', minute] = value.split(':');
  return value === '' ? 'cancel' : `${Number(hour) % 12 || 12}:${minute} ${Number(hour) < 12 ? 'AM' : 'PM'}`;
}

/** Shows the web view's own field in a dialog; its value, empty when the dialog was left. */
function pick(
  type: 'date' | 'time',
  value: string,
  min: string,
  { name, ok, cancel }: PickerTexts,
): Promise<string> {
  return new Promise((resolve) => {
    const dialog = openDialog(
      html`<input aria-label="${name}" type="${type}" value="${value}" min="${min}" style="${FIELD}">`,
      [cancel, ok],
      (button) => resolve(button === 2 ? field.value : ''),
    );
    const field = dialog.querySelector('input') as HTMLInputElement;
    // A finger gets the phone's calendar or clock at once; beside a mouse it would lie over the buttons.
    if (matchMedia('(pointer: coarse)').matches) showPicker(field);
  });
}

function showPicker(field: HTMLInputElement): void {
  try {
    field.showPicker();
  } catch {
    // An older web view, or no tap has led here: the field opens it.
  }
}

const FIELD =
  'width:100%;min-height:52px;padding:0 12px;border:1px solid #8a8494;border-radius:8px;background:#fff;color:inherit;font:20px system-ui,sans-serif';

/** The day as a date field holds it. */
const dayText = (date: Date): string =>
  `${String(date.getFullYear()).padStart(4, '0')}-${twoDigits(date.getMonth() + 1)}-${twoDigits(date.getDate())}`;
