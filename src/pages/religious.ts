import { textIn } from '../platform/definition';
import { expose } from '../platform/operations';
import type { LinkRow } from './linkRows';
import { openWebPage } from './openWebPage';

declare module '../platform/operations' {
  interface Operations {
    openReligiousPage: typeof openReligiousPage;
  }
}

/** The sacred texts that the owner chose. Their addresses are keys, for `openReligiousPage`. */
export function sacredTexts(section: Element | null): LinkRow[] {
  const keys = textIn(section, 'religiousId').split(',');
  const names = textIn(section, 'religiousName').split(',');
  return keys.map((key, i) => ({
    icon: textIn(section, `${key}ImageUrl`),
    label: names[i] ?? '',
    address: key,
  }));
}

/** Opens the site where a text can be read; whatever has no site of its own is the Bible. */
function openReligiousPage(key: string): void {
  openWebPage(SITES.get(key) ?? BIBLE);
}

const SITES = new Map([
  ['quran', 'https://quran.com/'],
  ['gita', 'https://www.holy-bhagavad-gita.org/'],
]);
const BIBLE = 'https://www.biblegateway.com/passage/?search=John+1&version=KJV';

expose({ openReligiousPage });
