/** The pictures of the package, drawn in `pictures/` and rendered for phones with two to three pixels to a point. */
import { existsSync, mkdirSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { crc32, deflateSync } from 'node:zlib';
import { Resvg, renderAsync } from '@resvg/resvg-js';

/** Width in pixels by the start of the name; the first that fits counts. */
const widths = Object.entries({
  'demo/banner': 960,
  'demo/background-portrait': 720,
  'demo/background-landscape': 1280,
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
export function renderPictures(outputFolder) {
  for (const file of readdirSync(sources, { recursive: true })) {
    if (!file.endsWith('.svg') || file.startsWith('icons')) continue;
    const [source, name] = [join(sources, file), file.slice(0, -4).replaceAll('\\', '/')];
    const target = join(outputFolder, `${name}.png`);
    if (changed(target) > Math.max(changed(source), changed(thisFile))) continue;
    const picture = new Resvg(...renderInput(name)).render();
    mkdirSync(dirname(target), { recursive: true });
    writeFileSync(target, png(picture));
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
function png({ width, height, pixels }) {
  const opaque = pixels.every((value, i) => i % 4 < 3 || value === 255);
  const depth = opaque ? 3 : 4;
  const size = width * depth;
  const rows = Buffer.alloc((size + 1) * height);
  let above = Buffer.alloc(size);
  for (let y = 0; y < height; y++) {
    const row = Buffer.alloc(size);
    for (let i = 0; i < size; i++) row[i] = pixels[(y * width + Math.floor(i / depth)) * 4 + (i % depth)];
    const filtered = filters.map((predict) => filterRow(row, above, depth, predict));
    const best = filtered.reduce((a, b, i) => (b.cost < filtered[a].cost ? i : a), 0);
    rows[y * (size + 1)] = best;
    filtered[best].bytes.copy(rows, y * (size + 1) + 1);
    above = row;
  }
  const header = Buffer.alloc(13);
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(height, 4);
  header.set([8, opaque ? 2 : 6], 8);
  return Buffer.concat([
    Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'),
    chunk('IHDR', header),
    chunk('IDAT', deflateSync(rows, { level: 9, memLevel: 9 })),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}

/** What a byte is measured against, from its neighbours on the left, above and above left. */
const filters = [
  () => 0,
  (left) => left,
  (_, above) => above,
  (left, above) => (left + above) >> 1,
  (left, above, corner) => {
    const toLeft = Math.abs(above - corner);
    const toAbove = Math.abs(left - corner);
    const toCorner = Math.abs(left + above - 2 * corner);
    if (toLeft <= toAbove && toLeft <= toCorner) return left;
    return toAbove <= toCorner ? above : corner;
  },
];

function filterRow(row, above, depth, predict) {
  const bytes = Buffer.alloc(row.length);
  let cost = 0;
  for (let i = 0; i < row.length; i++) {
    const left = i < depth ? 0 : row[i - depth];
    const corner = i < depth ? 0 : above[i - depth];
    const rest = (row[i] - predict(left, above[i], corner)) & 255;
    bytes[i] = rest;
    cost += rest < 128 ? rest : 256 - rest;
  }
  return { bytes, cost };
}

function chunk(type, data) {
  const body = Buffer.concat([Buffer.from(type), data]);
  const [length, check] = [Buffer.alloc(4), Buffer.alloc(4)];
  length.writeUInt32BE(data.length);
  check.writeUInt32BE(crc32(body));
  return Buffer.concat([length, body, check]);
}
