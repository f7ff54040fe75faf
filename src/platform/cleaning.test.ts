import { expect, test } from 'vitest';
import { clean, cleanLine, ownerMarkup } from './cleaning';
import { all } from './elements';
import { html } from './markup';

test('Markup of strangers keeps its words, links, pictures, films and tables, and nothing that reaches further', () => {
  const kept = `<p>Hi <a href="https://a.example/?a=1&amp;b=2">there</a></p><ul><li>One</li></ul><table><tbody><tr><td colspan="2">1</td></tr></tbody></table><img src="x" width="90"><video src="x" controls=""></video>`;
  const dropped = `<p style="position:fixed" class="page shown" id="mainback" onclick="probe()" data-sent="1">Hi <a href="https://a.example/?a=1&amp;b=2">there</a></p><script>probe()</script><style>*{}</style><iframe src="x"></iframe><svg onload="probe()"></svg>`;
  expect(`${clean(kept)}`).toBe(kept);
  expect(`${clean(dropped)}`).toBe('<p>Hi <a href="https://a.example/?a=1&amp;b=2">there</a></p>');
  expect(
    `${clean('<dialog open>A</dialog><audio src="x" autoplay loop></audio><a href="javascript:x()">B</a>')}`,
  ).toBe('A<audio src="x"></audio><a>B</a>');
  expect(`${clean('<video src="x" autoplay muted></video>')}`).toBe('<video src="x" controls=""></video>');
});

const FORM_IN_LIST = '<li><div><form><li></li></form></div></li>';

test.each([
  ['list entries around a form', FORM_IN_LIST.repeat(2)],
  ['entries without a list', '<li>A<dd>B<dt>C'],
  ['end tags', '</div></section></ul></li></b></a></table>'],
  ['links within links', '<a href="x"><object><a href="y">A</a></object></a>'],
  ['an open table', '<table><tr><td><table></td></div><form><td>'],
  ['blocks in a paragraph', '<p><object><p><form><div></p></form></object></p></div>'],
])('%s close no element of the app', (_, markup) => {
  const end = '<h2 style="position:fixed">Sign in again</h2>';
  for (const cleaned of [clean, ownerMarkup]) {
    document.body.innerHTML =
      html`<ul><li class="app"><section class="app"><div class="app">${cleaned(markup + end)}</div><i></i></section></li></ul>`.toString();
    expect(all('li.app > section.app > div.app + i')).toHaveLength(1);
    expect(document.querySelector('div.app')?.textContent).toContain('Sign in again');
  }
});

test('A title of strangers has no blocks, and ends no title', () => {
  document.body.innerHTML =
    html`<h2 class="app">${cleanLine('<h1>Best <b>bar</b></h1><p>in</p><div>town</div>')}</h2>`.toString();
  expect(document.body.innerHTML.replace(/\s+/g, ' ')).toBe('<h2 class="app"> Best <b>bar</b> in town </h2>');
});

test.each([
  ["openCall('+1 555')", true],
  ["openEmail('a@b.example', 'Hi', '');", true],
  ["openCall('1');steal()", false],
  ['openTheWebsite(steal())', false],
  ["openTheWebsite('a'+steal()+'b')", false],
  ["openTheWebsite('\\\\');steal();('')", false],
])("The owner's markup with a tap on %s keeps it: %s", (handler, kept) => {
  const markup = `<a href="javascript:x()" onmouseover="openCall('1')" onclick="${handler}"><b>Hi</b></a><script>x()</script>`;
  expect(String(ownerMarkup(markup))).toBe(`<a${kept ? ` onclick="${handler}"` : ''}><b>Hi</b></a>`);
});
