import { hideBusy, hideBusyAfter, showBusy } from '../../platform/busy';
import { activePage } from '../../platform/pages';
import { askService, type ServiceCall } from '../../platform/service';
import { persistent } from '../../platform/stores';
import { stayingHere } from '../../platform/visits';
import { RequestError } from '../../platform/web';
import type { FormField } from '../fields/formFields';
import { formState } from '../formState';

/** After this time (ms) a service that stays silent won't answer any more. */
export const LONGEST_REQUEST = 30_000;
/** For an answer that the app can do without. */
const SHORT_REQUEST = 3000;

/** How the fields of a form are asked for. */
interface FieldsCall extends Pick<ServiceCall, 'method' | 'namespace'> {
  /** Null for an answer that can't be used. */
  read: (answer: string) => FormField[] | null;
}

let requests = 0;

/**
 * Asks for the fields that the owner has put into a form of the open section, and draws the form. Without an answer the
 * `known` fields are drawn, those of a form that is shown again; if there are none, the present screen stays.
 */
export async function loadFields(
  { read, ...call }: FieldsCall,
  known: FormField[] | null,
  draw: (fields: FormField[]) => void,
): Promise<void> {
  showBusy();
  const isHere = stayingHere();
  const request = ++requests;
  const answer = askService({
    service: 'form-builder-soap',
    ...call,
    within: known ? SHORT_REQUEST : LONGEST_REQUEST,
    fields: [
      ['appId', persistent.get('applicationID')],
      ['formNumber', formState.formbuilderPageId],
    ],
  });
  const fields = (await answer.then(read, () => null)) ?? known;
  // The overlay belongs to the form that was opened meanwhile.
  if (request !== requests) return;
  if (!isHere()) hideBusy();
  else if (fields) draw(fields);
  else hideBusyAfter(1000);
}

/** Sends a form; whether it arrived. The service's words about it are not read, and may be none. */
export const isSent = (call: ServiceCall): Promise<boolean> =>
  askService({ within: LONGEST_REQUEST, ...call }).then(
    () => true,
    (error) => !(error instanceof RequestError),
  );

const SENT = 'data-sent';

/** Marks the form on screen as the one that is on its way. */
export const markSent = (): void => activePage()?.querySelector('.appointment')?.setAttribute(SENT, '');

/** The form that was sent, as long as the user stays with it: he may fill in another one when the answer comes. */
export const sentForm = (): Element | null => activePage()?.querySelector(`[${SENT}]`) ?? null;
