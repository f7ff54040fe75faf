/** The rows of the video page's menu and of its categories. */
import { elementsIn, joinedTextIn, textIn } from '../../platform/definition';
import { type Action, type Link, linkTo } from '../../shell/links/linkList';
import { videoState } from './videoState';

/**
 * A row for each source of these types, as `videoId` names them, but for those in a category that has a row itself. An unknown
 * type is a stream.
 */
export function sourceRows(types: string[], section: Element | null, page: number): Link[] {
  const tags = types.map((type) => TAGS.get(type) ?? type);
  return tags.flatMap((tag) => {
    const rowOf = ROWS.get(tag) ?? streamRow;
    // The numbers count the categories at any depth.
    return elementsIn(section, tag).flatMap((source, number) =>
      tags.includes(source.parentElement?.tagName ?? '') ? [] : rowOf(source, page, number),
    );
  });
}

/** The types whose elements are named otherwise. */
const TAGS = new Map([
  ['YouTubeCat', 'YoutubeCat'],
  ['YouTube', 'Youtube'],
  ['Vimeo', 'vimeo'],
  ['UStream', 'ustream'],
  ['Rss', 'rssvideo'],
  ['DailyMotionCat', 'DailymotionCat'],
]);

/** The number counts the sources of a type. */
type RowMaker = (source: Element, index: number, number: number) => Link;

/** Most sources name their children after a word, which also stands in for a missing label. */
const rowByWord = (source: Element, word: string, ...action: Action): Link =>
  linkTo(textIn(source, `${word}InnerImage`), textIn(source, `${word}CustomName`).trim() || word, ...action);

const addressOf = (source: Element): string => textIn(source, `${source.tagName}Url`).trim();

export const streamRow = (source: Element, index: number): Link =>
  rowByWord(source, source.tagName, 'ustream_view', addressOf(source), index, source.tagName);

export function youtubeRow(source: Element, index: number): Link {
  const value = (name: string) => textIn(source, name);
  return rowByWord(
    source,
    'youtube',
    'video_view',
    value('list'),
    value('username'),
    value('YoutubePlsURL'),
    index,
  );
}

export function dailymotionRow(source: Element, index: number): Link {
  const [list, name] = [textIn(source, 'listtype'), textIn(source, 'dailymotionURL')];
  return rowByWord(source, 'dailymotion', 'video_view_for_dailymotion', list, name, index);
}

const uploadsRow: RowMaker = (source, page) =>
  linkTo(
    textIn(source, 'galleryInnerImage'),
    textIn(source, 'galleryName'),
    'customVideosPage',
    source.getAttribute('indexval') ?? '',
    page,
  );

const facebookRow: RowMaker = (source) =>
  linkTo(
    textIn(source, 'facebookInnerImage'),
    textIn(source, 'facebookCustomName'),
    'facebookVideosPage',
    textIn(source, 'username'),
  );

const feedRow: RowMaker = (source, page) => rowByWord(source, 'rssvideo', 'rssView', addressOf(source), page);

const ooyalaRow: RowMaker = (source) => {
  const [provider = ''] = joinedTextIn(videoState.section, 'ooyalaApikey').split('.');
  return rowByWord(source, 'ooyala', 'ooyalaview', provider, textIn(source, 'ooyalaContentId'));
};

const categoryRow =
  (tag: 'YoutubeCat' | 'VimeoCat'): RowMaker =>
  (source, page, number) => {
    const name = textIn(source, 'catName').replaceAll("'", '');
    return linkTo(textIn(source, 'catIcon'), name, 'parseCategoryData', number, page, tag, name);
  };

const dailymotionCategoryRow: RowMaker = (source, page, number) => {
  const [icon, name] = [textIn(source, 'catIcon'), textIn(source, 'catName')];
  return linkTo(icon, name, 'parseCategoryDataForDailymotion', number, page, 'DailymotionCat', name);
};

const ROWS = new Map<string, RowMaker>([
  ['custom', uploadsRow],
  ['Facebook', facebookRow],
  ['Youtube', youtubeRow],
  ['rssvideo', feedRow],
  ['ooyala', ooyalaRow],
  ['YoutubeCat', categoryRow('YoutubeCat')],
  ['VimeoCat', categoryRow('VimeoCat')],
  ['DailymotionCat', dailymotionCategoryRow],
]);
