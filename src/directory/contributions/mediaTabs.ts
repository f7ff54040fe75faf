/** A listing's pictures, film and sound. What a tab or a source hides is sent all the same. */
import { text } from '../../catalogue/quorvel_language';
import { byId } from '../../platform/elements';
import { type Content, html, type Markup, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { card, field, markTab, subheading, tabs } from '../../ui';
import type { Draft } from './listingRules';
import { pictureSlots } from './pictureSlots';

declare module '../../platform/operations' {
  interface Operations {
    changeTabDirUploadNew: typeof changeTabDirUploadNew;
    setAudioMediaType: typeof setAudioMediaType;
  }
}

/** Id, label and heading. */
const TABS = [
  ['imageTabDir', 'images_dir', 'upload_image_dir'],
  ['videoTabDir', 'video_dir', 'add_a_video_dir'],
  ['audioTabDir', 'audio_dir', 'add_an_audio_playlist_from_dir'],
] as const;

/**
 * The ids return as the second column of `AUDIO_FIELDS`, which ties each field to its source.
 */
const SOURCES = [
  ['soundrss', 'Media_RSS'],
  ['rssradio', 'Radio_PLS'],
  ['customlist', 'CustomDir'],
] as const;

/** Id, source, label, and the value's name in the draft. */
const AUDIO_FIELDS = [
  ['soundrssData', 'soundrss', 'media_rss_url', 'feed'],
  ['rssradioData', 'rssradio', 'media_radio_pls_url', 'radio'],
  ['customlistData', 'customlist', 'custom_url', 'track'],
  ['customTrackNameData', 'customlist', 'custom_track_name', 'trackName'],
  ['customTrackDescriptionData', 'customlist', 'custom_track_description', 'trackDescription'],
] as const;

/**
 * Has to be one of the ids in `SOURCES`: with another, all the audio fields would start hidden.
 */
const FIRST_SOURCE = 'soundrss';
const OWN_DIRECTION = html`dir="auto" autocapitalize="off"`;

export function mediaTabs(draft?: Draft): Markup {
  const film = field({
    id: 'youtubeUrl',
    label: text.enter_youtube_url_dir,
    value: draft?.video,
    attributes: OWN_DIRECTION,
  });
  // Kept in the order of `TABS`, because each view is matched to its tab by position alone: 0 is
  // pictures, 1 film, 2 sound.
  const views = [pictureSlots(draft?.pictures), film, audioView(draft)];
  // Only the view at position 0 starts visible. The suffix `Vw` on a tab's id is how
  // `changeTabDirUploadNew` finds the view again.
  return card([
    tabs(
      TABS.map(([id, label]) => ({ id, label: text[label], tap: tap('changeTabDirUploadNew', id) })),
      { segmented: true },
    ),
    TABS.map(
      ([id, , title], at) =>
        html`<div id="${id}Vw" ${at > 0 && html`hidden`}>${subheading(text[title])}${views[at]}</div>`,
    ),
  ]);
}

/**
 * No source is marked as selected at first, although the field of `FIRST_SOURCE` is already in
 * view.
 */
const audioView = (draft?: Draft): Content => [
  tabs(
    SOURCES.map(([id, label]) => ({ id, label: text[label], tap: tap('setAudioMediaType', id) })),
    { segmented: true, selected: -1 },
  ),
  AUDIO_FIELDS.map(([id, source, label, name]) => {
    // The key of the placeholder is built from the field's id, so 'soundrssData' needs a text
    // named 'placeholder_soundrssData_services'. A new listing gets no placeholder.
    const control = field({
      id,
      label: text[label],
      value: draft?.[name],
      placeholder: draft && text[`placeholder_${id}_services`],
      attributes: OWN_DIRECTION,
    });
    return html`<div ${source !== FIRST_SOURCE && html`hidden`}>${control}</div>`;
  }),
];

/**
 * Called without a tab it goes back to the pictures. The second argument of the toggle sets the
 * attribute outright, so choosing the same tab twice changes nothing.
 */
function changeTabDirUploadNew(tab: (typeof TABS)[number][0] = 'imageTabDir'): void {
  markTab(byId(tab));
  for (const [id] of TABS) byId(`${id}Vw`)?.toggleAttribute('hidden', id !== tab);
}

/**
 * A source may own several fields: 'customlist' has three, and choosing it hides the other two.
 * Hiding leaves the typed values in place.
 */
function setAudioMediaType(chosen: (typeof SOURCES)[number][0]): void {
  markTab(byId(chosen));
  for (const [id, source] of AUDIO_FIELDS)
    byId(id)
      ?.closest('div')
      ?.toggleAttribute('hidden', source !== chosen);
}

expose({ changeTabDirUploadNew, setAudioMediaType });
