import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { filesIn } from '../../tools/demoDefinition';
import { startBuiltPhone, usePhones } from './phone/builtPhone';

usePhones();

/** The sources that only an extra script holds. All others are the runtime's. */
const OWN_SOURCES: Record<string, RegExp> = {
  ecommerce: /^src\/older\/(ecomm|shop\/)/,
  foodordering: /^src\/older\/food/,
  reminder: /^src\/tools\/reminder\//,
  magento: /^src\/magento\//,
};

const sources = filesIn('src').filter((file) => /(?<!\.test)\.ts$/.test(file));
const scriptOf = (file: string) =>
  Object.keys(OWN_SOURCES).find((name) => OWN_SOURCES[name]?.test(file)) ?? '';

/**
 * The names that a source calls, taps or declares. The types let only declared names be called, so the declarations
 * stand for the calls whose name is worked out as the app runs.
 */
function namesIn(file: string): string[] {
  const code = readFileSync(file, 'utf8').replace(/\/\*.*?\*\//gs, '');
  const declared = code.match(/interface Operations[^{]*\{\n.*?\n {2}\}/gs)?.join('\n') ?? '';
  return [
    ...code.matchAll(/(?<![.\w])(?:call\(|tap\(|on\('\w+',)\s*'(\w+)'/g),
    ...declared.matchAll(/^ {4}(\w+)[:(]/gm),
  ].map(([, name = '']) => name);
}

/** What HOST.md lets a host call, but for the operations of the reading page. */
function hostCallbacks(): string[] {
  const cells = readFileSync('HOST.md', 'utf8').match(/^\| callback \|.*?\|/gm) ?? [];
  const readingPage = readFileSync('src/reading/epubload.ts', 'utf8');
  return (cells.join().match(/\w+(?=\()/g) ?? []).filter((name) => !readingPage.includes(`${name}: `));
}

// A call of a name that isn't there does nothing, so nothing else would tell of a dead tap.
test.each(['', ...Object.keys(OWN_SOURCES)])(
  'Every operation that is called by name is exposed by the built scripts: %s',
  async (script) => {
    const called = sources.filter((file) => scriptOf(file) === script).flatMap(namesIn);
    const names = [...new Set([...called, ...hostCallbacks()])];
    expect(hostCallbacks()).toContain('paypalExpressReturn');
    expect(new Set(called).size).toBeGreaterThan(script ? 0 : 500);
    const phone = await startBuiltPhone({ script });
    const missing = await phone.page.evaluate(
      (all) => all.filter((name) => !Object.hasOwn(window, name)),
      names,
    );
    expect({ missing, errors: phone.errors }).toEqual({ missing: [], errors: [] });
    await phone.close();
  },
);
