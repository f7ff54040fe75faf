/*
 * Draws an appointment form from the owner's settings and reads it back for sending.
 * `drawAppointment` only names the operations for date, time and sending; those find the fields
 * later by their ids, as `readAppointment` does through `FIELDS`. An id changed in one place must
 * therefore change in the other. The class `portrait` is set at drawing and kept up to date when
 * the phone turns.
 */
import { type TextName, text } from '../../catalogue/quorvel_language';
import { textIn } from '../../platform/definition';
import { all } from '../../platform/elements';
import { onTurn, orientation } from '../../platform/hostEvents';
import { type Content, html, type Markup, raw, tap } from '../../platform/markup';
import { session } from '../../platform/stores';
import { state } from '../../shell/state';
import { heading, labelled, pickedControl } from '../fields/fieldMarkup';
import { control } from '../fields/shownControls';
import { IsNumeric1, validateForm1 } from '../fields/textChecks';

/** What differs between the two appointment forms. */
interface AppointmentForm {
  id: string;
  /** The operation that asks for the date. */
  date: 'show' | 'show1';
  /** Stands beside the time. */
  besideTime?: Content;
  /** Further fields. */
  more: Content;
  send: 'postValueToServer' | 'postAppointmentDataNew';
}

/** An appointment form with the app owner's texts. */
export function drawAppointment(settings: Element, form: AppointmentForm): Markup {
  // One trimmed text serves as both the visible label and the `aria-label`, so the two can't
  // differ.
  const label = (name: string) => textIn(settings, name).trim();
  const line = (id: string, name: string, type: string, autocomplete: string) =>
    labelled(
      label(name),
      true,
      html`<input type="${type}" autocomplete="${autocomplete}" id="${id}" aria-label="${label(name)}">`,
    );
  // For values chosen in a picker: `open` is the tap that starts it.
  const picked = (id: string, name: string, open: Markup, icon: string) =>
    labelled(label(name), true, pickedControl(html`id="${id}" aria-label="${label(name)}"`, open, icon));
  return html`<div id="${form.id}" class="appointment booking ${isUpright() && 'portrait'}" style="color:${session.get('pageTextColor')}">
${heading(label('appointmentheader'))}
<p>${label('fieldreqtext')}</p>
<div class="booking-fields">
${picked('txtDate', 'appdate', tap(form.date), 'icon-calendar')}
<div class="booking-time">${picked('txtTime', 'apptime', tap('time'), 'icon-clock')}${form.besideTime}</div>
${line('txtName', 'appname', 'text', 'name')}${line('txtEmail', 'appemail', 'email', 'email')}
${line('txtPhone', 'appphone', 'tel', 'tel')}${form.more}
</div>
<button type="button" class="ui-btn" ${raw(state.primaryColor)} ${tap(form.send)}>${label('appconfirm')}</button>
</div>`;
}

/**
 * 0 and 180 are upright; 90 and -90 leave a remainder and are not.
 */
const isUpright = (): boolean => orientation() % 180 === 0;

// Registered once, on loading. The forms are looked up at each turn, so one drawn later needs no
// listener of its own.
onTurn(() => {
  // The second argument sets the class instead of flipping it, so a repeated event changes
  // nothing.
  for (const form of all('.booking')) form.classList.toggle('portrait', isUpright());
});

/**
 * The fields of the form on screen and what they hold, in the order in which it is sent, with the first that can't be
 * sent so.
 */
export function readAppointment(clean: (value: string) => string) {
  // A field that isn't on screen drops out, and the values after it move up. Cleaning comes before
  // the check, so the value that was checked is the one returned.
  const found = FIELDS.flatMap(([id, isRight, message]) => {
    const field = control(id);
    if (!field) return [];
    const value = clean(field.value);
    return [{ field, value, message: isRight(value) ? null : text[message] }];
  });
  // `fields` and `values` match by position, which callers use to put values back. `mistake` is
  // the first in the order of `FIELDS`, or undefined when all are right.
  return {
    fields: found.map(({ field }) => field),
    values: found.map(({ value }) => value),
    mistake: found.find(({ message }) => message !== null),
  };
}

/**
 * A space counts as filled unless `clean` has removed it.
 */
const isFilled = (value: string): boolean => value !== '';
/**
 * Counts characters after cleaning: "5550100" has seven and is refused.
 */
const isPhone = (value: string): boolean => IsNumeric1(value) && value.length >= 8;

/**
 * The order here is the order of sending and decides which mistake is told first.
 */
const FIELDS: readonly (readonly [id: string, isRight: (value: string) => boolean, message: TextName])[] = [
  ['txtDate', isFilled, 'dateblank_ment'],
  ['txtTime', isFilled, 'timeblank_ment'],
  ['txtName', isFilled, 'nameblank_ment'],
  ['txtEmail', validateForm1, 'enteravalidmailaaaddress_ment'],
  ['txtPhone', isPhone, 'pleaseprovideavalidphonenumber_ment'],
  ['txtRemark', isFilled, 'remark_ment'],
];
