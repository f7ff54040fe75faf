/** The wall's first screen and its three loads. */

import { text } from '../../catalogue/quorvel_language';
import { hide, show } from '../../platform/elements';
import { type Content, html, type Markup, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { keptText } from '../../platform/stores';
import { appendHtml } from '../../shell/appendHtml';
import { loadScreen } from '../../shell/loadScreen';
import { avatar, button, card, row, screen } from '../../ui';
import { tellLost } from '../../ui/tellLost';
import { PostPages } from '../postPages';
import { freshSuffix } from '../screenName/profileForm';
import { composer } from './composer';
import { askWall, type Identity, takeOver, wall } from './identity';
import { armPoll, drawn } from './poll';
import { listCard } from './postMarkup';
import { type PostList, postListIn } from './records';

declare module '../../platform/operations' {
  interface Operations {
    openWall: typeof openWall;
    updateWall: typeof updateWall;
    openWall2: typeof openWall2;
  }
}

/**
 * Passing the shared `wall` object itself marks this as a redraw of the same wall, so `takeOver`
 * changes nothing and the draft is kept.
 */
export const openWall = (): Promise<void> => showFirstPage(wall);

/** The tap on the bar that tells of new posts. Its spinner takes the place of the overlay. */
async function updateWall(): Promise<void> {
  hide('wall_load_more_text');
  show('wall_load_more_image');
  await showFirstPage(wall, true);
  // After a successful load these ids belong to the newly drawn bar. After a failed one the old
  // bar is still there, and this brings its text back in place of the spinner.
  show('wall_load_more_text');
  hide('wall_load_more_image');
}

/** Nothing changes before the reply is drawn, so a failed load leaves the list as it is seen. */
export async function showFirstPage(who: Identity, isReload = false): Promise<void> {
  await loadScreen({
    quiet: isReload,
    // The request uses `who` and leaves `wall` untouched, which is what lets a refused entry keep
    // the former wall.
    load: () => loadPage(1, who),
    failed: tellLost,
    draw(first) {
      // Compared as objects, not by page id: an identity made anew by `identityAt` counts as
      // another wall, and the draft is not carried over.
      const isSameWall = who === wall;
      // This has to come before the drawing, since `profileBox` reads the name and the picture
      // from `wall`.
      takeOver(who);
      // The mark that `checkupdate` measures against: with 40 here, a later count of 42 shows the
      // bar and 40 hides it.
      drawn.lastcount = first.count;
      // Set before `draw` runs, because `listScreen` asks it whether there are more pages. Later
      // pages can go by `wall`, which holds the entered identity by now.
      drawn.list = new PostPages(first, (page) => loadPage(page, wall));
      const barText = isReload ? text.loadmore_wallpost : text.loadmorepost_wallpost;
      const draw = () => appendHtml(listScreen(barText, first), 17, 1);
      if (isSameWall) composer.keepingDraft(draw);
      else draw();
    },
  });
  // Reached after a failed load too, so polling goes on either way.
  armPoll();
}

const loadPage = async (page: number, who: Identity): Promise<PostList> =>
  postListIn(await askWall('getPosts', [['page', page]], who), freshSuffix());

/** "Show more". The posts take the button's place, and what stands above them stays as it is. */
async function openWall2(): Promise<void> {
  const { list } = drawn;
  const place = document.querySelector('.wall-more');
  // Without a drawn list or a button in the page nothing is loaded, and only the poll is armed.
  if (list && place)
    await loadScreen({
      into: place,
      load: () => list.next(),
      failed: tellLost,
      draw(posts) {
        // The old button is replaced by the new cards and, while pages remain, by a new button
        // behind them. The next tap finds that one by the same class.
        place.outerHTML = html`${posts.map(listCard)}${showMore(list.hasMore)}`.toString();
        hide('wall_subheader');
      },
    });
  armPoll();
}

const listScreen = (barText: string, { posts }: PostList): Markup =>
  screen({ classes: 'wall wall-list' }, [
    newPostBar(barText),
    profileBox(),
    composer.markup(),
    posts.map(listCard),
    showMore(drawn.list?.hasMore),
  ]);

const showMore = (hasMore?: boolean): Content =>
  hasMore &&
  button({ label: text.showmore_wallpost, tap: tap('openWall2'), plain: true, classes: 'wall-more' });

/**
 * Drawn hidden; `checkupdate` reveals it by its id when the count has grown.
 */
const newPostBar = (label: string): Markup =>
  button({
    id: 'wall_subheader',
    tap: tap('updateWall'),
    attributes: html`hidden`,
    label: html`<span id="wall_load_more_text">${label}</span><span id="wall_load_more_image" hidden></span>`,
  });

function profileBox(): Markup {
  const name = keptText(`globalusername${wall.indexvalwall}`);
  const stored = wall.Image_url_wallpost;
  // The service's picture comes first, with a suffix that makes its address new. Without one, the
  // picture picked on this device is shown.
  const picture = stored ? stored + freshSuffix() : keptText('local_imageURI_wallpost');
  const box = row({ lead: avatar(picture, { name }), title: name, tap: tap('editprofile_from_wall') });
  return card(box, { classes: 'wall-me' });
}

expose({ openWall, updateWall, openWall2 });
