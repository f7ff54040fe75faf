/*
 * Turns a record of the service into a row of the stream. `activityOf` reads the named fields as
 * texts; `activityBox` picks the wording by `stream_type` and passes it to `aboutPost` or
 * `aboutMember`, which both finish in `box`. A row about a post is tapped as a whole, while one
 * about a member has a link to the profile instead.
 */
import { type Content, html, type Markup, tap } from '../../../platform/markup';
import { avatar, foldedName, row } from '../../../ui';
import { flag } from '../frame/country';
import { mediaAddress, type Texts, textsIn } from '../frame/service';

/**
 * These two lists make both the type and the reading in `activityOf`, so a field added here is
 * typed and read at once.
 */
const ACTOR = ['from_name', 'from_avatar', 'show_flag', 'from_country_flag'] as const;
const DEED = ['stream_type', 'post_id', 'post', 'streamUser', 'streamUser_id', 'addedon'] as const;
type Activity = Texts<(typeof ACTOR | typeof DEED)[number]>;

export const activityOf = (record: unknown): Activity => textsIn(record, [...ACTOR, ...DEED]);

/** Nothing for a kind of activity that isn't known. */
export function activityBox(activity: Activity, onFirstPage: boolean): Content {
  // `bdi` keeps a name written in the other direction from reordering the words around it.
  const other = html`<bdi>${activity.streamUser}</bdi>`;
  switch (activity.stream_type) {
    case 'like':
      return aboutPost(activity, onFirstPage ? 'Likes Post' : 'Like Post');
    case 'comment':
      return aboutPost(activity, html`commented on ${other}'s post`);
    case 'post':
      return aboutPost(activity, 'have new post');
    case 'follow':
      return aboutMember(activity, html`is now following ${other}`);
    case 'subscribe':
      return aboutMember(activity, html`is subscribed to ${other}`);
  }
}

const aboutPost = (activity: Activity, deed: Content): Markup =>
  box(
    activity,
    [line(deed), html`<bdi class="ui-clamp social-quote">${activity.post}</bdi>`, line(activity.addedon)],
    tap('postpage', activity.post_id),
  );

const aboutMember = (activity: Activity, deed: Content): Markup =>
  box(activity, [
    line(deed),
    line(activity.addedon),
    html`<a href="#" class="social-link" ${tap('userProfile', activity.streamUser_id)}><bdi class="ui-clamp">View ${activity.streamUser}'s Profile</bdi></a>`,
  ]);

const line = (content: Content): Markup => html`<div class="ui-clamp"><bdi>${content}</bdi></div>`;

/**
 * The flag is drawn only when `show_flag` is the text "1". Without an `action`, the row itself
 * gets no tap.
 */
const box = (activity: Activity, lines: Content, action?: Markup): Markup =>
  row({
    classes: 'social-activity',
    lead: avatar(mediaAddress(activity.from_avatar), { name: activity.from_name }),
    title: html`<span class="social-line">${activity.show_flag === '1' && flag(activity.from_country_flag)} ${foldedName(activity.from_name)}</span>`,
    detail: lines,
    tap: action,
  });
