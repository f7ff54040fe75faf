/**
 * The browser only skims a function when it loads a script, and reads it again to compile it at its first call. A function
 * in brackets is compiled at once, while the page still waits for the host. So the build puts those functions in brackets
 * that every start and every tap run through. On a slow phone the home screen is there about 5 % sooner.
 */
import { relative } from 'node:path';
import { type ESTree, type Plugin, parseSync } from 'vite';

/**
 * The files and folders below `src` that hold them. Keep it short: what is compiled and not run costs every start time
 * and memory.
 */
const ON_THE_ROAD = Object.entries({
  platform: 'busy definition elements host markup network operations pages stores visits',
  shell: 'appendHtml code layout pageTypes header/ look/',
  'shell/definition': 'settingsTable',
  'shell/navigation': 'closeWebsite dispatcher loginGate openPage screens takeOver',
  'shell/start': 'firstPage getStarted layoutContainers',
  home: 'appHeader getIndexData homeEntries',
  'home/look': 'backgrounds entryLook palette theme',
}).flatMap(([room, places]) => places.split(' ').map((place) => `src/${room}/${place}`));

export const compileEarly = (): Plugin => ({
  name: 'quorvel-compiled-early',
  apply: 'build',
  renderChunk(script, { modules }) {
    const files = Object.entries(modules).map(([id, { code }]) => ({
      place: relative('.', id).replaceAll('\\', '/'),
      code: code ?? '',
    }));
    const names = codeAt(ON_THE_ROAD, files)
      .flatMap((code) => statementsOf(code).flatMap(functionsIn))
      .map(({ name }) => name);
    return withBrackets(script, new Set(names));
  },
});

/** The code of the files at these places. A renamed one would make every start slower, and nothing else would tell. */
export function codeAt(
  places: readonly string[],
  files: readonly { place: string; code: string }[],
): string[] {
  return places.flatMap((place) => {
    const found = files.filter((file) =>
      place.endsWith('/') ? file.place.startsWith(place) : file.place === `${place}.ts`,
    );
    if (found.length === 0)
      throw new Error(`tools/compiledEarly.ts names ${place}, which the script doesn't hold`);
    return found.map(({ code }) => code);
  });
}

/** The script, which is one function that is called at once, with its top functions of these names in brackets. */
export function withBrackets(script: string, names: ReadonlySet<string>): string {
  const statements = innerStatementsOf(script);
  const start = statements[0]?.start ?? 0;
  let [hoisted, rest, done] = ['', '', start];
  for (const { name, node } of statements.flatMap(functionsIn)) {
    if (!names.has(name)) continue;
    const inBrackets = `(${script.slice(node.start, node.end)})`;
    rest += script.slice(done, node.start);
    done = node.end;
    // A declared function can be called from lines above it.
    if (node.type === 'FunctionDeclaration') hoisted += `var ${name} = ${inBrackets};\n`;
    else rest += inBrackets;
  }
  return script.slice(0, start) + hoisted + rest + script.slice(done);
}

const statementsOf = (code: string): ESTree.Statement[] =>
  parseSync('script.js', code, { preserveParens: false }).program.body;

/** Those of the script's one function, without its "use strict", which has to stay first. */
function innerStatementsOf(script: string): ESTree.Statement[] {
  const [first] = statementsOf(script).filter((statement) => statement.type === 'VariableDeclaration');
  const run = first?.declarations[0]?.init;
  if (run?.type !== 'CallExpression' || run.callee.type !== 'FunctionExpression') {
    throw new Error('The script is not one function that is called at once');
  }
  return (
    run.callee.body?.body.filter((statement) => !('directive' in statement && statement.directive)) ?? []
  );
}

function functionsIn(statement: ESTree.Statement): { name: string; node: ESTree.Node }[] {
  if (statement.type === 'FunctionDeclaration' && statement.id)
    return [{ name: statement.id.name, node: statement }];
  if (statement.type !== 'VariableDeclaration') return [];
  return statement.declarations.flatMap(({ id, init }) =>
    id.type === 'Identifier' && init?.type === 'ArrowFunctionExpression' ? { name: id.name, node: init } : [],
  );
}
