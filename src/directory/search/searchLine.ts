/*
 * Builds the line with the town and the word search, each shown only if the page's settings allow
 * it. The town button opens the pop-up of the city search. The word search is an open bar or a
 * folded form, depending on the list look.
 */
import { text } from '../../catalogue/quorvel_language';
import { type Content, html, type Markup, on, tap, thisElement } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { icon, iconButton, searchBar } from '../../ui';
import { hasListLook, isOn } from '../pageSettings';
import { currentCity } from '../places/position';

declare module '../../platform/operations' {
  interface Operations {
    foldDirectorySearch: typeof foldDirectorySearch;
  }
}

/** Below the first screen's header: the town, which opens the search for another, and the search for words. */
export function searchLine(): Content {
  const town = isOn('serivceisLocationSearch') && townButton();
  const search = isOn('serivceIsSearch') && (hasListLook() ? openSearch() : foldedSearch());
  // With both parts switched off the result is false, and no empty wrapper is drawn.
  return (town || search) && html`<div class="directory-search">${town}${search}</div>`;
}

const townButton = (): Markup =>
  html`<button type="button" class="directory-town" ${tap('searchLocationService')}>${icon('icon-location')}
<span dir="auto">${currentCity()}</span>${icon('icon-down-open')}</button>`;

/**
 * The submit passes no key, so txtSearchFunction takes it as Enter and finds the field by the id
 * txtSearch, which both forms must therefore keep.
 */
const searched = on('submit', 'txtSearchFunction');

const openSearch = (): Markup =>
  searchBar({
    id: 'txtSearch',
    buttonId: 'btnSearch',
    placeholder: text.enter_your_search_here_dir,
    submit: searched,
  });

function foldedSearch(): Markup {
  const label = text.enter_your_search_here_dir;
  return html`<form class="ui-search folding folded" role="search" ${searched}>
<input id="txtSearch" type="search" enterkeyhint="search" autocomplete="off" placeholder="${label}" aria-label="${label}">
${iconButton({ id: 'btnSearch', icon: 'icon-search', label, tap: tap('foldDirectorySearch', thisElement) })}</form>`;
}

function foldDirectorySearch(button: HTMLElement): void {
  const form = button.closest('form');
  const field = form?.querySelector('input');
  // toggle returns true when the class has just been added, that is, when the form folds.
  if (form?.classList.toggle('folded')) field?.blur();
  else field?.focus();
}

expose({ foldDirectorySearch });
