/** The first screen: the composer and the latest posts. */

import { text } from '../../../catalogue/quorvel_language';
import { all } from '../../../platform/elements';
import { stayingLatest } from '../../../platform/latest';
import { type Content, html, type Markup, tap } from '../../../platform/markup';
import { expose } from '../../../platform/operations';
import { activePage } from '../../../platform/pages';
import { loadScreen } from '../../../shell/loadScreen';
import { button, iconButton } from '../../../ui';
import { tellLost } from '../../../ui/tellLost';
import { type PostPage, PostPages } from '../../postPages';
import { fillDrawerSoon } from '../frame/menus';
import { drawSocial, openSocial, refreshSocial, shownSubject, stayingUndisturbed } from '../frame/screens';
import { searchField } from '../frame/searchSection';
import { askJson, member, pageIn } from '../frame/service';
import { postOf, remarksIn } from '../posts/postRecord';
import { composer } from './composerTable';
import { postCard } from './postCard';

declare module '../../../platform/operations' {
  interface Operations {
    latestsocial: typeof latestsocial;
    pagechangelatest: typeof pagechangelatest;
  }
}

interface Card {
  id: string;
  markup: Markup;
}

const SUBJECT = 'home stream';

/** The pages of the stream that was drawn last. */
let list: PostPages<Card> | undefined;

/** Also drops the reply to a load that is under way. */
export function forgetStream(): void {
  list = undefined;
  stayingLatest(SUBJECT);
}

export const latestsocial = (): Promise<void> => loadStream();

/** After a like no overlay covers the load, and whatever the member has begun meanwhile goes on. */
export async function loadStream({ afterLike = false, takesMenu = false } = {}): Promise<void> {
  const isLatest = stayingLatest(SUBJECT);
  const open = afterLike ? refreshSocial : openSocial;
  const opened = open({
    quiet: afterLike,
    load: () => loadPage(1),
    draw(first) {
      if (!isLatest() || !isUndisturbed()) return;
      // Only now: a page that stays because no stream came keeps the app's menu.
      if (takesMenu) fillDrawerSoon();
      composer.keepingDraft(() => drawStream(first));
    },
  });
  const isUndisturbed = stayingUndisturbed();
  await opened;
}

/** "Show more". The posts take the button's place, and what stands above them stays as it is. */
async function pagechangelatest(): Promise<void> {
  const stream = list;
  const place = document.querySelector('.social-more');
  if (!stream || !place) return;
  await loadScreen({
    into: place,
    load: () => stream.next(),
    failed: tellLost,
    draw(cards) {
      place.outerHTML = html`${cards.map(({ markup }) => markup)}${showMore(stream.hasMore)}`.toString();
    },
  });
}

async function loadPage(page: number): Promise<PostPage<Card>> {
  const fields = [...member(), ['filter', ''], ['page', page]] as const;
  const { entries, pages } = pageIn(await askJson('getLatestPostsJson', fields), (record) => {
    const post = postOf('stream')(record);
    return { id: post.id, markup: postCard(post, remarksIn(record, 'comments'), page === 1) };
  });
  return { posts: entries, pages };
}

function drawStream(first: PostPage<Card>): void {
  list = new PostPages(first, loadPage);
  drawSocial({ level: 1, subject: SUBJECT }, [
    html`<div class="ui-line social-search">${iconButton({ icon: 'icon-user', label: text.myprofile_ui, tap: tap('MYProfile') })}
${searchField('searchsocialtext1', 'Search')}</div>`,
    composer.markup({ videoPlaceholder: 'Say something about this video...' }),
    first.posts.map(({ markup }) => markup),
    showMore(list.hasMore),
  ]);
}

const showMore = (hasMore: boolean): Content =>
  hasMore &&
  button({
    label: text.latestsocial_show_more_socialapp,
    plain: true,
    tap: tap('pagechangelatest'),
    classes: 'social-more',
  });

/** A stream that is drawn again stays where it was, which "Home" doesn't want. */
export function scrollToTop(): void {
  if (shownSubject() === SUBJECT) activePage()?.scrollTo(0, 0);
}

/** Takes a deleted post off the screen. */
export function dropCard(id: string): void {
  list?.drop(id);
  for (const card of all('.social-post')) if (card.id === id) card.remove();
}

expose({ latestsocial, pagechangelatest });
