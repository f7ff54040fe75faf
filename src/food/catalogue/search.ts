/*
 * Lets the customer search the dishes by keyword. The field's events go to `foodSearch`, which
 * opens the results page through `openSearchProductFood`; `searchProductsFoodd` then asks the
 * service, and `listSearchResultFood` draws the dishes found.
 */
import { text } from '../../catalogue/quorvel_language';
import {
  askSearch,
  drawFound,
  followSearchField,
  keywordIn,
  type SearchField,
  searchPage,
} from '../../commerce/catalogue/search';
import { call, expose } from '../../platform/operations';
import { showFoodScreen } from '../frame/header';
import { emptyLists, foodBox } from './boxes';

declare module '../../platform/operations' {
  interface Operations {
    foodSearch: typeof foodSearch;
    openSearchProductFood: typeof openSearchProductFood;
    searchProductsFoodd: typeof searchProductsFoodd;
    listSearchResultFood: typeof listSearchResultFood;
  }
}

/**
 * A function, so that the placeholder is read from `text` whenever a field is drawn, and the
 * handler's name stays the one that is exposed below.
 */
export const foodSearchField = (): SearchField => ({
  handler: 'foodSearch',
  placeholder: text.search_product_food,
});

const foodSearch = (event: Event, field: HTMLInputElement): void =>
  followSearchField(event, field, () => openSearchProductFood(field));

function openSearchProductFood(field: HTMLInputElement): void {
  const keyword = keywordIn(field);
  // Null means there is no keyword to search for, and the screen stays as it is.
  if (keyword === null) return;
  // Taking the focus away closes the on-screen keyboard, which would cover the results.
  field.blur();
  call('closeFoodMenu');
  // A search made from the results page replaces that page, so repeated searches do not pile up.
  showFoodScreen(searchPage(foodSearchField(), keyword), { inPlaceOf: '#searchResults' });
  searchProductsFoodd(keyword);
}

const searchProductsFoodd = (keyword: string): Promise<boolean> =>
  askSearch(['food-soap', 'foodSearchXml', ['search', keyword]], listSearchResultFood);

async function listSearchResultFood(address: string): Promise<void> {
  await drawFound(address, (dish) => foodBox(dish, 'search'), emptyLists.search());
}

expose({ foodSearch, openSearchProductFood, searchProductsFoodd, listSearchResultFood });
