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

  /** The page section whose forms are open, its `indexval` and the id by which the service knows its forms. */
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

  // Appointments: what the date and time pickers have to know of each other
  /** For each weekday from Sunday: "0" when it is closed. */
  appointOnOff: [] as string[],
  dateOfAppointment: '',
  ApointDate: '',
  /** The weekday that was picked last, accepted or refused. */
  dayNameIndex: undefined as number | undefined,
  ApointTime: '',
};

exposeValues(formState);
