import { expect, test } from 'vitest';
import { startPhone } from '../../test/phone';
import { parseXml } from '../platform/definition';
import { html } from '../platform/markup';
import { persistent } from '../platform/stores';
import { dressed, iconLook, ownPage, textLook } from './lookSettings';

const section = (settings: string) => parseXml(`<s>${settings}</s>`)?.documentElement ?? null;

test.each([
  ['rgba(1,2,3,0.5),#ffffff,right', { ground: 'rgba(1,2,3,0.5)', colour: '#ffffff', side: 'right' }],
  ['#336699,#fff', { ground: '#336699', colour: '#fff', side: '' }],
  ['#336699', {}],
  ['', {}],
])('The icon setting "%s"', (setting, look) => {
  expect(iconLook(section(`<a>${setting}</a>`), 'a')).toEqual({
    ground: undefined,
    colour: undefined,
    side: undefined,
    ...look,
  });
});

test.each([
  [
    'en',
    'georgia,largeHeading,#123456,left',
    'class="x georgia largeHeading" style="color:#123456;text-align:left"',
  ],
  ['sa', ',,,left', 'class="x" style="text-align:right"'],
  ['sa', ',,,center', 'class="x" style="text-align:center"'],
  ['en', '', 'class="x" style=""'],
])('In the language %s the text setting "%s"', (language, setting, attributes) => {
  persistent.set('appLanguageCheck', language);
  expect(dressed(textLook(section(`<a>${setting}</a>`), 'a'), 'x').toString()).toBe(attributes);
});

test.each([
  ['#abc', 'b.png', [], 'rgb(170, 187, 204)'],
  ['none', 'b.png', [], ''],
  ['a b.png', 'none', ['a b.png', 'a%20b.png'], ''],
  ['a.png', 'b.png', ['a.png', 'b.png'], ''],
])('The ground "%s", sideways "%s"', (upright, sideways, pictures, colour) => {
  startPhone();
  const settings = section(`<u>${upright}</u><l>${sideways}</l>`);
  const page = ownPage(settings, { upright: 'u', sideways: 'l' }, { text: {}, classes: '' }, html`x`);
  document.body.innerHTML = page.toString();
  const shown = ['img', 'source'].flatMap((tag) =>
    Array.from(
      document.querySelectorAll(tag),
      (one) => one.getAttribute('src') ?? one.getAttribute('srcset'),
    ),
  );
  expect(shown).toEqual(pictures);
  expect(document.querySelector<HTMLElement>('.own-page')?.style.backgroundColor).toBe(colour);
});
