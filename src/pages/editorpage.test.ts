/*
 * Checks both sources of the editor page: the service's web page when online, the copy in the
 * definition when offline. The offline tests draw a body through `openOffline`, then look at what
 * became of its links and frames. Code pages share the online test because `geteditorpage` opens
 * its address through their `openSoon`. Importing `./contentLinks` adds the listener for links
 * that the editor page leaves alone.
 */
import { expect, test, vi } from 'vitest';
import { startPhone, until } from '../../test/phone';
import { all } from '../platform/elements';
import { settings } from '../platform/settings';
import { persistent } from '../platform/stores';
import { getcodepage } from './codepage';
import './contentLinks';
import { geteditorpage } from './editorpage';

/**
 * CDATA keeps the body as plain text in the definition, so its tags and entities are parsed only
 * when the page sets `innerHTML`.
 */
const editorPage = (body: string) =>
  `<editorPage indexval="0"><editorPageHeading>Rolls</editorPageHeading><editorPageBody><![CDATA[${body}]]></editorPageBody>
<editorPageBodyHtml>r.html</editorPageBodyHtml></editorPage>`;

function openOffline(body: string) {
  const phone = startPhone({ definition: editorPage(body) });
  // The check made while the page opens uses up this one answer; the taps that follow read the
  // real value again.
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValueOnce(false);
  geteditorpage(0);
  return phone;
}

test.each([
  ['the editor page', geteditorpage, editorPage(''), '/media/user_space/7/editor_page/r.html'],
  ['a code page of the service', getcodepage, codePage(' '), '/code_page_html/c.html'],
  ['a code page elsewhere', getcodepage, codePage('https://b.example/x-'), 'https://b.example/x-c.html'],
])('Online the web page of %s opens', async (_, open, definition, address) => {
  const phone = startPhone({ definition });
  persistent.set('applicationID', '7');
  open(0);
  // The definition has a section for index 0 only, so this call must add no request to the one
  // expected below.
  open(1);
  await until('the web page', () => phone.requests().length);
  const host = address.startsWith('/') ? `http://${settings.developmentServiceHost}` : '';
  expect(phone.requests()).toEqual([`show${host}${address}@@@@@true`]);
});

function codePage(path: string): string {
  return `<codePage indexval="0"><codePagePath>${path}</codePagePath><codePageBodyHtml>c.html</codePageBodyHtml></codePage>`;
}

test('Offline the own copy shows, and its links open in the website view', () => {
  const phone = openOffline(
    '<a href="https://a.example/?x=1&amp;y">A</a> <a href="mailto:b@c.example">B</a> <a href="#end">C</a> <a href="www.d.example">D</a> <a href="whatsapp://send?phone=1">E</a>',
  );
  expect(phone.dialogs()[0]).toContain('NO INTERNET CONNECTION');
  const links = all('.editor-page a');
  expect(links[1]?.getAttribute('href')).toBe('mailto:b@c.example');
  // As another editor page leaves it, to which a link has led.
  persistent.set('editorPageLink0', 'https://other.example/');
  // Opens a.example despite the stored address: `reroute` wrote the link's own address into
  // `onclick`, and `yourFunction` reads the store only when it gets none.
  links[0]?.click();
  links[3]?.click();
  links[4]?.click();
  expect(phone.calls.filter(({ name }) => name === 'openDeepLinkURL').map(({ args }) => args)).toEqual([
    ['whatsapp://send?phone=1'],
  ]);
  expect(phone.requests()).toEqual([
    'showhttps://a.example/?x=1&y@@@@@true',
    'showhttp://www.d.example/@@@@@true',
  ]);
  // The number in the key is the link's place among all links, not among the websites, so the mail
  // address, the anchor and the WhatsApp link leave gaps at 1, 2 and 4.
  expect([0, 1, 2, 3, 4].map((i) => persistent.get(`editorPageLink${i}`) !== null)).toEqual([
    true,
    false,
    false,
    true,
    false,
  ]);
});

test('Offline a YouTube frame gives way to a link with its picture, beside the rest of the text', () => {
  const phone = openOffline(
    'Look: <iframe src="//www.youtube.com/embed/abc?rel=0" height="200"></iframe><p>Nice</p>',
  );
  const film = all('.film')[0];
  // The frame has no width, so it gets "300px"; its height "200" is all digits and gains the unit.
  expect([film?.style.width, film?.style.height, persistent.get('iframeVideoId')]).toEqual([
    '300px',
    '200px',
    'abc',
  ]);
  expect(all('.editor-page')[0]?.innerText).toMatch(/Rolls\s+Look:\s+Nice/);
  film?.click();
  expect(phone.requests()).toEqual(['showhttps://www.youtube.com/embed/abc?rel=0@@@@@true']);
});

test('Offline another frame keeps its place and gets a size', () => {
  openOffline('<iframe src="about:blank" width="40"></iframe>');
  const frame = document.querySelector('iframe');
  // Here the values stay attributes: "40" is kept without a unit, and only the missing height is
  // filled in.
  expect([frame?.width, frame?.height]).toEqual(['40', '300px']);
});
