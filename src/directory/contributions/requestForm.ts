/** Anybody may ask the provider of a listing for a service. The host sends the request, with its photo. */
import { text } from '../../catalogue/quorvel_language';
import { clearAttachments } from '../../forms/fields/attachments';
import { markField } from '../../forms/fields/fieldMarks';
import { formState } from '../../forms/formState';
import { textIn } from '../../platform/definition';
import { byId, fieldValue } from '../../platform/elements';
import { toaster } from '../../platform/host';
import { html, tap, thisElement } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { alertPopUp, checkNetworkConnection } from '../../shell/alerts';
import { hostHasAnswered } from '../../shell/host/hostAnswers';
import { state } from '../../shell/state';
import { button, field, heading, screen } from '../../ui';
import { directoryHeader, drawDirectoryScreen } from '../frame/screens';
import { sendByHost } from '../hostSending';

declare module '../../platform/operations' {
  interface Operations {
    openRequestForm: typeof openRequestForm;
    insertListFormBulder: typeof insertListFormBulder;
    sendSuccessServiceRequest: typeof sendSuccessServiceRequest;
  }
}

declare module '../../platform/host' {
  interface HostMethods {
    /** Sends a request for a service, then calls `sendSuccessServiceRequest`. HOST.md names the fourteen values. */
    SaverequestserviceDirecotory(...values: (string | null)[]): void;
  }
}

const SHORTEST_PHONE = 8;

/** In the order of the form, of the checks and of the host's values: id, kind, label, placeholder, refusal. */
const FIELDS = [
  ['rsName', 'text', 'name_Dir', 'enter_your_name', 'enter_name_services'],
  ['rsPhone', 'tel', 'phone_Dir', 'Enter_your_phone_number', 'enter_valid_phoneno_services'],
  ['rsAddress', 'text', 'address_dir', 'enter_your_postal_code', 'enter_valid_address_services'],
  ['rsBudget', 'text', 'What_is_your_budget', 'Enter_your_budget', 'enter_budget_services'],
  [
    'rsRequirement',
    'textarea',
    'What_is_your_requirement',
    'Please_describe_your_request',
    'enter_requirement_services',
  ],
] as const;

function openRequestForm(
  listId: string,
  catId: string,
  dirPageId: string,
  _detailLevel: number,
  header: string,
): void {
  clearAttachments();
  const send = button({
    label: text.send_request,
    tap: tap('insertListFormBulder', listId, catId, dirPageId, header),
  });
  const page = screen({ id: 'directoryRequest', bottom: send }, [
    heading(text.request_a_service),
    html`<p class="quiet">${text.Submit_your_request_to_providers}</p>`,
    FIELDS.map(([id, type, label, placeholder]) =>
      field({ id, type, label: text[label], placeholder: text[placeholder], required: true }),
    ),
    button({
      id: 'rsAttach',
      label: text.attach_photos_dir,
      plain: true,
      tap: tap('selectFile', thisElement),
    }),
  ]);
  drawDirectoryScreen(html`${directoryHeader()}${page}`);
}

/** The form that the host is sending: another one, opened since, keeps what is typed in it. */
let sentForm: HTMLElement | null = null;

function insertListFormBulder(listId: string, catId: string, dirPageId: string, header: string): void {
  if (!checkNetworkConnection()) return;
  const refused = FIELDS.find(([id]) => !isFilled(id));
  if (refused) {
    const [id, , , , message] = refused;
    const control = byId(id);
    if (control) markField(control);
    return alertPopUp(text.alert_sign_alert_services, text[message]);
  }
  const values = [
    persistent.get('applicationID'),
    textIn(state.masterData, 'owneremail'),
    listId,
    catId,
    dirPageId,
    ...FIELDS.map(([id]) => fieldValue(id)),
    '',
    formState.globalimageurl,
    persistent.get('AppName'),
    header,
  ];
  sendByHost('service request', () => {
    sentForm = byId('directoryRequest');
    setTimeout(() => toaster.SaverequestserviceDirecotory(...values), 1000);
  });
}

const isFilled = (id: string): boolean =>
  fieldValue(id).trim() !== '' && (id !== 'rsPhone' || fieldValue(id).length >= SHORTEST_PHONE);

/** The host's answer. The form stays, for another try or another request. */
function sendSuccessServiceRequest(status: string): void {
  hostHasAnswered('service request');
  if (status !== 'success')
    return alertPopUp(text.alert_sign_alert_services, text.request_not_submit_try_again_services);
  for (const control of sentForm?.querySelectorAll<HTMLInputElement>('input, textarea') ?? [])
    control.value = '';
  sentForm?.querySelector('#rsAttach')?.replaceChildren(text.attach_photos_dir);
  if (sentForm?.closest('.page.shown')) clearAttachments();
  // Over another request's form the success would seem to be that one's.
  const shown = byId('directoryRequest');
  if (sentForm && shown !== sentForm && shown?.closest('.page.shown')) return;
  alertPopUp(text.alert_thanks_services, text.Your_submited_request_send_successfuly);
}

expose({ openRequestForm, insertListFormBulder, sendSuccessServiceRequest });
