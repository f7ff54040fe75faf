/** The first screen: the composer and the latest posts. No overlay covers its requests. */

import { text } from '../../../catalogue/quorvel_language';
import { all } from '../../../platform/elements';
import { html, type Markup, tap } from '../../../platform/markup';
import { expose } from '../../../platform/operations';
import { activePage } from '../../../platform/pages';
import { button, iconButton } from '../../../ui';
import { tellLost } from '../../../ui/tellLost';
import { drawSocial, openSocial, STREAM_HOLDER, shownSubject, stayingUndisturbed } from '../frame/screens';
import { searchField } from '../frame/searchSection';
import { askJson, member, type Page, pageIn } from '../frame/service';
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

/** Every first page begins a new list; replies to an earlier one are dropped. */
const newList = () => ({
  /** The cards as they were built, by the number of their page. */
  profile: new Map<number, Card[]>(),
  underWay: new Set<number>(),
  pages: 1,
  mayDraw: stayingUndisturbed(),
});
let list = newList();

export function forgetStream(): void {
  list = newList();
}

export const latestsocial = (): Promise<void> => loadStream();

export async function loadStream(open = openSocial): Promise<void> {
  forgetStream();
  const asking = list;
  const opened = open({
    quiet: true,
    load: () => loadPage(1),
    draw: (page) => takePage(asking, 1, page),
  });
  asking.mayDraw = stayingUndisturbed();
  await opened;
}

/** "Show more" may be tapped again before its reply, and after a failure. */
async function pagechangelatest(): Promise<void> {
  const asking = list;
  const pageno = lowestPage((page) => !list.profile.has(page) && !list.underWay.has(page));
  asking.mayDraw = stayingUndisturbed();
  if (!pageno) return;
  await loadPage(pageno).then((page) => takePage(asking, pageno, page), tellLost);
}

async function loadPage(pageno: number): Promise<Page<Card>> {
  const { underWay } = list;
  underWay.add(pageno);
  const fields = [...member(), ['filter', ''], ['page', pageno]] as const;
  const reply = await askJson('getLatestPostsJson', fields).finally(() => underWay.delete(pageno));
  return pageIn(reply, (record) => {
    const post = postOf('stream')(record);
    return { id: post.id, markup: postCard(post, remarksIn(record, 'comments'), pageno === 1) };
  });
}

function takePage(asking: typeof list, pageno: number, { entries, pages }: Page<Card>): void {
  if (asking !== list || !list.mayDraw()) return;
  list.profile.set(pageno, entries);
  list.pages = pages;
  composer.keepingDraft(drawStream);
  list.mayDraw = stayingUndisturbed();
}

function lowestPage(isWanted: (page: number) => boolean): number | undefined {
  for (let page = 1; page <= list.pages; page++) if (isWanted(page)) return page;
}

const SUBJECT = 'home stream';

function drawStream(): void {
  const pages = [...list.profile].sort(([one], [other]) => one - other);
  const hasMore = lowestPage((page) => !list.profile.has(page)) !== undefined;
  drawSocial({ menu: { holder: STREAM_HOLDER, level: 1 }, subject: SUBJECT }, [
    html`<div class="ui-line social-search">${iconButton({ icon: 'icon-user', label: text.myprofile_ui, tap: tap('MYProfile') })}
${searchField('searchsocialtext1', 'Search')}</div>`,
    composer.markup(pages.length === 1 ? { videoPlaceholder: 'Say something about this video...' } : {}),
    pages.map(([, cards]) => cards.map((card) => card.markup)),
    hasMore &&
      button({ label: text.latestsocial_show_more_socialapp, plain: true, tap: tap('pagechangelatest') }),
  ]);
}

/** A stream that is drawn again stays where it was, which "Home" doesn't want. */
export function scrollToTop(): void {
  if (shownSubject() === SUBJECT) activePage()?.scrollTo(0, 0);
}

/** Takes a deleted post off the screen and out of the kept cards. */
export function dropCard(id: string): void {
  for (const [page, cards] of list.profile) {
    const others = cards.filter((card) => card.id !== id);
    list.profile.set(page, others);
  }
  for (const card of all('.social-post')) if (card.id === id) card.remove();
}

expose({ latestsocial, pagechangelatest });
