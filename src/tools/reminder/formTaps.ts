/** What the controls within a reminder's form do. */
import { pickContact } from '../../platform/device/contacts';
import { plainDigits } from '../../platform/digits';
import { all } from '../../platform/elements';
import { expose } from '../../platform/operations';
import { showPane } from './reminderForm';
import { addForm, shownEditForm } from './reminderScreen';

declare module '../../platform/operations' {
  interface Operations {
    doContactPicker: () => Promise<void>;
    doContactPickerEdit: () => Promise<void>;
    thisRadio: typeof thisRadio;
    myFunctionshowday: typeof chooseType;
    myFunctionshowmonths: typeof chooseType;
    myFunctionshowyear: typeof chooseType;
    myFunctionshowdaylist: typeof chooseType;
    myFunctionshowmonthlist: typeof chooseType;
    myFunctionshowyearlist: typeof chooseType;
  }
}

/** An option knows its type and its form, so one step serves all six. */
function chooseType(option: HTMLElement): void {
  // The radio's own form is passed on, so the add form and an edit form each switch their own
  // pane.
  const radio = radioOf(option);
  if (radio?.form) showPane(radio.form, radio.value);
  thisRadio(option);
}

/**
 * Setting `checked` from code fires no change event, so the "on" class is moved by hand. The
 * search stays within the radio's form and leaves the choice in other forms alone.
 */
function thisRadio(option: HTMLElement): void {
  const radio = radioOf(option);
  if (!radio?.form) return;
  radio.checked = true;
  for (const other of all('.radio-ui', radio.form)) other.classList.toggle('on', other.contains(radio));
}

const radioOf = (option: HTMLElement) => option.closest('.radio-ui')?.querySelector('input');

/** Adds a contact's first number to the phone field: its digits, without a leading 0 or 1. */
async function addContact(form: HTMLFormElement | null): Promise<void> {
  // A failed pick is logged and yields undefined, which ends as an empty number and leaves the
  // field untouched.
  const contact = await pickContact().catch((error) => console.info(`No contact was picked: ${error}`));
  // Digits are made plain first, because `\D` would drop Arabic ones: "+1 (٥٥٥) ٠١٠-٠١٩٩" becomes
  // 15550100199, then 5550100199. Just one leading digit goes.
  const number = plainDigits(contact?.phones[0] ?? '')
    .replace(/\D/g, '')
    .replace(/^[01]/, '');
  const field = form?.querySelector<HTMLInputElement>('.contact');
  if (number && field) field.value = field.value ? `${field.value},${number}` : number;
}

expose({
  // The form is looked up before the picker opens, so the number goes to the form that was tapped.
  doContactPicker: () => addContact(addForm()),
  doContactPickerEdit: () => addContact(shownEditForm()),
  thisRadio,
  myFunctionshowday: chooseType,
  myFunctionshowmonths: chooseType,
  myFunctionshowyear: chooseType,
  myFunctionshowdaylist: chooseType,
  myFunctionshowmonthlist: chooseType,
  myFunctionshowyearlist: chooseType,
});
