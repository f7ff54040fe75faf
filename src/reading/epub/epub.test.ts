/*
 * Runs the reader's functions on small documents, style rules and strings built in memory, and
 * compares what comes out exactly. Functions for styles and direction change what they are given,
 * so their tests call them and then read the same rule or chapter back. The long-book test goes
 * through `contentsOf` with a hand-made book, so links there are resolved for real; the shorter
 * contents tests use a stub lookup. No state passes between tests.
 */
import type { Book } from '@likecoin/epub-ts';
import { expect, test } from 'vitest';
import { parseXml } from '../../platform/definition';
import { html } from '../../platform/markup';
import { putIntoArabic } from './arabicWords';
import { type ChapterOf, contentsOf, navEntries, ncxEntries } from './contents';
import { evenDirection } from './direction';
import { steppedSize } from './fontSteps';
import { measureByPage } from './pageUnits';
import { readingPage } from './readingPage';
import { growWithText } from './textSize';

// The long decimals are what repeated steps of 0.1 and 0.2 leave in floating point, and `toBe`
// wants them to the last digit. With null, `parseFloat` gives NaN, which fails the comparison, so
// no size comes back. From 0.8 a step down would be about 0.6, below the bound of 0.7.
test.each([
  [null, 'larger', undefined],
  ['1', 'smaller', 0.8],
  ['0.8', 'smaller', undefined],
  ['0.9000000000000001', 'smaller', 0.7000000000000002],
  ['1.5000000000000004', 'larger', 1.6000000000000005],
  ['1.6000000000000005', 'larger', undefined],
] as const)('From %j, %s gives %j', (stored, step, size) => {
  expect(steppedSize(stored, step)).toBe(size);
});

/**
 * Position 0 is deliberate: the first chapter must still get its `spinePos`, though 0 is falsy.
 */
const chapterOf: ChapterOf = (href) =>
  href.startsWith('one') ? { id: 'c1', cfi: 'CFI', position: 0 } : undefined;

test('The contents of a navigation document', () => {
  // The landmarks list stands first and must be passed over. Finding `toc` depends on the
  // `xmlns:epub` declaration, since the attribute is read by namespace.
  const document = parseXml(`<html xmlns:epub="http://www.idpf.org/2007/ops"><nav epub:type="landmarks"/>
<nav epub:type="toc"><ol><li id="part"><span>Part</span><ol><li><a href="one.xhtml#a"> One </a></li></ol></li>
<li><a href="gone.xhtml">Gone</a></li></ol></nav></html>`) as Document;
  // The inner item has no id of its own, so it takes its chapter's, `c1`.
  const one = { id: 'c1', href: 'one.xhtml#a', label: 'One', parent: 'part', cfi: 'CFI', subitems: false };
  expect(navEntries(document, chapterOf)).toEqual([
    { id: 'part', href: '', label: 'Part', parent: null, cfi: '', subitems: [one] },
    {
      id: expect.stringMatching(/./),
      href: 'gone.xhtml',
      label: 'Gone',
      parent: null,
      cfi: '',
      subitems: false,
    },
  ]);
  // Without a `navMap` the answer is false, not an empty list.
  expect(ncxEntries(document, chapterOf)).toBe(false);
});

test('The contents of an NCX', () => {
  const document =
    parseXml(`<ncx><navMap><navPoint id="p"><navLabel><text>One</text></navLabel><content src="one.html"/>
<navPoint id="q"><navLabel><text>Gone</text></navLabel><content src="gone.html"/></navPoint></navPoint></navMap></ncx>`);
  const gone = { id: 'q', href: 'gone.html', label: 'Gone', parent: 'p', cfi: '', subitems: [] };
  // Strict, because `toEqual` would let an undefined `spinePos` pass on the entry whose chapter
  // isn't found.
  expect(ncxEntries(document as Document, chapterOf)).toStrictEqual([
    { id: 'p', href: 'one.html', label: 'One', parent: null, cfi: 'CFI', spinePos: 0, subitems: [gone] },
  ]);
});

test('The contents of a long book look at each chapter only a few times', async () => {
  const files = Array.from({ length: 200 }, (_, at) => `text/${at} a.html`);
  const points = files.map((file) => `<navPoint><content src="../${encodeURI(file)}#top"/></navPoint>`);
  let looks = 0;
  const spineItems = files.map((file, index) => ({
    index,
    // Counts each read of a chapter's address. Building the lookup reads all 200 once, and each
    // `placeOf` builds it again: about 600 reads here, where a search per entry would take
    // thousands.
    get href() {
      looks++;
      return file;
    },
  }));
  const { entries, placeOf } = await contentsOf({
    loaded: { spine: Promise.resolve(true) },
    packaging: { ncxPath: 'nav/toc.ncx' },
    spine: { spineItems },
    load: async () => parseXml(`<ncx><navMap>${points.join('')}</navMap></ncx>`),
  } as unknown as Book);
  expect((entries || []).map(({ spinePos }) => spinePos)).toEqual([...files.keys()]);
  // The link's `%20` matches the chapter's plain space; the result has the chapter's spelling and
  // keeps the fragment.
  expect([placeOf('../text/7%20a.html#top'), placeOf('gone.html')]).toEqual([
    'text/7 a.html#top',
    'gone.html',
  ]);
  expect(looks).toBeLessThan(10 * files.length);
});

/** The rules of a sheet as a chapter's frame would hold them. */
function rulesOf(css: string): CSSStyleRule[] {
  const sheet = new CSSStyleSheet();
  sheet.replaceSync(css);
  return Array.from(sheet.cssRules) as CSSStyleRule[];
}

test.each([
  ['font-size:14px', 'font-size: calc(14px * var(--text-size, 1));'],
  [
    'font-size:9pt;line-height:12pt',
    'font-size: calc(9pt * var(--text-size, 1)); line-height: calc(12pt * var(--text-size, 1));',
  ],
  ['font-size:small', 'font-size: calc(13px * var(--text-size, 1));'],
  ['font-size:2rem!important', 'font-size: calc(2rem * var(--text-size, 1)) !important;'],
  ['font-size:1.2em;line-height:1.5', 'font-size: 1.2em; line-height: 1.5;'],
])('The text of %s grows with the reader’s size', (declarations, grown) => {
  const [rule] = rulesOf(`p{${declarations}}`);
  if (rule) growWithText(rule.style);
  expect(rule?.style.cssText).toBe(grown);
});

// 5vw of 360 is 18px, and 2vh and 2vmax of 500 are both 10px, so the browser drops the fourth
// margin. In the address, the dot after `5vw` prevents a match.
test.each([
  ['margin:0 5vw', 'margin: 0px 18px;'],
  ['margin:-5vw 2vh 2vmin 2vmax', 'margin: -18px 10px 7.2px;'],
  ['--gap:5vw', '--gap: 18px;'],
  ['background:url("/a/5vw.png")', 'background: url("/a/5vw.png");'],
])('On a page of 360 by 500 px, %s is %s', (declarations, measured) => {
  const [rule] = rulesOf(`p{${declarations}}`);
  if (rule) measureByPage(rule.style, { clientWidth: 360, clientHeight: 500 });
  expect(rule?.style.cssText).toBe(measured);
});

test.each([
  ['<html dir="rtl"><body><p/></body></html>', 'ltr', 'ltr rtl'],
  ['<html><body dir="RTL"><p/><p dir="ltr"/></body></html>', 'ltr', 'ltr rtl ltr'],
  ['<html><body class="a"><p/></body></html>', 'ltr', 'ltr rtl'],
  ['<html dir="ltr"><body><p/></body></html>', 'rtl', 'rtl ltr'],
  ['<html><body><p/></body></html>', 'rtl', ' '],
])(
  'In the chapter %s of a book that runs %s, the body and its parts run "%s"',
  (markup, ofBook, directions) => {
    // Parsed as XHTML, where `<p/>` is a closed element; the namespace gives the elements their
    // `style` and `dir`.
    const chapter = new DOMParser().parseFromString(
      markup.replace('<html', '<html xmlns="http://www.w3.org/1999/xhtml"'),
      'application/xhtml+xml',
    );
    evenDirection(chapter, rulesOf('.a{direction:rtl}'), ofBook);
    const parts = Array.from(chapter.querySelectorAll('p'), (part) => part.dir);
    // With no direction stated nothing is set, and two empty strings join to a single space.
    expect([chapter.body.style.direction, ...parts].join(' ')).toBe(directions);
  },
);

test('In an Arabic app no button of the page keeps an English name, nor does its notice', () => {
  const page = new DOMParser().parseFromString(readingPage(html``), 'text/html');
  putIntoArabic(page);
  const names = Array.from(page.querySelectorAll('[aria-label]'), (button) => button.ariaLabel);
  expect([...names, page.getElementById('failure')?.textContent].join()).not.toMatch(/[a-z]/i);
});
