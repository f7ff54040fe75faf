import { elementsIn, sectionIn } from '../../platform/definition';
import { expose } from '../../platform/operations';
import { linkTiles, showLinks } from '../../shell/links/linkList';
import { showList } from '../screens';
import { dailymotionRow, streamRow, youtubeRow } from './sourceRows';
import { videoState } from './videoState';

declare module '../../platform/operations' {
  interface Operations {
    parseCategoryData: typeof parseCategoryData;
    parseCategoryDataForDailymotion: typeof parseCategoryData;
  }
}

/** By the category's element: that of its entries, and their row. */
const ENTRIES = {
  YoutubeCat: ['Youtube', youtubeRow],
  VimeoCat: ['vimeo', streamRow],
  DailymotionCat: ['DailymotionVideoIndex', dailymotionRow],
} as const;

/** Lists the sources of a category on the open video page; an only one opens at once. */
function parseCategoryData(
  index: number,
  _pageIndex: number,
  pageName: keyof typeof ENTRIES,
  _catName: string,
): void {
  const [tag, rowOf] = ENTRIES[pageName];
  const rows = elementsIn(sectionIn(videoState.section, pageName, index), tag).map((entry) =>
    rowOf(entry, index),
  );
  if (rows.length === 1) return showLinks(rows, { singleAfter: 10 });
  showList(linkTiles(rows, 'quorvel-list'), 2);
}

expose({ parseCategoryData, parseCategoryDataForDailymotion: parseCategoryData });
