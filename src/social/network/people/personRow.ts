/*
 * Turns a record of the service into a person and draws him as a row with avatar, name, country
 * and whatever stands at its end. The reader is made for the key under which a list has the
 * number, so that the rows can rely on `id`. The usual row ends in three counts and leads to the
 * profile, while a list with another ending can use the plain row below it.
 */
import { text } from '../../../catalogue/quorvel_language';
import { html, type Markup, tap } from '../../../platform/markup';
import { avatar, row } from '../../../ui';
import { COUNTRY, shownCountry } from '../frame/country';
import { mediaAddress, type Texts, textsIn } from '../frame/service';

const FIELDS = ['name', 'avatar', 'followers', 'subscribers', 'posts', 'followed', ...COUNTRY] as const;

export type Person = Texts<(typeof FIELDS)[number] | 'id'>;

/** The follow lists have the member's number under `id`, all others under `userId`. */
export const personBy =
  (key: 'id' | 'userId') =>
  (record: unknown): Person => ({ ...textsIn(record, FIELDS), id: textsIn(record, [key])[key] });

/** What stands before a count, with its blanks, where a list has words of its own. */
export interface CountLabels {
  /**
   * The count follows directly, so a label has to bring its own blank at the end.
   */
  followers?: string;
  posts?: string;
}

export const FIXED_POSTS_LABEL = 'post:  ';

export function personRow(person: Person, labels: CountLabels = {}): Markup {
  // The defaults apply one by one: a list that names only its posts keeps the usual word for
  // followers.
  const { followers = `${text.followers_socialapp} `, posts = `${text.post_socialapp}  ` } = labels;
  const counts = [
    followers + person.followers,
    `${text.subscriber_socialapp} ${person.subscribers}`,
    posts + person.posts,
  ];
  const end = html`<div class="social-counts quiet">${counts.map((count) => html`<bdi>${count}</bdi>`)}</div>`;
  return memberRow(person, end, tap('userProfile', person.id));
}

export const memberRow = (person: Person, end: Markup, action?: Markup): Markup =>
  row({
    classes: 'social-person',
    lead: avatar(mediaAddress(person.avatar), { name: person.name }),
    title: person.name,
    detail: shownCountry(person),
    end,
    tap: action,
  });
