/*
 * Checks how a quiz's addresses are rewritten: video links into embeddable ones, and the
 * development host into the production host.
 */
import { expect, onTestFinished, test } from 'vitest';
import { parseXml } from '../platform/definition';
import { settings } from '../platform/settings';
import { mediaOf, onProductionHost } from './quizFile';

test.each([
  ['https://www.youtube.com/watch?v=abcdefghijk&t=4', 'https://www.youtube.com/embed/abcdefghijk'],
  ['https://youtu.be/short', 'https://www.youtube.com/embed/error'],
  ['https://films.example/v/abcdefghijk', 'https://films.example/v/abcdefghijk'],
])('The video %s is framed as %s', (address, framed) => {
  // The address holds an ampersand, which would break the XML outside a CDATA section.
  const question = parseXml(`<question><videourl><![CDATA[${address}]]></videourl></question>`)!;
  expect(mediaOf(question.documentElement).video).toBe(framed);
});

// The address contains the label twice, and only the first one, in the host, may change: the file
// name stays dev.xml.
test.each([
  ['dev', 'live', 'http://live.example/dev.xml'],
  ['', 'live', 'http://dev.example/dev.xml'],
  ['dev', '', 'http://dev.example/dev.xml'],
])('The host label "%s" gives way to "%s" once, if both are set', (from, to, address) => {
  // The settings are shared, so the labels are emptied again after each case.
  Object.assign(settings, { quizDevelopmentLabel: from, quizProductionLabel: to });
  onTestFinished(() => void Object.assign(settings, { quizDevelopmentLabel: '', quizProductionLabel: '' }));
  expect(onProductionHost('http://dev.example/dev.xml')).toBe(address);
});
