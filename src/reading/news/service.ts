import { documentIn, elementsIn, textIn } from '../../platform/definition';
import { appIdField, askService, type ServiceField } from '../../platform/service';
import { persistent } from '../../platform/stores';
import { paper } from './state';

export const askNews = (method: string, fields: readonly ServiceField[], contentType?: string) =>
  askService({ service: 'news-soap', method, fields, contentType });

/** The app and the open page, which nearly every request names. */
export const paperFields = (): ServiceField[] => [appIdField(), ['pageId', paper.pageId]];

export const readerField = (): ServiceField => ['userId', persistent.get('user_id')];

/** The answer to a page behind the last one of a category. */
export const NO_MORE_NEWS = 'news not available for this category/page';
export const NO_RESULTS = 'no results found';

/** The records within all wrappers of a reply, in its order. */
export const recordsIn = (reply: string, wrapper: string, record: string): Element[] =>
  elementsIn(documentIn(reply), wrapper).flatMap((list) => elementsIn(list, record));

/** Whether a page, a category or an item stands for a feed. Its own mark counts before those of its items. */
export function isFeed(record: Element | null): boolean {
  const own = record?.querySelector(':scope > newsType');
  return Number(own ? own.textContent : textIn(record, 'newsType')) === 2;
}

/** The articles of these ids (joined by commas), in full. */
export const askArticles = (newsIds: string | null): Promise<string> =>
  askNews('getBookMarkedNews', [...paperFields(), ['newsIds', newsIds]]);
