/*
 * Builds the one-line view of a post that profiles, searches and klusters share. compactPosts
 * decides which posts get a row and whether with a thumbnail, and postRow draws it; a tap opens
 * the post.
 */
import { type Content, html, type Markup, tap } from '../../../platform/markup';
import { emptyState, icon, row } from '../../../ui';
import { shownCountry } from '../frame/country';
import { mediaAddress } from '../frame/service';
import { hasMedia, type Post } from './postRecord';

/** The posts of a profile or of a search. An attachment that is neither photo nor video gives no row. */
export function compactPosts(posts: Post[] | null, missing = 'No Posts found'): Content {
  // Null means there was no list and gives the notice; an empty array gives no rows.
  if (!posts) return emptyState({ icon: 'icon-doc-text', text: missing });
  // `attached` '0' gives a row without a picture. Otherwise a photo or video gets a thumbnail, and
  // a poll yields false, which draws nothing.
  return posts.map((post) =>
    post.attached === '0' ? postRow(post, false) : hasMedia(post) && postRow(post, true),
  );
}

export function postRow(post: Post, withThumbnail: boolean): Markup {
  // Null for posts of a search, whose rows then end without counts.
  const { counts } = post;
  return row({
    classes: 'social-post-row',
    ...(withThumbnail && { picture: mediaAddress(post.image) }),
    title: post.message,
    detail: html`<span class="ui-clamp" dir="ltr"><bdi>${post.addedon}</bdi> by <bdi>${post.username}</bdi></span>${shownCountry(post)}`,
    end:
      counts &&
      html`<div class="social-counts quiet">${count('icon-thumbs-up', counts.likes)}${count('icon-comment', counts.comments)}</div>`,
    tap: tap('postpage', post.id),
  });
}

const count = (name: string, number: string): Markup =>
  html`<span class="social-line">${icon(name)}${number}</span>`;
