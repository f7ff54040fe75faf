/**
 * The package of web pages: start pages, style sheets, pictures and the shipped app definition. The build writes
 * it to dist/www; the preview serves the same files from their sources.
 */
import { copyFileSync, existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { bundle } from 'lightningcss';
import type { Plugin } from 'vite';
import { raw } from '../src/platform/markup';
import { DRAG_SCRIPT } from '../src/quiz/question/dragLibrary';
import { READING_PAGE, readingPage } from '../src/reading/epub/readingPage';
import { startPage, startPageNames } from '../src/start/template';
import { demoDefinition, filesIn } from './demoDefinition';
import { iconStyles } from './icons.js';
import { OLDEST_CHROME } from './oldestWebView';

const DEFINITION = 'quorvel.xml';
/** The style sheet that is made of every sheet in `styles/rooms`. */
const ROOMS_SHEET = 'appPages.css';
const READING_SHEET = 'styles/epub/epubload.css';
const IMAGES = '.cache/images';
const STYLE_TARGETS = { chrome: OLDEST_CHROME << 16 };

/** A file of the package as the preview serves it; null when the package has no such file. */
export async function packageFile(path: string, script?: string): Promise<Buffer | null> {
  if (path.startsWith('css/')) return styleSheet(path.slice(4));
  if (path === `${READING_PAGE}.css`) return Buffer.from(bundled(READING_SHEET));
  if (path.startsWith('images/')) return (await pictures()).quickPicture(path.slice(7));
  return path === DEFINITION ? Buffer.from(demoDefinition(script)) : read(join('public', path));
}

/** Writes everything but the scripts, which the bundler builds. */
export function appPackage(): Plugin {
  return {
    name: 'quorvel-package',
    apply: 'build',
    async generateBundle() {
      const emit = (fileName: string, source: string | Buffer) =>
        this.emitFile({ type: 'asset', fileName, source });
      const script = raw('<script defer src="js/quorvel.js"></script>');
      for (const name of startPageNames) emit(`${name}.html`, startPage(name, [script]));
      emit(`${READING_PAGE}.html`, readingPage(raw('<script defer src="epubload.js"></script>')));
      emit(`${READING_PAGE}.css`, Buffer.from(bundled(READING_SHEET)));
      emit(DRAG_SCRIPT, readFileSync('node_modules/sortablejs/Sortable.min.js'));
      for (const name of [...readdirSync('styles'), ROOMS_SHEET]) {
        if (name.endsWith('.css')) emit(`css/${name}`, styleSheet(name) as Buffer);
      }
    },
    async writeBundle({ dir }) {
      await (await pictures()).renderPictures(IMAGES);
      copy(IMAGES, join(dir as string, 'images'));
      copy('public', dir as string);
      writeFileSync(join(dir as string, DEFINITION), demoDefinition());
    },
  };
}

/** The renderer loads only when pictures are asked for. */
const pictures = () => import('./pictures.js');

function styleSheet(name: string): Buffer | null {
  if (name === ROOMS_SHEET)
    return Buffer.concat(
      filesIn('styles/rooms')
        .filter((file) => file.endsWith('.css'))
        .map(bundled),
    );
  const file = join('styles', name);
  if (!existsSync(file)) return null;
  return Buffer.concat([bundled(file), Buffer.from(name === 'appIcon.css' ? iconStyles() : '')]);
}

const bundled = (filename: string): Uint8Array =>
  bundle({ filename, minify: true, targets: STYLE_TARGETS }).code;

const read = (file: string): Buffer | null => {
  try {
    return readFileSync(file);
  } catch {
    return null;
  }
};

function copy(from: string, to: string): void {
  mkdirSync(to, { recursive: true });
  for (const entry of readdirSync(from, { withFileTypes: true })) {
    const [source, target] = [join(from, entry.name), join(to, entry.name)];
    if (entry.isDirectory()) copy(source, target);
    else copyFileSync(source, target);
  }
}
