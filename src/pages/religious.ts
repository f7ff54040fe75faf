import { textIn } from '../platform/definition';
import { expose } from '../platform/operations';
import { session } from '../platform/stores';
import type { LinkRow } from './linkRows';
import { openWebPage } from './openWebPage';

declare module '../platform/operations' {
  interface Operations {
    openReligiousPage: typeof openReligiousPage;
  }
}

declare module '../platform/stores' {
  interface SessionKeys {
    /** "true" while the page offers a single text. */
    fromSingleReligious: string;
  }
}

/** The sacred texts that the owner chose. Their addresses are keys, for `openReligiousPage`. */
export function sacredTexts(section: Element | null): LinkRow[] {
  const keys = textIn(section, 'religiousId').split(',');
  const names = textIn(section, 'religiousName').split(',');
  if (keys.length === 1) session.set('fromSingleReligious', 'true');
  else session.remove('fromSingleReligious');
  return keys.map((key, i) => ({
    icon: textIn(section, `${key}ImageUrl`),
    label: names[i] ?? '',
    address: key,
  }));
}

/** Opens the site where a text can be read; whatever has no site of its own is the Bible. */
export function openReligiousPage(key: string): void {
  openWebPage(SITES.get(key) ?? BIBLE, session.get('fromSingleReligious') === 'true' ? 1 : 2);
}

const SITES = new Map([
  ['quran', 'https://quran.com/'],
  ['gita', 'https://www.holy-bhagavad-gita.org/'],
]);
const BIBLE = 'https://www.biblegateway.com/passage/?search=John+1&version=KJV';

expose({ openReligiousPage });
