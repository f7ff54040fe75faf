/** The pictures of the package, drawn in `pictures/` and rendered for phones with two to three pixels to a point. */
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { promisify } from 'node:util';
import { crc32, deflate } from 'node:zlib';
import { renderAsync } from '@resvg/resvg-js';

/** Width in pixels by the start of the name; the first that fits counts. */
const widths = Object.entries({
  'demo/banner': 960,
  'demo/icon': 256,
  'demo/person': 480,
  'demo/shop-front': 900,
  'demo/street-map': 900,
  'demo/': 600,
  'splash-portrait': 720,
  'splash-landscape': 1280,
  'banner-image': 720,
  'imgmatrix-image': 360,
  vimeo_Pic: 640,
  barcodeScanner: 600,
  event: 720,
  bandsintownEvent: 720,
  songkickEvent: 320,
  'no-image': 480,
  sound_Cradio_icon: 256,
  'ecom-image': 480,
  logo: 256,
  epup: 360,
  pdf: 360,
  'weather/': 288,
  'torch-': 480,
  'hyper-local/': 288,
  'no-profile-img': 256,
  'e-com/menu-btn': 120,
  '': 72,
});

const sources = fileURLToPath(new URL('../pictures/', import.meta.url));

const thisFile = fileURLToPath(import.meta.url);
const changed = (file) => (existsSync(file) ? statSync(file).mtimeMs : 0);

/** Renders each drawing to a PNG of the same name in the folder; icons.js draws those of `icons/`. */
export async function renderPictures(outputFolder) {
  const render = async (file) => {
    if (!file.endsWith('.svg') || file.startsWith('icons')) return;
    const [source, name] = [join(sources, file), file.slice(0, -4).replaceAll('\\', '/')];
    const target = join(outputFolder, `${name}.png`);
    if (changed(target) > Math.max(changed(source), changed(thisFile))) return;
    const picture = await renderAsync(...renderInput(name));
    mkdirSync(dirname(target), { recursive: true });
    writeFileSync(target, await png(picture));
  };
  removeOrphans(outputFolder);
  // Drawing and packing run on other threads, so all pictures are under way at once.
  await Promise.all(readdirSync(sources, { recursive: true }).map(render));
}

/** The folder outlasts a build, and all of it is shipped: a picture has to go with its drawing. */
function removeOrphans(folder) {
  for (const file of existsSync(folder) ? readdirSync(folder, { recursive: true }) : []) {
    if (file.endsWith('.png') && !existsSync(join(sources, `${file.slice(0, -4)}.svg`)))
      rmSync(join(folder, file));
  }
}

const quick = new Map();

/** One picture for the preview, which can't wait until all are rendered and packed tightly; null without a drawing. */
export async function quickPicture(file) {
  const name = file.replace(/\.png$/, '');
  const version = name !== file && changed(join(sources, `${name}.svg`));
  if (!version) return null;
  const key = `${name} ${version}`;
  if (!quick.has(key))
    quick.set(
      key,
      renderAsync(...renderInput(name)).then((picture) => picture.asPng()),
    );
  return quick.get(key);
}

function renderInput(name) {
  const drawing = readFileSync(join(sources, `${name}.svg`), 'utf8');
  const [, width] = widths.find(([start]) => name.startsWith(start));
  // Reading the machine's fonts takes longer than most drawings.
  return [
    drawing,
    { fitTo: { mode: 'width', value: width }, font: { loadSystemFonts: drawing.includes('<text') } },
  ];
}

/** The renderer's own files are twice as large: it neither drops unused transparency nor tries the row filters. */
async function png({ width, height, pixels }) {
  const opaque = isOpaque(pixels);
  const rows = opaque ? filtered(withoutAlpha(pixels), width * 3, 3) : filtered(pixels, width * 4, 4);
  const header = Buffer.alloc(13);
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(height, 4);
  header.set([8, opaque ? 2 : 6], 8);
  return Buffer.concat([
    Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'),
    chunk('IHDR', header),
    chunk('IDAT', await promisify(deflate)(rows, { level: 9, memLevel: 9 })),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}

// These run for every byte of every picture, hence the plain loops.
function isOpaque(pixels) {
  for (let i = 3; i < pixels.length; i += 4) if (pixels[i] !== 255) return false;
  return true;
}

function withoutAlpha(pixels) {
  const bytes = Buffer.alloc((pixels.length / 4) * 3);
  for (let from = 0, to = 0; from < pixels.length; from++) if ((from & 3) < 3) bytes[to++] = pixels[from];
  return bytes;
}

/** Each row of `size` bytes by the filter that leaves the least of it, behind that filter's number. */
function filtered(bytes, size, depth) {
  const rows = Buffer.alloc(bytes.length + bytes.length / size);
  const rests = Array.from({ length: 5 }, () => new Int8Array(size));
  let above = Buffer.alloc(size);
  for (let y = 0; y * size < bytes.length; y++) {
    const row = bytes.subarray(y * size, (y + 1) * size);
    filterRow(row, above, depth, rests);
    const costs = rests.map(costOf);
    const best = costs.indexOf(Math.min(...costs));
    rows[y * (size + 1)] = best;
    rows.set(rests[best], y * (size + 1) + 1);
    above = row;
  }
  return rows;
}

/** Measures each byte against nothing, its neighbour on the left, the one above, their mean, and the nearest. */
function filterRow(row, rowAbove, depth, [none, toLeft, toAbove, toMean, toNearest]) {
  for (let i = 0; i < row.length; i++) {
    const byte = row[i];
    const above = rowAbove[i];
    const left = i < depth ? 0 : row[i - depth];
    none[i] = byte;
    toLeft[i] = byte - left;
    toAbove[i] = byte - above;
    toMean[i] = byte - ((left + above) >> 1);
    toNearest[i] = byte - nearest(left, above, i < depth ? 0 : rowAbove[i - depth]);
  }
}

function nearest(left, above, corner) {
  const toLeft = Math.abs(above - corner);
  const toAbove = Math.abs(left - corner);
  const toCorner = Math.abs(left + above - 2 * corner);
  if (toLeft <= toAbove && toLeft <= toCorner) return left;
  return toAbove <= toCorner ? above : corner;
}

function costOf(rest) {
  let cost = 0;
  for (let i = 0; i < rest.length; i++) cost += Math.abs(rest[i]);
  return cost;
}

function chunk(type, data) {
  const body = Buffer.concat([Buffer.from(type), data]);
  const [length, check] = [Buffer.alloc(4), Buffer.alloc(4)];
  length.writeUInt32BE(data.length);
  check.writeUInt32BE(crc32(body));
  return Buffer.concat([length, body, check]);
}
