/** The form that adds a reminder, and the same for changing one. Their controls are found by name. */
import { all } from '../../platform/elements';
import { html, type Markup, on, tap, thisElement } from '../../platform/markup';
import { actions, button, card, choice, field, fieldName, iconButton, selectField } from '../../ui';
import type { Draft, Reminder } from './reminderService';

/**
 * Lower case, because `schedule` lowers the stored days before it compares them with these. The
 * length counts too: `readForm` takes as many ticked boxes as there are entries for the whole
 * week.
 */
const DAYS = ['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday', 'sunday'];
const MONTHS = 'january february march april may june july august september october november december'.split(
  ' ',
);
/**
 * The texts "1" to "31", without a zero in front: index 0 gives "1" and index 30 gives "31".
 */
const DATES = Array.from({ length: 31 }, (_, at) => String(at + 1));

/** The type, its label, its id, and what its option calls in the add form and in an edit form. */
const TYPES = [
  ['daily', 'Daily', 'dailyid', 'myFunctionshowday', 'myFunctionshowdaylist'],
  ['monthly', 'Month', 'monthlyid', 'myFunctionshowmonths', 'myFunctionshowmonthlist'],
  ['yearly', 'Yearly', 'yearlyid', 'myFunctionshowyear', 'myFunctionshowyearlist'],
] as const;

/** Without a reminder, the add form. */
export function reminderForm(stored?: Reminder): Markup {
  // An id stays with the add form; those of the edit forms end in their reminder's.
  const control = (name: string, more?: Markup) => ({
    id: stored ? `${name}-${stored.id}` : name,
    attributes: html`name="${name}" ${more}`,
  });
  const contacts = tap(stored ? 'doContactPickerEdit' : 'doContactPicker');
  // `return false` keeps the Enter key from submitting the form and loading the page anew; sending
  // goes through the tap on Submit alone. An edit form starts hidden and carries its reminder's id
  // in `data-reminder`, by which `editForm` and `showSection` find it. The add form has neither.
  return html`<form class="reminder-form" onsubmit="return false" ${stored && html`data-reminder="${stored.id}" hidden`}>${[
    stored && html`<input type="hidden" readonly name="reminderId" value="${stored.id}">`,
    field({
      ...control('txttitle'),
      label: 'Title',
      placeholder: 'Title (ex. Name)',
      required: true,
      value: stored?.title,
    }),
    html`<div class="reminder-phone">${[
      field({
        ...control('txtphonenumber'),
        classes: 'contact',
        type: 'tel',
        label: 'Phone Number',
        placeholder: 'Phone Number',
        required: true,
        value: stored?.phone,
      }),
      iconButton({ icon: 'icon-contacts', label: 'Contacts', classes: 'contac-btn', tap: contacts }),
    ]}</div>`,
    field({
      ...control('txtmessage'),
      type: 'textarea',
      label: 'Message',
      placeholder: 'Message...',
      required: true,
      value: stored?.message,
    }),
    schedule(control, stored),
    html`<div class="ui-pair">${[
      // The service takes an after date only with a new reminder.
      field({
        ...control('remianderDateafter', stored && html`readonly`),
        type: 'date',
        label: 'After Date/Time!',
        placeholder: 'Date',
        value: stored?.afterDate,
      }),
      field({
        ...control('remianderTime'),
        type: 'time',
        label: 'Reminder Time!',
        placeholder: 'time',
        required: true,
        value: stored?.time,
      }),
    ]}</div>`,
    choice({ ...control('repeats'), label: 'Repeate!', checked: stored?.repeat === '1' }),
    actions(
      button({
        label: 'Submit',
        tap: stored ? tap('updatedataAllRemiander', stored.id) : tap('sendDataMessage'),
      }),
      button({
        label: 'Cancel',
        plain: true,
        tap: stored ? tap('CancelRemiander', stored.id) : tap('CancelRemiandermain'),
      }),
    ),
  ]}</form>`;
}

/**
 * The shape of the `control` helper in `reminderForm`, handed down so that ids in the schedule get
 * the same ending as the rest of their form.
 */
type Control = (name: string) => { id: string; attributes: Markup };

/** The choice of the type, above a pane for each. */
function schedule(control: Control, stored?: Reminder): Markup {
  // Empty for the add form, and then no radio is checked, since no entry of `TYPES` is empty.
  const chosen = stored?.type.toLowerCase() ?? '';
  // "Monday,Friday" gives `monday` and `friday` and ticks these two boxes. "Everyday" ticks only
  // the box of that name, not the seven days.
  const days = stored?.day.toLowerCase().split(',') ?? [];
  const options = TYPES.map(([type, label, id, inAddForm, inEditForm]) => {
    const attributes = on('change', stored ? inEditForm : inAddForm, thisElement);
    // The name `type` is the same in all forms. Radios group within their own form, so a choice in
    // one leaves the others alone; only the ids must differ.
    const radio = choice({
      id: control(id).id,
      type: 'radio',
      name: 'type',
      value: type,
      label,
      checked: type === chosen,
      attributes,
    });
    return html`<div class="radio-ui ${type === chosen && 'on'}">${radio}</div>`;
  });
  // While the type is empty the daily pane shows. Hiding a pane doesn't take its controls out of
  // the form, so `readForm` has to pick by type what it sends.
  const pane = (type: string, id: string, content: Markup[]) =>
    html`<div id="${control(id).id}" class="ui-pair" data-pane="${type}" ${type !== (chosen || 'daily') && html`hidden`}>${content}</div>`;
  // Only the label of wednesday is written differently; the value stays the word from `DAYS`, on
  // which the comparison rests.
  const dayBox = (day: string) =>
    choice({
      name: 'day',
      value: day,
      label: day === 'wednesday' ? 'Wednessday' : capital(day),
      checked: days.includes(day),
    });
  // The monthly and the yearly pane each have a date of their own name, and both start from the
  // stored one. `readForm` takes the one that belongs to the type.
  const date = (name: string) =>
    selectField({ ...control(name), label: 'Date', options: DATES, value: stored?.date });
  const months = MONTHS.map((value) => ({ value, label: capital(value) }));
  // `everyday` is added here and not in `DAYS`, whose length must stay that of a week.
  return card([
    html`<div id="${control('selecttypeid').id}">${fieldName({ label: 'Select Type:' })}<div class="reminder-types">${options}</div></div>`,
    pane('daily', 'dayid', [...DAYS, 'everyday'].map(dayBox)),
    pane('monthly', 'monthid', [date('dateidmonth')]),
    pane('yearly', 'yearid', [
      date('dateid'),
      selectField({
        ...control('month'),
        label: 'Month',
        options: months,
        value: stored?.month.toLowerCase(),
      }),
    ]),
  ]);
}

const capital = (word: string): string => word.charAt(0).toUpperCase() + word.slice(1);

/**
 * Shows the pane whose `data-pane` equals the type and hides the others. The empty type has no
 * pane and would hide them all, which is why `AddReminder` falls back to `daily`.
 */
export function showPane(form: Element, type: string): void {
  for (const pane of all('[data-pane]', form)) pane.hidden = pane.dataset.pane !== type;
}

/** Each type sends its own part of the schedule; without a type, the days and the yearly date go. */
export function readForm(form: HTMLFormElement): Draft {
  // Unticked boxes and radios are left out of the data, but controls in a hidden pane are in it.
  const data = new FormData(form);
  const value = (name: string) => String(data.get(name) ?? '');
  const type = value('type');
  const days = data.getAll('day');
  // Seven ticked days count as "Everyday" even without that box, and the box wins over single days
  // ticked beside it. Monday and friday alone go as "monday,friday".
  const isEveryday = days.includes('everyday') || days.length === DAYS.length;
  const hasYearlyDate = type === 'yearly' || type === '';
  // A monthly reminder on the 5th gives `date` "5" and an empty `day` and `month`, whatever the
  // hidden panes hold. `closeForm` compares two of these results as JSON, so an unchanged form has
  // to give the same texts in the same order.
  return {
    title: value('txttitle'),
    phone: value('txtphonenumber'),
    message: value('txtmessage'),
    type,
    day: type === 'daily' || type === '' ? (isEveryday ? 'Everyday' : days.join()) : '',
    date: hasYearlyDate ? value('dateid') : type === 'monthly' ? value('dateidmonth') : '',
    month: hasYearlyDate ? value('month') : '',
    afterDate: value('remianderDateafter'),
    time: value('remianderTime'),
    repeat: data.has('repeats') ? '1' : '0',
  };
}
