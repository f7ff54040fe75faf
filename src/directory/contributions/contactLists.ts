/** A listing's web addresses, e-mail addresses and phone numbers: three lists of any length. */
import { text } from '../../catalogue/quorvel_language';
import { byId, fieldValue } from '../../platform/elements';
import { html, type Markup, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { session } from '../../platform/stores';
import { iconButton } from '../../ui';
import type { Draft } from './listingRules';

declare module '../../platform/operations' {
  interface Operations {
    addMoreClickField: typeof addMoreClickField;
    deleteField: typeof deleteField;
  }
}

declare module '../../platform/stores' {
  interface SessionKeys {
    /** The highest number that a row of the listing form's list has got. */
    addurlCount: string;
    addEmailCount: string;
    addCallCount: string;
  }
}

export const [URLS, EMAILS, PHONES] = [1, 2, 3] as const;

/** All are text fields: the others would take blanks away before the checks see them. */
const LISTS = {
  [URLS]: { id: 'multipleUrlField', field: 'urlData', counter: 'addurlCount', keys: 'url', label: 'url_dir' },
  [EMAILS]: {
    id: 'multipleEmailField',
    field: 'emailData',
    counter: 'addEmailCount',
    keys: 'email',
    label: 'email_dir',
  },
  [PHONES]: {
    id: 'multiplepNumField',
    field: 'callData',
    counter: 'addCallCount',
    keys: 'tel',
    label: 'phone_Dir',
  },
} as const;

type Kind = keyof typeof LISTS;

export const contactLists = (draft?: Draft): Markup[] => [
  list(URLS, draft?.urls),
  list(EMAILS, draft?.emails),
  list(PHONES, draft?.phones),
];

function list(kind: Kind, given: string[] = []): Markup {
  const { id, counter, label } = LISTS[kind];
  const values = given.length > 0 ? given : [''];
  session.set(counter, String(values.length - 1));
  return html`<div id="${id}" class="ui-field"><span class="ui-label">${text[label]}</span>
${values.map((value, number) => listRow(kind, number, value))}</div>`;
}

function listRow(kind: Kind, number: number, value = ''): Markup {
  const { field, keys, label } = LISTS[kind];
  const more = kind === URLS && number > 0 ? text.add_more_services : text.add_more_dir;
  const hint = kind === PHONES && text.Enter_your_phone_number;
  return html`<div class="ui-line directory-contact">
<input id="${field}${number}" type="text" inputmode="${keys}" autocapitalize="off" dir="ltr"
 aria-label="${text[label]}" placeholder="${hint}" value="${value}">
${number > 0 && iconButton({ icon: 'icon-cancel', label: text.close_ui, tap: tap('deleteField', number, kind) })}
${iconButton({ icon: 'icon-plus', label: more, tap: tap('addMoreClickField', number, kind) })}</div>`;
}

/** The new row comes last, whichever row asks for it. */
function addMoreClickField(_row: number, kind: Kind): void {
  const { id, counter, field } = LISTS[kind];
  const number = Number(session.get(counter)) + 1;
  session.set(counter, String(number));
  byId(id)?.insertAdjacentHTML('beforeend', listRow(kind, number).toString());
  byId(`${field}${number}`)?.focus();
}

/** The other rows keep their numbers. */
function deleteField(row: number, kind: Kind): void {
  if (row > 0) byId(`${LISTS[kind].field}${row}`)?.parentElement?.remove();
}

/** What the rows of a list hold, without the empty ones. */
export function valuesOf(kind: Kind): string[] {
  const { counter, field } = LISTS[kind];
  const length = Number(session.get(counter)) + 1;
  return Array.from({ length }, (_, number) => fieldValue(`${field}${number}`)).filter(Boolean);
}

expose({ addMoreClickField, deleteField });
