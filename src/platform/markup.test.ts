/*
 * Builds markup, lets the parser read it back, and compares the outcome with the values that went
 * in. `draw` puts it into the page, where handlers call `probe`, which records its arguments in
 * `calls`; a test that reads them empties the list first.
 */
import { expect, test } from 'vitest';
import { html, on, prepared, raw, tap, thisElement, webFrame } from './markup';
import { expose } from './operations';

declare module './operations' {
  interface Operations {
    probe: (...args: unknown[]) => void;
  }
}

let calls: unknown[][] = [];
expose({ probe: (...args) => void calls.push(args) });

/** Puts markup into the page and gives its first element. */
function draw(markup: unknown): HTMLElement {
  document.body.innerHTML = String(markup);
  return document.body.firstElementChild as HTMLElement;
}

test('A value stays text wherever it stands in a template', () => {
  // Holds what could end either kind of attribute, start an element, or lose its "&amp;" if "&"
  // were not escaped again.
  const hostile = `"'><img src=x onerror=probe()>&amp;`;
  const element = draw(
    html`<p title="${hostile}" class='${hostile}'>${[hostile, null, undefined, false, 0]}</p>`,
  );
  expect(element.title).toBe(hostile);
  expect(element.className).toBe(hostile);
  // Null, undefined and false leave nothing, but 0 is printed.
  expect(element.textContent).toBe(`${hostile}0`);
  expect(document.body.childElementCount).toBe(1);
  expect(draw(html`<p>${raw('<b>Hi</b>')}</p>`).innerHTML).toBe('<b>Hi</b>');
});

test('A prepared value keeps its references and stays in its attribute', () => {
  const element = draw(html`<p title="${prepared('Fish &amp; "Chips" <b>')}"></p>`);
  expect(element.title).toBe('Fish & "Chips" <b>');
});

test('A tap calls the operation with exactly its arguments', () => {
  // `NaN` and undefined have no JSON form of their own: numbers are written by `String`, and
  // undefined as the bare word.
  const args = [
    `O'Brien's "Fish" & Chips`,
    `');probe("no`,
    `"><img src=x onerror=probe('no')>`,
    '&quot;);probe(&quot;no',
    '</script>\\"\n\r\t\u2028 سلام 🍕',
    '',
    0.5,
    Number.NaN,
    true,
    null,
    undefined,
    { list: ["'", 1] },
  ];
  calls = [];
  draw(html`<a href="#elsewhere" ${tap('probe', ...args)}></a>`).click();
  expect(calls).toEqual([args]);
  // The handler prevents the default before it calls the operation, so the link is not followed.
  expect(location.hash).toBe('');
});

test('An event gives the element itself, also when a field has the name of the operation', () => {
  calls = [];
  const form = draw(
    html`<form><input id="probe"><input type="checkbox" ${on('change', 'probe', thisElement)}></form>`,
  );
  const box = form.lastElementChild as HTMLInputElement;
  box.click();
  // The handler hangs on `change`; prevented at the click, the box would lose its tick again.
  expect(box.checked).toBe(true);
  expect(calls).toEqual([[box]]);
});

test.each([
  [
    'the owner’s markup',
    () => raw('<IFRAME src=" //films.example/1" sandbox="allow-scripts allow-popups"></IFRAME>'),
  ],
  ['a question', () => webFrame('http://films.example/1')],
])('A website framed in %s comes over https, and can’t navigate the app', (_, framed) => {
  const frame = new DOMParser().parseFromString(`${framed()}`, 'text/html').querySelector('iframe');
  expect(frame?.getAttribute('src')).toBe('https://films.example/1');
  // "allow-popups" is taken out of the owner's own list; the frame without one gets the default
  // rights.
  expect(frame?.getAttribute('sandbox')).toMatch(/^allow-scripts(?!.*(popups|top))/);
});
