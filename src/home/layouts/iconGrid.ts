import { addClasses } from '../../platform/elements';
import { html, type Markup, raw, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { persistent, session } from '../../platform/stores';
import { endCarousel, startCarousel } from '../../platform/widgets/carousel';
import { isRightToLeft } from '../../shell/language';
import { state } from '../../shell/state';
import { type EntryLook, entryLook, iconForm, NO_GROUND, style } from '../look/entryLook';

declare module '../../platform/operations' {
  interface Operations {
    callOnOrientation: typeof callOnOrientation;
    SetElementHeight: typeof SetElementHeight;
    matrixCarousel: typeof matrixCarousel;
  }
}

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The classes of the paged grid. */
    carouselTheme: string;
  }
}

/** Draws the paged grid in the look of these classes, which a turn of the device uses again. */
export function drawGrid(classes: string): void {
  persistent.set('carouselTheme', classes);
  callOnOrientation();
}

const COLUMNS = 3;

/** Draws the home entries as pages of icons, with as many rows as the screen is high; a turn of the device calls it again. */
export function callOnOrientation(): void {
  const holder = document.getElementById('contentHolder1');
  if (!holder) return;
  const layout = persistent.get('layout') === 'matrix2' ? 'app_navigation_matrix2' : 'app_navigation_matrix';
  const classes = [
    layout,
    persistent.get('carouselTheme') ?? '',
    state.mobileADS && 'ads',
    session.get('showMatrixBackgrondText') === 'NO' && 'backgroundTextHide',
  ];
  const box = document.createElement('div');
  box.id = 'matrixBox';
  addClasses(box, classes.filter(Boolean).join(' '));
  const rows = rowsPerPage(box.className);
  box.style.setProperty('--rows', String(rows));
  box.innerHTML = gridPages(rows * COLUMNS).join('');
  endCarousel(document.getElementById('matrixBox'));
  holder.replaceChildren(box);
  matrixCarousel();
}

/** The height of the page's body in pixels. */
const SetElementHeight = (): number =>
  document.body?.offsetHeight ?? window.innerHeight ?? screen.availHeight;

function matrixCarousel(): void {
  const box = document.getElementById('matrixBox');
  if (!box) return;
  startCarousel(box, {
    speed: 300,
    dots: 400,
    loop: true,
    rightToLeft: isRightToLeft(),
  });
}

const HEADER = 100;
const WITHOUT_HEADER = 50;
const ADS = 60;
const BETWEEN_ROWS = 18;

/** How many rows of icons fit; the start page's sample entry, in the look of the grid, tells the height of one. */
function rowsPerPage(classes: string): number {
  const sample = document.getElementById('iconDiv');
  const icon = sample?.querySelector('a');
  if (!sample || !icon) return 1;
  sample.className = classes;
  // The sign-in page has hidden it.
  sample.hidden = false;
  const row = icon.offsetHeight + BETWEEN_ROWS;
  const bars =
    (session.get('hideHeaderBar') === 'true' ? WITHOUT_HEADER : HEADER) + (state.mobileADS ? ADS : 0);
  return Math.max(0, Math.floor((SetElementHeight() - bars) / row));
}

/** No page at all when not even one row fits. */
function gridPages(size: number): Markup[] {
  if (size === 0) return [];
  const entry = gridEntry(entryLook());
  const entries = state.PageID.map((_, i) => entry(i));
  return Array.from(
    { length: Math.ceil(entries.length / size) },
    (_, page) => html`<div class="item">${entries.slice(page * size, (page + 1) * size)}</div>`,
  );
}

function gridEntry(look: EntryLook): (position: number) => Markup {
  const { borderColor, ground, titleGround } = look;
  const border = { 'border-color': borderColor };
  const rounded = persistent.get('carouselTheme')?.includes('rounded-option');
  const glyph = { display: look.iconDisplay, ...border, ...(rounded && ground) };
  const icon = iconForm(look, border, glyph, look.border);
  const [entryGround, labelGround] = titleGround ? [{}, ground] : [ground, NO_GROUND];
  const entryStyle = style({ ...border, ...entryGround });
  const labelStyle = style({ color: look.textColor, ...labelGround });
  return (i) =>
    html`<a class="fixedList ${look.border}" ${entryStyle} href="#" ${tap('openPage', i)}>${icon(state.pageIcons[i] ?? '')}<span ${labelStyle}>${raw(state.PageName[i] ?? '')}</span></a>`;
}

expose({ callOnOrientation, SetElementHeight, matrixCarousel });
