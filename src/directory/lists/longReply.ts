import { elementsIn, parseXml } from '../../platform/definition';
import { pause } from '../../platform/pause';

const RECORDS_AT_A_TIME = 100;

/** The end of a record, and the two things within which the same signs are none. */
const ENDS = /<!\[CDATA\[.*?\]\]>|<!--.*?-->|(<\/record>)/gs;

/**
 * As `parseXml`. Thousands of records in one go would stop a cheap phone for a second, so all but the first and the
 * last ones are parsed in pieces, between which the page takes taps and the back key.
 */
export async function parseLongReply(reply: string): Promise<Document | null> {
  const cuts = cutsIn(reply);
  if (cuts.length < 2) return parseXml(reply);
  const whole = parseXml(reply.slice(0, cuts[0]) + reply.slice(cuts[cuts.length - 1]));
  let last: Element | undefined = elementsIn(whole, 'record')[RECORDS_AT_A_TIME - 1];
  for (let at = 1; at < cuts.length && last; at++) {
    await pause(0);
    const piece = parseXml(`<piece>${reply.slice(cuts[at - 1], cuts[at])}</piece>`);
    const elements = Array.from(piece?.documentElement.children ?? []);
    last.after(...elements);
    last = elements.pop();
  }
  // Records that don't stand side by side make no pieces.
  return last ? whole : parseXml(reply);
}

function cutsIn(reply: string): number[] {
  const ends = Array.from(reply.matchAll(ENDS), (found) => (found[1] ? found.index + found[1].length : 0));
  return ends.filter(Boolean).filter((_, at) => (at + 1) % RECORDS_AT_A_TIME === 0);
}
