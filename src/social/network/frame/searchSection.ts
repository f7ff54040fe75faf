import { text } from '../../../catalogue/quorvel_language';
import { html, type Markup, on, tap } from '../../../platform/markup';
import { iconButton, searchBar } from '../../../ui';

/** The top of most screens: the search, and the way to the upload screen. */
export const searchSection = (field: string): Markup =>
  html`<div class="ui-line social-search">${searchField(field, text.without_palceholder_search_socialapp)}
${iconButton({ icon: 'icon-upload', label: text.upload_ui, tap: tap('capturepage') })}</div>`;

export const searchField = (id: string, buttonLabel: string): Markup =>
  searchBar({
    id,
    buttonLabel,
    placeholder: text.placeholder_search_socialapp,
    submit: on('submit', 'searchsocialfunction', id),
  });
