import { html, type Markup } from '../../platform/markup';
import { session } from '../../platform/stores';

/** The heading of a form. "left" also stands where nobody chose a side: it is the side of the labels, whatever its script. */
export const heading = (title: string): Markup =>
  html`<h2 class="${session.get('appPageHsize')}" style="text-align:${session.get('pageIndentation')?.replace('left', '-webkit-match-parent')}">${title}</h2>`;

/** A control below its label; a red mark tells that it has to be filled. */
export const labelled = (label: string | undefined, isMandatory: boolean, control: Markup): Markup =>
  html`<div class="field"><label>${label}${isMandatory && html`<span class="red-astrick">*</span>`}</label>${control}</div>`;

/** One entry of a drop-down list. */
export const entry = (value: string | undefined, text: string | undefined, isChosen = false): Markup =>
  html`<option value="${value}" ${isChosen && 'selected'}>${text}</option>`;

/** A field that a picker fills: a tap on it or on its icon opens the picker. */
export const pickedControl = (attributes: Markup, open: Markup, icon: string): Markup =>
  html`<div class="picked" ${open}><input readonly ${attributes}><i class="${icon}"></i></div>`;
