import { text } from '../../catalogue/quorvel_language';
import { tokens } from '../../catalogue/tokens';
import { expose } from '../../platform/operations';
import { persistent, session } from '../../platform/stores';
import { loadScreen } from '../../shell/loadScreen';
import { directoryUser } from '../account/user';
import { tell } from '../alerts';
import { directoryState } from '../directoryState';
import { hasFilled } from '../listings/listing';
import { cacheFiles, keepReply, keptReply } from '../replyCache';
import { askListings, isOnline } from '../requests';
import { IN_LIST } from './listFilter';
import { drawList, showReply } from './listScreen';
import { parseLongReply } from './longReply';
import { enterShownList, listInView } from './shownList';

declare module '../../platform/operations' {
  interface Operations {
    createDirSubDetailService: typeof createDirSubDetailService;
  }
}

/**
 * Shows the listings of a category, or with `AppendPageNo` 3 those of a subcategory: from the service, or without a
 * network from the last reply. With "internalSearch" it draws the list in view again, through its filter.
 */
export async function createDirSubDetailService(
  sortByDirName: string,
  catId: string,
  AppendPageNo: number | string,
  fromInternalSearch: string = tokens.form_internal_search_services,
  listId = '',
  catgoryNamereview = '',
): Promise<void> {
  persistent.set('sortByDirName1', sortByDirName);
  if (catgoryNamereview) session.set('catgoryNamereview', catgoryNamereview);
  if (fromInternalSearch === IN_LIST) return filterListInView();

  directoryState.isFromMainSearch = false;
  const depth = Number(AppendPageNo) === 3 ? 3 : 2;
  const file = cacheFiles.listings(catId, depth);
  const fromService = isOnline();
  if (!fromService) session.set('dirCatId', catId);
  await loadScreen({
    async load() {
      const reply = await (fromService ? askListings(catId, listId, directoryUser()) : keptReply(file));
      const list = await parseLongReply(reply);
      // The service says "none" in words, while a copy that is no document is a broken one.
      if (!list && !fromService) throw new Error(`${file} is broken`);
      return { reply, list };
    },
    draw({ reply, list }) {
      if (!list || !hasEntries(list)) return tell(text.no_list_in_this_category_dir);
      session.set('dirCatId', catId);
      showReply(list, 'category', depth, fromService ? Date.now() : 0);
      if (fromService) keepReply(file, reply);
    },
  });
  enterShownList();
}

const hasEntries = (list: Document): boolean => hasFilled(list, 'subCatrecord') || hasFilled(list, 'record');

/** Draws it again, through its filter. */
export function filterListInView(): void {
  const list = listInView();
  if (list) drawList(list);
}

expose({ createDirSubDetailService });
