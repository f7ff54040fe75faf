/**
 * Packs the catalogue for the runtime's script. Columns compress better than rows and cost a start less, and the
 * bundler can't see by itself which texts nothing reads, a third of them.
 */
import { readFileSync } from 'node:fs';
import { resolve } from 'node:path';
import type { Plugin } from 'vite';
import { textTable } from '../src/catalogue/textTable';
import { filesIn } from './demoDefinition';

export const packTexts = (): Plugin => ({
  name: 'quorvel-packed-texts',
  apply: 'build',
  enforce: 'pre',
  load(id) {
    if (resolve(id) !== resolve('src/catalogue/textTable.ts')) return null;
    const isNamed = namedIn(readers());
    const { names, english } = textTable;
    // The modules say much in the same words, which compress best side by side.
    const rows = [...names.keys()]
      .filter((at) => isNamed(names[at] as string))
      .sort((a, b) => (english[a] as string).localeCompare(english[b] as string, 'en'));
    // As one text each, in the order that compresses best.
    const columns = (['arabic', 'names', 'english'] as const).map((name) => {
      const texts = rows.map((at) => textTable[name][at] ?? '');
      if (texts.some((text) => text.includes('|'))) throw new Error('A text of the catalogue holds a "|"');
      return `${name}: ${JSON.stringify(texts.join('|'))}.split('|')`;
    });
    return `export const textTable = { ${columns} };`;
  },
});

/** All code that may read a text, that of the extra scripts too. */
const readers = (): string =>
  filesIn('src')
    .filter((file) => /(?<!\.test)\.ts$/.test(file) && !/catalogue[\\/]texts[\\/]/.test(file))
    .map((file) => readFileSync(file, 'utf8'))
    .join('\n');

/** Whether code holds a name: as a word, or as a template that could make it, with a fixed part such as "_food". */
export function namedIn(code: string): (name: string) => boolean {
  const words = new Set(code.match(/\w+/g));
  const templates = (code.match(/`\w*(?:\$\{[^{}]+\}\w*)+`/g) ?? [])
    .map((template) => template.slice(1, -1).replace(/\$\{.+?\}/gs, '.*'))
    .filter((pattern) => /[a-z]/i.test(pattern))
    .map((pattern) => new RegExp(`^${pattern}$`));
  return (name) => words.has(name) || templates.some((template) => template.test(name));
}
