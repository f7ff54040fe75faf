/*
 * Checks how a text page pairs its paragraphs with pictures and videos, and where a tap on each
 * one leads. `paragraph` and `open` build a definition and show it as page 1; `blocks` then
 * reduces the screen to the texts or tag names in each section. The video playback is imported for
 * its effect alone, as Vimeo films below the first paragraph are played by an operation not
 * defined by the text page.
 */
import { expect, test } from 'vitest';
import { startPhone } from '../../test/phone';
import '../media/video/playback';
import { all } from '../platform/elements';
import { session } from '../platform/stores';
import { gettextpage } from './textpage';

/**
 * Writes every list for each paragraph, leaving empty those that its kind doesn't use. The page
 * pairs the lists by position, so a skipped entry would shift the media of later paragraphs.
 */
const paragraph = (summary: string, kind: string, address = '') =>
  `<summary>${summary}</summary><fileType>${kind}</fileType><image>${kind === 'image' ? address : ''}</image>
<video>${kind === 'video' ? address : ''}</video><videoUrl>${/youtube|vimeo/.test(kind) ? address : ''}</videoUrl>`;

const open = (style: string, ...paragraphs: string[]) => {
  const phone = startPhone({
    definition: `<TextPage indexval="1"><pageStyle>${style}</pageStyle><header>Title</header>${paragraphs.join('')}</TextPage>`,
  });
  session.set('appPageHsize', 'largeHeading');
  gettextpage(1);
  return phone;
};

/** What each block shows, in order. */
const blocks = () =>
  all('.text-page section').map((block) =>
    Array.from(block.children, (part) => part.textContent || part.tagName.toLowerCase()),
  );

test.each([
  ['top', ['Title', 'a', 'One']],
  ['bottom', ['Title', 'One', 'a']],
])('With the style %s a picture stands beside its text, below the one title', (style, first) => {
  // The third paragraph is of the kind "image" but has no address, so it must show its text alone.
  open(style, paragraph('One', 'image', 'a.png'), paragraph('Two', 'none'), paragraph('Three', 'image'));
  expect(blocks()).toEqual([first, ['Two'], ['Three']]);
});

test('Each tap goes to the medium of its own paragraph', () => {
  const phone = open(
    'top',
    paragraph('', 'vimeo', 'https://vimeo.example/11'),
    paragraph('', 'image', 'b.png'),
    paragraph('', 'youtube', "https://www.youtube.com/watch?v=it's&amp;t=3"),
    paragraph('', 'vimeo', 'https://vimeo.example/44'),
  );
  for (const link of all('a.medium')) link.click();
  // A Vimeo film takes two ways: in the first paragraph, with the text below, the host gets its
  // id, 11; further down the whole address is handed over. The picture reports position 1, its
  // place among all the paragraphs and not among the pictures.
  expect(phone.calls.map(({ name, args }) => [name, ...args])).toEqual([
    ['playvimeo:11'],
    ['Photo', { videoid: 1, videoInfo: 'b.png' }],
    ["showhttps://www.youtube.com/watch?v=it's&t=3@@@@@true"],
    ['switchToNativeDeviceApp', 'https://vimeo.example/44', true],
  ]);
  expect(session.get('pageLevel')).toBe('2');
});

// Both pictures have position 0, so drawing the second page overwrites the address remembered for
// the first. The link must therefore bring its own address along.
test('A picture opens by its own address, also after a link has led to another text page and back', () => {
  const page = (n: number) => `<TextPage indexval="${n}">${paragraph('', 'image', `${n}.png`)}</TextPage>`;
  const phone = startPhone({ definition: page(0) + page(1) });
  gettextpage(0);
  const [picture] = all('a.medium');
  gettextpage(1);
  // The second page has taken the first one's place, so the old link is put back into the document
  // to be tapped.
  document.body.append(picture ?? '');
  picture?.click();
  expect(phone.calls.at(-1)?.args).toEqual([{ videoid: 0, videoInfo: '0.png' }]);
});

// The same id has to be found as a parameter, as the path of a short address and as the last part
// of an embedded one.
test.each([
  ['https://www.youtube.com/watch?v=abc&amp;t=3', 'abc'],
  ['https://youtu.be/abc?t=3', 'abc'],
  ['http://www.youtube.com/embed/abc', 'abc'],
])('The thumbnail of %s', (address, id) => {
  open('top', paragraph('', 'youtube', address));
  expect(all('.film')[0]?.style.backgroundImage).toContain(`/vi/${id}/hqdefault.jpg`);
});

test('The markup of a text shows as markup; "@#" parts it into two paragraphs', () => {
  open('top', paragraph('<![CDATA[<b>bold</b>@#next]]>', 'none'));
  expect(all('.text-page b')[0]?.textContent).toBe('bold');
  // The title belongs to the first block only, also when a single summary is parted into two.
  expect(blocks()).toEqual([['Title', 'bold'], ['next']]);
  // `open` set a heading size, but it applies only if the first paragraph's kind has a medium, and
  // "none" has none.
  expect(all('h1')[0]?.className).toBe('');
});

test('A missing section shows an empty page', () => {
  startPhone({ definition: '' });
  gettextpage(0);
  // An empty list still parts into one empty entry, so one block is drawn. Title and text are
  // empty, which is why `blocks` gives their tag names.
  expect(blocks()).toEqual([['h1', 'div']]);
});
