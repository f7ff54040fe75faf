import { childrenIn } from '../platform/definition';
import { exposeValues } from '../platform/operations';

/**
 * What the forms keep between drawing, filling and sending. One set serves all of them, because one form is open at
 * a time. The host and other modules use the values by these names.
 */
export const formState = {
  // The custom form's fields, by their numbers
  customElementsType: [] as string[],
  customElementsLabel: [] as (string | undefined)[],
  /** 1 for a field that has to be filled. */
  customElementsMandatory: [] as number[],
  customElementsValue: [] as (string | undefined)[],

  /** The section of the list or form on screen, its `indexval` and the id by which the service knows its forms. */
  currentFormSection: null as Element | null,
  globalIndex: '' as number | '',
  formbuilderPageId: '',
  submissionErrorMsg: '',
  submissionSuccessMsg: '',
  mailHeadingText: '',

  // Attachments (attachments.ts)
  /** How many attachment fields the form has, whether or not files were picked. */
  uploadFileCount: 0,
  /** The paths of the picked files, each followed by a comma. */
  globalExactPath: '',
  /** The path picked last. */
  globalimageurl: '',

  /** The date that was accepted last, in any form. */
  ApointDate: '',

  // The weekly schedule (weeklySchedule.ts), by the weekdays from Sunday; the lists are empty while there is none
  /** 1 while there is one. */
  appointmentShedule: 0,
  /** "0" when the day is closed. */
  appointOnOff: [] as string[],
  /** As "9-00-AM". */
  appointmentStartTimeArray: [] as string[],
  appointmentEndTimeArray: [] as string[],
};

/** A page of the form builder. It becomes that of `formState` only when something of it is drawn. */
export type FormSection = Pick<typeof formState, 'currentFormSection' | 'globalIndex' | 'formbuilderPageId'>;

export function shownSection(): FormSection {
  const { currentFormSection, globalIndex, formbuilderPageId } = formState;
  return { currentFormSection, globalIndex, formbuilderPageId };
}

export const useSection = (section: FormSection): void => void Object.assign(formState, section);

/** The forms that a section can hold, by their elements. */
export type FormKind = 'custom' | 'appointment' | 'quote';

/** The settings of one of a section's forms. */
export const formIn = (section: FormSection, kind: FormKind): Element | undefined =>
  childrenIn(section.currentFormSection, kind)[0];

exposeValues(formState);
