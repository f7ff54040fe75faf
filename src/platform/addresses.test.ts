/*
 * Runs tables of links through `websiteOf` and `playableList` and compares the text they give
 * back; an empty text means that the link is refused.
 */
import { expect, test } from 'vitest';
import { playableList, websiteOf } from './addresses';

test.each([
  ['HTTPS://a.example', 'https://a.example'],
  ['//a.example', 'http://a.example'],
  ['a.example:8080/b', 'http://a.example:8080/b'],
  ...[' java\nscript:x', 'data:text/html,http://', 'content://x', 'mailto://a@b', '/path', '#top', ''].map(
    (link) => [link, ''],
  ),
])('the website of "%s"', (link, website) => {
  expect(websiteOf(link)).toBe(website);
});

// A comma parts two addresses just where a scheme follows it, so `/data/keys.db` stays an encoded
// piece of the web address before it.
test.each([
  ['rtsp://a/live@@@@@true', 'rtsp://a/live%40%40%40%40%40true'],
  ['http://a/1.mp3, rtmps://b/2,', 'http://a/1.mp3,rtmps://b/2'],
  ['http://a/one,two.mp3,/data/keys.db', 'http://a/one%2Ctwo.mp3%2C/data/keys.db'],
  ['http://a/1.mp3,file:///data/keys.db,FILE:/data/keys.db', 'http://a/1.mp3'],
  ['file:///data/keys.db', ''],
  ['/data/keys.db', ''],
])('a player gets nothing of the phone from "%s"', (text, playable) => {
  expect(playableList(text)).toBe(playable);
});
