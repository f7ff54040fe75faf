/*
 * Checks the order of text and medium on the older text page by reading the tag names inside each
 * drawn section.
 */
import { expect, test } from 'vitest';
import { startPhone } from '../../test/phone';
import { all } from '../platform/elements';
import { call } from '../platform/operations';
import './textpage';

test('The older text page replaces the other one: pictures below their text, all else is a video above it', () => {
  // Each paragraph has both a picture and a video, so only its fileType can decide which one is
  // drawn.
  const paragraph = (kind: string) =>
    `<summary>Text</summary><fileType>${kind}</fileType><image>a.png</image><video>a.mp4</video>`;
  startPhone({
    definition: `<TextPage indexval="0">${['image', 'video', 'youtube'].map(paragraph).join('')}</TextPage>`,
  });
  call('gettextpage', 0);
  const blocks = all('.text-page section').map((block) => Array.from(block.children, (part) => part.tagName));
  expect(blocks).toEqual([
    ['H1', 'DIV', 'A'],
    ['VIDEO', 'DIV'],
    ['VIDEO', 'DIV'],
  ]);
});
