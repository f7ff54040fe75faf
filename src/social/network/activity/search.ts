/*
 * Finds posts and people with a single request and shows them under two tabs. The caller names the
 * field to read, so search boxes on different screens share one operation, and an empty field ends
 * it before anything is asked or drawn. `load` splits the reply into two lists, which `draw` turns
 * into rows.
 */
import { text } from '../../../catalogue/quorvel_language';
import { fieldValue } from '../../../platform/elements';
import { expose } from '../../../platform/operations';
import { drawSocial, openSocial } from '../frame/screens';
import { askJson, entriesIn, member, partOf } from '../frame/service';
import { tabControl } from '../frame/tabControl';
import { personBy, personRow } from '../people/personRow';
import { postOf } from '../posts/postRecord';
import { compactPosts } from '../posts/postRow';

declare module '../../../platform/operations' {
  interface Operations {
    searchsocialfunction: typeof searchsocialfunction;
  }
}

/** Finds posts and people by the text in that field. */
async function searchsocialfunction(field: string): Promise<void> {
  const search = fieldValue(field);
  if (search === '') return;
  await openSocial({
    async load() {
      const reply = await askJson('serachUserListJson', [...member(), ['search', search], ['page', 1]]);
      // Each kind lies one level down: `found('user')` reads `user.data` of the reply, and
      // `found('post')` reads `post.data`.
      const found = (kind: string) => partOf(partOf(reply, kind), 'data');
      return {
        posts: entriesIn(found('post'), postOf('found')),
        people: entriesIn(found('user'), personBy('userId')),
      };
    },
    // Either list may be missing, hence the `?.` on `people`.
    draw: ({ posts, people }) =>
      drawSocial(
        { subject: 'search', search: 'searchsocialtext18' },
        tabControl([
          { label: 'Post', content: compactPosts(posts) },
          {
            label: 'People',
            content: people?.map((one) => personRow(one, { posts: `${text.post_socialapp} ` })),
          },
        ]),
      ),
  });
}

expose({ searchsocialfunction });
