const settings = {
  servernamequor: 'www',
  reseller: 'quorvel.example',
  appId: '7',
  appName: 'Corner Shop',
  version: '1',
  lang: 'en',
  layout: 'list',
  pageid: 'textpage',
  pageNewid: 'Story',
  iconName: 'icon-home',
  iconPath: 'pictures/',
};

/** What stands inside `Pages` of a small, complete app definition; null takes a setting out. */
export function smallDefinition(changes: Record<string, string | null> = {}, sections = ''): string {
  const all = Object.entries<string | null>({ ...settings, ...changes });
  const elements = all.map(([name, value]) => (value === null ? '' : `<${name}>${value}</${name}>`));
  return `<home>${elements.join('')}</home>${sections}`;
}

/** The whole document. */
export const smallDocument = (changes?: Record<string, string | null>, sections?: string): string =>
  `<?xml version="1.0" encoding="utf-8"?><Pages>${smallDefinition(changes, sections)}</Pages>`;
