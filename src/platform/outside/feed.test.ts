/*
 * Checks the way of a feed from bytes to entries in stages. Most cases start from text, which
 * `readFeed` parses, mending it if it must, and `feedEntries` turns into entries; `toMatchObject`
 * then compares just the fields that a case names. The decoding of bytes has a table of its own.
 * The last tests run the whole of `fetchFeed` against a simulated phone, whose answer has to be
 * planned before the request is made.
 */
import { expect, test } from 'vitest';
import { startPhone } from '../../../test/phone';
import { serviceAddress } from '../service';
import { feedEntries } from './feed';
import { fetchFeed, readFeed, textOfReply, UnreadableFeed } from './feedDocument';

/**
 * The cast hides the null that `readFeed` gives for a text that is no feed, so such a text fails
 * inside `feedEntries`, not at an expectation.
 */
const entriesOf = (text: string) => feedEntries(readFeed(text) as Document);

test('An item of RSS has its own fields, none of its channel or its neighbour', () => {
  // The namespaces "m", "d" and "c" match no known vocabulary, so these fields are found by their
  // tag names as written. The media elements are looked up at any depth, which is how those inside
  // the group count; prefixed ones come first, hence "low" before "high".
  const [full, bare] = entriesOf(`<rss xmlns:media="m" xmlns:dc="d" xmlns:content="c"><channel>
<title>Harbour</title><pubDate>Sunday</pubDate>
<item><title>Fish &amp; chips</title><link> http://a.example/1 </link><dc:creator>Nora</dc:creator><pubDate>Monday</pubDate>
<description>&lt;b>Short&lt;/b></description><content:encoded><![CDATA[<p>Long</p>]]></content:encoded>
<enclosure url="1.mp3"/><media:group><media:content url="low"/><content url="high"/></media:group><media:thumbnail url="1.png"/></item>
<item><description>Only this</description></item></channel></rss>`);
  expect(full).toMatchObject({
    title: 'Fish & chips',
    author: 'Nora',
    publishedDate: 'Monday',
    link: 'http://a.example/1',
    description: '<b>Short</b>',
    content: '<p>Long</p>',
    enclosure: '1.mp3',
    thumbnail: '1.png',
    media: ['low', 'high'],
  });
  // The summary and the body stand in for each other when one is missing. A missing enclosure is
  // null, while other missing fields are the empty text.
  expect(bare).toMatchObject({ title: '', publishedDate: '', content: 'Only this', enclosure: null });
});

test('An entry of Atom links to its page, and falls back on the author of the feed and its last change', () => {
  // The title inside `source` is no child of the entry and must not win. The entry's own title is
  // unescaped twice, first by the XML parser to "A &amp; <i>B</i>", then as markup to "A & B". A
  // link without `rel` counts as the alternate one.
  const [entry] = entriesOf(`<feed xmlns="http://www.w3.org/2005/Atom"><author><name>Omar</name></author>
<entry><source><title>Elsewhere</title></source><title type="html">A &amp;amp; &lt;i>B&lt;/i></title><updated>2024</updated>
<link rel="self" href="self"/><link href="page"/><link rel="enclosure" href="1.mp3"/></entry></feed>`);
  expect(entry).toMatchObject({
    title: 'A & B',
    author: 'Omar',
    publishedDate: '2024',
    link: 'page',
    enclosure: '1.mp3',
  });
});

// The type decides: without one the text is plain and gets escaped, "html" is taken as markup once
// the parser has unescaped it, and "xhtml" loses its wrapping element.
test.each([
  ['<content>1 &lt; 2</content>', '1 &lt; 2'],
  ['<content type="html">&lt;p>Hi&lt;/p></content>', '<p>Hi</p>'],
  ['<content type="xhtml"><div><p>Hi</p></div></content>', '<p>Hi</p>'],
  ['<summary>Hi</summary>', 'Hi'],
])('The body %s is the markup %s', (body, markup) => {
  expect(entriesOf(`<feed><entry>${body}</entry></feed>`)[0]?.content).toBe(markup);
});

const BASE = 'xml:base="http://a.example/feed/rss.xml"';

test.each([
  ['a short link', `<rss ${BASE}><item><link>/1</link></item></rss>`, { link: 'http://a.example/1' }],
  [
    'a link without its scheme',
    `<rss ${BASE}><item><link>b.example/1</link></item></rss>`,
    { link: 'http://b.example/1' },
  ],
  [
    'short addresses in an item',
    `<rss ${BASE}><item><link>../posts/1/</link><description>&lt;img src='p.png' srcset='q.png'>&lt;a href="//b.example/">B&lt;/a></description></item></rss>`,
    { content: '<img src="http://a.example/posts/1/p.png"><a href="http://b.example/">B</a>' },
  ],
  [
    'a base of its own',
    `<feed ${BASE}><entry xml:base="/2/"><link href="3"/><content type="html" xml:base="4/">&lt;img src="p.png"></content></entry></feed>`,
    { link: 'http://a.example/2/3', content: '<img src="http://a.example/2/4/p.png">' },
  ],
  [
    'signs that XML does not know',
    '<rss><item><title>A&nbsp;B & C&eacute;\u0001&#2;&amp;D</title><link>http://a.example/?a=1&b=2</link><description><![CDATA[&nbsp;\u0002&]]></description></item></rss>',
    { title: 'A\u00A0B & Cé&D', link: 'http://a.example/?a=1&b=2', content: '&nbsp;&' },
  ],
  [
    'prefixes that nothing declares',
    '<rss version="2.0"><item><media:thumbnail url="1"/><dc:creator>Nora</dc:creator></item></rss>',
    { thumbnail: '1', author: 'Nora' },
  ],
  [
    'prefixes of its own',
    '<r:RDF xmlns:r="rdf" xmlns:s="http://purl.org/rss/1.0/" xmlns:d="http://purl.org/dc/elements/1.1/"><s:item><s:title>T</s:title><d:title>No</d:title><d:date>2024</d:date></s:item></r:RDF>',
    { title: 'T', publishedDate: '2024' },
  ],
  [
    'prefixed markup',
    '<a:feed xmlns:a="http://www.w3.org/2005/Atom" xmlns:h="h"><a:entry><a:title>T</a:title><a:content type="xhtml"><h:div><h:b>B</h:b></h:div></a:content></a:entry></a:feed>',
    { title: 'T', content: '<b xmlns:h="h">B</b>' },
  ],
  [
    'markup in a title',
    '<rss><item><title>&amp;#x0024;5 H&lt;sub>2&lt;/sub>O &lt;T> AT&amp;T 1 &lt; 2</title></item></rss>',
    { title: '$5 H2O <T> AT&T 1 < 2' },
  ],
  ['the name of a tag', '<rss><item><title>The &lt;b> tag</title></item></rss>', { title: 'The <b> tag' }],
  [
    'a page for a guid',
    '<rss><item><guid>http://a.example/1</guid></item></rss>',
    { link: 'http://a.example/1' },
  ],
  [
    'a mere guid',
    '<rss><item><guid isPermaLink="false">http://a.example/1</guid></item></rss>',
    { link: '' },
  ],
  [
    'a warning ahead of it',
    '<br>\n<?xml version="1.0"?><rss><item><title>T</title></item></rss>',
    { title: 'T' },
  ],
])('A feed is read that has %s', (_, text, entry) => {
  // The array has to match in length too, so each feed must give exactly one entry.
  expect(entriesOf(text)).toMatchObject([entry]);
});

// A lone B1 is not valid UTF-8, so the named encoding decides, the feed's own before the server's.
// C4 85 is valid UTF-8 and wins over a wrong declaration. In the fourth row FF rules out UTF-8 and
// the declared name is unknown, so the lenient decoding leaves a replacement sign. FF FE marks
// little-endian UTF-16, and with nothing named windows-1252 is used.
test.each([
  ['<?xml version="1.0" encoding="ISO-8859-2"?>\xb1', 'text/html; charset=utf-8', 'ą'],
  ['\xb1', 'text/xml; charset="iso-8859-2"', 'ą'],
  ['<?xml version="1.0" encoding="ISO-8859-1"?>\xc4\x85', 'text/xml', 'ą'],
  ['<?xml version="1.0" encoding="of our own"?>\xc4\x85\xff', 'text/xml', 'ą\uFFFD'],
  ['\xff\xfe\x05\x01', 'text/xml', 'ą'],
  ['\x93', 'text/html', '“'],
])('The bytes %j of the type %s hold %s', (bytes, type, text) => {
  // Each sign of the string stands for one byte, so the rows may hold only codes up to FF.
  const { buffer } = Uint8Array.from(bytes, (sign) => sign.charCodeAt(0));
  // The XML declaration is decoded with the rest and is cut off before comparing.
  expect(textOfReply(buffer, type).replace(/<.*>/, '')).toBe(text);
});

test('A feed is fetched from the address that the owner has typed, and knows its place', async () => {
  const phone = startPhone();
  const address = serviceAddress('/mobile_api/gplus.php');
  // White space around the address, a missing scheme and the "feed" scheme must all lead to the
  // same request.
  for (const typed of [` ${address}\n`, address.replace('http://', ''), address.replace('http', 'feed')]) {
    phone.plan({ method: 'mobile_api/gplus.php', body: '<rss><item><link>1</link></item></rss>' });
    // The fetched address becomes the base of the root, so the link "1" replaces the last part of
    // the path, "gplus.php".
    expect(feedEntries(await fetchFeed(typed))[0]?.link).toBe(serviceAddress('/mobile_api/1'));
  }
});

// The page of HTML is well-formed and parses; it is refused because its root is neither `rss`,
// `feed` nor `rdf`.
test.each(['Not found', '<html><body>Sign in</body></html>'])('No feed is read from %s', async (body) => {
  const phone = startPhone();
  phone.plan({ method: 'mobile_api/gplus.php', body });
  await expect(fetchFeed(serviceAddress('/mobile_api/gplus.php'))).rejects.toThrow(UnreadableFeed);
});
