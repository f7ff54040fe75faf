/*
 * Reads small XML documents with the functions of `definition` and checks which element each
 * lookup picks. The first tests share one parsed definition, which they only read; the later ones
 * parse texts of their own, some of them damaged on purpose.
 */
import { expect, test } from 'vitest';
import { childrenIn, elementsIn, givenIn, listOf, parseXml, sectionIn, textIn, valueIn } from './definition';

/**
 * An XML declaration has to stand at the very start, so parsing works only because `parseXml`
 * trims the byte order mark and the line break first.
 */
const definition = parseXml(`\ufeff
<?xml version="1.0" encoding="utf-8"?><Pages>
<home><pageid>textpage, map</pageid><autoLogin></autoLogin><headerBarTitle> </headerBarTitle></home>
<appointment indexval="0"><heading>First</heading></appointment>
<Formbuilder indexval="0"><appointment indexval="1"><heading><![CDATA[A <b>]]> &amp; c</heading></appointment></Formbuilder>
<appointment indexval="01"><heading>Never found</heading></appointment>
</Pages>`);

test('Settings: the first of a name counts; an empty one is absent, a blank one where that is asked for', () => {
  expect(valueIn(definition, 'heading')).toBe('First');
  expect(valueIn(definition, 'autoLogin')).toBeNull();
  expect(valueIn(null, 'heading')).toBeNull();
  expect([valueIn(definition, 'headerBarTitle'), givenIn(definition, 'headerBarTitle')]).toEqual([' ', null]);
  expect(listOf(valueIn(definition, 'pageid'))).toEqual(['textpage', ' map']);
  expect(listOf(valueIn(definition, 'iconName'))).toEqual([]);
});

test('A section is found by its tag and its exact number, at any depth', () => {
  const section = sectionIn(definition, 'appointment', 1);
  expect(section?.parentElement?.tagName).toBe('Formbuilder');
  expect(textIn(section, 'heading')).toBe('A <b> & c');
  expect(sectionIn(definition, 'appointment', 2)).toBeNull();
  // The two are numbered 0 and "01"; number 1 lies inside the form builder and is no direct child.
  expect(childrenIn(definition?.documentElement, 'appointment')).toHaveLength(2);
});

test('A damaged document is none', () => {
  expect(parseXml('<Pages><home></Pages>')).toBeNull();
  expect(parseXml('')).toBeNull();
});

test.each(['\u000b', '\u0001', '\ufffe', '&#11;', '&#x1F;'])(
  'The sign %j, which no XML may hold, is left out of a text, and takes nothing else along',
  (sign) => {
    const list = parseXml(
      `<list><name>Tea${sign}&#10;room</name><name><![CDATA[<b>${sign}Bar</b>]]></name></list>`,
    );
    expect(elementsIn(list, 'name').map((name) => name.textContent)).toEqual(['Tea\nroom', '<b>Bar</b>']);
  },
);

test('A name with a prefix is another name, and one that is no selector is found too', () => {
  const item = parseXml('<item xmlns:m="m"><m:title>film</m:title><title>story</title><a.b>dot</a.b></item>');
  const names = ['title', 'm:title', 'a.b', 'Title', '1', ''];
  // As a selector, `title` would find `m:title` first, so `firstIn` compares the tag name and
  // searches again. `a.b` would mean a class, and goes straight to the search by tag name.
  expect(names.map((name) => valueIn(item, name))).toEqual(['story', 'film', 'dot', null, null, null]);
});
