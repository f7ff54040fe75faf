import { valueIn } from '../../platform/definition';
import { addClasses, all } from '../../platform/elements';
import { prepared } from '../../platform/markup';
import { session } from '../../platform/stores';
import { gFontsCheck } from '../../shell/look/fonts';
import { state } from '../../shell/state';

declare module '../../platform/stores' {
  interface SessionKeys {
    /** How headings are aligned. */
    pageIndentation: string;
    /** The size classes of headings, subheadings and content. */
    appPageHsize: string;
    appPageShsize: string;
    appPageCsize: string;
    appPageFont: string;
    pageTextColor: string;
    pageIconColor: string;
    buttonTextColor: string;
    primaryButtonBgColor: string;
    secondaryButtonBgColor: string;
    navTextColor: string;
    navIconColor: string;
    navBackgroundColor: string;
    navBorderColor: string;
    /** "NO" when the whole home entry has the background, not its title alone. */
    showMatrixBackgrondText: string;
    /** "none" while the theme hides the backgrounds of icons. */
    iconbackgrounddisplayval: string;
    /** "none" while the theme hides the borders of icons. */
    iconborderdisplayval: string;
  }
}

/**
 * Copies the look of the pages from the definition to where the page modules read it: the session store, the
 * button styles and the element that carries the pages' text.
 */
export function copyPageTheme(): void {
  session.set('pageIndentation', setting('pageIndentation') ?? 'left');
  session.set('appPageHsize', setting('appPageHsize') ?? 'mediumHeading');
  session.set('appPageShsize', setting('appPageShsize') ?? 'mediumSubHeading');
  session.set('appPageCsize', setting('appPageCsize') ?? 'mediumContent');
  state.textIndentation = setting('indentContent') ?? state.textIndentation;

  const buttonText = setting('buttonTextColor');
  if (buttonText) session.set('buttonTextColor', buttonText);
  state.primaryColor = buttonStyle('primaryButtonBgColor') ?? state.primaryColor;
  state.secondaryColor = buttonStyle('secondaryButtonBgColor') ?? state.secondaryColor;

  const [color, font] = [setting('pageTextColor') ?? '#fff', setting('appPageFont') ?? 'georgia'];
  const page = document.querySelector<HTMLElement>(state.contentNameToAppend || 'body');
  page?.style.setProperty('color', color, 'important');
  addClasses(page, gFontsCheck(font));
  session.set('pageTextColor', color);
  session.set('appPageFont', font);
  session.set('pageIconColor', setting('pageIconColor') ?? '#fff');
}

/** Copies the look of the home entries; the result is the navigation class list. */
export function copyNavigationTheme(): string {
  session.set('navTextColor', setting('navTextColor') ?? '#fff');
  session.set('navIconColor', setting('navIconColor') ?? '#fff');
  session.set('navBackgroundColor', setting('navBackgroundColor') ?? '#000000');
  const [border, titles] = [setting('navBorderColor'), setting('showMatrixBackgrondText')];
  if (border) session.set('navBorderColor', border.toLowerCase());
  if (titles) session.set('showMatrixBackgrondText', titles);
  const bars = setting('headerBarIconColor');
  if (bars) for (const bar of all('[id^="slidemunuicon"]')) bar.style.backgroundColor = bars.toLowerCase();

  const hidden = hiddenParts();
  if (hidden.given) session.set('iconbackgrounddisplayval', hidden.backgrounds ? 'none' : 'start');
  if (hidden.borders) session.set('iconborderdisplayval', 'none');
  // The style sheets take the border off whatever has this class.
  state.setBorderStyle = hidden.borders ? 'border' : '';
  const classes = (name: string, end: string) =>
    (setting(name) ?? '').split(',').map((item) => item.trim() && `${item.trim().toLowerCase()}${end}`);
  const options = [...classes('layoutOption', '-option'), ...classes('layoutAlign', '-align')];
  return ` ${hidden.classes} ${navigationFont()} ${navigationSize()} ${options.join(' ')}`;
}

export const navigationFont = (): string => gFontsCheck(setting('navigationFont') ?? 'comicSansMS');
export const navigationSize = (): string => setting('navigationSize') ?? 'mediumNav';

interface HiddenParts {
  /** Whether the definition lists anything at all. */
  given: boolean;
  /** The classes by which the style sheets hide the parts. */
  classes: string;
  borders: boolean;
  icons: boolean;
  backgrounds: boolean;
  /** The slide menu is narrow. */
  compressed: boolean;
}

/** What the theme hides of the home entries. */
export function hiddenParts(): HiddenParts {
  const value = setting('hideLayout')?.trim() ?? '';
  const parts = { given: value.length > 2, classes: '', borders: false, icons: false, backgrounds: false };
  const items = parts.given ? value.split(',') : [];
  for (const item of items) {
    if (item.includes('text')) parts.classes += ' textHide';
    else if (item === 'border') parts.borders = true;
    else if (item === 'icon') {
      parts.icons = true;
      parts.classes += ' iconHide';
    } else if (item === 'none' || item === 'YES') {
      parts.backgrounds = true;
      parts.classes += ' backgroundHide';
    }
  }
  return { ...parts, compressed: items.some((item) => item.includes('compress')) };
}

const setting = (name: string): string | null => valueIn(state.masterData, name);

/** The complete style attribute that modules put into a button's tag. */
function buttonStyle(name: 'primaryButtonBgColor' | 'secondaryButtonBgColor'): string | null {
  const color = setting(name);
  if (!color) return null;
  session.set(name, color);
  const [ground, text] = [color, String(session.get('buttonTextColor'))].map(prepared);
  return `style="background-color:${ground} !important;background-image:none !important;border-color:${ground} !important;color:${text} !important"`;
}

// Pages that open before the first home build find a font and a colour.
if (session.get('appPageFont') === null) session.set('appPageFont', 'arial');
if (session.get('pageTextColor') === null) session.set('pageTextColor', 'red');
