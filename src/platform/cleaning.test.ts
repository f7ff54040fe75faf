/*
 * Passes markup through the cleaning functions and judges what the browser makes of the result.
 * Some tests compare the cleaned text itself; others put it into the document and look at the
 * elements, the words, the positions or the time spent. The nesting tests set the markup inside
 * elements of the app, since harm to those shows up when both are parsed together. Most tests
 * replace the content of the body, so none of them relies on what an earlier one left there.
 */
import { expect, test } from 'vitest';
import { loadStyles, startPhone } from '../../test/phone';
import { clean, cleanLine, firstLines, ownerMarkup } from './cleaning';
import { all } from './elements';
import { html } from './markup';
import { parse } from './nesting';

test('Markup of strangers keeps its words, links, pictures, films and tables, and nothing that reaches further', () => {
  // This is written as the browser serializes it, with the `tbody` and `controls=""` spelled out,
  // because the comparison is of exact text.
  const kept = `<p>Hi <a href="https://a.example/?a=1&amp;b=2">there</a></p><ul><li>One</li></ul><table><tbody><tr><td colspan="2">1</td></tr></tbody></table><img src="x" width="90"><video src="x" controls=""></video>`;
  const dropped = `<p style="position:fixed" class="page shown" id="mainback" onclick="probe()" data-sent="1">Hi <a href="https://a.example/?a=1&amp;b=2">there</a></p><script>probe()</script><style>*{}</style><iframe src="x"></iframe><svg onload="probe()"></svg>`;
  expect(`${clean(kept)}`).toBe(kept);
  expect(`${clean(dropped)}`).toBe('<p>Hi <a href="https://a.example/?a=1&amp;b=2">there</a></p>');
  // The dialog goes but its word stays, and the link loses its address yet remains an element.
  expect(
    `${clean('<dialog open>A</dialog><audio src="x" autoplay loop></audio><a href="javascript:x()">B</a>')}`,
  ).toBe('A<audio src="x"></audio><a>B</a>');
  expect(`${clean('<video src="x" autoplay muted></video>')}`).toBe('<video src="x" controls=""></video>');
});

/**
 * While the form is there, the inner entry can't end the outer one. Once the form is taken out,
 * the next parse would let it, unless `cleaned` first turns entries without a list into blocks.
 */
const FORM_IN_LIST = '<li><div><form><li></li></form></div></li>';

test.each([
  ['list entries around a form', FORM_IN_LIST.repeat(2)],
  ['entries without a list', '<li>A<dd>B<dt>C'],
  ['end tags', '</div></section></ul></li></b></a></table>'],
  ['links within links', '<a href="x"><object><a href="y">A</a></object></a>'],
  ['a set of frames', '<frameset><frame>'],
  ['an open table', '<table><tr><td><table></td></div><form><td>'],
  ['blocks in a paragraph', '<p><object><p><form><div></p></form></object></p></div>'],
])('%s close no element of the app', (_, markup) => {
  const end = '<h2 style="position:fixed">Sign in again</h2>';
  for (const cleaned of [clean, ownerMarkup]) {
    // The cleaned markup and the app's elements become one string and are parsed together.
    // Inserting finished nodes would hide a wrong nesting, as the parser would have nothing to
    // mend.
    document.body.innerHTML =
      html`<ul><li class="app"><section class="app"><div class="app">${cleaned(markup + end)}</div><i></i></section></li></ul>`.toString();
    // The selector matches just while the `<i>` directly follows the app's block within its
    // section and entry. An end tag that got through would shift one of them.
    expect(all('li.app > section.app > div.app + i')).toHaveLength(1);
    expect(document.querySelector('div.app')?.textContent).toContain('Sign in again');
  }
});

/**
 * Each size differs because the parser reopens at most three identical emphasis elements. With
 * different attributes it reopens all of them in every new paragraph.
 */
const sizes = (count: number) => Array.from({ length: count }, (_, n) => `<font size="${n}">`).join('');

test.each([
  ['open emphasis before many blocks', `<p>${sizes(300)}</p>${'<p>x'.repeat(500)}`],
  ['the same beside a table', `<a>${sizes(300)}<table><a>${'<p>x'.repeat(500)}`],
  ['links around blocks', `<object>${'<a><div>'.repeat(2000)}${'<p>x'.repeat(500)}`],
  ['blocks that never end', `${'<div>'.repeat(5000)}${'<p>x'.repeat(500)}`],
  ['unknown elements', `${'<constructor><q>'.repeat(5000)}${'</y>x'.repeat(500)}`],
  ['emphasis between the cells of a table', `<table>${sizes(90)}${'x<tr>'.repeat(500)}`],
  ['the same in a block there', `<table><td></table><table><div>${sizes(90)}${'x<tr>'.repeat(500)}`],
])('A stranger’s text with %s becomes no more elements than an app can bear', (_, markup) => {
  document.body.innerHTML = `${clean(markup)}`;
  // Left to the parser, the first case would grow to about 300 × 500 = 150,000 elements. The next
  // line makes sure that the limit isn't met by dropping words: all 500 of them must still be
  // there.
  expect(all('*', document.body).length).toBeLessThan(2500);
  expect(document.body.textContent).toBe('x'.repeat(500));
});

const brackets = '('.repeat(9000);

test.each([
  ['conditions', `<style media="${brackets}"></style><video><source media="${brackets}"></video>`],
  ['sizes of pictures', `<img srcset="x 1w" sizes="${brackets}">`],
  ['films', '<video></video>'.repeat(1500)],
  ['quotations', `<mark>${' <q>م</q>'.repeat(4000)}`],
  ['columns', `<table>${'<col span="999">'.repeat(700)}`],
  ['marks like the app’s own', '<wbr +x><hr>'.repeat(1000)],
  ['turns of direction', `${'<span dir="rtl">'.repeat(90)}${'x<br>'.repeat(4000)}`],
  ['lines without a direction', `<div dir="auto">${'1<br>'.repeat(4000)}`],
])('A stranger’s text with %s costs a few times a plain one at most', (_, markup) => {
  const spent = (text: string) => {
    const start = performance.now();
    document.body.innerHTML = `${clean(text)}`;
    // Asking for the rectangle forces the layout to be done now, so the time covers more than the
    // parsing.
    document.body.getBoundingClientRect();
    return performance.now() - start;
  };
  // The plain paragraph has 33 characters, so this text is about as long as the tested one: 1,500
  // films of 15 characters are set against 681 paragraphs.
  const plain = '<p>Tea, cake and <b>more</b>.</p>'.repeat(markup.length / 33);
  // Both begin at infinity, so the first round takes place. The best time of each side counts, and
  // the rounds end as soon as the tested markup takes less than ten times the plain one.
  let [own, usual] = [Number.POSITIVE_INFINITY, Number.POSITIVE_INFINITY];
  // In any round other programs may hold the browser up.
  for (let round = 0; round < 10 && own >= 10 * usual; round++) {
    own = Math.min(own, spent(markup));
    usual = Math.min(usual, spent(plain));
  }
  expect(own).toBeLessThan(10 * usual);
});

test.each([
  ['paragraphs and entries that nobody ends', '<p>a<p>b<ul><li>c<li>d<ul><li>e</ul>f</ul>g'],
  ['cells that nobody ends', '<table><thead><tr><th>a<tbody><tr><td>b<td>c<tr><td><p>d</table>e'],
  [
    'tables within tables',
    '<center><table><tr><td><table><tr><td><b>a</b></table><td>b</table></center><p>c',
  ],
  ['a link around blocks', '<a href="x"><div><img src="y" alt="1 &lt;b&gt;"></div></a>z</br>'],
  ['emphasis that ends after its paragraph', '<dl><dt><i>a</i><dd>b<dt>c</dl><i>d<b>e</b></i>'],
  ['paragraphs that only end', 'a</p>b</p>c'],
  ['a heading that another one ends', '<h2>a</h3><p>b'],
  ['words with signs', 'a < b && c &gt; d &lt;i&gt;'],
])('A text with %s comes out as a browser orders it', (_, markup) => {
  // The comment is added on the cleaned side alone, so it has to vanish without its `<b>` taking
  // effect.
  expect(`${clean(`${markup}<!-- <b> -->`)}`).toBe(parse(markup).innerHTML);
});

test('A link or an emphasis that begins in a paragraph goes on behind it', () => {
  const heading = '<a href="x"><h3>Tea</h3></a>';
  // The heading ends the paragraph while the link is open. The link is therefore split into an
  // empty one inside the paragraph and another around the heading, and the last words stand
  // outside of both.
  expect(`${clean(`<p>${heading}and cake`)}`).toBe(`<p><a href="x"></a></p>${heading}and cake`);
  expect(`${clean('<p><b>Tea</p><p>and</p></b><p>cake')}`).toBe(
    '<p><b>Tea</b></p><b><p>and</p></b><p>cake</p>',
  );
});

test.each(['<bdi>إيان</bdi>', '<span dir="auto">إيان</span>'])(
  'What follows %s in a stranger’s line stands behind it',
  async (name) => {
    startPhone();
    await loadStyles('newUiCSS');
    const page = document.querySelector('.page') as Element;
    page.innerHTML = `<p>${clean(`By ${name}: <i>3</i>`)}</p>`;
    // A span is looked for in both cases, so a `<bdi>` has to come out as one, too.
    const [called, count] = all('span, i', page).map((element) => element.getBoundingClientRect().left);
    // Digits that follow Arabic letters are normally drawn to the left of them. The number stands
    // further right just when the name's direction is kept to the name.
    expect(count).toBeGreaterThan(called as number);
  },
);

// The 900 line breaks take 3,600 characters, so the `y` behind them still lies within the 4,000
// that `firstLines` reads.
test.each([
  ['lines', 'Tea &amp; <b>cake</b><br><br/> daily', 'Tea & cake|daily'],
  ['blocks', '<style>p{}</style><h1>Best</h1><p>in\n town</p>', 'Best|in town'],
  ['what is tall', '<table height="30000000"><tr><td>a</table><img height="9000" src="x">', 'a'],
  ['blank lines', `x${'<br>'.repeat(900)}y`, 'x|y'],
  ['signs', '&lt;b&gt;', '<b>'],
])('In a list a stranger’s text with %s is a few lines of words', (_, markup, lines) => {
  document.body.innerHTML = `${firstLines(markup)}`;
  // A `<` that was written as a sign is serialized as `&lt;`, so this finds real tags alone.
  expect(document.body.innerHTML).not.toMatch(/<(?!br)/);
  expect(document.body.innerText.replaceAll('\n', '|')).toBe(lines);
});

test('A title of strangers has no blocks, and ends no title', () => {
  document.body.innerHTML =
    html`<h2 class="app">${cleanLine('<h1>Best <b>bar</b></h1><p>in</p><div>town</div>')}</h2>`.toString();
  // The blanks come from `cleanLine`, which puts one before each block tag. Without them the words
  // would run together as "barintown".
  expect(document.body.innerHTML.replace(/\s+/g, ' ')).toBe('<h2 class="app"> Best <b>bar</b> in town </h2>');
});

// `LINK_CALL` has to match the whole handler: one call, whose arguments are numbers or quoted
// texts without a backslash. `openCall('1');steal()` fails at what follows the first call, and the
// last handler fails at its backslashes.
test.each([
  ["openCall('+1 555')", true],
  ["openEmail('a@b.example', 'Hi', '');", true],
  ["openCall('1');steal()", false],
  ['openTheWebsite(steal())', false],
  ["openTheWebsite('a'+steal()+'b')", false],
  ["openTheWebsite('\\\\');steal();('')", false],
])("The owner's markup with a tap on %s keeps it: %s", (handler, kept) => {
  // The call in `onmouseover` would fit the pattern as well, but the hook keeps `onclick` alone.
  const markup = `<a href="javascript:x()" onmouseover="openCall('1')" onclick="${handler}"><b>Hi</b></a><script>x()</script>`;
  expect(String(ownerMarkup(markup))).toBe(`<a${kept ? ` onclick="${handler}"` : ''}><b>Hi</b></a>`);
});
