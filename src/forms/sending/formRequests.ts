import { activePage } from '../../platform/pages';
import { appIdField, askService, type ServiceCall } from '../../platform/service';
import { RequestError } from '../../platform/web';
import { loadScreen } from '../../shell/loadScreen';
import { sendOnce } from '../../shell/sendOnce';
import { fieldsIn } from '../fields/formFields';
import { type FormKind, type FormSection, formState } from '../formState';
import { showFormMessage } from './messagePopup';

/** For an answer that the app can do without (ms). */
const SHORT_REQUEST = 3000;

/** How the fields of a form are asked for. */
interface FieldsCall extends Pick<ServiceCall, 'method' | 'namespace'> {
  section: FormSection;
  /** The earlier reply for a form that is shown again: it stands in for one that doesn't come. */
  known?: string;
  /** What the form waits for once its fields are there. */
  isReady?(): Promise<void>;
  draw(reply: string): void;
  failed(): void;
}

/** Asks for the fields that the owner has put into a form, and draws it. After a failure the present screen stays. */
export async function loadFields({
  section,
  known,
  isReady,
  draw,
  failed,
  ...call
}: FieldsCall): Promise<void> {
  const ask = (within?: number) =>
    askService({
      service: 'form-builder-soap',
      ...call,
      within,
      fields: [appIdField(), ['formNumber', section.formbuilderPageId]],
    });
  await loadScreen({
    async load() {
      const reply = await (known === undefined ? ask() : ask(SHORT_REQUEST).catch(() => known));
      await isReady?.();
      return known === undefined || fieldsIn(reply) ? reply : known;
    },
    draw,
    failed,
    byItself: known !== undefined,
  });
}

/** Sends a form; whether it arrived. The service's words about it are not read, and its reply may be empty. */
export const isSent = (call: ServiceCall): Promise<boolean> =>
  askService(call).then(
    () => true,
    (error) => !(error instanceof RequestError),
  );

/** A form on its way. The user may have another one on screen when its result comes. */
export interface SentForm {
  /** Shows the owner's words for it. */
  thank(): void;
  isShown(): boolean;
  /** Shown, and the user has changed nothing since. */
  isAsSent(): boolean;
}

/** Sends the form on screen, once until its result is shown. A form of another page may go out meanwhile. */
export function sendShownForm(
  kind: FormKind,
  send: (sent: SentForm, isHere: () => boolean) => Promise<unknown>,
): Promise<boolean> {
  const form = shownForm();
  const thanks = formState.submissionSuccessMsg;
  let isChanged = false;
  form?.addEventListener('input', () => {
    isChanged = true;
  });
  const sent: SentForm = {
    thank() {
      // Over another form these words would be taken for that one's.
      if ([null, form].includes(shownForm())) showFormMessage('success', thanks);
    },
    isShown: () => activePage()?.contains(form) ?? false,
    isAsSent: () => !isChanged && sent.isShown(),
  };
  return sendOnce(`${kind} ${formState.formbuilderPageId}`, { send: (isHere) => send(sent, isHere) });
}

const shownForm = (): Element | null => activePage()?.querySelector('.appointment, .quote-form') ?? null;
