import { text } from '../../catalogue/quorvel_language';
import { elementsIn } from '../../platform/definition';
import { IGNORE_DRAG } from '../../platform/drawer';
import { html, type Markup, tap, thisElement } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { alertPopUp, checkNetworkConnection } from '../../shell/alerts';
import { icon, iconButton } from '../../ui';
import { askThen, drawDocument, fillLongList, partOfPage, type Request } from './loading';
import { placeholders } from './productBox';
import { type Product, productOf } from './products';

declare module '../../platform/operations' {
  interface Operations {
    clickSearchBtn: typeof clickSearchBtn;
  }
}

/** How a module's search fields read, and who gets their events. */
export interface SearchField {
  handler: 'foodSearch' | 'searchEvent';
  placeholder: string;
  classes?: string;
}

/** A search field that is folded to its icon, by the class `on`, until it is wanted. */
export function searchBox(field: SearchField, keyword = ''): Markup {
  // The field keeps the focus while the button is pressed: losing it would fold the field, and the tap open it again.
  const toggle = iconButton({
    icon: 'icon-search',
    label: 'Search',
    tap: tap('clickSearchBtn', thisElement),
    attributes: html`onmousedown="return false"`,
  });
  return html`<div class="search-box ${field.classes}" role="search" ${IGNORE_DRAG}="true">
<input type="search" id="txtSearch" class="on" value="${keyword}" placeholder="${field.placeholder}" ${searchEvents(field)}>${toggle}</div>`;
}

/** The field of a menu, which is never folded. */
export const menuSearch = (field: SearchField): Markup =>
  html`<div class="ui-search" role="search"><input type="search" placeholder="${field.placeholder}" ${searchEvents(field)}>
<span class="ui-icon-btn menu-search-mark">${icon('icon-search')}</span></div>`;

function searchEvents({ handler, placeholder }: SearchField): Markup {
  const events = ['focus', 'blur', 'keyup'].map((event) => html` on${event}="window.${handler}(event,this)"`);
  return html`aria-label="${placeholder}" enterkeyhint="search" autocomplete="off"${events}`;
}

/** The page of a search, with the place for what is found. */
export const searchPage = (field: SearchField, keyword: string): Markup =>
  html`<div id="searchResults" class="with-search">${searchBox(field, keyword)}
<h1 class="search-heading"><small>${text.searchresult_mcom}</small> <bdi>${keyword}</bdi></h1>
<div class="food_pro_list">${placeholders()}</div></div>`;

const resultList = () => partOfPage('#searchResults .food_pro_list');

export const askSearch = (request: Request, next: (address: string) => unknown): Promise<boolean> =>
  askThen(request, next, { into: resultList() });

/** Fills the search page from the document at that address. Answers how many products it lists, or null for no list. */
export async function drawFound(
  address: string,
  boxOf: (product: Product) => Markup,
  nothing: Markup,
): Promise<number | null> {
  const into = resultList();
  let count: number | null = null;
  const draw = (found: Document) => {
    const records = elementsIn(found, 'product');
    fillLongList(into, { records, boxOf: (record) => boxOf(productOf(record)), empty: nothing });
    count = records.length;
  };
  await drawDocument(address, draw, { into });
  return count;
}

export function followSearchField(event: Event, field: HTMLInputElement, search: () => void): void {
  if (event.type === 'focus' || event.type === 'blur') field.classList.toggle('on', event.type === 'blur');
  else if (event instanceof KeyboardEvent && (event.key === 'Enter' || event.keyCode === 13)) search();
}

/** The field's text as typed, or null after an alert that says why there is no search. */
export function keywordIn(field: HTMLInputElement): string | null {
  if (!checkNetworkConnection()) return null;
  if (field.value !== '') return field.value;
  alertPopUp(text.alert_mcom, text.please_mcom);
  return null;
}

/** Folds or unfolds the field beside the button. It doesn't search. */
function clickSearchBtn(button: HTMLElement): void {
  const field = button.parentElement?.querySelector('input');
  if (field?.classList.toggle('on')) field.blur();
  else field?.focus();
}

expose({ clickSearchBtn });
