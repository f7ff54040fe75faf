/** Where the merchant allows a stamp, a freebie or a change of points: by typing a code, or by having it scanned. */
import { plainDigits } from '../platform/digits';
import { byId, hide, show } from '../platform/elements';
import { toaster } from '../platform/host';
import { html, type Markup } from '../platform/markup';
import { session } from '../platform/stores';
import { actions, button } from '../ui';

/** The ending of a block's ids, by which the scanner tells the points card from a stamp card. */
type CodeBlock = '' | 'Member';

interface Control {
  label: string;
  tap: Markup;
}

interface Controls {
  type: Control;
  scan: Control;
  submit: Control;
  cancel: Control;
  /** More attributes of the field. */
  field: Markup;
}

/** The field is a password's, so that neither the screen nor the keyboard's suggestions tell the customer the code. */
export const codeBlock = (block: CodeBlock, { type, scan, submit, cancel, field }: Controls): Markup =>
  html`<div id="validateOptions${block}">
${button({ ...type, icon: 'icon-key' })}${button({ ...scan, icon: 'icon-qrcode', secondary: true })}</div>
<form id="securityCode${block}" class="loyalty-code" onsubmit="return false" hidden>
<input id="StampTxtFld${block}" name="codeValue" type="password" autocomplete="one-time-code" ${field}>
${actions(
  button({ ...submit, id: `stampCardBtn${block}`, submits: true }),
  button({ ...cancel, classes: 'loyalty-cancel', secondary: true }),
)}</form>`;

/** The field shows for a scan too, so that the code can still be typed. */
export function askForCode(block: CodeBlock, way: string): void {
  if (way !== 'code') {
    // A scan that was cancelled on the points card must not take a stamp's scan there, and book points with it.
    session.remove('memberfromLoyalty');
    session.set(block ? 'memberfromLoyalty' : 'fromLoyalty', 'true');
    toaster.callBarCodeReader();
  }
  show(`securityCode${block}`);
  hide(`validateOptions${block}`);
  if (way === 'code') byId(`StampTxtFld${block}`)?.focus();
}

export function backToChoices(block: CodeBlock): void {
  forgetCode(block);
  hide(`securityCode${block}`);
  show(`validateOptions${block}`);
}

/** As soon as a right code has been checked, whatever follows: the customer gets the phone back, and must not find it there. */
export function forgetCode(block: CodeBlock): void {
  const field = byId<HTMLInputElement>(`StampTxtFld${block}`);
  if (field) field.value = '';
  field?.blur();
}

/** Dims the button while its request is out. */
export async function whileSubmitting<Reply>(block: CodeBlock, request: Promise<Reply>): Promise<Reply> {
  const submit = byId(`stampCardBtn${block}`);
  submit?.setAttribute('disabled', '');
  return request.finally(() => submit?.removeAttribute('disabled'));
}

/** A code as it was typed, scanned or set by the merchant, to be compared. His printed codes say "Code: 4711". */
export const bareCode = (text: string): string =>
  plainDigits(text.includes('Code') ? text.replace('Code', '').trim().replace(':', '').trim() : text);
