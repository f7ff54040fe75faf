/**
 * Several lists can stand in their holders at once, a subcategory's above its category's. Each has a record, and
 * whenever one comes into view again, the keys and values that the other screens read are those of its record.
 */
import { all } from '../../platform/elements';
import { expose } from '../../platform/operations';
import { activePage, PAGE_SHOWN } from '../../platform/pages';
import { session } from '../../platform/stores';
import { directoryState } from '../directoryState';
import type { Listing } from '../listings/listing';

declare module '../../platform/operations' {
  interface Operations {
    onBackArrayManage: typeof enterShownList;
  }
}

declare module '../../platform/stores' {
  interface SessionKeys {
    /** "3" for the list of a subcategory, else "2", whatever level it is drawn at. */
    AppendPageNo: string;
    /** "BOOKMARKS" for the list of those. */
    isFromBookMark: string;
  }
}

/** What a list is drawn from; its filter screen draws it from that again. */
export interface ListSource {
  kind: 'category' | 'search' | 'bookmarks';
  reply: Document;
  /** When the service told the user's bookmarks in it; 0 for a search, which tells none, and for a kept copy. */
  since: number;
  /** 3 for a subcategory, else 2. */
  depth: number;
  /** The level that it is drawn at, also when its filter has changed. */
  level: number;
  categoryId: string | null;
  categoryName: string | null;
}

export interface ShownList extends ListSource {
  /** The listings that have a row, in the order of the reply. */
  listings: Listing[];
  /** The listings as the host's map reads them. */
  pins: string;
}

const records = new WeakMap<Element, ShownList>();
let inView: ShownList | undefined;

/** The list that is shown, or that the shown screen was opened from. */
export const listInView = (): ShownList | undefined => inView;

/** For the list that has just been drawn. */
export function recordList(list: ShownList): void {
  const { filterIdArray: before } = directoryState;
  if (before.length > 0) directoryState.filterIdArrayStored = before;
  const section = sectionIn(activePage());
  if (section) records.set(section, list);
  enterList(list);
  document.addEventListener(PAGE_SHOWN, enterShownList);
}

export function enterList(list: ShownList): void {
  inView = list;
  directoryState.filterIdArray = list.listings.map(({ id }) => id);
  directoryState.multipleLocStr = list.pins;
  directoryState.isFromMainSearch = list.kind === 'search';
  session.set('AppendPageNo', String(list.depth));
  session.set('isFromBookMark', list.kind === 'bookmarks' ? 'BOOKMARKS' : '');
  if (list.categoryId !== null) session.set('dirCatId', list.categoryId);
  if (list.categoryName !== null) session.set('catgoryNamereview', list.categoryName);
}

/** Also after another list has failed to come: what was set for that one is taken back. */
export function enterShownList(): void {
  const section = sectionIn(activePage());
  const list = section && records.get(section);
  if (list) enterList(list);
}

const sectionIn = (page: HTMLElement | null) => (page ? all('.directory-list', page)[0] : undefined);

expose({ onBackArrayManage: enterShownList });
