/**
 * The icon classes that app owners choose from (`icon-home`, `iconz-home`, …) and the style sheet that draws them.
 */
import { existsSync, readFileSync } from 'node:fs';

/**
 * Every glyph with the words that name it: `home` stands for the classes `icon-home` and `iconz-home`, and `home*`
 * also for `icon-home-1` to `icon-home-5`.
 * A glyph is a drawing of `pictures/icons/` or else an icon of the package lucide-static.
 */
const glyphs = {
  // Navigation and the pages of an app
  house: 'home*',
  menu: 'menu* reorder',
  'layout-grid': 'grid* th-large th dashboard',
  list: 'list* list-bullet list-alt th-list listing',
  'list-checks': 'tasks checklist',
  ellipsis: 'dot-3 dot more',
  'chevron-left': 'left-open left-open-big angle-left back',
  'chevron-right': 'right-open right-open-big angle-right next',
  'chevron-up': 'up-open up-open-big angle-up',
  'chevron-down': 'down-open down-open-big angle-down',
  'arrow-left': 'left* left-big left-circled',
  'arrow-right': 'right* right-big right-circled',
  'arrow-up': 'up up-big up-circled',
  'arrow-down': 'down down-big down-circled',
  'refresh-cw': 'reload refresh arrows-cw cw ccw',
  'external-link': 'export link-ext popup',
  maximize: 'resize-full fullscreen',

  // Marks and states
  check: 'ok* check-mark',
  'circle-check': 'ok-circled',
  'square-check': 'checkbox* check ok-squared',
  circle: 'circle circle-empty',
  'circle-dot': 'dot-circled',
  x: 'x cancel* close remove',
  'circle-x': 'cancel-circled',
  plus: 'plus add',
  'circle-plus': 'plus-circled plus-squared',
  minus: 'minus minus-circled',
  info: 'info* info-circled* about',
  'circle-question-mark': 'help* help-circled question faq',
  'triangle-alert': 'attention attention-alt attention-circled warning alert',
  ban: 'block',
  eye: 'eye view',
  'eye-off': 'eye-off',
  star: 'star* star-empty star-half',
  heart: 'heart* heart-empty favorite',
  'thumbs-up': 'thumbs-up like',
  'thumbs-down': 'thumbs-down',
  flag: 'flag*',
  bookmark: 'bookmark bookmark-empty',
  tag: 'tag* tags price',
  'badge-percent': 'percent discount sale offer',
  award: 'award certificate',

  // People and accounts
  'user-round': 'user* profile account male female',
  'users-round': 'users* group people team',
  'user-plus': 'user-add user-plus signup',
  'user-star': 'user-asterisk',
  'contact-round': 'contact contacts address-book vcard',
  'persons-holding-hands': 'family child',
  'log-in': 'login* log-in signin',
  'log-out': 'logout* log-out signout off',
  lock: 'lock* password',
  'lock-open': 'lock-open lock-open-alt',
  key: 'key*',
  'shield-check': 'shield security',

  // Messages and contact
  mail: 'mail* mail-alt email* envelope',
  phone: 'phone* phone1 phone-squared call',
  smartphone: 'mobile* cell smartphone',
  'messages-square': 'chat* chat-alt forum',
  'message-square': 'comment* comment-alt comment-empty message sms feedback',
  quote: 'quote quote-left quote-right testimonials',
  bell: 'bell* bell-alt notification',
  megaphone: 'megaphone announcement promotion',
  send: 'paper-plane send',
  reply: 'reply reply-all',
  forward: 'forward',
  'share-2': 'share* share-squared socialnetwork social network',
  inbox: 'inbox',
  headset: 'support customer-service',

  // Places and travel
  'map-pin': 'location* map-marker marker pin place',
  map: 'map* directory-map',
  signpost: 'direction directions',
  navigation: 'location-arrow navigation',
  compass: 'compass',
  target: 'target bullseye',
  globe: 'globe* globe-alt world website web',
  car: 'car cab taxi',
  bus: 'bus',
  'train-front': 'train subway',
  plane: 'flight plane travel',
  ship: 'ship boat',
  bike: 'bicycle bike',
  truck: 'truck delivery',
  'circle-parking': 'parking',
  fuel: 'fuel',
  luggage: 'suitcase luggage',
  anchor: 'anchor',

  // Shop and money
  'shopping-cart': 'cart* shopping-cart cart-plus',
  'shopping-basket': 'basket* shopping-basket',
  'shopping-bag': 'bag* shopping-bag shopping',
  store: 'shop* store market',
  gift: 'gift* rewards',
  package: 'box package product',
  'credit-card': 'credit-card* card payment',
  banknote: 'money* cash banknote',
  'circle-dollar-sign': 'dollar',
  euro: 'euro',
  'pound-sterling': 'pound',
  'indian-rupee': 'rupee',
  wallet: 'wallet',
  'hand-coins': 'donate donation giving',
  receipt: 'receipt order orders invoice',
  barcode: 'barcode',
  'qr-code': 'qrcode qr scan',
  'ticket-percent': 'coupon coupons voucher',
  ticket: 'ticket tickets',
  stamp: 'stamp loyalty',
  calculator: 'calculator',
  scale: 'balance-scale law legal',
  shirt: 'shirt t-shirt clothes fashion',
  watch: 'watch',
  gem: 'diamond jewelry',
  glasses: 'glasses',
  sofa: 'furniture sofa',
  flower: 'flower florist',
  'paw-print': 'paw pets',

  // Food and drink
  utensils: 'food* utensils restaurant cutlery dinner',
  'chef-hat': 'chef kitchen recipe',
  coffee: 'coffee* cafe tea cup',
  croissant: 'bakery bread croissant',
  pizza: 'pizza',
  hamburger: 'burger fast-food',
  salad: 'salad vegan',
  soup: 'soup',
  fish: 'fish seafood',
  beef: 'meat steak',
  apple: 'apple fruit',
  cake: 'birthday cake dessert',
  'ice-cream-cone': 'ice-cream',
  'cup-soda': 'drink drinks juice',
  beer: 'beer pub',
  wine: 'wine glass bar',
  martini: 'cocktail',

  // Documents
  'file-text': 'doc* doc-alt doc-text doc-inv document file file-pdf page',
  files: 'docs',
  newspaper: 'news* newspaper blog',
  'book-open': 'book-open bible',
  book: 'book* books ebook library',
  folder: 'folder folder-open folder-empty',
  'clipboard-list': 'clipboard paste form survey',
  'square-pen': 'edit* write',
  pencil: 'pencil* pen',
  'notebook-pen': 'note notes',
  paperclip: 'attach attachment',
  link: 'link* url',
  download: 'download download-alt',
  upload: 'upload upload-alt',
  save: 'floppy save',
  printer: 'print',
  'trash-2': 'trash trash-empty delete',
  languages: 'language translate',

  // Time and events
  calendar: 'calendar* calendar-empty date event events',
  'calendar-check': 'booking reservation appointment',
  clock: 'clock* time hours',
  'alarm-clock': 'alarm',
  hourglass: 'hourglass',

  // Pictures, sound and games
  image: 'picture* image photo',
  images: 'pictures images gallery photos',
  camera: 'camera* camera-alt',
  video: 'video* videocam',
  film: 'film movie cinema',
  tv: 'tv television',
  'circle-play': 'play* play-circled play-circled2 player',
  pause: 'pause',
  music: 'music* note-beamed song',
  headphones: 'headphones audio',
  mic: 'mic microphone sermon',
  radio: 'radio podcast live',
  'volume-2': 'volume-up volume sound',
  'volume-x': 'mute volume-off',
  guitar: 'guitar concert',
  drama: 'theatre theater',
  palette: 'palette art',
  'gamepad-2': 'gamepad game games',
  puzzle: 'puzzle quiz',

  // Churches, clubs and sport
  church: 'church chapel',
  'latin-cross': 'cross religion',
  'hands-folded': 'pray prayer',
  mosque: 'mosque',
  flame: 'fire candle',
  'hand-heart': 'charity volunteer',
  handshake: 'handshake partners',
  trophy: 'trophy',
  crown: 'crown',
  volleyball: 'ball sports',
  football: 'soccer soccer-ball football',
  dumbbell: 'dumbbell gym fitness',
  'land-plot': 'golf',
  scissors: 'scissors haircut salon',
  sparkles: 'magic beauty spa',

  // Hotels, houses and health
  'bed-double': 'bed hotel room',
  bath: 'bath',
  'concierge-bell': 'reception room-service services',
  'building-2': 'building office company',
  landmark: 'bank museum school',
  wifi: 'wifi wi-fi',
  umbrella: 'umbrella beach',
  tent: 'tent camping',
  mountain: 'mountain',
  'tree-deciduous': 'tree park',
  leaf: 'leaf eco',
  sun: 'sun weather',
  moon: 'moon',
  'a-large-small': 'font text-height',
  cloud: 'cloud',
  snowflake: 'snowflake',
  hospital: 'hospital medkit ambulance',
  stethoscope: 'stethoscope doctor user-md health',
  pill: 'pharmacy',
  'heart-pulse': 'heartbeat',
  smile: 'smile emo-happy',
  accessibility: 'wheelchair',
  'graduation-cap': 'graduation-cap education',

  // Tools and business
  search: 'search* zoom-in',
  settings: 'cog* cog-alt cogs settings',
  'sliders-horizontal': 'sliders adjust',
  funnel: 'filter',
  wrench: 'wrench tools repair',
  hammer: 'hammer',
  briefcase: 'briefcase business job jobs',
  'chart-column': 'chart-bar chart statistics',
  'chart-line': 'chart-line',
  gauge: 'gauge speed',
  lightbulb: 'lightbulb idea',
  zap: 'flash bolt',
  monitor: 'desktop monitor computer laptop',
  code: 'code',
  rocket: 'rocket',
  flashlight: 'flashlight',
  recycle: 'recycle',
  'life-buoy': 'lifebuoy',
  rss: 'rss rss-squared feed',
  signal: 'signal',

  // Social networks and other services
  facebook: 'facebook* facebook-squared facebook-circled facebook-official',
  twitter: 'twitter* twitter-squared twitter-circled twitter-bird',
  instagram: 'instagram instagramm instagram-filled',
  linkedin: 'linkedin linkedin-squared linkedin-circled',
  youtube: 'youtube youtube-play youtube-squared',
  'google-plus': 'gplus gplus-squared gplus-circled google-plus googleplus',
  pinterest: 'pinterest pinterest-squared pinterest-circled',
  flickr: 'flickr flickr-circled',
  vimeo: 'vimeo vimeo-squared vimeo-circled',
  skype: 'skype skype-circled',
  whatsapp: 'whatsapp',
  foursquare: 'foursquare',
  tumblr: 'tumblr tumblr-squared tumblr-circled',
  ghost: 'snapchat',
  tiktok: 'tiktok',
  soundcloud: 'soundcloud',
  spotify: 'spotify',
  paypal: 'paypal',
};

/** Drawn for an icon class that the table lacks. */
const neutral = 'shapes';

const numbers = ['', '-1', '-2', '-3', '-4', '-5'];
const wordsOf = Object.entries(glyphs).map(([glyph, words]) => [
  glyph,
  words
    .split(' ')
    .flatMap((word) => (word.endsWith('*') ? numbers.map((n) => word.slice(0, -1) + n) : [word])),
]);

const columns = 16;
const glyphSize = 24;

/**
 * The style sheet of all icons. An icon is a square in the text colour behind a mask, so the colour and the font size
 * of the element `i` rule it. All glyphs lie in one drawing, of which the mask shows one cell: a drawing for each
 * glyph costs a phone several milliseconds for every icon on the page.
 */
export function iconStyles() {
  const paths = [neutral, ...Object.keys(glyphs)].map((glyph) => `<path d='${outline(glyph)}'/>`);
  const rows = Math.ceil(paths.length / columns);
  // Each glyph lies in a group one step from the one before: the same words every time, which compress to nothing.
  const step = `<g transform='translate(${glyphSize})'>`;
  const cells = Array.from({ length: rows }, (_, y) => {
    const row = paths.slice(y * columns, (y + 1) * columns);
    return `<g transform='translate(0 ${y * glyphSize})'>${row.join(step)}${'</g>'.repeat(row.length)}`;
  });
  const drawing = drawingOf(columns * glyphSize, rows * glyphSize, cells.join(''));

  const anyIcon = ['icon-', 'iconz-'].flatMap((start) => [`i[class^=${start}]`, `i[class*=" ${start}"]`]);
  // The prefixed names alone: every web view knows them, and the drawing stands in the sheet once.
  const shared =
    `${anyIcon.map((selector) => `${selector}::before`)}{content:"";display:inline-block;width:1em;height:1em;` +
    `vertical-align:-.125em;background:currentColor;-webkit-mask-image:url("data:image/svg+xml,${drawing}");` +
    `-webkit-mask-size:${columns}em;-webkit-mask-repeat:no-repeat;-webkit-mask-position:var(--glyph,0 0)}`;
  // A browser lays the big drawing out anew for each change of the size. A long list would do so twice a row, so the chevron
  // beside its icons has a drawing of its own.
  const arrow = drawingOf(glyphSize, glyphSize, `<path d='${outline('chevron-right')}'/>`);
  const chevron = `i.ui-chevron::before{-webkit-mask:url("data:image/svg+xml,${arrow}")}`;
  const places = wordsOf.map(([, words], index) => {
    const [x, y] = cell(index + 1);
    return `${words.map((word) => `.icon-${word},.iconz-${word}`)}{--glyph:-${x}em -${y}em}`;
  });
  return [
    '/*! Icons: lucide-static, ISC License, (c) Lucide Icons and Contributors */',
    shared,
    chevron,
    ...places,
    '',
  ].join('\n');
}

const drawingOf = (width, height, shapes) =>
  `<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 ${width} ${height}' fill='none' stroke='red' ` +
  `stroke-width='2' stroke-linecap='round' stroke-linejoin='round'>${shapes}</svg>`;

function cell(index) {
  return [index % columns, Math.floor(index / columns)];
}

/** The lines of a glyph as the data of one path. */
function outline(glyph) {
  const own = new URL(`../pictures/icons/${glyph}.svg`, import.meta.url);
  const file = existsSync(own) ? own : new URL(import.meta.resolve(`lucide-static/icons/${glyph}.svg`));
  const shapes = readFileSync(file, 'utf8').matchAll(/<(path|circle|rect|line|polyline)\s([^>]*)\/>/g);
  return Array.from(shapes, ([, shape, text]) => {
    const attributes = Object.fromEntries(
      Array.from(text.matchAll(/([\w-]+)="([^"]*)"/g), ([, name, value]) => [name, value]),
    );
    return lines[shape](attributes);
  })
    .join('')
    .replace(/(\.\d\d)\d+/g, '$1')
    .replaceAll(' -', '-');
}

const lines = {
  // A small m that opens a path counts from the start of the cell, not from the shape before it.
  path: ({ d }) => d.replace(/^m/, 'M0 0m'),
  polyline: ({ points }) => `M${points}`,
  line: ({ x1, y1, x2, y2 }) => `M${x1} ${y1}L${x2} ${y2}`,
  circle: ({ cx, cy, r }) => `M${cx - r} ${cy}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0`,
  rect({ x = 0, y = 0, width, height, rx = 0 }) {
    const [w, h] = [width - 2 * rx, height - 2 * rx];
    const corner = (dx, dy) => (rx ? `a${rx} ${rx} 0 0 1 ${dx * rx} ${dy * rx}` : '');
    return `M${+x + +rx} ${y}h${w}${corner(1, 1)}v${h}${corner(-1, 1)}h${-w}${corner(-1, -1)}v${-h}${corner(1, -1)}z`;
  },
};
