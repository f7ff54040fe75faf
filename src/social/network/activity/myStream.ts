/** What has happened around the member: who liked, followed, commented, subscribed or posted. */
import { text } from '../../../catalogue/quorvel_language';
import { drawer } from '../../../platform/drawer';
import { fieldValue } from '../../../platform/elements';
import { html, type Markup, on, tap } from '../../../platform/markup';
import { expose } from '../../../platform/operations';
import { heading } from '../../../ui';
import { filterList } from '../frame/filterList';
import { pager } from '../frame/pager';
import { aSecondAfter, drawSocial, openSocial } from '../frame/screens';
import { askJson, member, pageIn } from '../frame/service';
import { activityBox, activityOf } from './activityBox';

/**
 * Both the declared types and the call of `expose` come from this object, so an operation added
 * here is declared and registered together.
 */
const operations = { mystream, pagechangemystream, changefiltermystream };
type Own = typeof operations;

declare module '../../../platform/operations' {
  interface Operations extends Own {}
}

const FILTER_LIST = 'filtermystream';

/** Lasts as long as the app runs. */
let filter = '';

/**
 * Opens the first page with the filter chosen last, which outlives the screen because it is kept
 * in the module.
 */
function mystream(): Promise<void> {
  drawer.close();
  return showActivity(1);
}

function changefiltermystream(): Promise<void> {
  // Has to come before the drawing: `filter` goes into the request and also marks the chosen
  // option in the new list.
  filter = fieldValue(FILTER_LIST);
  return mystream();
}

/** A list with another filter may have been opened above this one since. */
function pagechangemystream(page: string): Promise<void> {
  // Say a list with "like" was opened, then one with "post", and Back has returned to the first.
  // `filter` still says "post", but the field on the screen says "like", so page 2 is asked for
  // with "like".
  filter = fieldValue(FILTER_LIST);
  return showActivity(Number(page));
}

function showActivity(page: number): Promise<void> {
  // Built before anything is awaited, so this request keeps its filter and page even if `filter`
  // changes while it is under way.
  const fields = [...member(), ['filter', filter], ['page', page]] as const;
  return openSocial({
    load: async () => pageIn(await aSecondAfter(askJson('mystreamJson', fields)), activityOf),
    draw: ({ entries, pages }) =>
      drawSocial(
        { subject: 'activity', page, search: page === 1 ? 'searchsocialtext16' : 'searchsocialtext17' },
        [
          head(),
          entries.map((activity) => activityBox(activity, page === 1)),
          pager(pages, page, (to) => tap('pagechangemystream', to)),
        ],
      ),
  });
}

/**
 * The empty value stands for all kinds and is sent as it is; the other values are the same words
 * that `activityBox` knows as `stream_type`.
 */
function head(): Markup {
  const list = filterList(FILTER_LIST, filter, on('change', 'changefiltermystream'), [
    { value: '', label: text.all_socialapp },
    { value: 'post', label: text.post_without_colon },
    { value: 'comment', label: text.comments_socialapp },
    { value: 'follow', label: text.follows_socialapp },
    { value: 'like', label: text.likes_socialapp },
    { value: 'subscribe', label: text.subscribe_socialapp },
  ]);
  return html`<div class="ui-pair social-head">${heading(text.mystream_socialapp)}${list}</div>`;
}

expose(operations);
