/** The wall's first screen and its three loads. */

import { text } from '../../catalogue/quorvel_language';
import { hide, show } from '../../platform/elements';
import { html, type Markup, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { keptText } from '../../platform/stores';
import { appendHtml } from '../../shell/appendHtml';
import { loadScreen } from '../../shell/loadScreen';
import { avatar, button, card, keepingPlace, row, screen } from '../../ui';
import { tellLost } from '../../ui/tellLost';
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

export const openWall = (): Promise<void> => showFirstPage(wall);

export const showFirstPage = (who: Identity): Promise<void> => showPosts(1, who);

/** The tap on the bar that tells of new posts. Its spinner takes the place of the overlay. */
export async function updateWall(): Promise<void> {
  hide('wall_load_more_text');
  show('wall_load_more_image');
  await showPosts(1, wall, true);
  show('wall_load_more_text');
  hide('wall_load_more_image');
}

/** "Show more". */
export const openWall2 = (): Promise<void> => showPosts(drawn.pageno + 1, wall);

/** Nothing changes before the reply is drawn, so a failed load leaves the list as it is seen. */
async function showPosts(page: number, who: Identity, isReload = false): Promise<void> {
  await loadScreen({
    quiet: isReload,
    load: async () => postListIn(await askWall('getPosts', [['page', page]], who), freshSuffix()),
    failed: tellLost,
    draw(list) {
      const isSameWall = who === wall;
      takeOver(who);
      keep(page, list);
      const barText = isReload ? text.loadmore_wallpost : text.loadmorepost_wallpost;
      const draw = () => appendHtml(listScreen(barText, list.pages > page), 17, 1);
      if (!isSameWall) draw();
      else if (page === 1) composer.keepingDraft(draw);
      else keepingPlace(() => composer.keepingDraft(draw));
    },
  });
  armPoll();
}

function keep(page: number, { count, posts }: PostList): void {
  drawn.pageno = page;
  drawn.profile = page > 1 ? [...drawn.profile, ...posts] : posts;
  if (page === 1) drawn.lastcount = count;
}

const listScreen = (barText: string, hasMore: boolean): Markup =>
  screen({ classes: 'wall wall-list' }, [
    newPostBar(barText),
    profileBox(),
    composer.markup(),
    drawn.profile.map(listCard),
    hasMore && button({ label: text.showmore_wallpost, tap: tap('openWall2'), plain: true }),
  ]);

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
  const picture = stored ? stored + freshSuffix() : keptText('local_imageURI_wallpost');
  const box = row({ lead: avatar(picture, { name }), title: name, tap: tap('editprofile_from_wall') });
  return card(box, { classes: 'wall-me' });
}

expose({ openWall, updateWall, openWall2 });
