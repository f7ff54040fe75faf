/** The service keeps a user's bookmarks; the device knows only those of the listings that it has shown. */
import { text } from '../../catalogue/quorvel_language';
import { parseXml } from '../../platform/definition';
import { all } from '../../platform/elements';
import { expose } from '../../platform/operations';
import { appIdField } from '../../platform/service';
import { keptText, session } from '../../platform/stores';
import { alertPopUp } from '../../shell/alerts';
import { loadScreen } from '../../shell/loadScreen';
import { sendOnce } from '../../shell/sendOnce';
import { turn } from '../../ui';
import { tellLost } from '../../ui/tellLost';
import { tell } from '../alerts';
import { menuHide } from '../frame/menu';
import { hasFilled, type Listing } from '../listings/listing';
import { showReply } from '../lists/listScreen';
import { cacheFiles, keepReply } from '../replyCache';
import { askDirectory, canAsk, pageField } from '../requests';
import { directoryUser, userOrSignIn } from './user';

declare module '../../platform/operations' {
  interface Operations {
    saveBookMark: typeof saveBookMark;
    reqBookmarks: typeof reqBookmarks;
  }
}

declare module '../../platform/stores' {
  interface SessionKeys {
    /** "1" or "0", by the listing's id. */
    [listing: `BookMark${string}`]: string;
  }
}

/** Sets or takes away the bookmark of the listing on screen. */
async function saveBookMark(): Promise<void> {
  const user = userOrSignIn();
  const id = keptText('listIdForRR');
  const isNew = session.get(`BookMark${id}`) === '0';
  if (!user || (isNew && !canAsk())) return;
  await sendOnce(`bookmark ${id}`, {
    quiet: true,
    async send() {
      const method = isNew ? 'directoryBookMark' : 'directoryDeleteBookMark';
      const reply = await askBookmarks(method, user, id, session.get('dirCatId'), 'save');
      if (reply === 'success') {
        changes.set(`${user} ${id}`, { isSet: isNew, at: Date.now() });
        return markBookmark(id, isNew);
      }
      const message = isNew
        ? text.Network_connection_error_please_try_again_later
        : text.internet_connective_error_services;
      alertPopUp(text.alert_sign_alert_services, message);
    },
    failed: tellLost,
  });
}

/** What was changed since the start of the app, by user and listing. A list that came before doesn't know it. */
const changes = new Map<string, { isSet: boolean; at: number }>();

/** By the list that the listing is opened from, whose bookmarks are as old as `since`. */
export function isBookmarked(listing: Listing, since: number): boolean {
  const user = directoryUser();
  const change = changes.get(`${user} ${listing.id}`);
  if (change && change.at > since) return change.isSet;
  // A kept reply may tell the bookmarks of somebody who has signed out since.
  return user !== '' && !['', '0'].includes(listing.field('bookmarkStatus'));
}

/** The header's button follows, unless the user has swiped on to another listing. */
export function markBookmark(id: string, isSet: boolean): void {
  session.set(`BookMark${id}`, isSet ? '1' : '0');
  if (id !== keptText('listIdForRR')) return;
  for (const button of all('.hyper-local .bookmark')) turn(button, isSet);
}

async function reqBookmarks(): Promise<void> {
  const user = userOrSignIn();
  if (!user || !canAsk()) return;
  await loadScreen({
    load: () => askBookmarks('directoryBookMark', user, '', '', 'bookmarkdata'),
    draw(reply) {
      menuHide();
      const list = parseXml(reply);
      if (!list || !hasFilled(list, 'record')) return tell(text.no_saved_bookmarks_services);
      showReply(list, 'bookmarks', 2);
      keepReply(cacheFiles.bookmarks(), reply);
    },
  });
}

const askBookmarks = (method: string, user: string, listing: string, category: string | null, type: string) =>
  askDirectory(
    method,
    appIdField(),
    pageField(),
    ['userEmail', user],
    ['pageId', listing],
    ['catId', category],
    ['type', type],
  );

expose({ saveBookMark, reqBookmarks });
