/*
 * Turns the titles and icons in the shared state into links that open their pages.
 * drawEntrySection prepares the container and fills it, while homeEntries makes the links alone.
 * For both, formOf picks a form by the layout; a form works out its styles once from the theme's
 * look and returns a function that is then called per entry. The container has to carry its
 * classes before the entries are made, because the choice of form reads them from the page.
 */
import { addClasses } from '../platform/elements';
import { type Content, html, type Markup, raw, tap } from '../platform/markup';
import { persistent } from '../platform/stores';
import { pictureAt } from '../shell/look/screenValue';
import { isIconGrid } from '../shell/start/layoutContainers';
import { state } from '../shell/state';
import { createHomeHeader } from './homeBanner';
import { type EntryLook, entryLook, iconForm, isPicture, pictureAddress, style } from './look/entryLook';

/** Draws the home entries into the home page: a list, a grid below the banner, or pictures. */
export function drawEntrySection(classes: string): void {
  const section = document.getElementById('app_navigation_matrix');
  if (!section) return;
  // Must come before the check for centered-option below and before homeEntries, which looks for
  // rounded-option on this element.
  addClasses(section, classes);
  section.classList.toggle('backgroundTextHide', !entryLook().titleGround);
  // Image layouts are never treated as centred, even if the class is there.
  const isCentered = section.classList.contains('centered-option') && !isImageLayout();
  const entries = homeEntries(state.PageID.length);
  section.innerHTML = (isCentered ? html`<div class="nav-content">${entries}</div>` : entries).toString();
  section.parentElement?.classList.add('on');
  const hasBanner = !isCentered && persistent.get('layoutHeader') === 'YES';
  // The banner is placed next to the section and needs it in the page. Centred and image layouts
  // go without one.
  if (hasBanner && !isImageLayout()) createHomeHeader();
}

/** The first home entries: links that open their pages, in the form of the app's layout. */
export function homeEntries(count: number): Markup {
  const form = formOf(persistent.get('layout') ?? '', entryLook());
  // Titles and icons belong together by position. A title without an icon gets an empty one, and a
  // count beyond the list just gives all entries.
  const entries = state.PageName.slice(0, count).map((title, i) => form(i, title, state.pageIcons[i] ?? ''));
  return raw(entries.join(''));
}

const isImageLayout = (): boolean => persistent.get('layout')?.startsWith('img') ?? false;

/**
 * The position is handed to openPage, so it must be the entry's index in the shared lists: the
 * third entry passes 2.
 */
type EntryForm = (position: number, title: string, icon: string) => Markup;

function formOf(layout: string, look: EntryLook): EntryForm {
  if (layout === 'bottom') return tab(look);
  if (layout === 'slidemenu') return menuRow(look);
  if (layout === 'imglist') return imageTile(look, 'images/banner-image.png');
  if (layout === 'imgmatrix') return imageTile(look, 'images/imgmatrix-image.png');
  const isRounded = document.querySelector('#app_navigation_matrix.rounded-option') !== null;
  // Every layout not named above ends here, an unknown one included; rounded icons are for
  // "matrix" alone, not for other grids.
  return row(look, isIconGrid(layout), layout === 'matrix' && isRounded);
}

function tab(look: EntryLook): EntryForm {
  const icon = plainIcon(look);
  const titleStyle = style({ color: look.textColor });
  return (i, title, value) =>
    html`<a id="classActive${i}" class="bottomClass ui-link ui-btn ui-shadow ${look.border}" data-role="button" role="button" href="#" ${tap('openPage', i)}>${icon(value)}<span ${titleStyle}>${raw(title)}</span> </a>`;
}

function menuRow(look: EntryLook): EntryForm {
  const entry = drawerEntry(look);
  return (i, title, value) => entry(raw(title), value, tap('openPage', i));
}

/** Draws the rows of the slide menu, also for a module that fills it with entries of its own. */
export function drawerEntry(
  look = entryLook(),
): (title: Content, icon: string, action: Markup, classes?: string) => Markup {
  // Worked out once for all rows. The default look is read at each call of drawerEntry, so a
  // function kept from before a change of theme goes on drawing the old one.
  const icon = plainIcon(look);
  const rowStyle = style({ 'border-color': look.borderColor });
  const titleStyle = style({ color: look.textColor });
  return (title, value, action, classes) =>
    html`<a class="${look.border}${classes && ` ${classes}`}" ${rowStyle} href="#" ${action}>${icon(value)}<span ${titleStyle}>${title}</span> </a>`;
}

/** The entry's picture is the background of the tile. An entry with a glyph in place of a picture shows that. */
function imageTile(look: EntryLook, shape: string): EntryForm {
  const titleStyle = style({ color: look.textColor, ...look.ground });
  const glyph = plainIcon(look);
  return (i, title, value) => {
    // False for a glyph, and then the glyph is drawn inside the link; a picture is the tile's
    // background, and the img only brings the shape.
    const picture = isPicture(value) && pictureAt(pictureAddress(look, value));
    const tileStyle = style({ 'border-color': look.borderColor, 'background-image': picture });
    return html`<a class="fixedList ${look.border}" ${tileStyle} href="#" ${tap('openPage', i)}><img class="${look.border}" src="${shape}" alt="">${!picture && glyph(value)}<span ${titleStyle}>${raw(title)}</span></a>`;
  };
}

function row(look: EntryLook, inGrid: boolean, rounded: boolean): EntryForm {
  const { borderColor, ground, titleGround } = look;
  // Only a grid gives the icon the ground as well; in a list the spread of false adds nothing.
  const picture = { 'border-color': borderColor, ...(inGrid && ground) };
  const icon = rounded
    ? iconForm(look, picture, { display: look.iconDisplay, ...ground, 'border-color': borderColor })
    : plainIcon(look, picture);
  // Without a ground of its own for the title, the colour goes to the whole link: #fff becomes
  // "#fff !important" there and the title turns transparent. Otherwise link and title both take
  // the ground as it is.
  const wholeGround = !titleGround && 'background-color' in ground;
  const link = wholeGround ? { 'background-color': `${ground['background-color']} !important` } : ground;
  const linkStyle = style({ 'border-color': borderColor, ...link });
  const titleStyle = style({
    color: look.textColor,
    ...(wholeGround ? { background: 'transparent' } : ground),
  });
  return (i, title, value) =>
    html`<a class="fixedList ${look.border}" ${linkStyle} href="#" ${tap('openPage', i)}>${icon(value)}<span ${titleStyle}>${raw(title)}</span></a>`;
}

/**
 * The default border comes from the look passed in the same call. As a const this exists only
 * after the module has loaded, so the forms may use it inside functions but not while loading.
 */
const plainIcon = (look: EntryLook, picture = { 'border-color': look.borderColor }) =>
  iconForm(look, picture, { display: look.iconDisplay }, 'df');
