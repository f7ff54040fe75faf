import { listOf, valueIn } from '../../platform/definition';
import { expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { state } from '../state';
import { pageNamed } from './dispatcher';
import { enterPage } from './openPage';

declare module '../../platform/operations' {
  interface Operations {
    openInvisiblePage: typeof openInvisiblePage;
  }
}

/** Opens a page that has no place on the home screen, by its position among those pages. */
export function openInvisiblePage(position: number): void {
  // The first launch after a visit to the shop, food ordering or the directory only clears their mark.
  if (persistent.get('hidebootomforce') === 'true') return persistent.set('hidebootomforce', 'false');
  const type = state.PageInvisibleID[position];
  const { indexval } = pageNamed(invisibleIdentifiers()[position] ?? '');
  enterPage(`${type}_1_${indexval + 1}`, { type, indexval }, { explain: true });
}

/** The page identifiers of the invisible pages, in their order. */
export const invisibleIdentifiers = (): string[] =>
  listOf(valueIn(state.masterData, 'invisiblePageIdentifierBecon'));

expose({ openInvisiblePage });
