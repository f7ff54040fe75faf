import { expect, test } from 'vitest';
import { startPhone } from '../../../test/phone';
import { parseXml } from '../definition';
import { serviceAddress } from '../service';
import { feedEntries, loadFeed } from './feed';

const entriesOf = (text: string) => feedEntries(parseXml(text) as Document);

test('An item of RSS has its own fields, none of its channel or its neighbour', () => {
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
  expect(bare).toMatchObject({ title: '', publishedDate: '', content: 'Only this', enclosure: null });
});

test('An entry of Atom links to its page, and falls back on the author of the feed and its last change', () => {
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

test.each([
  ['<content>1 &lt; 2</content>', '1 &lt; 2'],
  ['<content type="html">&lt;p>Hi&lt;/p></content>', '<p>Hi</p>'],
  ['<content type="xhtml"><div><p>Hi</p></div></content>', '<p>Hi</p>'],
  ['<summary>Hi</summary>', 'Hi'],
])('The body %s is the markup %s', (body, markup) => {
  expect(entriesOf(`<feed><entry>${body}</entry></feed>`)[0]?.content).toBe(markup);
});

test('A feed is loaded up to its limit, and a reply that is no XML fails', async () => {
  const phone = startPhone();
  const address = ` ${serviceAddress('/mobile_api/gplus.php')}\n`;
  phone.plan({ method: 'mobile_api/gplus.php', body: `<rss>${'<item/>'.repeat(3)}</rss>` });
  expect(await loadFeed(address, 2)).toHaveLength(2);
  phone.plan({ method: 'mobile_api/gplus.php', body: 'Not found' });
  await expect(loadFeed(address)).rejects.toThrow();
});
