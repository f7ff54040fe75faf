/*
 * Draws the shop's first screen: a search field, a strip of categories and a track with one pane
 * for each. The frame goes up with placeholders, then the categories are asked for, and their
 * reply builds the strip and the empty panes in the same order. The first pane is loaded straight
 * away, the others once the customer has moved to them. A category's id ties the parts together:
 * it makes up the pane's element id and also stands in its index attribute, from which a later
 * load reads it.
 */
import {
  categoryPane,
  categoryStrip,
  homeFrame,
  homePart,
  linkPanes,
  linkWhenWanted,
} from '../../commerce/catalogue/home';
import { askThen, drawDocument, fill } from '../../commerce/catalogue/loading';
import { placeholders } from '../../commerce/catalogue/productBox';
import { categoriesIn } from '../../commerce/catalogue/products';
import { searchBox } from '../../commerce/catalogue/search';
import { all, show } from '../../platform/elements';
import { html } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { checkNetworkConnection } from '../../shell/alerts';
import { commonHeader2, showShopScreen, startBadgeCount } from '../frame/header';
import '../frame/menu';
import { laterFor } from '../../platform/visits';
import { getCatXML } from './pane';
import { messageStrip, shopSearchField } from './search';

declare module '../../platform/operations' {
  interface Operations {
    ecomCategories: typeof ecomCategories;
    viewAllEcomCategories: typeof viewAllEcomCategories;
    listEcomCategories: typeof listEcomCategories;
    addSubCategory: typeof addSubCategory;
    callSlideNew: typeof callSlideNew;
  }
}

/** In ms: from the categories to the carousels if nobody touches them, and from a move to a load. */
export const homeWaits = { strip: 5000, pane: 500 };

/** The shop's first screen: its categories, with a pane of products for each. */
export function ecomCategories(): void {
  show('.ecom-search');
  showShopHome();
}

export function showShopHome(): void {
  startBadgeCount();
  if (!checkNetworkConnection()) return;
  commonHeader2();
  const parts = html`${searchBox(shopSearchField())}${messageStrip()}<div id="categoryList" class="mcom-home"></div>
<div id="mcomListing" class="ui-pane-track">${placeholders()}</div>`;
  showShopScreen(html`${homeFrame('', parts)}${call('ecomSubMenu')}`, { level: 1 });
  // Comes after the screen is shown, because the request takes the track on the page as its
  // target.
  viewAllEcomCategories();
}

/** A parent that is no category's id asks for those at the top. */
async function viewAllEcomCategories(parentId = 'undefined'): Promise<boolean> {
  if (!checkNetworkConnection()) return false;
  return askThen(['ecomm-soap', 'generateCategoryXml', ['parentId', parentId]], listEcomCategories, {
    into: track(),
    quiet: true,
  });
}

/**
 * The reply is only the address of a document that is still to be fetched, so the network is
 * checked a second time.
 */
async function listEcomCategories(documentAddress: string): Promise<boolean> {
  if (!checkNetworkConnection()) return false;
  return drawDocument(documentAddress, drawCategories, { into: track(), quiet: true });
}

function drawCategories(document: Document): void {
  const [categories, panes] = [categoriesIn(document), track()];
  fill(homePart('#categoryList'), categoryStrip(categories, { id: 'mcomNavSlider', classes: 'mcom_nav' }));
  // Clears the placeholders and the panes of an earlier drawing, since addSubCategory only
  // appends.
  panes?.replaceChildren();
  // Adding the panes in the order of the strip is what lets a position stand for the same category
  // in both.
  for (const { id } of categories) addSubCategory(id);
  // Without a category there is nothing to load or to link, and the strip and track stay empty.
  if (!panes || !categories[0]) return;
  getCatXML(categories[0].id);
  linkWhenWanted(panes, callSlideNew, homeWaits.strip);
}

/** Adds an empty pane for a category. */
function addSubCategory(categoryId: string): void {
  const pane = categoryPane({
    id: `cat${categoryId}`,
    classes: 'mcomPro_listing pan',
    attributes: html`index="${categoryId}"`,
  });
  track()?.insertAdjacentHTML('beforeend', pane.toString());
}

/** Ties the strip to the panes. A pane is loaded whenever it comes to rest in view; the first one has been by now. */
function callSlideNew(): void {
  const panes = track();
  if (!panes) return;
  // Undefined until the first report of a position. That report only marks the strip, because
  // drawCategories has already loaded the first pane.
  let present: number | undefined;
  linkPanes(panes, '#mcomNavSlider', (position, pane) => {
    const hasMoved = present !== undefined;
    present = position;
    markNeighbours(position);
    // Checked when the wait is over, not when it starts. Someone who moves from pane 0 past 1 to 2
    // within 500 ms loads only pane 2: the load for 1 finds 2 present and does nothing.
    const load = () => present === position && getCatXML(pane.getAttribute('index') ?? '');
    if (hasMoved) laterFor(pane, load, homeWaits.pane);
  });
  panes.firstElementChild?.classList.add('mcomListing');
  // Scroll events of inner elements don't bubble, so the track listens in the capture phase to
  // hear the panes scroll.
  panes.addEventListener('scroll', foldSearch, true);
}

function markNeighbours(position: number): void {
  for (const [at, link] of all('#mcomNavSlider > *').entries()) {
    // The steps 0, 1 and 2 become offsets of -1, 0 and 1. At position 2, link 1 is marked prev,
    // link 2 active and link 3 next; at position 0 no link is prev. Toggling every link also
    // removes the marks of the last position.
    for (const [step, mark] of ['prev', 'active', 'next'].entries())
      link.classList.toggle(mark, at === position + step - 1);
  }
}

/**
 * Every scroll marks the field, but it loses the focus only while the scrolled element is within
 * 50 pixels of its top.
 */
function foldSearch({ target }: Event): void {
  const field = homePart('#txtSearch');
  field?.classList.add('on');
  if (target instanceof Element && target.scrollTop <= 50) field?.blur();
}

const track = () => homePart('#mcomListing');

expose({ ecomCategories, viewAllEcomCategories, listEcomCategories, addSubCategory, callSlideNew });
