import { text } from '../../catalogue/quorvel_language';
import { askThen, drawDocument, fill } from '../../commerce/catalogue/loading';
import { boxesOr, noProducts } from '../../commerce/catalogue/productBox';
import { productsIn } from '../../commerce/catalogue/products';
import {
  followSearchField,
  keywordIn,
  type SearchField,
  searchPage,
  searchResults,
} from '../../commerce/catalogue/search';
import { call, expose } from '../../platform/operations';
import { showFoodScreen } from '../frame/header';
import { foodBox } from './boxes';

declare module '../../platform/operations' {
  interface Operations {
    foodSearch: typeof foodSearch;
    openSearchProductFood: typeof openSearchProductFood;
    searchProductsFoodd: typeof searchProductsFoodd;
    listSearchResultFood: typeof listSearchResultFood;
  }
}

export const foodSearchField = (): SearchField => ({
  handler: 'foodSearch',
  placeholder: text.search_product_food,
});

export const foodSearch = (event: Event, field: HTMLInputElement): void =>
  followSearchField(event, field, () => call('openSearchProductFood', field));

export function openSearchProductFood(field: HTMLInputElement): void {
  const keyword = keywordIn(field);
  if (keyword === null) return;
  field.blur();
  call('closeFoodMenu');
  showFoodScreen(searchPage(foodSearchField(), keyword), 2, 2);
  call('searchProductsFoodd', keyword);
}

export const searchProductsFoodd = (keyword: string): Promise<boolean> =>
  askThen(
    ['food-soap', 'foodSearchXml', ['search', keyword]],
    (address) => call('listSearchResultFood', address),
    {
      into: searchResults(),
    },
  );

export function listSearchResultFood(address: string): Promise<boolean> {
  const into = searchResults();
  const nothing = noProducts(text.no_products_exists_food, {
    hint: text.tryanother_food,
    icon: 'icon-search',
  });
  const draw = (found: Document) =>
    fill(
      into,
      boxesOr(
        productsIn(found, 'product').map((dish) => foodBox(dish, 'search')),
        nothing,
      ),
    );
  return drawDocument(address, draw, { into });
}

expose({ foodSearch, openSearchProductFood, searchProductsFoodd, listSearchResultFood });
