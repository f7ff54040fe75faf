import { type Content, html, type Markup } from '../platform/markup';
import { iconButton } from './buttons';
import { attributesOf, type Own } from './element';

/** The id, the classes and the attributes are those of the control. */
interface Labelled extends Own {
  label: Content;
  /** Marks the label. The check is the caller's. */
  required?: boolean;
  /** A small line below the control. */
  hint?: Content;
}

export interface Field extends Labelled {
  type?: 'text' | 'email' | 'tel' | 'url' | 'number' | 'password' | 'date' | 'time' | 'textarea';
  value?: string | number | null;
  /** An example of what to type; never the field's name. */
  placeholder?: string;
  /** What the phone may offer: "name", "postal-code". */
  autocomplete?: string;
}

/** A field below its name. */
export function field(parts: Field): Markup {
  const { type = 'text', value, placeholder, autocomplete } = parts;
  const attributes = html`${attributesOf(parts)} ${placeholder && html`placeholder="${placeholder}"`} ${autocomplete && html`autocomplete="${autocomplete}"`}`;
  // The parser drops a line break that comes first in a text area.
  const control =
    type === 'textarea'
      ? html`<textarea ${attributes}>\n${value}</textarea>`
      : html`<input ${attributes} type="${type}" value="${value}">`;
  return labelled(parts, control);
}

export interface Select extends Labelled {
  /** A text is its own value. */
  options: readonly (string | { value: string | number; label: string })[];
  value?: string | number | null;
}

export function selectField(parts: Select): Markup {
  const options = parts.options.map((option) => {
    const { value, label } = typeof option === 'string' ? { value: option, label: option } : option;
    return html`<option value="${value}" ${String(value) === String(parts.value) && html`selected`}>${label}</option>`;
  });
  return labelled(parts, html`<select ${attributesOf(parts)}>${options}</select>`);
}

/** Any control below its name. */
export const labelled = (parts: Labelled, control: Markup): Markup =>
  html`<label class="ui-field">${fieldName(parts)}${control}${parts.hint && html`<small>${parts.hint}</small>`}</label>`;

/** The name alone, for a group of controls: a label would hand every tap to the first of them. */
export const fieldName = ({ label, required }: Labelled): Markup =>
  html`<span class="ui-label">${label}${required && html`&nbsp;<span class="red-astrick">*</span>`}</span>`;

export interface Choice extends Own {
  label: Content;
  /** A checkbox unless said otherwise; a switch is a checkbox for settings. */
  type?: 'checkbox' | 'radio' | 'switch';
  name?: string;
  value?: string | number;
  checked?: boolean;
  /** At the end of the line: a surcharge. */
  end?: Content;
}

/** A line to tick. Its handler goes into `attributes`: `on('change', …)`. */
export function choice(parts: Choice): Markup {
  const { type = 'checkbox', name, value, end } = parts;
  const kind = type === 'switch' ? html`type="checkbox" role="switch"` : html`type="${type}"`;
  return html`<label class="choice"><input ${kind} ${attributesOf(parts)} ${name && html`name="${name}"`} ${value !== undefined && html`value="${value}"`} ${parts.checked && html`checked`}>
<span class="ui-row-text">${parts.label}</span>${end && html`<bdi class="ui-row-value">${end}</bdi>`}</label>`;
}

/** The id and the attributes are those of the field. */
export interface SearchBar extends Own {
  placeholder: string;
  value?: string | null;
  /** `on('submit', 'searchProducts')`: the button and the keyboard's search key. Leave it out to search on `input`. */
  submit?: Markup;
  buttonId?: string;
  /** What a screen reader calls the button; otherwise the placeholder. */
  buttonLabel?: string;
}

export function searchBar(parts: SearchBar): Markup {
  const { placeholder, submit = html`onsubmit="return false"` } = parts;
  const send = html`onclick="this.form.requestSubmit()"`;
  return html`<form class="ui-search" role="search" ${submit}>
<input type="search" enterkeyhint="search" autocomplete="off" ${attributesOf(parts)} placeholder="${placeholder}" aria-label="${placeholder}" value="${parts.value}">
${iconButton({ icon: 'icon-search', label: parts.buttonLabel ?? placeholder, id: parts.buttonId, tap: send })}</form>`;
}
