/** Who to follow. */
import { text } from '../../../catalogue/quorvel_language';
import { drawer } from '../../../platform/drawer';
import { tap } from '../../../platform/markup';
import { expose } from '../../../platform/operations';
import { keptText } from '../../../platform/stores';
import { button, showSaved } from '../../../ui';
import { pager } from '../frame/pager';
import { drawSocial, openSocial, sendChange, shownPage } from '../frame/screens';
import { askJson, askSocial, member, pageIn } from '../frame/service';
import { memberRow, personBy } from './personRow';
import { markRelation, relationButton, toggle } from './relations';

/**
 * `follow` and `followAll` are called from the buttons drawn below, the other two from outside the
 * list and from its pager.
 */
const operations = { whotofollow, pagechangewhotofollow, follow, followAll };
type Own = typeof operations;

declare module '../../../platform/operations' {
  interface Operations extends Own {}
}

function whotofollow(): Promise<void> {
  drawer.close();
  return showSuggestions(1, 'searchsocialtext7');
}

/**
 * The page comes as text from the pager's tap and is made a number here, because drawSocial and
 * shownPage work with numbers.
 */
function pagechangewhotofollow(page: string): Promise<void> {
  return showSuggestions(Number(page), 'searchsocialtext8');
}

/**
 * Both ways into the list meet here and differ in the page and in the name of the search field.
 */
const showSuggestions = (page: number, search: string): Promise<void> =>
  openSocial({
    load: async () =>
      pageIn(await askJson('featuredJson', [...member(), ['page', page]]), personBy('userId')),
    draw({ entries, pages }) {
      // The service may suggest the member too, who must get neither a row nor a place in "follow
      // all".
      const others = entries.filter(({ id }) => id !== keptText('userid'));
      // The ids travel as one text, '12,15' for two members. With nobody left it is empty, and
      // followAll then returns without a request.
      const everyone = tap('followAll', others.map(({ id }) => id).join(','));
      drawSocial({ subject: 'suggestions', page, search }, [
        button({
          label: text.follow_all_socialapp,
          icon: 'icon-user-add',
          classes: 'social-lead',
          tap: everyone,
        }),
        others.map((one) =>
          memberRow(one, relationButton('follow', one.id, one.followed, tap('follow', one.id))),
        ),
        pager(pages, page, (to) => tap('pagechangewhotofollow', to)),
      ]);
    },
  });

/** Draws the page in view again. */
function redraw(): Promise<void> {
  // Page 1 goes back through whotofollow, so it gets the same search field as on its first
  // opening.
  const page = shownPage();
  return page === 1 ? whotofollow() : pagechangewhotofollow(String(page));
}

function follow(userId: string): Promise<void> {
  return toggle('follow', userId, redraw);
}

async function followAll(userIds: string): Promise<void> {
  if (userIds === '') return;
  await sendChange(
    'follow all',
    () => askSocial('followallJson', [...member(), ['friendIds', userIds]]),
    () => {
      // Marking comes before the redraw: the buttons are right at once, even if the list then
      // fails to load. '12,15' marks 12 and then 15.
      for (const id of userIds.split(',')) markRelation('follow', id, true);
      return showSaved(redraw, console.warn);
    },
  );
}

expose(operations);
