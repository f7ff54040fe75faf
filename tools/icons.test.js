/*
 * Collects the icon classes named in the sources and looks each up in the generated style sheet.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { filesIn } from './demoDefinition';
import { iconStyles } from './icons.js';

/** A name of a style variable, not a class. */
const NO_CLASSES = ['icon-ground'];

const namedClasses = () =>
  ['src', 'preview', 'public']
    .flatMap(filesIn)
    .filter((file) => /(?<!\.test)\.(ts|xml)$/.test(file))
    .flatMap((file) => readFileSync(file, 'utf8').match(/(?<![\w-])iconz?-[\w-]+/g) ?? [])
    .filter((name) => !NO_CLASSES.includes(name));

test('Every icon that the runtime or the demo app names has a glyph', () => {
  const [names, sheet] = [new Set(namedClasses()), iconStyles()];
  // An empty scan would pass the next check, so one known name must turn up.
  expect(names).toContain('icon-cart');
  // The `[,{]` ends the name, so `.icon-home-1` can't pass for `.icon-home`.
  expect([...names].filter((name) => !new RegExp(`\\.${name}[,{]`).test(sheet))).toEqual([]);
  expect(sheet).not.toMatch(/undefined|NaN/);
});
