/** Klusters are the service's named groups of posts. */
import { drawer } from '../../../platform/drawer';
import { tap } from '../../../platform/markup';
import { expose } from '../../../platform/operations';
import type { ServiceField } from '../../../platform/service';
import { row } from '../../../ui';
import { pager } from '../frame/pager';
import { drawSocial, openSocial } from '../frame/screens';
import { askJson, member, pageIn, textsIn } from '../frame/service';
import { hasMedia, postOf } from './postRecord';
import { postRow } from './postRow';

/**
 * Two pairs: the list of klusters and the posts of one, each with an opener and a page changer for
 * its pager.
 */
const operations = { klustersocial, pagechangekluster, innerkluster, pagechangeklusterinner };
type Own = typeof operations;

declare module '../../../platform/operations' {
  interface Operations extends Own {}
}

function klustersocial(): Promise<void> {
  drawer.close();
  return showKlusters(1, 'searchsocialtext3');
}

/**
 * The pager's tap gives the page as text; the list wants a number.
 */
function pagechangekluster(page: string): Promise<void> {
  return showKlusters(Number(page), 'searchsocialtext4');
}

const showKlusters = (page: number, search: string): Promise<void> =>
  openSocial({
    // An error while asking or reading rejects the load before `draw` is reached, so the old
    // screen stays.
    load: async () =>
      pageIn(await askJson('klusterJson', [...member(), ['page', page]]), (one) =>
        textsIn(one, ['id', 'kluster']),
      ),
    draw: ({ entries, pages }) =>
      drawSocial({ subject: 'klusters', page: Number(page), search }, [
        entries.map(({ id, kluster }) =>
          row({ icon: 'icon-tag', title: kluster, tap: tap('innerkluster', id) }),
        ),
        pager(pages, page, (to) => tap('pagechangekluster', to)),
      ]),
  });

function innerkluster(klusterId: string): Promise<void> {
  return showPosts(klusterId, undefined, 'searchsocialtext5');
}

/**
 * The order of the parameters is that of the tap in showPosts: first the page, then the kluster.
 * The id must travel along, since no variable remembers which kluster is open.
 */
function pagechangeklusterinner(page: string, klusterId: string): Promise<void> {
  return showPosts(klusterId, Number(page), 'searchsocialtext6');
}

/** The first request names no page. */
function showPosts(klusterId: string, page: number | undefined, search: string): Promise<void> {
  const fields: ServiceField[] = [...member(), ['klusterId', klusterId]];
  // Undefined leaves the field out, and 0 or NaN would too. Page 2 adds `page=2` after the
  // kluster's id.
  if (page) fields.push(['page', page]);
  return openSocial({
    load: async () => pageIn(await askJson('klusterListJson', fields), postOf('stream')),
    // Without a page the screen counts as page 1, so the pager marks the right place. A post with
    // neither photo nor video, such as a poll, still gets a row here, without a thumbnail;
    // compactPosts would drop it.
    draw: ({ entries, pages }) =>
      drawSocial({ subject: `kluster ${klusterId}`, page: page ?? 1, search }, [
        entries.map((post) => postRow(post, hasMedia(post))),
        pager(pages, page ?? 1, (to) => tap('pagechangeklusterinner', to, klusterId)),
      ]),
  });
}

expose(operations);
