/*
 * Builds the card of a composer: a head of two tabs, then four panels, each tagged with its mode
 * in `data-mode`. `composerMarkup` reads the labels once for a drawing and hands them with the ids
 * and taps to the small builders. It starts in the mode "text": the other panels carry `hidden`,
 * and the media tab carries `OTHER_TAB`. After that, `Composer` switches modes by changing these
 * same attributes and classes.
 */
import { html, type Markup } from '../../platform/markup';
import { actions, button, card, tabs } from '../../ui';
import type { ComposerTable, Medium, Mode } from './table';

/** It stands on the tab that is not the chosen one. */
export const OTHER_TAB = 'sociel-active';

/** The two tabs over the four panels, with the status box shown. */
export function composerMarkup({ ids, taps, texts }: ComposerTable): Markup {
  const words = texts();
  const post = button({ label: words.post, tap: taps.post, compact: true, classes: 'composer-post' });
  // The caption box lies inside the panel, because a draft takes its caption from the panel that
  // isn't hidden.
  const media = (medium: Medium) =>
    panel(medium, ids[medium].panel, [
      captionBox(ids[medium].caption, words[medium], words[`${medium}Placeholder`]),
      preview(medium, ids[medium].preview),
      post,
    ]);
  const pick = (medium: Medium, icon: string) =>
    button({ label: words[medium], icon, tap: taps[medium], plain: true });
  // The order counts: `markTabs` takes the first tab for the status and the second for the media.
  const head = [
    { id: ids.statusTab, label: words.statusTab, tap: taps.statusTab },
    { id: ids.mediaTab, label: words.mediaTab, tap: taps.mediaTab, classes: OTHER_TAB },
  ];
  return card(
    [
      tabs(head, { segmented: true }),
      media('video'),
      media('image'),
      panel('choice', ids.choice, [actions(pick('image', 'icon-picture'), pick('video', 'icon-video'))]),
      panel('text', ids.text.panel, [captionBox(ids.text.caption, words.statusTab), post]),
    ],
    { classes: 'composer' },
  );
}

/** A part of a composer that is shown in one mode only. */
export const panel = (mode: Mode, id: string | undefined, content: Markup[]): Markup =>
  html`<div ${id && html`id="${id}"`} data-mode="${mode}" ${mode !== 'text' && html`hidden`}>${content}</div>`;

export const captionBox = (id: string, label: string, placeholder?: string): Markup =>
  html`<textarea id="${id}" dir="auto" aria-label="${label}" ${placeholder && html`placeholder="${placeholder}"`}></textarea>`;

export const preview = (medium: Medium, id: string): Markup =>
  medium === 'video'
    ? html`<video id="${id}" class="composer-preview" controls playsinline></video>`
    : html`<img id="${id}" class="composer-preview" src="images/no-image.png" alt="">`;
