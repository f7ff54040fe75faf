/**
 * npm start, test, build, bench and check: sets up what each needs on a fresh machine, then runs it. Only what
 * Node.js brings along is used here, because the packages may not be there yet.
 */
import { spawnSync } from 'node:child_process';
import { copyFileSync, existsSync, readFileSync } from 'node:fs';
import { findChromium } from './chromium.js';

const commands = {
  start: () => tool('vite', ['--open', '/']),
  build: () => tool('vite', ['build']),
  test(args) {
    needChromium();
    commands.build();
    tool('vitest', ['run', ...args]);
  },
  /** The tests of a room or a file, after a change of it: a wait in vain fails within seconds. */
  try(args) {
    needChromium();
    if (args.some((arg) => arg.startsWith('test/package'))) tool('vite', ['build', '--logLevel', 'error']);
    process.env.TEST_PATIENCE ??= '5000';
    tool('vitest', ['run', '--silent=passed-only', ...args]);
  },
  bench(args) {
    needChromium();
    commands.build();
    run('node', ['tools/bench.js', ...args]);
  },
  check() {
    tool('biome', ['check', '.']);
    tool('tsc', ['--noEmit', '-p', '.']);
  },
};

const [name, ...rest] = process.argv.slice(2);
needPackages();
commands[name](rest);

/** Installs the packages when they are missing or differ from the lock file. */
function needPackages() {
  const installed = 'node_modules/.quorvel-lock.json';
  const same = existsSync(installed) && readFileSync(installed).equals(readFileSync('package-lock.json'));
  if (same) return;
  console.log('Installing the packages …');
  run('npm', ['ci', '--no-audit', '--no-fund']);
  copyFileSync('package-lock.json', installed);
}

function needChromium() {
  if (findChromium()) return;
  const mayInstall = process.getuid?.() === 0 && existsSync('/usr/bin/apt-get');
  if (mayInstall) {
    console.log('Installing Chromium …');
    run('apt-get', ['update', '-q']);
    run('apt-get', [
      'install',
      '-qy',
      '--no-install-recommends',
      'chromium-headless-shell',
      'fonts-noto-core',
    ]);
  }
  if (findChromium()) return;
  console.error(
    'Chromium is missing. Install it (on Debian: sudo apt-get install chromium-headless-shell), or set CHROMIUM to the path of a Chromium or Chrome.',
  );
  process.exit(1);
}

function tool(program, args) {
  run('node', [binaryOf(program), ...args]);
}

function binaryOf(program) {
  const folder = { vite: 'vite', vitest: 'vitest', biome: '@biomejs/biome', tsc: 'typescript' }[program];
  const { bin } = JSON.parse(readFileSync(`node_modules/${folder}/package.json`, 'utf8'));
  return `node_modules/${folder}/${typeof bin === 'string' ? bin : bin[program]}`;
}

function run(program, args) {
  // The configuration is TypeScript without file endings, which Vite bundles before it reads it.
  const env = { ...process.env, VITE_CONFIG_NATIVE_IGNORE_WARNING: 'true' };
  const { status, error } = spawnSync(program, args, { stdio: 'inherit', env });
  if (error) console.error(`${program}: ${error.message}`);
  if (status !== 0) process.exit(status ?? 1);
}
