import { text } from '../../../catalogue/quorvel_language';
import { html, type Markup } from '../../../platform/markup';
import { selectField } from '../../../ui';

export interface Option {
  value: string;
  label: string;
}

/** A list without a name above it, for a screen whose heading says enough. */
export const filterList = (id: string, value: string, changed: Markup, options: Option[]): Markup =>
  selectField({ id, value, options, label: '', attributes: html`aria-label="${text.filter_ui}" ${changed}` });
