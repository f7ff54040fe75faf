import { html, type Markup, raw } from '../../platform/markup';
import { state } from '../../shell/state';
import { field } from '../../ui';
import { type Control, control } from '../fields/shownControls';

/** Reads one of the owner's settings of a quote form. */
export type Settings = (name: string) => string;
export type FieldIds = readonly [name: string, email: string, phone: string, comment: string];

/** What a quote form asks for, and the settings that hold the labels. */
const LABELS = { Name: 'quotename', Email: 'quoteemail', Phone: 'quotephone', Comment: 'quotecomment' };

/** The fields and the send button. */
export function drawQuote(setting: Settings, [name, email, phone, comment]: FieldIds, send: Markup): Markup {
  return html`<div class="quote-form">
${field({ id: name, label: setting(LABELS.Name), required: true, autocomplete: 'name' })}
${field({ id: email, label: setting(LABELS.Email), type: 'email', required: true, autocomplete: 'email' })}
${field({ id: phone, label: setting(LABELS.Phone), type: 'tel', autocomplete: 'tel' })}
${field({ id: comment, label: setting(LABELS.Comment), type: 'textarea' })}
<button type="button" class="ui-btn" ${raw(state.primaryColor)} ${send}>${setting('quotesubmit')}</button>
</div>`;
}

/** The labels as JSON text: with them the mail names the fields as the app shows them. */
export const quoteLabel = (setting: Settings): string =>
  JSON.stringify(Object.fromEntries(Object.entries(LABELS).map(([name, from]) => [name, setting(from)])));

/** The fields of the form on screen. */
export const quoteControls = (ids: FieldIds): Control[] => ids.flatMap((id) => control(id) ?? []);
