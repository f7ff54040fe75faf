import { html, type Markup, raw } from '../../platform/markup';
import { state } from '../../shell/state';
import { type Control, control } from '../fields/shownControls';

/** Reads one of the owner's settings of a quote form. */
export type Settings = (name: string) => string;
export type FieldIds = readonly [name: string, email: string, phone: string, comment: string];

/** What a quote form asks for, and the settings that hold the labels. */
const LABELS = { Name: 'quotename', Email: 'quoteemail', Phone: 'quotephone', Comment: 'quotecomment' };

/** The fields with their labels inside, and the send button. */
export function drawQuote(setting: Settings, [name, email, phone, comment]: FieldIds, send: Markup): Markup {
  const label = (from: string, mark = '') =>
    html`placeholder="${setting(from)}${mark}" aria-label="${setting(from)}"`;
  return html`<div class="quote-form">
<input id="${name}" type="text" autocomplete="name" ${label(LABELS.Name, '*')}>
<input id="${email}" type="email" autocomplete="email" ${label(LABELS.Email, '*')}>
<input id="${phone}" type="tel" autocomplete="tel" ${label(LABELS.Phone)}>
<textarea id="${comment}" ${label(LABELS.Comment)}></textarea>
<button type="button" class="ui-btn" ${raw(state.primaryColor)} ${send}>${setting('quotesubmit')}</button>
</div>`;
}

/** The labels as JSON text: with them the mail names the fields as the app shows them. */
export const quoteLabel = (setting: Settings): string =>
  JSON.stringify(Object.fromEntries(Object.entries(LABELS).map(([name, from]) => [name, setting(from)])));

/** The fields of the form on screen. */
export const quoteControls = (ids: FieldIds): Control[] => ids.flatMap((id) => control(id) ?? []);
