/*
 * Reads each sample reply twice, in pieces and in one parse, and compares the resulting markup.
 * Every sample has at least 300 record ends, so at least three cuts, and none takes the early
 * return for fewer than two.
 */
import { expect, test } from 'vitest';
import { parseXml } from '../../platform/definition';
import { parseLongReply } from './longReply';

const records = (count: number, text = '') =>
  Array.from({ length: count }, (_, at) => `<record><id>${at}${text}</id></record>`).join('');

test.each([
  ['many records', `<?xml version="1.0"?><a><subCatrecord/>${records(450)}<end/></a>`],
  [
    'records whose texts look like their end',
    `<a>${records(300, '<![CDATA[\n</record>]]><!--</record>-->')}</a>`,
  ],
  ['records in two groups', `<a><b>${records(150)}</b><b>${records(200)}</b></a>`],
  ['a fault in the middle', `<a>${records(150)}<oops>${records(200)}</a>`],
  ['a reply that breaks off', `<a>${records(350)}`],
])('A long reply is read as it would be in one go: %s', async (_, reply) => {
  // A missing document gives undefined, so two refusals count as equal.
  const markup = (document: Document | null) => document?.documentElement.outerHTML;
  expect(markup(await parseLongReply(reply))).toBe(markup(parseXml(reply)));
});
