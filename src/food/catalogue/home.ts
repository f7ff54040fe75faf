/*
 * Builds the home of food ordering and fills it in steps. `categoriesListView` draws the frame
 * with placeholders and asks for the categories, `categorylistOption` loads their document, and
 * `xmlParser` puts in the tabs and an empty slide for each category. Linking tabs and slides then
 * lets `showFoodProducts` load a list when its slide is reached.
 */
import {
  categoryPane,
  categoryStrip,
  homeFrame,
  homePart,
  linkPanes,
  linkWhenWanted,
  paneTarget,
} from '../../commerce/catalogue/home';
import { askThen, drawDocument, fill } from '../../commerce/catalogue/loading';
import { placeholders } from '../../commerce/catalogue/productBox';
import { categoriesIn } from '../../commerce/catalogue/products';
import { searchBox } from '../../commerce/catalogue/search';
import { setMenuEntries } from '../../commerce/state';
import { html } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { currentUser } from '../../shell/start/userCheck';
import { setFoodHeader, showFoodScreen } from '../frame/header';
import { closeFoodMenu } from '../frame/menu';
import { showFoodProducts } from './categoryList';
import { foodSearchField } from './search';

declare module '../../platform/operations' {
  interface Operations {
    categoriesListView: typeof categoriesListView;
    categorylistOption: typeof categorylistOption;
    xmlParser: typeof xmlParser;
  }
}

/** The first screen of food ordering: the restaurant's categories, with the list of each below them. */
export function categoriesListView(): void {
  closeFoodMenu();
  setMenuEntries(currentUser() !== '');
  setFoodHeader();
  const parts = html`${searchBox(foodSearchField())}${categoryStrip([], { id: 'foodCategories' })}
<div id="categoryList" class="ui-pane-track">${placeholders()}</div>`;
  showFoodScreen(homeFrame('foodHome', parts), { level: 1 });
  // Comes after the screen is drawn, because `target` looks for the list's place in the home.
  askThen(['food-soap', 'generateFoodCategoryXml'], categorylistOption, target());
}

const categorylistOption = (address: string): Promise<boolean> =>
  drawDocument(address, (categories) => call('xmlParser', categories), target());

/**
 * A function, so that each step finds the `#categoryList` that is there at that moment.
 */
const target = () => ({ ...paneTarget(homePart('#categoryList')), quiet: true });

export function xmlParser(document: Document, noCategories = 'Category Not Added yet.'): void {
  const categories = categoriesIn(document);
  const [bar, track] = [homePart('#foodCategories'), homePart('#categoryList')];
  // The home may be gone by the time the document arrives.
  if (!bar || !track) return;
  // The slides must be there before `load` can run, since `showFoodProducts` finds its slide by
  // `data-id`. With no categories this also clears the placeholders.
  fill(
    track,
    categories.map(({ id }) =>
      categoryPane({ classes: 'foodProductsList', attributes: html`data-id="${id}"` }),
    ),
  );
  if (categories.length === 0) return alert(noCategories);
  // Replaces the element itself, so `bar` is out of the page from here on. That is why `linkPanes`
  // is given the selector and not `bar`.
  bar.outerHTML = categoryStrip(categories, { id: 'foodCategories' }).toString();
  // Turns a slide's position into its category. A position outside the list loads nothing.
  const load = (position: number) => {
    const category = categories[position];
    if (category) showFoodProducts(category.id, category.name);
  };
  linkWhenWanted(track, () => linkPanes(track, '#foodCategories', load), 400);
}

expose({ categoriesListView, categorylistOption, xmlParser });
