/*
 * Checks how the build finds the code of the listed places, and how it puts named functions into
 * brackets without changing what the script does.
 */
import { expect, test } from 'vitest';
import { codeAt, withBrackets } from './compiledEarly';

test('functions in brackets can still be called from above, and the script stays strict', () => {
  const script = `var quorvel = (function (exports) {
    "use strict";
    var early = twice(2);
    var add = (a, b) => a + b, other = () => 1;
    function twice(n) { return n * 2; }
    function isStrict() { return this === undefined; }
    return [early, add(early, other()), isStrict()];
  })({});`;
  // `early` calls twice from above, which gives 4 only because the bracketed function is moved to
  // the top; add(4, 1) gives 5.
  const changed = withBrackets(script, new Set(['twice', 'add']));
  expect(changed).toMatch(/twice = \(function twice.*add = \(\(a, b\) => a \+ b\), other = \(\) => 1/s);
  expect(new Function(`${changed} return quorvel`)()).toEqual([4, 5, true]);
});

// src/home/b fails although look/b.ts exists: a file's place has to match in full.
test('A renamed file on the list fails the build', () => {
  const files = ['src/home/a.ts', 'src/home/look/b.ts'].map((place) => ({ place, code: place }));
  expect(codeAt(['src/home/look/', 'src/home/a'], files)).toEqual(['src/home/look/b.ts', 'src/home/a.ts']);
  for (const place of ['src/home/b', 'src/shell/']) expect(() => codeAt([place], files)).toThrow(place);
});
