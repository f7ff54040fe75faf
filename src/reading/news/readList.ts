/*
 * Keeps the ids of read articles in paper.readUnread and, where asked, also in the store as one
 * text joined by commas. Marking an article takes the unread look off its row on the home list at
 * once. The way back from a pager does so only while paper.check_read is 'true', and then resets
 * that flag.
 */
import { all } from '../../platform/elements';
import { expose } from '../../platform/operations';
import { keptText, persistent } from '../../platform/stores';
import { onBackKeyDown } from '../../shell/navigation/backKey';
import { paper } from './state';

declare module '../../platform/operations' {
  interface Operations {
    readUnread_news_book_search: typeof readUnread_news_book_search;
  }
}

/**
 * An empty text splits into [''], not into an empty list; isRead rules out that empty id.
 */
export const storedReadList = (): string[] => keptText('nusk1').split(',');

export function keepReadList(ids: string[]): void {
  paper.readUnread = ids;
  persistent.set('nusk1', ids.join());
}

export const isRead = (id: string): boolean => id !== '' && paper.readUnread.includes(id);

/** The list below the pager follows at once, so it is right by whichever way the reader returns. */
export function markRead(id: string, where: 'stored' | 'memory'): void {
  if (where === 'stored') keepReadList([...storedReadList(), id]);
  else paper.readUnread.push(id);
  recolourRows();
}

function recolourRows(): void {
  for (const row of all('#news-home .news-detail li.unread')) {
    if (!isRead(row.getAttribute('index') ?? '')) continue;
    row.classList.remove('unread');
    row.style.removeProperty('background');
  }
}

/** The way back from a pager. */
export function readUnread_news_book_search(): void {
  if (paper.check_read === 'true') recolourRows();
  onBackKeyDown();
  paper.check_read = 'false';
}

expose({ readUnread_news: readUnread_news_book_search, readUnread_news_book_search });
