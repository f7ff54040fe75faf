import { text } from '../../catalogue/quorvel_language';
import { all } from '../../platform/elements';
import { hostRequest } from '../../platform/host';
import { html, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { PAGE_SHOWN } from '../../platform/pages';
import { persistent, session } from '../../platform/stores';
import { type RunningCarousel, startLongCarousel } from '../../platform/widgets/longCarousel';
import { levelInView } from '../../shell/navigation/way';
import { headerButton } from '../../ui';
import { isBookmarked, markBookmark } from '../account/bookmarks';
import { directoryState } from '../directoryState';
import { directoryHeader, drawDirectoryScreen } from '../frame/screens';
import { listingsIn } from '../listings/listing';
import { enterList, listInView, type ShownList } from '../lists/shownList';
import { listOnMap } from '../places/hostMap';
import { listingOfPin } from '../places/mapStrings';
import { fillSlide } from './slide';

declare module '../../platform/operations' {
  interface Operations {
    createServiceDetail: typeof createServiceDetail;
    createServiceDetailFromMap: typeof createServiceDetailFromMap;
    getSliderListData: typeof getSliderListData;
  }
}

declare module '../../platform/stores' {
  interface SessionKeys {
    /** The level of the detail pager. */
    AppendPageNoDetail: string;
  }
}

/**
 * Opens the listings of the list in view, one a slide, at the reply's record number `i`. They come from the reply that
 * the list was drawn from, so that no file and no request can keep them from opening.
 */
function createServiceDetail(
  _j: number | string,
  _index: number,
  i: number,
  _intrnalSearchCount?: number,
): void {
  const list = listInView();
  if (list) openPager(list, Number(i));
}

/** The host calls it with the title of a tapped pin. */
function createServiceDetailFromMap(
  _j: number | string,
  _index: unknown,
  _i: unknown,
  _fromPage: unknown,
  _fromNativeCheck: unknown,
  annotationStr: string,
): void {
  const [list, below] = [listOnMap(), listInView()];
  if (!list || !below) return;
  const title = String(annotationStr);
  const listing = listingOfPin(list.listings, title) ?? listingOfPin(listingsIn(list.reply), title);
  enterList({ ...list, level: below.level });
  openPager(list, listing?.row ?? 0);
}

interface Pager {
  list: ShownList;
  element: HTMLElement;
  slides: RunningCarousel;
  position: number;
}

/** By its element: a pin that is tapped on a listing's map opens one above that listing's. */
const pagers = new WeakMap<Element, Pager>();
/** The one in view, or below it. */
let open: Pager | undefined;

document.addEventListener(PAGE_SHOWN, () => {
  const [element] = all('.page.shown .ui-pane-track');
  const shown = element && pagers.get(element);
  if (!shown || shown === open) return;
  open = shown;
  buildSlide(shown.position);
});

function openPager(list: ShownList, row: number): void {
  directoryState.xmlDataDirDeatil = list.reply;
  const header = directoryHeader({
    title: list.kind === 'bookmarks' ? text.BookmarksDir : undefined,
    end: headerButton({
      icon: 'icon-bookmark',
      label: text.BookmarksDir,
      classes: 'bookmark',
      tap: tap('saveBookMark'),
    }),
  });
  hostRequest('removewebsite:');
  drawDirectoryScreen(html`${header}<div class="ui-panes"><div class="ui-pane-track"></div></div>`);
  session.set('AppendPageNoDetail', String(levelInView()));

  const [element] = all('.page.shown .ui-pane-track');
  if (!element) return;
  const start = Math.max(
    0,
    list.listings.findIndex((listing) => listing.row === row),
  );
  const slides = startLongCarousel(element, {
    count: list.listings.length,
    start,
    classes: 'ui-pane directory-detail',
    moved: buildSlide,
    // Only now: a swipe ends when what the finger touches is taken away.
    arrived: emptyOthers,
  });
  open = { list, element, slides, position: start };
  pagers.set(element, open);
  buildSlide(start);
  setTimeout(slides.allowSwipes, 1000);
}

/** Makes a slide the one that holds content. */
function getSliderListData(newK: number): void {
  buildSlide(newK);
  emptyOthers(newK);
}

/** Fills a slide, whose listing becomes the one that reviews and bookmarks are meant for. */
function buildSlide(position: number): void {
  const listing = open?.list.listings[position];
  if (!open || !listing) return;
  open.position = position;
  directoryState.serviceHeader = listing.field('header');
  persistent.set('listIdForRR', listing.id);
  session.set('serviceHeaderreview', directoryState.serviceHeader);
  markBookmark(listing.id, isBookmarked(listing, open.list.since));
  const slide = open.slides.item(position);
  if (slide && !slide.hasChildNodes()) fillSlide(slide, listing);
}

function emptyOthers(position: number): void {
  if (!open) return;
  // After a quick run of swipes the slide may have been made only since it was asked for.
  if (!open.slides.item(position)?.hasChildNodes()) buildSlide(position);
  const present = open.slides.item(position);
  for (const slide of all('.directory-detail', open.element)) if (slide !== present) slide.replaceChildren();
}

expose({ createServiceDetail, createServiceDetailFromMap, getSliderListData });
